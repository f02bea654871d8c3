/*
 * Lets the player search for an alliance by name or scroll through those that he can join, with
 * buttons at the foot that depend on whether he is a member. Load has to run before these buttons
 * and the list are of use, since it supplies the host and starts the list. Search sends a name to
 * the service and hands the answer to the list; until then awaitingResponse keeps out a second
 * search and hides the empty note.
 */
namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Where a player finds an alliance: all of his area, or those of a name.</summary>
public sealed class SearchGuildController : Content<GuildsFullscreenController>, IUpdated
{
    const int LongestText = 200;

    readonly ScreenFrame frame;
    readonly TextField input;
    readonly GuildsBatchedInfiniteScroll guildsScrollRect;
    readonly EmptyNote nothing;
    readonly ActionButton manage, create;
    readonly BadgeController manageBadge;
    /// <summary>
    /// Set by Load. The create button's handler reads it when clicked, so the constructor can refer
    /// to it before it has a value.
    /// </summary>
    GuildsFullscreenController host = null!;
    bool awaitingResponse;

    public SearchGuildController()
    {
        AddChildren(frame = new ScreenFrame
        {
            Icon = "alliance",
            Title = Phrase.Key("GUILD_SEARCH_TITLE"),
            Foot =
            [
                manage = new ActionButton(Tone.Grey) { Name = "Manage", Grow = new(1, 0) },
                create = new FoundingButton { Name = "Create", Clicked = () => host.LoadCreate() },
            ],
            Children =
            [
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new GuildScene { Height = 340 },
                        new ReadingLine
                        {
                            Padding = new Edges(14, 12),
                            Spacing = 10,
                            Children =
                            [
                                input = new TextField(Phrase.Key("GUILD_SEARCH_LABEL"))
                                {
                                    Name = "Search", Grow = new(1, 0), Limit = LongestText, Submitted = _ => Search(),
                                },
                                new ActionButton(Tone.Grey) { Name = "Find", Icon = "search", Height = 56, Clicked = Search },
                            ],
                        },
                        new JoinGuildController(),
                        new Holder
                        {
                            Grow = new(0, 1),
                            Children =
                            [
                                guildsScrollRect = new GuildsBatchedInfiniteScroll(),
                                nothing = new EmptyNote("search", Phrase.Key("GUILD_SEARCH_EMPTY"))
                                {
                                    Place = Place.Fill, Active = false,
                                },
                            ],
                        },
                    ],
                },
            ],
        });
        manageBadge = manage.Object.Add(new BadgeController { Offset = new(-8, -8) });
    }

    static PlayerAlliance Alliance => PlayerSystem.Instance.PlayerAlliance;

    public override void Load(GuildsFullscreenController payload)
    {
        host = payload;
        frame.Close = host.Close;
        var isMember = Alliance.IsPlayerMemberGuild();
        // A member gets a way back to his own alliance; a player without one has only Close.
        frame.Back = isMember ? () => host.LoadGuild(Alliance.GetPlayerGuildData()) : null;
        create.Active = !isMember;
        // A player without an alliance is led to his invitations, a member to the applications,
        // and the latter only if he may manage them. Missing member data counts as no permission,
        // because null is not equal to true.
        manage.Active = !isMember || Alliance.GetPlayerMemberData()?.May(TuningGuildPermission.ManageApplications) == true;
        (manage.Icon, manage.Label, manage.Clicked) = isMember
            ? ("request", Phrase.Key("GUILD_APPLICATIONS_TITLE").InCapitals, host.LoadApplications)
            : ("mail", Phrase.Key("GUILD_INVITATIONS_LABEL"), (Action)host.LoadManage);
        manageBadge.SetCount(isMember ? Alliance.ApplicationCount : Alliance.InvitationCount);
        // Empties the list and asks for its first page again, so results of an earlier search make
        // way.
        guildsScrollRect.Load(host.LookUp);
    }

    /// <summary>
    /// The list's IsEmpty takes no account of a search under way, so that is checked here as well.
    /// </summary>
    public void Update() => nothing.Active = guildsScrollRect.IsEmpty && !awaitingResponse;

    void Search()
    {
        // A text of nothing but spaces becomes empty and is handled as such below, not sent.
        var text = input.Value.Trim();
        if (awaitingResponse)
            return;
        if (EmojiSystem.Instance.HasEmoji(text))
        {
            PopupSystem.Instance.ShowStandardPopup("INVALID_INPUT_ERROR_TITLE", "INVALID_INPUT_ERROR_BODY", dualAction: false);
            return;
        }
        if (text.Length == 0)
        {
            // Only search results are replaced; otherwise the pages already loaded stay and
            // nothing is asked for again.
            if (guildsScrollRect.ShowsSearch)
                guildsScrollRect.ShowAvailable();
            return;
        }
        // IsSearching hides the list and keeps its spinner on until the answer resets it.
        awaitingResponse = guildsScrollRect.IsSearching = true;
        AllianceSystem.Instance.SearchAllianceByName(text, found =>
        {
            awaitingResponse = false;
            // The screen may be gone when the answer comes; its controls are then left alone.
            if (!IsAlive)
                return;
            guildsScrollRect.IsSearching = false;
            // Null is shown as a refusal and the list keeps what it had. An answer without entries
            // is a valid one: it clears the list, and Update then shows the empty note.
            if (found is null)
                Refusal.Show("");
            else
                guildsScrollRect.ShowFound(found);
        });
    }
}

/*
 * Shows the honour earned in the current period, the player's own requests, and what allies wish
 * for or need help with. LoadGuild rebuilds the lists from Guild and ends with Update, which
 * refreshes just the countdown and the honour. Help for one ally or for all goes through
 * AllianceSystem, whose answer leads to Report for each request that was helped. Honour and
 * ResetTime are computed at each reading, so they follow the clock and the player's data.
 */
namespace Kelvarn.Alliance;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Manager = Quorvel.App.Manager;

/// <summary>Where members make each other's work faster, and earn honour with it.</summary>
public sealed class GuildHelpController : OwnGuildPage, IUpdated
{
    const string Format = "<color=#F3B63F>{0}</color>/{1}";
    const string HELP_INFO_KEY = "guild_help_info";
    const string HEADER_LOC_KEY = "GUILD_HELP_TITLE";

    /// <summary>So many wishes are seen at a time, and leave room for those who need help.</summary>
    const int MostWishes = 2;

    readonly Bar dailyHonorProgressImage;
    readonly Label dailyHonorProgressText, resetTimeText;
    /// <summary>
    /// Holds help requests and donation requests side by side, hence object; LoadOwn picks the
    /// fitting Load for a row.
    /// </summary>
    readonly ItemList<object> helpRequestsList;
    readonly Label noRequests;
    readonly SectionTitle wishesTitle;
    /// <summary>
    /// Its height, set in LoadGuild, limits how much of the scrolling wishes is seen.
    /// </summary>
    readonly Holder wishesRoom;
    readonly ScrollList<IDonationRequest> wishes;
    readonly GuildHelpRequestListHandlerController listController;
    readonly ActionButton helpButton;

    public GuildHelpController() => AddChildren(Frame = new ScreenFrame
    {
        Icon = "help",
        Info = () => Host.LoadGenericInfoContent(HELP_INFO_KEY, Phrase.Key(HEADER_LOC_KEY), Host.LoadGuildHelp),
        Foot =
        [
            helpButton = new ActionButton
            {
                Name = "HelpAll",
                Grow = new(1, 0),
                Icon = "help",
                Label = Phrase.Key("GUILD_HELP_ALL_LABEL"),
                Clicked = HelpAllClicked,
            },
        ],
        Children =
        [
            new VerticalLayout
            {
                Place = Place.Fill,
                Padding = new Edges(14, 12, 14, 0),
                Spacing = 8,
                Children =
                [
                    new HonourCard
                    {
                        Children =
                        [
                            new Label(Phrase.Key("GUILD_HELP_HONOR_LABEL"), TextKind.Button) { Height = 30 },
                            dailyHonorProgressImage = new Bar(Tone.Amber) { Height = 18 },
                            new ReadingLine
                            {
                                Height = 26,
                                Spacing = 12,
                                Children =
                                [
                                    dailyHonorProgressText = new Label("", TextKind.Value) { Grow = new(1, 0) },
                                    resetTimeText = new Label("", TextKind.Caption) { IsQuiet = true },
                                ],
                            },
                        ],
                    },
                    new SectionTitle(Phrase.Key("GUILD_HELP_OWN_LABEL")) { Height = 28 },
                    noRequests = new Paragraph(Phrase.Key("GUILD_HELP_OWN_EMPTY")) { IsQuiet = true },
                    helpRequestsList = new ItemList<object>(new VerticalLayout { Spacing = 4 })
                    {
                        // A donation request is keyed by its type, which is enough as long as the
                        // player has no more than one open of each kind. A number never equals a
                        // type, so the two sorts of keys can't clash.
                        KeyOf = request => request is GuildHelpRequest help ? help.RequestId : request.GetType(),
                        Rows = { { () => new GuildHelpRequestItemController(), LoadOwn } },
                    },
                    wishesTitle = new SectionTitle(Phrase.Key("GUILD_DONATION_LABEL")) { Height = 28 },
                    wishesRoom = new Holder
                    {
                        Children =
                        [
                            wishes = new(new VerticalLayout { Spacing = 8 })
                            {
                                // An ally may wish for tags and troops at once, so the requester
                                // alone would not be a unique key.
                                KeyOf = request => (request.RequesterId, request.GetType()),
                                Rows =
                                {
                                    { () => new DonationRow(), (row, request) => row.Load(request, Guild.Members.GetValueOrDefault(request.RequesterId)) },
                                },
                                LeadsToStart = false,
                            },
                        ],
                    },
                    new SectionTitle(Phrase.Key("GUILD_HELP_OTHERS_LABEL")) { Height = 28 },
                    listController = new GuildHelpRequestListHandlerController { Grow = new(0, 1) },
                ],
            },
        ],
    });

    static PlayerAlliance Alliance => PlayerSystem.Instance.PlayerAlliance;

    static TuningGuildHelp Rules => DefinitionSystem.Instance.Tables.Guild.TuningGuildHelp!;

    /// <summary>The end of the period in which honour can be earned up to a limit.</summary>
    static long ResetTime =>
        Alliance.HonorStartPeriod + (long)TimeUtility.HoursToMilliseconds(Rules.HonorRewardRefreshHours);

    /// <summary>What the player has earned in this period.</summary>
    static int Honour => Manager.ServerNowUtc < ResetTime ? Alliance.DailyHonor : 0;

    public void Update()
    {
        // With a period begun at 1,000,000 and two hours to refresh, the reset is at 8,200,000.
        // From then on the text is cleared, and Honour reads 0 whatever DailyHonor still holds.
        var left = ResetTime - Manager.ServerNowUtc;
        resetTimeText.Phrase = left > 0
            ? Phrase.Key("GUILD_HELP_RESET_TIME", TimeUtility.TimeToDisplayStringConverter(left, false))
            : default;
        // The cast keeps the fraction: 50 of 200 fills 0.25 of the bar.
        dailyHonorProgressImage.Amount = (float)Honour / Rules.MaxHonorReward;
        dailyHonorProgressText.Value = string.Format(Format, Honour, Rules.MaxHonorReward);
    }

    protected override void Started() => FollowGuild();

    protected override void LoadGuild()
    {
        Frame.Title = Phrase.Key(HEADER_LOC_KEY);
        // Taken once, so that the filters below judge by the same moment. Without a local player
        // the key is null, and all donations count as those of others.
        var (now, player) = (Manager.ServerNowUtc, Manager.LocalPlayer?.Key);
        var donations = Guild.Donations.Where(request => request.IsOpen(now)).ToLookup(request => request.RequesterId == player);
        // A lookup gives an empty sequence for a missing key, so neither half needs a check.
        helpRequestsList.Items = [.. Guild.PlayerHelpRequests.Values.Where(request => request.ExpirationTimestamp > now), .. donations[true]];
        // True sorts after false, so descending order puts the wishes that the player can fulfil
        // now on top, the oldest first within each group.
        wishes.Items = [.. donations[false].OrderByDescending(Donations.CanGive).ThenBy(request => request.Timestamp)];
        wishesTitle.Active = wishesRoom.Active = wishes.Items.Count > 0;
        // The 8 is the list's spacing, wanted between rows but not after the last: one wish takes
        // FullHeight, two or more take twice that plus 8. With none the result is -8, but the line
        // above has already hidden the room.
        wishesRoom.Height = Math.Min(wishes.Items.Count, MostWishes) * (DonationRow.FullHeight + 8) - 8;
        noRequests.Active = helpRequestsList.Count == 0;
        listController.Load(Guild);
        // A request that the player has backed is no longer open to him, so the button goes off
        // when nobody is left to help.
        helpButton.IsInteractable = Guild.GuildHelpRequests.Values.Any(request => request.IsOpen);
        Update();
    }

    /// <summary>
    /// Anything but a GuildHelpRequest is cast to IDonationRequest, so a third kind of item in the
    /// list would throw.
    /// </summary>
    static void LoadOwn(GuildHelpRequestItemController row, object request)
    {
        if (request is GuildHelpRequest help)
            row.Load(help);
        else
            row.Load((IDonationRequest)request);
    }

    void HelpAllClicked()
    {
        // Noted before the call, as Guild may no longer hold these requests when the answer comes.
        // The keys are text because the answer names the ids as text.
        var types = Guild.GuildHelpRequests.Values.ToDictionary(request => $"{request.RequestId}", request => request.RequestType);
        // Keeps the player from sending the call again while it is under way; LoadGuild decides
        // anew.
        helpButton.IsInteractable = false;
        AllianceSystem.Instance.GuildHelpAll((done, helped) =>
        {
            if (!done)
            {
                // The page may be gone by the time of the answer, so only a living one is loaded
                // again.
                if (IsAlive)
                    LoadGuild();
                return;
            }
            // Counted on by hand, so that each help is judged by what the earlier ones brought.
            // With a limit of 100, a reward of 10 and 90 to begin with, the first is reported with
            // 10 and the second with 0.
            var honour = Honour;
            foreach (var id in helped.Where(types.ContainsKey))
            {
                Report(types[id], honour);
                honour += Rules.HonorReward;
            }
        });
    }

    /// <summary>Tells the statistics what was helped with, and the honour that it still brought.</summary>
    /// <param name="before">What the player had by then.</param>
    static void Report(string type, int before) =>
        AnalyticsSystem.Existing?.GuildHelpRequestedFulfilled(type, before < Rules.MaxHonorReward ? Rules.HonorReward : 0);

    /// <summary>Helps one ally.</summary>
    internal static void Help(GuildHelpRequest request, Action<bool> answered) =>
        AllianceSystem.Instance.GrantGuildHelp(request.RequestId, (done, _) =>
        {
            // Only help that was granted is reported, while the caller hears of either outcome.
            if (done)
                Report(request.RequestType, Honour);
            answered(done);
        });

    /// <summary>The player's honour beside those who work together.</summary>
    sealed class HonourCard : Element
    {
        readonly VerticalLayout lines = new() { Grow = new(1, 0), Align = Anchor.Left, Spacing = 4 };

        public HonourCard()
        {
            Height = 124;
            var picture = new Photo { Width = 150 };
            Object.Add(new Image(Plates.Card));
            Object.Add(new ReadingLine { Padding = new Edges(14, 10, 18, 10), Spacing = 16 });
            // Picture and column hang directly on the card, side by side; Inside names the column
            // as the place for the children that the page gives the card.
            picture.Object.SetParent(Object);
            lines.Object.SetParent(Object);
            Assets.Current.Load<Sprite>("Pictures/alliance_help", sprite => picture.Sprite = sprite);
        }

        protected override SceneObject Inside => lines.Object;
    }
}

namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Manager = Quorvel.App.Manager;

/// <summary>Who asks to be let into the player's alliance.</summary>
public sealed class GuildApplicationsContentController : Content<Action<GuildData>>
{
    readonly ScreenFrame frame;
    readonly ScrollList<GuildApplication> list;
    readonly LookUps<long, PlayerProfileData> profiles;
    readonly ActionButton acceptAll, denyAll;

    public GuildApplicationsContentController()
    {
        AddChildren(frame = new ScreenFrame
        {
            Icon = "request",
            Title = Phrase.Key("GUILD_APPLICATIONS_TITLE"),
            Close = () => FullscreenSystem.Instance?.DismissCurrentFullscreen(),
            Foot =
            [
                denyAll = new ActionButton(Tone.Grey)
                {
                    Name = "DenyAll", Height = 72, Grow = new(1, 0), Label = Phrase.Key("GUILD_APPLICATIONS_DENY_ALL"), Clicked = OnDenyAllClicked,
                },
                acceptAll = new ActionButton
                {
                    Name = "AcceptAll", Height = 72, Grow = new(1, 0), Label = Phrase.Key("GUILD_APPLICATIONS_ACCEPT_ALL"), Clicked = OnAcceptAllClicked,
                },
            ],
            Children =
            [
                list = new ScrollList<GuildApplication>(new InfinityVerticalScrollRect(new VerticalLayout { Spacing = 8, Padding = 14 })
                {
                    Scrollbar = new ListBar(),
                })
                {
                    KeyOf = application => application.PlayerKey,
                    Rows =
                    {
                        {
                            () => new GuilManageApplicationItemController(),
                            (row, application) => row.Load(application, profiles!.Find(application.PlayerKey))
                        },
                    },
                    Empty = new EmptyNote("request", Phrase.Key("GUILD_APPLICATIONS_EMPTY")),
                },
            ],
        });
        profiles = new(PlayerProfileData.GetPlayerProfile, () =>
        {
            if (IsAlive)
                list.Refresh();
        });
    }

    static PlayerAlliance Alliance => PlayerSystem.Instance.PlayerAlliance;

    public override void Load(Action<GuildData> payload)
    {
        frame.Back = () =>
        {
            if (Alliance.GetPlayerGuildData() is { } own)
                payload(own);
        };
        UpdateData();
    }

    protected override void Started() => PlayerSystem.Instance.AllianceChangedEvent.Subscribe(this, _ => UpdateData());

    void UpdateData()
    {
        list.Items =
        [
            .. (Alliance.GetPlayerGuildData()?.Applications.Values ?? []).Where(one => one.ExpirationTime > Manager.ServerNowUtc),
        ];
        acceptAll.IsInteractable = denyAll.IsInteractable = list.Count > 0;
    }

    // Of many refusals one is told: that the alliance is full, say.

    void OnAcceptAllClicked() => Decide(AllianceSystem.Instance.AcceptApplication);

    void OnDenyAllClicked() => Decide(AllianceSystem.Instance.RejectApplication);

    void Decide(Action<long, Action<bool, string>?> decide)
    {
        var isTold = false;
        foreach (var application in list.Items.ToList())
            decide(application.PlayerKey, (isDone, reason) =>
            {
                if (!isDone && !isTold)
                    People.TellFailure(isDone, reason);
                isTold |= !isDone;
            });
    }
}

/// <summary>Somebody who wants to join.</summary>
public sealed class GuilManageApplicationItemController : PersonRow
{
    readonly Label appliedText = new("", TextKind.Value) { Height = 24 };
    readonly Label onlineText = new("", TextKind.Caption) { IsQuiet = true, Height = 22 };
    PlayerProfileData? profile;

    public GuilManageApplicationItemController()
    {
        Notes.AddChildren(appliedText, onlineText);
        (Action.Name, Action.Label, Action.Clicked) = ("Decide", Phrase.Key("GUILD_MANAGE_LABEL"), OnManageClicked);
    }

    /// <param name="found">None until it is known who he is.</param>
    public void Load(GuildApplication application, PlayerProfileData? found)
    {
        profile = found;
        ShowProfile(found, onlineText, "GUILD_APPLICATIONS_ONLINE_TEXT");
        appliedText.Phrase = Phrase.Key("GUILD_APPLICATIONS_APPLIED_TEXT", GuildRules.TimeSince(application.ExpirationTime));
        Action.IsInteractable = found is not null;
    }

    void OnManageClicked()
    {
        if (profile is not null)
            PopupSystem.Instance.ShowCustomPopup(new GuildManageApplicationPopupController(), profile);
    }
}

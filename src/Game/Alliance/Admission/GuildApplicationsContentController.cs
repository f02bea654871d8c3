namespace Kelvarn.Alliance;

using Kelvarn.Profile;
using Kelvarn.UI;
using Lingrel;
using Manager = Quorvel.App.Manager;

/// <summary>Who asks to be let into the player's alliance.</summary>
public sealed class GuildApplicationsContentController : CandidatesPage
{
    readonly CandidateList<GuildApplication> list;
    readonly ActionButton acceptAll, denyAll;

    public GuildApplicationsContentController() : base("request", "GUILD_APPLICATIONS_TITLE")
    {
        Frame.Foot =
        [
            denyAll = new ActionButton(Tone.Grey)
            {
                Name = "DenyAll", Grow = new(1, 0), Label = Phrase.Key("GUILD_APPLICATIONS_DENY_ALL"), Clicked = OnDenyAllClicked,
            },
            acceptAll = new ActionButton
            {
                Name = "AcceptAll", Grow = new(1, 0), Label = Phrase.Key("GUILD_APPLICATIONS_ACCEPT_ALL"), Clicked = OnAcceptAllClicked,
            },
        ];
        Frame.AddChildren(list = new CandidateList<GuildApplication>(
            application => application.PlayerKey,
            () => new GuilManageApplicationItemController(),
            new EmptyNote("request", Phrase.Key("GUILD_APPLICATIONS_EMPTY"))));
    }

    protected override void UpdateData()
    {
        list.Items =
        [
            .. (Alliance.GetPlayerGuildData()?.Applications.Values ?? []).Where(one => one.ExpirationTime > Manager.ServerNowUtc),
        ];
        acceptAll.IsInteractable = denyAll.IsInteractable = list.Items.Count > 0;
    }

    void OnAcceptAllClicked() => Decide(AllianceSystem.Instance.AcceptApplication);

    void OnDenyAllClicked() => Decide(AllianceSystem.Instance.RejectApplication);

    /// <summary>Of many refusals one is told: that the alliance is full, say.</summary>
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
public sealed class GuilManageApplicationItemController : CandidateRow<GuildApplication>
{
    public GuilManageApplicationItemController() : base("GUILD_APPLICATIONS_ONLINE_TEXT") =>
        (Action.Name, Action.Label) = ("Decide", Phrase.Key("GUILD_MANAGE_LABEL"));

    public override void Load(GuildApplication item, PlayerProfileData? profile)
    {
        base.Load(item, profile);
        WaitText.Phrase = Phrase.Key("GUILD_APPLICATIONS_APPLIED_TEXT", GuildRules.TimeSince(item.ExpirationTime));
    }

    protected override void OnManageClicked(PlayerProfileData profile) =>
        PopupSystem.Instance.ShowCustomPopup(new GuildManageApplicationPopupController(), profile);
}

namespace Kelvarn.Alliance;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Where members with the right to it change what their alliance tells of itself, or leave it.</summary>
public sealed class GuildSettingsController : OwnGuildPage
{
    readonly GuildForm form;
    readonly ActionButton update, disband;

    public GuildSettingsController() => AddChildren(Frame = new ScreenFrame
    {
        Icon = "edit",
        Foot =
        [
            update = new ActionButton
            {
                Name = "Update",
                Grow = new(1, 0),
                Label = Phrase.Key("GUILD_SAVE_LABEL"),
                Clicked = UpdateAllianceInfo,
            },
        ],
        Children =
        [
            new GuildSheet(
                form = new GuildForm { Edited = CheckChanges },
                new HorizontalLayout
                {
                    Spacing = 12,
                    Padding = new Edges(0, 14, 0, 0),
                    Children =
                    [
                        new ActionButton(Tone.Grey)
                        {
                            Name = "Leave",
                            Icon = "exit",
                            Grow = new(1, 0),
                            Label = Phrase.Key("GUILD_LEAVE_LABEL").InCapitals,
                            Clicked = LeaveClicked,
                        },
                        disband = new ActionButton(Tone.Red)
                        {
                            Name = "Disband",
                            Icon = "delete",
                            Grow = new(1, 0),
                            Label = Phrase.Key("GUILD_DISBAND_LABEL"),
                            Clicked = DisbandClicked,
                        },
                    ],
                }),
        ],
    });

    protected override void LoadGuild()
    {
        var member = PlayerSystem.Instance.PlayerAlliance.GetPlayerMemberData();
        disband.Active = member?.May(TuningGuildPermission.Disband) == true;
        form.MayDescribe = member is not null
            && DefinitionSystem.Instance.GetAlliancePermissionsDefinition(member.Rank) is { SetExternalMessage: true };
        form.Load(Guild.ExternalProfile, Guild.Country, Guild.RecruitmentType);
    }

    void CheckChanges() => update.IsInteractable =
        (form.Country, form.RecruitmentType, form.Message) != (Guild.Country, Guild.RecruitmentType, Guild.ExternalProfile);

    void UpdateAllianceInfo() => AllianceSystem.Instance.UpdateAllianceInfo(
        Guild.Id, Guild.Name, Guild.Tag, form.Message, form.Country, form.RecruitmentType, (done, reason) =>
        {
            if (done)
                GoHome();
            else
                Refusal.Show(reason);
        });

    void LeaveClicked() => GuildEntrance.Leave(Guild, Host.Close);

    static void DisbandClicked() => PopupSystem.Instance.ShowCustomPopup(new DisbandGuildConfirmationPopupController());
}

/// <summary>Asks the leader whether he really wants to end his alliance.</summary>
public sealed class DisbandGuildConfirmationPopupController : Popup
{
    public DisbandGuildConfirmationPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("GUILD_DISBAND_POPUP_TITLE"),
            Close = OnClose,
            Children =
            [
                new Paragraph(Phrase.Key("GUILD_DISBAND_POPUP_BODY")),
                new HorizontalLayout
                {
                    Spacing = 12,
                    Children =
                    [
                        new ActionButton(Tone.Grey)
                        {
                            Name = "Cancel", Grow = new(1, 0), Label = Phrase.Key("GENERIC_CANCEL_CAPS"), Clicked = OnClose,
                        },
                        new ActionButton(Tone.Red)
                        {
                            Name = "Ok", Grow = new(1, 0), Label = Phrase.Key("GUILD_DISBAND_LABEL"), Clicked = OnDisband,
                        },
                    ],
                },
            ],
        },
    ];

    public void OnClose() => Complete();

    public void OnDisband()
    {
        AllianceSystem.Instance.DisbandGuild((done, reason) =>
        {
            if (!done)
                Refusal.Show(reason);
        });
        Complete();
    }
}

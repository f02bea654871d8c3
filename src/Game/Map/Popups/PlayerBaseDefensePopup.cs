namespace Kelvarn.Map;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;

/// <summary>The player's own base: he can go in, and choose who defends it.</summary>
public sealed class PlayerBaseDefensePopup : GuardedBasePopup
{
    readonly ActionButton manage;
    readonly Paragraph busyGateText;

    public PlayerBaseDefensePopup() => Panel.AddChildren(
        busyGateText = new Paragraph(Phrase.Key("PLAYER_POPUP_BUSY_GATE_TEXT")) { Colour = Palette.Red, Active = false },
        new HorizontalLayout
        {
            Spacing = 12,
            Children =
            [
                manage = new ActionButton
                {
                    Name = "Defend", Height = 68, Icon = "defend", Label = Phrase.Key("BASE_DEFENCE_MANAGE"),
                    Clicked = OnManageDefenseSquadClicked, Grow = new(1, 0),
                },
                new ActionButton
                {
                    Name = "Enter", Height = 68, Icon = "headquarters", Label = Phrase.Key("BASE_ENTER"), Clicked = OnEnterBaseClicked,
                    Grow = new(1, 0),
                },
            ],
        });

    protected override Side Side => Side.Own;

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>Nobody can be placed at a gate that is raised or repaired. Lessons don't care.</summary>
    static bool CanManage => TutorialSystem.Existing?.IsActive == true
        || (!Player.PlayerDefense.IsRepairing
            && Player.PlayerHomebase.PlayerBuildingsByType.GetValueOrDefault("Gate")?.FirstOrDefault()?.IsUpgrading() != true);

    public override void StartPopup()
    {
        base.StartPopup();
        manage.Tone = CanManage ? Tone.Blue : Tone.Grey;
    }

    public void OnEnterBaseClicked()
    {
        MapSystem.Instance.LastVisitedCoord = null;
        Complete();
        StateSystem.Instance.LoadScene(SceneState.LOD1);
    }

    public void OnManageDefenseSquadClicked()
    {
        if (!CanManage)
        {
            if (Player.PlayerDefense.IsRepairing)
                busyGateText.Phrase = Phrase.Key("REFUSED_DEFENDERS_IN_REPAIR");
            busyGateText.Active = true;
            return;
        }
        Complete();
        FullscreenSystem.Instance?.ShowFullscreen(
            new DefenseSquadManagementController(),
            new DefenseSquadManagementControllerData(DefenseSquadManagementController.SourceType.LOD2, Coord: Data.Coord));
    }

    protected override void Destroyed() => Data?.DeslectAction?.Invoke();
}

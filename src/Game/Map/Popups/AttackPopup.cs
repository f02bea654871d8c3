namespace Kelvarn.Map;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>
/// Another player's base. Whoever has a shield can't be attacked; whoever attacks gives up his own, and is asked before.
/// </summary>
public sealed class AttackPopup : TargetPopup
{
    readonly CommanderRow commander;
    readonly Paragraph enemyShield;
    readonly AttackerShieldWarningContentController ownShield;
    readonly ConfirmationPromp confirmation;
    readonly ReturnToMapPromp returnToMap;
    PlayerMapMetadata enemyData = null!;

    public AttackPopup()
    {
        Panel.AddChildren(
            commander = new CommanderRow(OnAvatarClicked),
            enemyShield = new Paragraph(Phrase.Key("ENEMY_SHIELDED_TEXT")) { Active = false },
            ownShield = new AttackerShieldWarningContentController(Phrase.Key("SHIELD_WARNING_ATTACK")) { Active = false },
            confirmation = new ConfirmationPromp { Active = false },
            returnToMap = new ReturnToMapPromp { Height = 68, Active = false });
        commander.Object.SiblingIndex = 0;
        confirmation.Load(OnYesClicked, OnNoClicked);
        returnToMap.Load(Complete);
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    bool IsEnemyShielded => MapSystem.Instance.GetPlayerInfo(GameCoord)?.ShieldExpirationTime > Manager.ServerNowUtc;

    public override void StartPopup()
    {
        base.StartPopup();
        if (MapSystem.Instance.GetPlayerInfo(GameCoord) is not { } home)
        {
            Complete();
            return;
        }
        enemyData = home;
        Panel.Title = Phrase.Key("TARGET_BASE_TITLE", home.Level);
        commander.Load(home, Side.Enemy);
        BaseDefence.Ask(this, home.Id, ShowDefence);
    }

    public void OnAvatarClicked()
    {
        Complete();
        PlayerProfileFullscreenController.Open(enemyData.Id);
    }

    public override void OnAttackClicked()
    {
        if (MapSystem.Instance.GetZoneGroupFromCoord(GameCoord) is not { } zone)
            return;
        if (new[] { zone, ZoneMasteryWarningPopupController.GetHomeZone() }
            .FirstOrDefault(one => one?.CanPerform(MapZoneGroupDefinition.PVP) == false) is { } forbidding)
        {
            PopupSystem.Instance.ShowCustomPopup(
                new ZoneMasteryWarningPopupController(), new ZoneWarningPopupData(MapZoneGroupDefinition.PVP, forbidding));
            Complete();
        }
        else if (Player.PlayerShield.HasActiveShield())
        {
            ownShield.Load();
            ShowShieldView(true);
        }
        else if (IsEnemyShielded)
        {
            ShowEnemyShieldedView();
        }
        else
        {
            StartAttack();
        }
    }

    public void OnYesClicked() => StartAttack();

    public void OnNoClicked() => ShowShieldView(false);

    void ShowDefence(BaseDefence? defence)
    {
        if (defence is null)
        {
            Complete();
            PopupSystem.Instance.ShowStandardPopup("GENERIC_ERROR_POPUP_TITLE", "GENERIC_ERROR_POPUP_BODY", dualAction: false);
            return;
        }
        var (tables, level) = (DefinitionSystem.Instance.Tables, Player.PlayerPower.PlayerLevel);
        var loot = new[] { ("oil", defence.Unprotected.Oil), ("steel", defence.Unprotected.Steel), ("silver", defence.Unprotected.Silver) }
            .ToDictionary(item => item.Item1, item => tables.PVPRewardScaling.CalculateLoot(item.Item2, level, defence.Definition.Level));
        var crate = tables.PVPBattleRewards.GetRewardKey(
            tables.GameConfig, Player.PlayerHomebase.GetCommandCenterLevel(), defence.Definition.CommandCenterLevel);
        Show(
            defence.ToBattle(enemyData, BattleSystem.CalculateBattleTravelTime(GameCoord, loot)),
            [
                .. loot.Select(item => new RecipeComponent(item.Key, RecipeComponent.Key_type_item, item.Value)),
                new RecipeComponent(crate, RecipeComponent.Key_type_crate, 1),
            ]);
        if (IsEnemyShielded)
            ShowEnemyShieldedView();
    }

    void ShowEnemyShieldedView()
    {
        (enemyShield.Active, returnToMap.Active, Prompt.Active) = (true, true, false);
    }

    void ShowShieldView(bool isShown)
    {
        (ownShield.Active, confirmation.Active) = (isShown, isShown);
        (Target.Active, Prompt.Active) = (!isShown, !isShown);
    }

    void StartAttack()
    {
        Complete();
        if (!HasUnresolvedBattle() && Battle is { } battle)
        {
            DefenderCheck.Verify(battle, () =>
                FullscreenSystem.Instance?.ShowFullscreen(new AttackSquadManagementFullscreenController(), battle));
        }
    }
}

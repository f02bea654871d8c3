namespace Kelvarn.AI.Gamehost.AIEventHandlers;

using Kelv.Systems;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;

/// <summary>Shows how a test battle goes. At its end everybody stands still, and nobody is told.</summary>
public sealed class BattleTestProgressHandler : BattleProgressHandler
{
    public required bool HasEnemyAbilities { get; init; }

    public override void StartBattle()
    {
        Battle.SwitchAutomatic(BattleRole.Defender, HasEnemyAbilities);
        base.StartBattle();
        (BottomHudSystem.Existing?.CurrentHud as BattleBottomHudController)?.UpdateRetreatInteractable(false);
    }

    protected override void FinishBattle(bool victory) => Battle.PauseBattle();
}

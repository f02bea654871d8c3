namespace Kelvarn.AI.Gamehost.AIEventHandlers;

using Kelv.Systems;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Debug;

/// <summary>Shows how a test battle goes. At its end everybody stands still, and nobody is told.</summary>
public sealed class BattleTestProgressHandler : BattleProgressHandler
{
    public required bool HasEnemyAbilities { get; init; }

    /// <summary>Where the defender's abilities can be used by hand.</summary>
    public required BattleTestAbilities Abilities { get; init; }

    public override void Handle(AIEvent evnt)
    {
        base.Handle(evnt);
        if (!HasEnemyAbilities)
            Abilities.Follow(evnt, Battle);
    }

    public override void StartBattle()
    {
        Battle.SwitchAutomatic(BattleRole.Defender, HasEnemyAbilities);
        base.StartBattle();
        (BottomHudSystem.Existing?.CurrentHud as BattleBottomHudController)?.UpdateRetreatInteractable(false);
    }

    protected override void FinishBattle(bool victory) => Battle.PauseBattle();
}

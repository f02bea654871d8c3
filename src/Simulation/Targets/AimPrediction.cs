namespace Kelvarn.Battle;

using Kelvarn.AI.Platoons;
using Kelvarn.AI.Targets;

/// <summary>Tells before a battle at whom each platoon will aim first, by the same weights that it will go by.</summary>
public sealed class AimPrediction(ArmyRules rules)
{
    readonly Targeting targeting = rules.WeighTargets();

    /// <summary>Nobody when there are no enemies.</summary>
    public PlatoonData? FindTarget(PlatoonData platoon, IEnumerable<PlatoonData> enemies) => TargetUtility.TryFindAttackableByPlatoonData(
        [.. enemies],
        new FindTargetingArgs(BattleRole.Attacker, platoon.WeaponData.AttackType, platoon.WeaponData.TargetingType, platoon.Layer),
        targeting);
}

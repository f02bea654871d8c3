namespace Kelvarn.Systems;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Player;

// Battles that nobody watches.
public sealed partial class BattleSystem
{
    static float WinThreshold => DefinitionSystem.Instance.Tables.GameConfig.Get(GameConfigKey.instant_battle_threshold_of_win, absent: 0f);

    /// <summary>Has the service decide a battle from the two armies alone. War depots have to be fought for.</summary>
    /// <param name="settled">Hears how it went.</param>
    public void InstantAttack(BattleData battleData, Action<InstantBattleResult>? settled = null)
    {
        InitializeBattleData(Guid.NewGuid().ToString(), battleData);
        if (battleData.Kind?.SettleAtOnce is { } settle)
        {
            RequestSystem.Instance.InstantAttack(
                settle(battleData, PackInstantBattleArgs(battleData)),
                result => settled?.Invoke(InstantBattleResult.ParseResultInstantBattle(result)),
                error => Log.Error($"Error instant battle {error}"));
        }
    }

    /// <summary>Whether an army beats another clearly enough, by what all in it are worth.</summary>
    public static bool CalculateInstantBattleResult(IEnumerable<IBattleStats> offenses, IEnumerable<IBattleStats> defenses) =>
        (offenses.Sum(unit => unit.Power) / defenses.Sum(unit => unit.Power)) - 1 > WinThreshold;

    /// <inheritdoc cref="CalculateInstantBattleResult(IEnumerable{IBattleStats}, IEnumerable{IBattleStats})"/>
    public static bool CalculateInstantBattleResult(float attackerPower, float defenderPower) =>
        (attackerPower / (defenderPower == 0 ? 0.01f : defenderPower)) - 1 > WinThreshold;

    static InstantOffence PackInstantBattleArgs(BattleData battle) => new(
        PlayerSystem.Instance.PlayerLocation.HomeAreaId,
        PlayerSystem.Instance.PlayerLocation.HomeAreaMap,
        battle.BattleLocation.X,
        battle.BattleLocation.Y,
        battle.OffenseHeroes.ToDictionary(hero => hero.Key, hero => hero.Value.PlatoonId),
        battle.OffensePlatoons.ToDictionary(
            platoon => platoon.Key, platoon => new SentPlatoon(platoon.Value.NameInternal, platoon.Value.Count)));
}

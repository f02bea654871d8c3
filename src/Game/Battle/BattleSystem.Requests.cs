namespace Kelvarn.Systems;

using System.Globalization;
using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Battle;
using Kelvarn.Crates.Serialization;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

/// <summary>How a hero comes out of a battle.</summary>
/// <param name="hp">The health that he has left, 0 to 1.</param>
public sealed record HeroEndBattleState(float hp, float gp);

/// <summary>How a platoon comes out of a battle.</summary>
/// <param name="hp">The health that it has left, 0 to 1.</param>
public sealed record TroopEndBattleState(float hp, bool destroyed);

/// <summary>What the service thinks of an attack on somebody.</summary>
public sealed record BattleDefenderStatus(bool ActiveShield, bool CanBeAttacked);

/// <summary>What a battle brought.</summary>
public sealed record BattleEndResult(CrateRewards? CrateRewards, long SilverLoot, long OilLoot, long SteelLoot, int VictoryPoints)
{
    public static BattleEndResult Decode(EndedBattle ended) => new(
        ended.Reward is null ? null : CrateRewards.Decode(ended.Reward),
        ended.Loot?.Silver ?? 0,
        ended.Loot?.Oil ?? 0,
        ended.Loot?.Steel ?? 0,
        ended.VictoryPoints);

    /// <summary>What the squad brings home, each thing once. What it took out of somebody's stores lies in the crate, too.</summary>
    public IReadOnlyList<CrateRewardItem> Stack() => RewardSums.Stack(CrateRewards?.Flatten() ?? []);
}

/// <summary>How a battle ended that the service decided.</summary>
/// <param name="crateRewards">Only a victory has them.</param>
public sealed record InstantBattleResult(bool victory, CrateRewards? crateRewards = null)
{
    public static InstantBattleResult ParseResultInstantBattle(SettledBattle settled) => settled is { Result: SettledBattle.Win }
        ? new(true, settled.Reward is null ? null : CrateRewards.Decode(settled.Reward))
        : new(false);
}

/// <summary>Battles begin and end with the service's word.</summary>
public sealed partial class BattleSystem
{
    /// <summary>When the service let the battle begin, in milliseconds since 1970.</summary>
    public long BattleStartTimestamp { get; private set; }

    /// <summary>Asks the service for the battle, and enters it.</summary>
    public void StartAttack(BattleData battleData)
    {
        AutoBattle = false;
        MapSystem.Instance.LastVisitedCoord = battleData.BattleLocation;
        if (battleData.Kind is not { } kind)
        {
            Log.Error("[Battle System] BattleType Not Supported");
            return;
        }
        // Whoever taps on meanwhile would leave the battle before it is there.
        StateSystem.Instance.EnableInputBlockerScreen();
        RequestSystem.Instance.StartBattle(kind, battleData, Begin, Refuse);

        void Begin(StartedBattle started)
        {
            if (started.Id is not { Length: > 0 } id)
            {
                Refuse("");
                return;
            }
            StateSystem.Instance.DisableInputBlockerScreen();
            if (!enabledBattle)
                return;
            enabledBattle = false;
            TryResumeSimulation();
            BattleStartTimestamp = Manager.ServerNowUtc;
            InitializeBattleData(id, battleData);
            AnalyticsSystem.Existing?.HeroesDeployedInBattle(battleData);
            GoToBattle();
        }
    }

    /// <summary>Tells the service how the current battle ended.</summary>
    /// <param name="troops">The attacker's platoons by their places.</param>
    /// <param name="specialAbilitiesUsed">How often each effect was used.</param>
    /// <param name="onBattleEnded">Hears what it brought; nothing after a defeat.</param>
    /// <param name="onError">Hears why it doesn't count yet.</param>
    public void EndBattle(
        bool victory,
        IReadOnlyDictionary<string, TroopEndBattleState> troops,
        IReadOnlyDictionary<string, HeroEndBattleState> heroes,
        IReadOnlyDictionary<string, int> specialAbilitiesUsed,
        IReadOnlyDictionary<string, int> destroyedHeroes,
        IReadOnlyDictionary<string, int> destroyedTroops,
        Action<BattleEndResult> onBattleEnded,
        Action<string> onError)
    {
        var (battle, result) = (CurrentBattleData!, victory ? SettledBattle.Win : SettledBattle.Lose);
        var heroesLeft = heroes.ToDictionary(hero => hero.Key, hero => new UnitEnd(hero.Value.hp));
        // Troops are as good as new after every battle.
        var troopsLeft = troops.ToDictionary(troop => troop.Key, _ => new UnitEnd(0));
        var course = new BattleCourse(
            battle.BattleId, result, "", heroesLeft, troopsLeft, specialAbilitiesUsed, destroyedHeroes, destroyedTroops);
        if (battle.Kind is { } kind)
            RequestSystem.Instance.EndBattle(kind.End(course), ended => Finish(BattleEndResult.Decode(ended)), onError);
        else
            Log.Error("[Battle System] BattleType Not Supported");

        void Finish(BattleEndResult ended)
        {
            // Whatever becomes of the reports, the player hears what he has won.
            try
            {
                if (victory && battle.BattleType == BattleType.PlayerBase)
                    GameContextSystem.Existing?.RequirementCompleted(GameContext.LeaderboardKey);
                Report(battle, victory, ended);
            }
            catch (Exception error)
            {
                Log.Error($"[Battle System] The battle {battle.BattleId} isn't reported: {error}");
            }
            onBattleEnded(ended);
        }
    }

    void Report(BattleData battle, bool victory, BattleEndResult end)
    {
        // A zone's key ends with its number.
        var zone = MapSystem.Instance.GetZoneGroupFromCoord(battle.BattleLocation)?.Key.Split('_');
        _ = int.TryParse(zone is [_, _, var third, ..] ? third : "", CultureInfo.InvariantCulture, out var zoneNumber);
        AnalyticsSystem.Existing?.BattleResult(
            battle.Target?.Name ?? "", battle.Kind?.Label ?? "", victory, BattleStartTimestamp, battle, end,
            GetCurrentSpeedup().Multiplier, AutoBattle, zoneNumber);
    }

    /// <summary>The service has heard it and says no, as it always will. Otherwise it hasn't been reached.</summary>
    public static bool IsRefusal(string error) => !Enum.TryParse<Error>(error, out _);

    /// <summary>
    /// Has the service decide a battle that nobody fought to its end. One that it refuses to decide counts as lost; while it can't be
    /// reached, the player may try again.
    /// </summary>
    public void ResolveBattle(string battleId, BattleType battleType, Action<InstantBattleResult> onBattleEnded)
    {
        if (BattleKind.Find(battleType) is not { } kind)
        {
            Log.Error($"Unsupported battle type {battleType}");
            return;
        }
        RequestSystem.Instance.EndBattleResolve(
            kind.Settle(battleId),
            settled => onBattleEnded(InstantBattleResult.ParseResultInstantBattle(settled)),
            error =>
            {
                Log.Error($"Error finishing battle {error}");
                if (IsRefusal(error))
                {
                    onBattleEnded(new InstantBattleResult(false));
                    return;
                }
                PopupSystem.Instance.ShowStandardPopup(
                    "BATTLE_ERROR", "BATTLE_ERROR_CONTENT", dualAction: false, "GENERIC_TRY_AGAIN_CAPS",
                    () => ResolveBattle(battleId, battleType, onBattleEnded));
            });
    }

    /// <summary>The health that a platoon has left, as a share with two digits.</summary>
    public static float CalculateNormalizedHP(PlatoonData platoonData, float currentHealth) => MathF.Round(
        currentHealth / (platoonData.Stats is HeroStats hero ? hero.MaxHeroHitPoints : platoonData.InitialHealth), 2);

    static void Refuse(string reason)
    {
        StateSystem.Instance.DisableInputBlockerScreen();
        if (reason == "max_attackers_reached")
        {
            PopupSystem.Instance.ShowStandardPopup(
                "BATTLE_PLAYER_UNDER_ATTACK_TITLE", "BATTLE_PLAYER_UNDER_ATTACK_TEXT", dualAction: false);
        }
        else
        {
            Refusal.Show(reason);
        }
    }
}

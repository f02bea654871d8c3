namespace Kelvarn.Systems;

using Kelv.Systems;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Player;

/// <summary>What troops are to the player, with his research and all that he has earned.</summary>
public static class TroopExtensions
{
    static Tables Tables => DefinitionSystem.Instance.Tables;

    static IReadOnlyDictionary<string, float> Bonuses => PlayerSystem.Instance.PlayerBonuses.Bonuses;

    extension(TroopStats)
    {
        /// <summary>The numbers with which one of the player's goes into battle. The tier has to exist.</summary>
        public static TroopStats GetTroopStats(TroopDefinition troop, int level, int tier) =>
            TroopStats.GetTroopStats(Tables, troop, level, tier, Bonuses);

        /// <summary>One of the player's, by a key that also tells its level and tier.</summary>
        /// <param name="more">What the place where it fights adds to his bonuses.</param>
        public static (TroopDefinition Definition, TroopStats Stats)? FindTroop(
            string key, IReadOnlyDictionary<string, float>? more = null)
        {
            TroopContract.FromTroopKey(key, out var name, out var level, out var tier);
            var bonuses = PlayerSystem.Instance.PlayerBonuses.With(more);
            return Tables.Troops.Find(name) is { } troop
                ? (troop, TroopStats.GetTroopStats(Tables, troop, level, tier, bonuses))
                : null;
        }
    }

    extension(PlatoonStats)
    {
        /// <summary>One of the player's, of so many units.</summary>
        public static PlatoonStats GetPlatoonStats(UnitDefinition unitDef, int troopCount, int maxTroopCount) =>
            PlatoonStats.GetPlatoonStats(Tables, unitDef, troopCount, maxTroopCount, Bonuses);
    }

    /// <summary>The highest tier that he can have trained.</summary>
    public static int GetHighestTier(this TroopDefinition troop) => troop.GetHighestTier(Tables, Bonuses);

    /// <summary>What it costs him to have one trained.</summary>
    public static List<InventoryItem> GetTrainingCost(this TroopDefinition troop, int level, int tier) =>
        troop.GetTrainingCost(Tables, level, tier, Bonuses);

    /// <summary>How long that takes.</summary>
    /// <param name="originalTime">As it would be without his bonuses.</param>
    public static int GetTrainingSeconds(this TroopDefinition troop, int level, int tier, bool originalTime = false) =>
        TutorialSystem.Existing?.IsActive == true
            ? Tables.GameConfig.Get<int>(GameConfigKey.tutorial_training_time)
            : troop.GetTrainingSeconds(Tables, level, tier, originalTime ? null : Bonuses);

    /// <summary>What it costs to hire one for special operations.</summary>
    public static List<InventoryItem> GetSpecialOpsCost(this TroopDefinition troop, int level, int tier) =>
        troop.GetSpecialOpsCost(Tables, level, tier);

    /// <summary>What some infantry costs him.</summary>
    public static List<InventoryItem> GetTrainingCost(this UnitDefinition unit, float multiplier) => unit.GetTrainingCost(
        Tables,
        amount => StatsManagerSystem.Instance.ApplyBuff(
            UnitDefinition.DefinitionId, "Training_Cost", unit.NameInternal, amount, isAlly: true),
        multiplier);
}

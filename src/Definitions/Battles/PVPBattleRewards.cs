namespace Kelvarn.Definitions;

using System.Globalization;

/// <summary>Which crate an attack on another player can earn.</summary>
public sealed class PVPBattleRewards : ITuningTable
{
    const string RewardLevelKey = "CommandCenter_";

    /// <summary>How many levels an attacker loses for each level that he is above the defender.</summary>
    public float ReductionFactor { get; private set; }

    /// <summary>The crates by the level of the defender's command centre.</summary>
    public IReadOnlyDictionary<string, string> Rewards { get; private set; } = new Dictionary<string, string>();

    public void Load(TuningReader tuning, Tables tables)
    {
        var asset = tuning.Read("pvp_battle_rewards");
        if (!asset.IsMap)
            return;
        ReductionFactor = asset.Float("reduction_factor");
        Rewards = asset["rewards"].Entries.ToDictionary(reward => reward.Key, reward => reward.ValueIn("rewardBundles"));
    }

    /// <summary>The crate for a victory between players with command centres of these levels.</summary>
    public string GetRewardKey(GameConfigDefinition config, int attackerLevel, int defenderLevel)
    {
        var gap = Math.Max(0, attackerLevel - defenderLevel);
        var level = Math.Max(1, defenderLevel - (int)MathF.Floor(ReductionFactor * gap));
        return Rewards.GetValueOrDefault(RewardLevelKey + level.ToString(CultureInfo.InvariantCulture))
            ?? config.Get<string>(GameConfigKey.default_pvp_reward);
    }
}

/// <summary>How much of a defender's unprotected resources an attacker may take.</summary>
public sealed class PVPRewardScaling : ITuningTable
{
    readonly Dictionary<int, float> resourcesScalars = [];
    readonly Dictionary<int, int> medals = [];

    /// <summary>The medals for a defender who is so many levels above the attacker.</summary>
    public IReadOnlyDictionary<int, int> Medals => medals;

    public void Load(TuningReader tuning, Tables tables)
    {
        foreach (var row in tuning.ReadRows("pvp_reward_scaling"))
        {
            if (!int.TryParse(row.Key, NumberStyles.Integer, CultureInfo.InvariantCulture, out var delta))
                continue;
            medals[delta] = row.Int("Medals_Rewarded");
            resourcesScalars[delta] = row.Float("Resource_Scalar");
        }
    }

    /// <summary>The factor between players of these levels. The table's range always holds equals.</summary>
    public float CalculateLootFactor(int attackerLevel, int defenderLevel) => Find(resourcesScalars, attackerLevel, defenderLevel, 1);

    /// <summary>The medals for a victory between players with command centres of these levels.</summary>
    public int GetMedals(int attackerLevel, int defenderLevel) => Find(medals, attackerLevel, defenderLevel, 0);

    /// <summary>What an attacker carries off of goods that nothing protects.</summary>
    public long CalculateLoot(long unprotected, int attackerLevel, int defenderLevel) =>
        (long)MathF.Round(CalculateLootFactor(attackerLevel, defenderLevel) * unprotected);

    static T Find<T>(Dictionary<int, T> scale, int attackerLevel, int defenderLevel, T absent) where T : struct
    {
        var (lowest, highest) = (scale.Keys.Append(0).Min(), scale.Keys.Append(0).Max());
        return scale.GetValueOrDefault(Math.Clamp(defenderLevel - attackerLevel, lowest, highest), absent);
    }
}

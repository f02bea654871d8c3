namespace Kelvarn.Definitions;

/// <summary>What war factories bring those who hold them.</summary>
public static class WarFactoryRules
{
    /// <summary>Whoever stays away finds no more than that.</summary>
    public const int MostCrates = 6;

    /// <summary>Seconds from one crate to the next.</summary>
    public static int GetPeriod(Tables tables) => tables.GameConfig.Get(GameConfigKey.war_factory_reward_period, absent: 3600);
}

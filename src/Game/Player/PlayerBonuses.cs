namespace Kelvarn.Player;

using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>What research, the alliance and VIP levels add to the rules for the player, as sums by the kind of bonus.</summary>
public sealed class PlayerBonuses
{
    readonly Dictionary<string, float> bonuses = [];
    readonly Dictionary<string, float> guildBonuses = [];

    public IReadOnlyDictionary<string, float> Bonuses => bonuses;

    /// <summary>What the alliance's research alone would add, whatever the player's standing in it.</summary>
    public IReadOnlyDictionary<string, float> GuildBonuses => guildBonuses;

    /// <summary>Both together, as a new dictionary.</summary>
    public static Dictionary<string, float> GetCombinedBonuses(
        IReadOnlyDictionary<string, float> bonuses, IReadOnlyDictionary<string, float> extraBonuses)
    {
        var combined = new Dictionary<string, float>(bonuses);
        foreach (var (type, value) in extraBonuses)
            Add(combined, type, value);
        return combined;
    }

    /// <summary>Reads an opponent's bonuses.</summary>
    public static void DecodeEnemyPlayerBonuses(MsgPackMap bonuses, Dictionary<string, float> enemyBonuses)
    {
        enemyBonuses.Clear();
        foreach (var (type, value) in bonuses)
            enemyBonuses.Add(type, new MsgPackValue(value).AsFloat());
    }

    public void UpdatePlayerBonuses()
    {
        bonuses.Clear();
        guildBonuses.Clear();
        var vip = PlayerSystem.Instance.PlayerVIP;
        if (vip.IsVIPActive())
        {
            foreach (var bonus in DefinitionSystem.Instance.GetVIPBonusDefinitionsByLevel(vip.Level))
                Add(bonuses, bonus.BonusType, bonus.BonusMinValue);
        }
    }

    static void Add(Dictionary<string, float> sums, string type, float value) => sums[type] = sums.GetValueOrDefault(type) + value;
}

namespace Kelvarn.Player;

using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>What research, the alliance and VIP levels add to the rules for the player, as sums by the kind of bonus.</summary>
public sealed class PlayerBonuses
{
    BonusTotals totals = new(new Tables());

    public IReadOnlyDictionary<string, float> Bonuses => totals.All;

    /// <summary>What the alliance's research alone would add, whatever the player's standing in it.</summary>
    public IReadOnlyDictionary<string, float> GuildBonuses => totals.Alliance;

    /// <summary>With what else counts at some place, if anything does.</summary>
    public IReadOnlyDictionary<string, float> With(IReadOnlyDictionary<string, float>? more) =>
        more is null ? Bonuses : GetCombinedBonuses(Bonuses, more);

    /// <summary>Both together, as a new dictionary.</summary>
    public static Dictionary<string, float> GetCombinedBonuses(
        IReadOnlyDictionary<string, float> bonuses, IReadOnlyDictionary<string, float> extraBonuses) =>
        BonusTotals.Combine(bonuses, extraBonuses);

    /// <summary>Reads an opponent's bonuses.</summary>
    public static void DecodeEnemyPlayerBonuses(MsgPackMap bonuses, Dictionary<string, float> enemyBonuses)
    {
        enemyBonuses.Clear();
        foreach (var (type, value) in bonuses)
            enemyBonuses.Add(type, new MsgPackValue(value).AsFloat());
    }

    public void UpdatePlayerBonuses()
    {
        var player = PlayerSystem.Instance;
        totals = new BonusTotals(DefinitionSystem.Instance.Tables);
        foreach (var tree in player.PlayerResearch.Researches.Values)
        {
            var share = player.PlayerAlliance.GetShareOfResearch(tree.TreeKey);
            foreach (var research in tree.Skills.Values)
                totals.AddResearch(research, player.PlayerResearch.IsUnderway(research), share);
        }
        if (player.PlayerVIP.IsVIPActive())
            totals.AddVIPLevel(player.PlayerVIP.Level);
    }
}

namespace Kelvarn.Inbox;

using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Mail;
using Kelvarn.MapTypes;

/// <summary>One side of a battle, place by place.</summary>
/// <param name="Power">As it went into battle; 0 when nobody has told.</param>
public sealed record WarDepotSquad(int Power, IReadOnlyList<BattleArenaSlot> Slots)
{
    public static WarDepotSquad Decode(int power, IReadOnlyDictionary<string, SquadUnit>? squad) => new(
        power,
        [
            .. (squad ?? new Dictionary<string, SquadUnit>()).Select(place => new BattleArenaSlot(place.Key, place.Value.Type, place.Value.Level)
            {
                Count = place.Value.Count,
                Tier = place.Value.Tier,
                Health = place.Value.Health,
                CollectionLevel = place.Value.Collection?.Level ?? 0,
                Parts = place.Value.Collection?.Parts,
            }),
        ]);
}

/// <summary>What a report tells about a battle for a camp, a mission or a player's base.</summary>
public sealed class ReportMailData
{
    readonly BattleReport report;

    ReportMailData(BattleReport report) => this.report = report;

    /// <summary>The kind of camp, or the mission.</summary>
    public string PveTuningKey => report.PveTuningKey;

    /// <summary>The other player, also when he was attacked.</summary>
    public string Attacker => report.EnemyName;

    public string AttackerGuild => report.EnemyGuild;

    public string CommanderKey => report.EnemyCommander;

    public Coord Location => new(report.X, report.Y);

    public int EnemyLevel => report.EnemyLevel;

    public int PlayerLevel => report.PlayerLevel;

    /// <summary>What was taken from whoever defended.</summary>
    public IEnumerable<(string Item, long Amount)> Looted =>
        new[] { ("oil", report.Loot?.Oil ?? 0), ("steel", report.Loot?.Steel ?? 0), ("silver", report.Loot?.Silver ?? 0) }
            .Where(item => item.Item2 > 0);

    public CrateRewards Rewards => CrateRewards.Decode(report.Reward);

    public WarDepotSquad EnemySquad => WarDepotSquad.Decode(report.EnemyPower, report.EnemySquad);

    public WarDepotSquad PlayerSquad => WarDepotSquad.Decode(report.PlayerPower, report.PlayerSquad);

    public static ReportMailData Decode(MsgPackMap msgDic) => new(BattleReport.Read(msgDic));
}

namespace Kelvarn.MapTypes;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Systems;
using Quorvel;
using Quorvel.App;

/// <summary>A player's base as everybody sees it.</summary>
public sealed class PlayerMapMetadata(BaseOnMap card) : MapEntity
{
    public override EntityType Type => EntityType.Player;

    /// <summary>As the player typed it: no markup.</summary>
    public string Name { get; } = card.Name;

    public bool IsNameSet => Name != Quorvel.App.Player.Unnamed;

    public int Level { get; } = card.Level;

    /// <summary>While the command centre is being raised, its level of before.</summary>
    public int CCLevel => LevelUntil(card.CommandCenterLevel, card.CommandCenterSince);

    public long ShieldExpirationTime { get; } = card.ShieldExpiration;

    public long LastDamagedTime { get; } = card.LastDamaged;

    public int StarsGiven { get; } = card.LastBattleStars;

    /// <summary>The id of his alliance; empty without one.</summary>
    public string AllianceName { get; } = card.AllianceId;

    public Adjacency Adjacency { get; } = new(card.Alliance ?? new AllianceOnMap(""));

    public string CommanderKey { get; } =
        card.CommanderKey ?? DefinitionSystem.Instance.Tables.GameConfig.Get<string>(GameConfigKey.default_commander_hero);

    public IReadOnlyList<AttackerMetadata> AttackerMetas { get; } =
    [
        .. (card.Attacks ?? new Dictionary<string, AttackOnMap>()).Values.Select(attack =>
            new AttackerMetadata(attack.AttackerKey, new Coord(attack.X, attack.Y), attack.Begin, attack.End)),
    ];

    public override IReadOnlyDictionary<string, List<ConvoyNodeData>> Convoys { get; } = ConvoyNodeData.DecodeConvoys(card.Convoys);

    public bool IsUnderAttack() =>
        AttackerMetas.Any(attacker => attacker.Key != 0 && Manager.ServerNowUtc < attacker.ExpirationTime);

    public long RemaingDamageTime(long recoveryTime, long currentTime) =>
        Math.Max(0, recoveryTime + LastDamagedTime - currentTime);

    /// <summary>A lesson tells of the command centre's level alone.</summary>
    public static PlayerMapMetadata FromTutorialSpawn(long key, TutorialPlayerBase home) =>
        new(new BaseOnMap(home.Name, 0, home.Level, home.CommanderKey, "", null, 0))
        {
            Id = key, Area = new Point4i(home.Position.X, home.Position.Y, 1, 1),
        };

    /// <summary>The same base on other tiles.</summary>
    public PlayerMapMetadata MovedTo(Point4i area) => new(card) { Id = Id, Area = area };

    internal static int LevelUntil(int level, long since) => Manager.ServerNowUtc < since ? Math.Max(level - 1, 0) : level;
}

/// <summary>An attack on a base.</summary>
public sealed record AttackerMetadata(long Key, Coord Location, long StartedTime, long ExpirationTime);

/// <summary>How the map writes a base's alliance, and its lookout.</summary>
public sealed class Adjacency(AllianceOnMap alliance)
{
    public string AdjacencyAllianceName { get; } = alliance.Name;

    public string AdjacencyAllianceTag { get; } = alliance.Tag ?? alliance.Name;

    public int LookoutLevel => PlayerMapMetadata.LevelUntil(alliance.LookoutLevel, alliance.LookoutSince);

    public bool IsAdjacencyActive => Manager.ServerNowUtc >= alliance.RepairTime;
}

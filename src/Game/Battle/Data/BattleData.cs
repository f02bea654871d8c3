namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.Systems;

/// <summary>One battle: against whom, where, and who stands in which place.</summary>
public sealed class BattleData
{
    /// <summary>Where one comes back to after most attacks.</summary>
    public const string MapScene = "LOD2Scene";

    static readonly Dictionary<string, PlatoonData> nobody = [];
    static readonly Dictionary<string, Vector3> nowhere = [];

    /// <summary>As the service knows it.</summary>
    public string BattleId { get; set; } = "";

    /// <summary>The enemy's player key, or the key of the camp or mission on the map.</summary>
    public long EnemyId { get; private init; }

    public int EnemyLevel { get; private init; } = 1;

    /// <summary>The field of battle.</summary>
    public string ArenaId { get; private init; } = "";

    public Coord BattleLocation { get; private init; }

    public BattleType BattleType { get; private init; }

    /// <inheritdoc cref="BattleKind.Find(BattleType)"/>
    internal BattleKind? Kind => BattleKind.Find(BattleType);

    /// <inheritdoc cref="BattleKind.FindTarget"/>
    internal BattleTarget? Target => Kind?.FindTarget(this);

    /// <summary>The mission, the camp's kind or the depot's; empty for a player's base.</summary>
    public string BattleTuningName { get; private init; } = "";

    /// <summary>In seconds.</summary>
    public long EstimatedTravelTime { get; private init; }

    /// <summary>The scene that follows the battle.</summary>
    public string EndBattleScene { get; private init; } = MapScene;

    public string EnemyName { get; private set; } = "";

    public string EnemyCommander { get; private set; } = "";

    public string EnemyGuild { get; private set; } = "";

    public int EnemyHqLevel { get; private set; }

    public int DefensePower { get; private set; }

    public IReadOnlyDictionary<string, BattleBuilding> DefenseBuildingSlots { get; private set; } =
        new Dictionary<string, BattleBuilding>();

    public IReadOnlyDictionary<string, PlatoonData> DefenseHeroes { get; private set; } = nobody;

    public IReadOnlyDictionary<string, PlatoonData> DefensePlatoons { get; private set; } = nobody;

    public IReadOnlyDictionary<string, Vector3> DefensePositions { get; private set; } = nowhere;

    public int OffensePower { get; private set; }

    public IReadOnlyDictionary<string, PlatoonData> OffenseHeroes { get; private set; } = nobody;

    public IReadOnlyDictionary<string, PlatoonData> OffensePlatoons { get; private set; } = nobody;

    public IReadOnlyDictionary<string, Vector3> OffensePositions { get; private set; } = nowhere;

    /// <summary>The war depot that is fought for, if one is.</summary>
    public WarDepotBattle? WarDepot { get; private set; }

    /// <param name="playerId">Whoever is attacked.</param>
    public static BattleData Create(
        long playerId,
        int enemyLevel,
        string arenaId,
        Coord tile,
        BattleType battleType,
        long estimatedTravelTime,
        string endBattleScene,
        string tuningName) => new()
        {
            EnemyId = playerId,
            EnemyLevel = enemyLevel,
            ArenaId = arenaId,
            BattleLocation = tile,
            BattleType = battleType,
            EstimatedTravelTime = estimatedTravelTime,
            EndBattleScene = endBattleScene,
            BattleTuningName = tuningName,
        };

    /// <summary>Against a defence of the computer: a mission or a camp.</summary>
    public static BattleData Create(
        long id, BattleDefinition defence, Coord tile, BattleType battleType, long estimatedTravelTime, string endBattleScene,
        string tuningName)
    {
        var battle = Create(id, defence.Level, defence.Arena, tile, battleType, estimatedTravelTime, endBattleScene, tuningName);
        battle.SetDefenderData(defence.DefenseBuildings, defence.DefenseSlots, defence.DefenseBonuses);
        return battle;
    }

    /// <summary>Against nobody in particular, to try something out.</summary>
    public static BattleData CreateDataTest(string arenaId) => Create(0, 1, arenaId, default, BattleType.None, 0, MapScene, "");

    public void SetEnemyPVPData(string name, string commander, string guild, int enemyHqLevel) =>
        (EnemyName, EnemyCommander, EnemyGuild, EnemyHqLevel) = (name, commander, guild, enemyHqLevel);

    public void SetWarDepotData(WarDepotBattle depot) => WarDepot = depot;

    public void SetAttackerData(
        int offensePower,
        IReadOnlyDictionary<string, PlatoonData> offenseHeroes,
        IReadOnlyDictionary<string, PlatoonData> offensePlatoons,
        IReadOnlyDictionary<string, Vector3> offensePositions) =>
        (OffensePower, OffenseHeroes, OffensePlatoons, OffensePositions) =
            (offensePower, offenseHeroes, offensePlatoons, offensePositions);

    /// <summary>Puts the defender's army and buildings into their places.</summary>
    /// <param name="bonuses">What makes all of them stronger.</param>
    public void SetDefenderData(
        IReadOnlyDictionary<string, BattleArenaSlot> defenseBuildings,
        IReadOnlyDictionary<string, BattleArenaSlot> defenseSlots,
        IReadOnlyDictionary<string, float> bonuses)
    {
        var tables = DefinitionSystem.Instance.Tables;
        if (tables.BattleArenas.Get(ArenaId) is not { } arena)
            return;
        var buildings = new OrderedDictionary<string, BattleBuilding>();
        foreach (var slot in arena.DefenseBuildingSlots.Values)
        {
            if (defenseBuildings.TryGetValue(slot.Slot, out var stands)
                && BattleBuilding.CreateBattleBuilding(
                    Guid.NewGuid().ToString(), slot.Slot, slot.Layer, $"{stands.Type}_{stands.Level}", new(slot.PosX, 0, slot.PosY))
                    is { } building)
            {
                buildings.Add(slot.Slot, building);
            }
        }
        var army = LineUp.Place(OwnArmy.Rules, arena.DefenseSlots, defenseSlots, bonuses);
        (DefenseBuildingSlots, DefenseHeroes, DefensePlatoons, DefensePositions, DefensePower) =
            (buildings, army.Heroes, army.Platoons, army.Positions, army.Power);
    }
}

/// <summary>A squad of a war depot that is attacked.</summary>
/// <param name="Id">The depot's group.</param>
/// <param name="Name">The depot's kind, without its level.</param>
/// <param name="Slot">The lane and the place in it, joined by an underscore.</param>
/// <param name="OccupantType">Who holds it: an alliance or the computer.</param>
public sealed record WarDepotBattle(
    string Id,
    string Name,
    int Level,
    string Slot,
    string OccupantGuildName,
    string OccupantType,
    int MinimumHeroLevel,
    IReadOnlyDictionary<string, float> Bonuses);

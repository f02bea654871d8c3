namespace Kelvarn.WarFactory;

using System.Globalization;
using Kelvarn.Map;
using Kelvarn.Server;

/// <summary>A factory on the map that an alliance holds with the squads of its members.</summary>
public sealed class WarFactory(WarFactoryOnMap node) : MapEntity
{
    public enum WarFactoryState
    {
        UnderAttack = 0,
        Available = 1,
    }

    /// <param name="AttackState">None while nobody has attacked it.</param>
    public sealed record WarFactorySquad(long ArrivalTime, State<WarFactoryState>? AttackState);

    public override EntityType Type => EntityType.WarFactory;

    public string TuningId { get; } = node.TuningId;

    /// <summary>Empty when nobody holds it.</summary>
    public string ControllingGuild { get; } = node.ControllingGuild;

    public long ConquerTime { get; } = node.Conquered;
    public long NextRewardTime { get; } = node.NextReward;

    /// <summary>By the keys of their players.</summary>
    public IReadOnlyDictionary<long, WarFactorySquad> Squads { get; } = node.Squads.ToDictionary(
        squad => long.Parse(squad.Key, CultureInfo.InvariantCulture),
        squad => new WarFactorySquad(
            squad.Value.Arrival, squad.Value.AttackState is { } state ? State<WarFactoryState>.Decode(state) : null));
}

/// <summary>Who defends a factory for one player.</summary>
public sealed record WarFactorySquad(
    string Name,
    string CommanderKey,
    int Level,
    long ArrivalTimestamp,
    bool IsDefault,
    string Arena,
    long DefenderKey,
    string TuningId,
    IReadOnlyList<SquadDefenseBuildingSlot> DefensesBuildings,
    IReadOnlyList<SquadDefenseSlot> DefensesSlots)
{
    /// <summary>What stands there when nobody has sent anyone.</summary>
    public static WarFactorySquad Default { get; } = new("", "", 0, 0, true, "", 0, "", [], []);

    /// <param name="reply">The service's whole answer.</param>
    public static WarFactorySquad PaseWarFactorySquad(MsgPackMap reply)
    {
        if (reply.GetValue("response") is not MsgPackMap answer || WarFactoryAnswer.Read(answer).Profile is not { } profile)
            return Default;
        return new WarFactorySquad(
            profile.Name,
            profile.CommanderKey,
            profile.Level,
            profile.Arrival,
            profile.IsDefault,
            profile.Arena,
            profile.DefenderKey,
            profile.TuningId,
            [.. profile.Buildings.Values.Select(building => new SquadDefenseBuildingSlot(building.Level, building.Type))],
            [.. profile.Heroes.Select(hero => new SquadDefenseSlot(
                hero.Value.Level, hero.Value.Tier, hero.Key, hero.Value.Type, hero.Value.Collection?.Level ?? 0)
            {
                Health = hero.Value.Health,
            })]);
    }
}

public sealed record SquadDefenseBuildingSlot(int Level, string Type);

/// <param name="Key">His place.</param>
public sealed record SquadDefenseSlot(int Level, int Tier, string Key, string Type, int CollectionLevel)
{
    /// <summary>What is left of it, 0 to 1.</summary>
    public float Health { get; init; } = 1;
}

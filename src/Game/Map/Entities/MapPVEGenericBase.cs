namespace Kelvarn.PVEGenericBase;

using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Systems;
using Quorvel;

/// <summary>A camp of the computer.</summary>
public sealed class MapPVEGenericBase(CampOnMap node) : MapEntity
{
    public override EntityType Type => EntityType.PVEGenericBase;

    /// <summary>Its row in the table of camps.</summary>
    public string TuningId { get; } = node.TuningId;

    /// <summary>How often each player attacked it, by his key.</summary>
    public IReadOnlyDictionary<string, int> Attackers { get; } = node.Attackers;

    /// <summary>What the service chose for each place of its defence.</summary>
    public IReadOnlyDictionary<string, PVEDefenseSlot> DefenseSlots { get; } = node.Defence.ToDictionary(
        slot => slot.Key,
        slot => new PVEDefenseSlot(slot.Value.Type, slot.Value.Level, slot.Value.Count, slot.Value.Tier, slot.Value.Collection));

    /// <summary>What the next victories bring.</summary>
    public IReadOnlyList<CrateRewards> Rewards { get; } = [.. node.Crates.Select(CrateRewards.Decode)];

    public override IReadOnlyDictionary<string, List<ConvoyNodeData>> Convoys { get; } = ConvoyNodeData.DecodeConvoys(node.Convoys);

    public static MapPVEGenericBase FromTutorialSpawn(long key, TutorialSpawn spawn) => new(new CampOnMap(
        spawn.Type,
        spawn.TuningId,
        spawn.Defenses.ToDictionary(slot => slot.Key, slot => new CampSlot(
            slot.Value.TypeIndex, slot.Value.LevelIndex, slot.Value.CountIndex, slot.Value.TierIndex, slot.Value.CollectionIndex)),
        new Dictionary<string, int>(),
        [],
        new Dictionary<string, IReadOnlyList<string>>()))
    {
        Id = key, Area = new Point4i(spawn.Position.X, spawn.Position.Y, 1, 1),
    };

    /// <summary>The same camp after the battle of a lesson, from which only this squad comes home.</summary>
    public MapPVEGenericBase AttackedInLesson(ConvoyNodeData squad) => new(node with
    {
        Attackers = new Dictionary<string, int>(node.Attackers) { ["0"] = 1 },
        Convoys = new Dictionary<string, IReadOnlyList<string>> { ["Tutorial"] = [squad.Id] },
    })
    {
        Id = Id, Area = Area,
    };

    /// <summary>Nothing is left to attack. A camp that the tables don't know counts so, too.</summary>
    public bool IsBaseDestroyed() =>
        Attackers.Values.Sum() >= (DefinitionSystem.Instance.GetPveGenericDefinition(TuningId)?.MaxAttack ?? 0);
}

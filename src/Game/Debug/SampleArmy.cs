namespace Kelvarn.Debug;

using Kelvarn.Base;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Systems;

/// <summary>The troops of the player whom <see cref="SampleBase"/> shows, and what goes on with them.</summary>
static class SampleArmy
{
    const long Minute = 60_000;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    /// <summary>The names of those who can be trained.</summary>
    static IEnumerable<string> Trainable =>
        Definitions.Tables.Troops.Values.Where(troop => troop.Trainable).Select(troop => troop.TroopName);

    public static IEnumerable<IDocument> Gather(IEnumerable<Building> buildings, int level, long now) =>
    [
        new HiredTroops(
            Trainable.Index().ToDictionary(
                troop => TroopContract.GetTroopKey(troop.Item, 1 + troop.Index % 5, 1), troop => 1 + troop.Index % 4),
            buildings
                .Where(building => Definitions.Lod1Definitions.GetTuningBuilding(building.Type)?.IsFactionBuilding == true)
                .ToDictionary(building => building.InstanceId, building => Train(building, now))),
        new SpecialOpsOffer(new SpecialOpsSet(now + 200 * Minute, 0, Offer(level))),
        new Defences(new Dictionary<string, DefenceSquad>
        {
            [Defences.HomeBase] = new(DefenceSquad.HomeBaseType, new Dictionary<string, string>()),
        }),
    ];

    /// <summary>Two troops, one after the other; the first is half ready.</summary>
    static IReadOnlyList<TroopInTraining> Train(Building building, long now) =>
    [
        .. Definitions.GetTroopDefinitionsByFaction(Definitions.Lod1Definitions.GetTuningBuilding(building.Type)!.Faction)
            .Take(2)
            .Select((troop, place) => new TroopInTraining(
                TroopContract.GetTroopKey(troop.TroopName, building.Level, 1),
                now + (place * 2 - 1) * Minute,
                now + (place * 2 + 1) * Minute,
                2 * Minute)),
    ];

    static Dictionary<string, TroopOnOffer> Offer(int level) => Trainable
        .Where((_, place) => place % 3 == 1)
        .Index()
        .ToDictionary(
            troop => TroopContract.GetTroopKey(troop.Item, level, 1 + troop.Index % 3),
            troop => new TroopOnOffer(3, troop.Index % 4));
}

namespace Kelvarn.Player;

using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

public enum ResearchState
{
    Researching,
}

/// <summary>What the player has researched in one tree.</summary>
/// <param name="Skills">The level of a research that each slot holds.</param>
public sealed record PlayerResearchesData(string TreeKey, IReadOnlyDictionary<string, string> Skills);

public sealed record PlayerResearchQueue(string TreeKey, string SkillKey, State<ResearchState> State);

/// <summary>What the player has researched, and what is being researched.</summary>
public sealed class PlayerResearch
{
    readonly Dictionary<string, PlayerResearchesData> researches = [];
    readonly Dictionary<string, PlayerResearchQueue> researchQueueByBuilding = [];
    readonly Dictionary<string, PlayerResearchQueue> researchQueueByResearchKey = [];

    public IReadOnlyDictionary<string, PlayerResearchesData> Researches => researches;

    public IReadOnlyDictionary<string, PlayerResearchQueue> ResearchQueueByBuilding => researchQueueByBuilding;

    public IReadOnlyDictionary<string, PlayerResearchQueue> ResearchQueueByResearchKey => researchQueueByResearchKey;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    /// <summary>Whether the slot's research can go on to its next level.</summary>
    /// <param name="researchDefinition">The level that the slot shows.</param>
    public static bool ResearchAvailable(ResearchDefinition researchDefinition, ResearchTreeSlot researchSlot, string treeKey)
    {
        var (player, tables) = (PlayerSystem.Instance, Definitions.Tables);
        var level = player.PlayerResearch.GetCompletedResearchBySlot(treeKey, researchSlot.slotId) is null
            ? 1
            : researchDefinition.ResearchLevel + 1;
        return tables.Research.Find($"{researchDefinition.ResearchGroup}_{level}") is { } next
            && ResearchRules.IsOpen(
                tables,
                next,
                tables.ResearchTrees.Find(treeKey),
                researchSlot,
                player.PlayerHomebase.BuildingLevels,
                slot => player.PlayerResearch.GetCompletedResearchBySlot(treeKey, slot) is not null);
    }

    public void UpdatePlayerResearch()
    {
        researches.Clear();
        researchQueueByBuilding.Clear();
        researchQueueByResearchKey.Clear();
        var studies = Manager.LocalPlayer.Read<Studies>();
        foreach (var (building, study) in studies.Queue)
        {
            if (study.TreeKey.Length == 0 || study.SkillKey.Length == 0)
                continue;
            var state = study.State is { } encoded ? State<ResearchState>.Decode(encoded) : new State<ResearchState>();
            researchQueueByBuilding[building] = researchQueueByResearchKey[study.SkillKey] =
                new PlayerResearchQueue(study.TreeKey, study.SkillKey, state);
        }
        foreach (var (tree, slots) in studies.Trees)
            researches[tree] = new PlayerResearchesData(tree, slots.ToDictionary(slot => slot.Key, slot => slot.Value.SkillKey));
    }

    public IReadOnlyList<Tickable> GetTickableStates() =>
        [.. researchQueueByBuilding.Values.Select(research => new Tickable("research_queue", research.State))];

    public IEnumerable<Activity> Activities => researchQueueByBuilding.Select(research =>
    {
        var (building, (_, skill, state)) = (research.Key, research.Value);
        var definition = Definitions.GetResearchDefinition(skill);
        return new Activity(ActivityKind.Research, building, state)
        {
            BuildingId = building,
            Title = Phrase.Key(definition?.LocalizationKey ?? ""),
            Status = Phrase.Key("SPEEDUP_POPUP_RESEARCHING_STATUS"),
            Level = definition?.ResearchLevel - 1,
            Picture = (image, show) => ResearchAsset.GetResearchSprite(GetIcon(definition), image, show),
            Art = definition is null ? null : () => new ResearchArt { Research = definition },
            SpeedUp = new SpeedUp(InventoryItemDefinition.Research, "Research", (item, count, buy, done) =>
                RequestSystem.Instance.ResearchSpeedup(item, count, buy, building, done)),
            Help = new HelpTopic("research", building, skill),
            Complete = () => RequestSystem.Instance.CompleteResearch(building),
        };
    });

    public bool IsUnderway(string researchKey) =>
        researchQueueByResearchKey.TryGetValue(researchKey, out var research) && !research.State.IsExpired();

    /// <summary>
    /// The level that the slot has reached; none before the first. One that is being researched doesn't count yet.
    /// </summary>
    public ResearchDefinition? GetCompletedResearchBySlot(string researchTreeKey, string slotId)
    {
        if (researches.GetValueOrDefault(researchTreeKey)?.Skills.GetValueOrDefault(slotId) is not { Length: > 0 } key)
            return null;
        var research = Definitions.GetResearchDefinition(key);
        return IsUnderway(key) ? research?.GetPreviousLevelDefinition() : research;
    }

    static string GetIcon(ResearchDefinition? research) =>
        Definitions.GetResearchBonusDefinition(research?.BonusType ?? "")?.IconAsset ?? "";
}

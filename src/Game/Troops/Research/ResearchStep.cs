namespace Kelvarn.Troops;

using System.Globalization;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Something that must be there before a research can begin.</summary>
/// <param name="Key">Of a building's level, or of a research.</param>
public sealed record ResearchRequirement(
    string Key, string Level, ResearchRequirementItemController.RequirementType Type, bool IsMet);

/// <summary>The next level of a research: what it brings, takes and needs, and how it is begun.</summary>
/// <param name="building">Where it is studied.</param>
/// <param name="shown">The level that the slot has reached; the first when it has none.</param>
public sealed class ResearchStep(PlayerBuilding building, string treeKey, ResearchTreeSlot slot, ResearchDefinition shown)
{
    readonly ResearchDefinition? completed = Player.PlayerResearch.GetCompletedResearchBySlot(treeKey, slot.slotId);

    public PlayerBuilding Building => building;

    public int Level => completed is null ? 1 : shown.ResearchLevel + 1;

    /// <summary>None when the last level is reached.</summary>
    public ResearchDefinition? Next => Level > HighestLevel ? null : Definitions.GetResearchDefinition($"{shown.ResearchGroup}_{Level}");

    public int HighestLevel => Definitions.GetMaxLevelResearchDefinitionByGroupKey(shown.ResearchGroup)?.ResearchLevel ?? 0;

    /// <summary>What the player has from it now.</summary>
    public string Now => BonusText(shown, completed is null ? 0 : shown.BonusValue);

    public bool IsAvailable => PlayerResearch.ResearchAvailable(shown, slot, treeKey);

    public IEnumerable<ResearchRequirement> Requirements => Next is { } next ? [.. OfBuilding(next), .. OfResearch()] : [];

    static PlayerSystem Player => PlayerSystem.Instance;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    /// <summary>As the player reads a bonus of this research.</summary>
    public static string BonusText(ResearchDefinition research, float value)
    {
        var formula = Definitions.GetResearchBonusDefinition(research.BonusType)?.FormulaType;
        var format = formula is null or ResearchBonusDefinition.AdditiveType ? "G" : "P1";
        return $"+{value.ToString(format, CultureInfo.CurrentCulture)}";
    }

    /// <summary>Begins it, or tells the player why not.</summary>
    /// <param name="category">Where it was found, for the statistics.</param>
    public void Start(string category, Action begun)
    {
        if (Next is not { } next)
            return;
        if (Player.PlayerResearch.ResearchQueueByBuilding.ContainsKey(building.InstanceId))
        {
            PopupSystem.Instance.ShowStandardPopup(
                "RESEARCH_IN_PROGRESS_TITLE_TEXT", "RESEARCH_IN_PROGRESS_BODY_TEXT", dualAction: false);
            return;
        }
        Player.PlayerInventory.ValidateResources(
            next.GetResearchCost(applyBuff: true),
            () => RequestSystem.Instance.ResearchStartSkillUpgrade(treeKey, slot.slotId, building.InstanceId, research =>
            {
                AnalyticsSystem.Existing?.ResearchStart(research, category);
                begun();
            }),
            missing => PopupSystem.Instance.ShowCustomPopup(
                new NotEnoughResourcesPopup(),
                new NotEnoughResourcesInfo(Phrase.Key("NOT_ENOUGH_RESOURCES_RESEARCH"), "Research", null, missing)
                {
                    Art = () => new ResearchArt { Research = next },
                }));
    }

    static IEnumerable<ResearchRequirement> OfBuilding(ResearchDefinition next)
    {
        const ResearchRequirementItemController.RequirementType type = ResearchRequirementItemController.RequirementType.BuildingRequirement;
        var buildings = Definitions.Lod1Definitions;
        if (buildings.GetTuningBuildingLevel(next.BuildingRequired) is { } required
            && Player.PlayerHomebase.BuildingLevels.TryGetValue(required.TuningBuildingKey, out var reached))
        {
            yield return new(required.Key, LevelText(required.Level), type, reached >= required.Level);
        }
        else if (next.BuildingRequired.Split('_') is [var name, var level, ..]
            && buildings.GetTuningBuildingMaxLevel(name) is { } highest)
        {
            yield return new(highest.Key, level, type, false);
        }
    }

    IEnumerable<ResearchRequirement> OfResearch()
    {
        if (Definitions.GetResearchTreeDefinition(treeKey)?.Slots.GetValueOrDefault(slot.dependencySlotId) is { } needed
            && Definitions.GetResearchDefinition($"{needed.researchGroup}_1") is { } first)
        {
            yield return new(
                first.Key,
                LevelText(first.ResearchLevel),
                ResearchRequirementItemController.RequirementType.ResearchRequirement,
                Player.PlayerResearch.GetCompletedResearchBySlot(treeKey, needed.slotId) is not null);
        }
    }

    static string LevelText(int level) => level.ToString(CultureInfo.CurrentCulture);
}

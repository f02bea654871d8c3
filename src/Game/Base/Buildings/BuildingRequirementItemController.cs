namespace Kelvarn.Base;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Something that must be reached first. When it is a building, a tap leads there.</summary>
public sealed class BuildingRequirementItemController : Button
{
    readonly Photo picture;
    readonly Label nameText;
    readonly Label levelText;
    readonly Sign mark;
    readonly Sign way;

    public BuildingRequirementItemController()
    {
        Height = 60;
        Object.Add(new Image(Plates.Row));
        Object.Add(new ReadingLine { Padding = new Edges(8, 4, 14, 4), Spacing = 14 });
        AddChildren(
            picture = new Photo { Size = new(66, 50) },
            nameText = new Label { Grow = new(1, 0) },
            levelText = new Label { Align = Anchor.Right },
            mark = new Sign("check", 24),
            way = new Sign("forward", 26) { Colour = Palette.Amber, Active = false });
    }

    public void Load(BuildingRequirement requirement, Action<string> requirementClicked)
    {
        Show(requirement.Level, requirement.IsMet);
        if (requirement.BuildingType.Length == 0)
        {
            nameText.Phrase = Phrase.Key("BUILDING_REQUIREMENT_PLAYER_LABEL");
            picture.ShowCommander(PlayerSystem.Instance.PlayerHeroes.CommanderHero?.Key ?? "", "");
            return;
        }
        var definitions = DefinitionSystem.Instance.Lod1Definitions;
        nameText.Phrase = Phrase.Key(definitions.GetTuningBuilding(requirement.BuildingType)?.LocalizationKey ?? "");
        if (definitions.GetTuningBuildingLevel($"{requirement.BuildingType}_{requirement.Level}") is { } level)
            picture.Show(level);
        Clicked = requirement.IsMet ? null : () => requirementClicked(requirement.BuildingType);
        way.Active = !requirement.IsMet;
    }

    void Show(int level, bool isMet)
    {
        levelText.Phrase = Phrase.Key("BUILDING_INTERACTION_LEVEL_TEXT", level);
        (mark.Icon, mark.Colour) = isMet ? ("check", Palette.Green) : ("close", Palette.Red);
    }
}

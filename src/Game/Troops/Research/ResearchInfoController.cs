/*
 * Lists the levels of one research group with the bonus of each, under a bench that shows the
 * research itself. Load sets the bench and gives the sorted definitions to the scroll list, whose
 * rows are ResearchStatItemControllers filled by their own Load. Nothing here follows the player's
 * changes, as the rows are made from definitions alone.
 */
namespace Kelvarn.Troops;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>What each level of a research brings.</summary>
public sealed class ResearchInfoController : Content<ResearchDefinition>
{
    readonly ResearchBench bench;
    readonly ScrollList<ResearchDefinition> researchList;

    public ResearchInfoController() => Children =
    [
        new Image(Plates.Screen) { Inset = 0 },
        new VerticalLayout
        {
            Inset = 0,
            Children =
            [
                bench = new ResearchBench { Height = 400 },
                new Holder
                {
                    Grow = new(0, 1),
                    Children =
                    [
                        researchList = new ScrollList<ResearchDefinition>
                        {
                            KeyOf = level => level.Key,
                            Rows = { { () => new ResearchStatItemController(), (row, level) => row.Load(level) } },
                        },
                    ],
                },
            ],
        },
    ];

    public override void Load(ResearchDefinition research)
    {
        (bench.Research, bench.Title, bench.Note) =
            (research, Phrase.Key(research.LocalizationKey), Phrase.Key(research.DescriptionLocalizationKey));
        // The bench hides its level label for an empty text; the levels stand in the rows instead.
        bench.Level = "";
        // The group is looked up, not the one level given, so the list is the same whichever level
        // the page was opened with.
        researchList.Items =
        [
            .. DefinitionSystem.Instance.GetAllResearchDefinitionsOfType(research.ResearchGroup).OrderBy(level => level.ResearchLevel),
        ];
    }
}

/// <summary>A level of a research and its bonus.</summary>
public sealed class ResearchStatItemController : ReadingLine
{
    readonly Image background;
    readonly Label levelText;
    readonly Label bonusText;

    public ResearchStatItemController()
    {
        (Height, Padding) = (48, new Edges(18, 0));
        background = Object.Add(new Image { TakesPointer = false });
        AddChildren(levelText = new Label { Grow = new(1, 0) }, bonusText = new Label("", TextKind.Button) { Align = Anchor.Right });
    }

    public void Load(ResearchDefinition definition)
    {
        // The shade goes by the level and not by the place in the list: level 2 gets 28, level 3
        // gets 12. Rows alternate because the list is sorted and as long as no level is left out.
        background.Colour = Palette.Shade(definition.ResearchLevel % 2 == 0 ? 28 : 12);
        levelText.Phrase = Phrase.Key(
            "BUILDING_INTERACTION_LEVEL_TEXT", definition.ResearchLevel.ToString(CultureInfo.CurrentCulture));
        bonusText.Value = ResearchStep.BonusText(definition, definition.BonusValue);
    }
}

/*
 * Shows one research step as a column and starts it from a button. The constructor builds the
 * children once; Load stores the step and its callbacks in fields and then fills the children, so
 * the same part can be loaded again when the player's data changes. The closures made in the
 * constructor read those fields only when they run, so a filled row or a tapped button works with
 * whatever Load stored last.
 */
namespace Kelvarn.Troops;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The next level of a research: what it brings, what must be there first, what it costs, and the button that begins it.</summary>
sealed class ResearchStepPart : VerticalLayout
{
    readonly BonusGrowth buffPanel;
    readonly ItemList<ResearchRequirement> requirements;
    readonly Price price;
    readonly ActionButton researchButton;
    /// <summary>
    /// Null until the first Load. The button's handler uses it unchecked, so Load has to come
    /// before a tap.
    /// </summary>
    ResearchStep step = null!;
    string category = "";
    Action begun = () => { };
    Action neededSelected = () => { };

    public ResearchStepPart()
    {
        (Padding, Spacing) = (new Edges(14, 14), 12);
        AddChildren(
            buffPanel = new BonusGrowth(),
            requirements = new ItemList<ResearchRequirement>(new ReadingLine { Spacing = 10 })
            {
                // The record compares by value, so a requirement whose IsMet changes counts as a
                // different key.
                KeyOf = requirement => requirement,
                Rows =
                {
                    {
                        () => new ResearchRequirementItemController(),
                        (row, requirement) => row.Load(
                            requirement.Key, requirement.Level, requirement.Type, requirement.IsMet, WayTo(requirement))
                    },
                },
            },
            price = new Price(),
            researchButton = new ActionButton
            {
                Name = "Research",
                Height = 72,
                FontSize = 30,
                IconSize = 34,
                Icon = "research",
                Label = Phrase.Key("BUILDING_INTERACTION_ARMORY_RESEARCH").InCapitals,
                Clicked = () => step.Start(category, begun),
            });
    }

    /// <param name="category">Where the research was found, for the statistics.</param>
    /// <param name="begun">The service has begun.</param>
    /// <param name="neededSelected">Leads to the research that this one needs.</param>
    public void Load(ResearchStep step, string category, Action begun, Action neededSelected)
    {
        (this.step, this.category, this.begun, this.neededSelected) = (step, category, begun, neededSelected);
        var next = step.Next;
        buffPanel.Active = price.Active = requirements.Active = next is not null;
        // Set before the return below, so that the button is also brought up to date when no level
        // is left.
        researchButton.IsInteractable = step.IsAvailable;
        if (next is null)
            return;
        buffPanel.Load(step.Now, ResearchStep.BonusText(next, next.BonusValue));
        requirements.Items = [.. step.Requirements];
        price.Load(next.GetResearchCost(applyBuff: true), next.GetResearchTimeMilliseconds());
        price.UsualTime = next.ResearchMilliseconds;
    }

    /// <summary>
    /// An action comes back only for a research that isn't met yet. A building's level, or a
    /// research already known, gives null.
    /// </summary>
    Action<bool>? WayTo(ResearchRequirement requirement) =>
        requirement.Type == ResearchRequirementItemController.RequirementType.ResearchRequirement && !requirement.IsMet
            ? _ => neededSelected()
            : null;
}

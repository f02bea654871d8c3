/*
 * Loads each regular objective into both kinds of card and measures that the rewards end before
 * the button begins, and the button before the card does.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Missions;
using Kelvarn.UI;

/// <summary>How objectives look in their list.</summary>
public sealed class ObjectiveCardTests : HeroGame
{
    [Fact]
    public void Whatever_an_objective_brings_the_way_to_it_stays_on_its_card()
    {
        const float width = 616;
        ObjectiveItemController[] cards = [new RecommendedObjectiveController { Width = width }, new() { Width = width }];
        Stage.Instantiate(() => new Canvas { Children = cards });
        var objectives = Tables.Objectives.Regular;
        // Without a reward of more than four things the narrow case would go untested.
        Assert.Contains(objectives, objective => Tables.Recipes.Find(objective.Reward)?.Output.Count > 4);
        foreach (var objective in objectives)
        {
            // The same two cards are used again for each objective, so anything a longer reward
            // left behind would be measured too.
            foreach (var card in cards)
            {
                card.Load(objective.Name, close: null);
                Frames(1);
                var (reward, go) = (SidesOf(card.Object.FindAll<RewardItemUI>()[^1]), SidesOf(card.Object.FindAll<ActionButton>().Single()));
                Assert.True(reward.Right < go.Left && go.Right < SidesOf(card).Right, $"{objective.Name} is too wide for its {card}");
            }
        }
    }

    static (float Left, float Right) SidesOf(Element part)
    {
        // Corners 0 and 2 lie diagonally opposite, so their X values are the left and right sides.
        var corners = new Vector3[4];
        part.Box.GetCorners(corners);
        return (corners[0].X, corners[2].X);
    }
}

/*
 * Lets the player take the rewards of objectives that are done, all at once from the header or one
 * by one from a row. Each element is filled by its Load, which also takes a callback for after the
 * claim. A tap goes through the element's own RewardRequest, which is given the request to send, a
 * function that reports the rewards to analytics, and that callback. Neither element follows
 * changes of the player, so whoever holds them has to load them again.
 */
namespace Kelvarn.Missions;

using Kelvarn.Analytics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>How many objectives are done, and the way to take what all of them bring.</summary>
public sealed class CompletedHeaderController : Element
{
    static readonly Plate plate = new() { Top = Colour.Hex("5E8F35"), Bottom = Colour.Hex("365822"), Cut = 12, Edge = Palette.Edge, Rim = Palette.Green };

    readonly Label count;
    readonly RewardRequest claim = new("objectives_collect_all", RewardsPopupPayload.Source.Objectives);
    Action? onRewardClaimed;

    public CompletedHeaderController()
    {
        // The chest stands out of its row: it is the gift.
        Height = 110;
        // At 138 the picture is higher than the element, which is 110, and the plate, which is 88.
        // A change to one of these heights shifts how far the chest rises above the rest.
        var chest = new Photo { Place = Place.BottomLeft, Position = new(18, -8), Size = new(186, 138) };
        // The picture arrives through a callback, so the chest can be without a sprite for a
        // while.
        Assets.Current.Load<Sprite>("Pictures/chest_open", picture => chest.Sprite = picture);
        AddChildren(
            new Image(plate) { Place = Place.FillBottom, Height = 88, TakesPointer = false },
            new Image(Glow.White)
            {
                Place = Place.BottomLeft, Position = new(2, 2), Size = new(220, 84), Colour = Colour.Hex("FFF0A0B0"), TakesPointer = false,
            },
            chest,
            count = new Label("", TextKind.Title) { Inset = new(216, 22, 222, 0), HasEdge = true, Colour = Colour.White },
            new ActionButton(Tone.Green)
            {
                Name = "ClaimAll", Place = Place.BottomRight, Position = new(-12, 12), Size = new(196, 64),
                Label = Phrase.Key("OBJECTIVES_CLAIM_ALL").InCapitals, Clicked = OnClaimAllClicked,
            });
    }

    public void Load(Action? rewardClaimed)
    {
        onRewardClaimed = rewardClaimed;
        // Objectives of the zone mastery are left out of this number. It is read once here and
        // does not change until the next Load.
        count.Phrase = Phrase.Key("OBJECTIVES_DONE", PlayerSystem.Instance.PlayerObjectives.UncollectedNonZoneMasteryObjectiveCount);
    }

    /// <summary>
    /// onRewardClaimed is read at the tap, so it is the callback of the latest Load that goes with
    /// the claim.
    /// </summary>
    public void OnClaimAllClicked() => claim.Send(
        (done, refused) => RequestSystem.Instance.CollectAllObjectiveRewards(done, refused), Report, onRewardClaimed);

    /// <summary>Each counts as one that was taken by itself.</summary>
    static void Report(CrateRewards rewards)
    {
        foreach (var crate in rewards.Crates)
        {
            // A crate whose key has no definition is passed over without stopping the others: of
            // three crates with one unknown key, two are reported.
            if (DefinitionSystem.Instance.GetObjectiveDefinition(crate.ObjectiveKey) is { } objective)
                AnalyticsSystem.Existing?.ObjectivesRewardClaimed(objective, crate);
        }
    }
}

/// <summary>An objective that is done and waits to be paid.</summary>
public sealed class CompletedObjectiveItemController : Element
{
    static readonly Plate plate = new() { Top = Colour.Hex("2F4424"), Bottom = Colour.Hex("24351D"), Edge = Palette.Edge };

    readonly Label objectiveName;
    readonly RewardRequest claim = new("objectives_collect_reward", RewardsPopupPayload.Source.Objectives);
    /// <summary>
    /// Null before the first Load and after a Load with an unknown key; OnClaimClicked then sends
    /// nothing.
    /// </summary>
    ObjectiveDefinition? objectiveDefinition;
    Action? onRewardClaimed;

    public CompletedObjectiveItemController()
    {
        Height = 64;
        Object.Add(new Image(plate));
        Object.Add(new ReadingLine { Padding = new Edges(14, 4, 12, 4), Spacing = 12 });
        AddChildren(
            new Sign("check", 28) { Colour = Palette.Green },
            objectiveName = new Label { Grow = new(1, 0) },
            new ActionButton(Tone.Green) { Name = "Claim", Size = new(130, 56), Label = Phrase.Key("OBJECTIVE_CLAIM"), Clicked = OnClaimClicked });
    }

    public void Load(string objectiveKey, Action? rewardClaimed)
    {
        (objectiveDefinition, onRewardClaimed) = (DefinitionSystem.Instance.GetObjectiveDefinition(objectiveKey), rewardClaimed);
        // An unknown key clears the name, so a row that is used again does not keep the title of
        // the objective before.
        objectiveName.Phrase = objectiveDefinition?.GetTitle() ?? "";
    }

    public void OnClaimClicked()
    {
        // The local copy is what the functions below hold on to. If the row is loaded with another
        // objective before the rewards come, the report still names the one that was claimed.
        if (objectiveDefinition is not { } objective)
            return;
        claim.Send(
            (done, refused) => RequestSystem.Instance.CollectAchievementReward(objective, done, refused),
            rewards => AnalyticsSystem.Existing?.ObjectivesRewardClaimed(objective, rewards),
            onRewardClaimed);
    }
}

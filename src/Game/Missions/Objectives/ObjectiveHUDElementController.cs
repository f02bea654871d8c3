/*
 * Keeps one card up to date with the player's recommended objective and acts on taps. Changes of
 * the player or the settings lead to UpdateShownObjective, which works out whether the zone
 * mastery is open and then refreshes the objective and the badge. The refresh also stores in
 * objectiveAction what a tap should do: go there or claim. The adviser's face is a button of its
 * own that opens the zone mastery or, when that is not available, the task queue.
 */
namespace Kelvarn.Missions;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Objectives;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// The next step, over the base and over the map: a tap leads there or, when it is done, takes what it brings. The face of the adviser
/// beside it leads to all steps of the zone.
/// </summary>
public sealed class ObjectiveHUDElementController : Button
{
    const string Menu = "ZidozeHUD";

    /// <summary>Lessons hear this from the tap on the adviser until the player has closed what that opened.</summary>
    const string Chosen = "ZidozeHUDSelected";

    /// <summary>Whoever knows every road gives directions.</summary>
    const string Adviser = "Hero-Sparrow";

    readonly Label titleText;
    readonly Label progressText;
    readonly Label progressDescriptionText;
    readonly ActionButton continueButton;
    readonly ActionButton completeButton;
    readonly BadgeController taskBadge;
    readonly RewardRequest claim = new("objectives_collect_reward", RewardsPopupPayload.Source.Objectives);
    ObjectiveDefinition? objectiveDefinition;
    /// <summary>
    /// Set whenever an objective is shown, so the card and both its buttons can share one handler
    /// without asking again how far the objective is.
    /// </summary>
    Action? objectiveAction;
    /// <summary>
    /// Decides both where the adviser leads and what his badge counts, so that the number fits the
    /// page behind it.
    /// </summary>
    bool isZoneMasteryAvailable;

    public ObjectiveHUDElementController()
    {
        Name = "Objective";
        Height = 84;
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        // The whole card takes the tap, not just the button at its end; both buttons are given the
        // same handler.
        Clicked = OnObjectiveClicked;
        var face = new Photo { Inset = 3, Cut = new(9, 0), Covers = new(0.5f, 0.7f) };
        var adviser = new Button { Name = "Adviser", Width = 84, Clicked = OnIconClicked };
        adviser.Object.Add(new Image(Rays.Sand) { Cut = new(12) });
        taskBadge = adviser.Object.Add(new BadgeController { Offset = new(-4, -4) });
        adviser.AddChildren(face, new Image(Plates.Frame) { Inset = 0, TakesPointer = false });
        AddChildren(
            new ReadingLine
            {
                Inset = 0,
                Padding = new Edges(0, 0, 12, 0),
                Spacing = 12,
                Children =
                [
                    adviser,
                    new VerticalLayout
                    {
                        Grow = new(1, 0),
                        Align = Anchor.Left,
                        Children =
                        [
                            new ReadingLine
                            {
                                Height = 22,
                                Spacing = 8,
                                Children =
                                [
                                    titleText = new Label("", TextKind.Caption) { Colour = Palette.Amber, InCapitals = true },
                                    progressText = new Label("", TextKind.Caption) { Name = "Progress" },
                                ],
                            },
                            progressDescriptionText = new Label("", TextKind.Button) { Height = 32 },
                        ],
                    },
                    continueButton = new ActionButton { Name = "Continue", Size = new(72, 60), Icon = "forward", Clicked = OnObjectiveClicked },
                    completeButton = new ActionButton(Tone.Green)
                    {
                        Name = "Complete", Size = new(132, 60), Label = Phrase.Key("OBJECTIVE_CLAIM"), Clicked = OnObjectiveClicked,
                    },
                ],
            },
            new InactivityCTAController { Place = Place.Right, Position = new(-44, 14) });
        // Without this hero in the table, the adviser stays a working button with no face.
        if (DefinitionSystem.Instance.Tables.Heroes.Find(Adviser) is { } hero)
            face.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
    }

    static PlayerObjectives Player => PlayerSystem.Instance.PlayerObjectives;

    public void UpdateShownObjective()
    {
        var zone = Player.CurrentZoneMasteryObjective?.Tuning;
        // The zone mastery is available when there is a current zone with a name, its set has not
        // been collected and it has at least one mission. A missing zone fails the first test, so
        // the later calls are not made.
        isZoneMasteryAvailable = zone is { Name.Length: > 0 }
            && !Player.IsZoneMasterySetCollected(zone.Name) && Player.GetNumberOfMissionsForCategory(zone) > 0;
        // Has to follow the flag above: this call ends with the badge, which reads it.
        UpdateRecommendedObjective();
    }

    public void UpdateRecommendedObjective()
    {
        // An empty key means that nothing is recommended, and no definition is looked up for it.
        var key = Player.ZoneMasteryRecommendedObjective;
        objectiveDefinition = key.Length > 0 ? DefinitionSystem.Instance.GetObjectiveDefinition(key) : null;
        // Three things have to hold: the settings let the card be seen, the objective has a
        // definition, and it has not been claimed. Otherwise the card is hidden and its texts stay
        // as they were.
        Active = SettingsSystem.Instance.GetZidozeHUDVisibility() && objectiveDefinition is { } next && !Player.IsObjectiveClaimed(next.Name);
        if (Active && objectiveDefinition is { } shown)
        {
            // The category's prefix tells a step of the zone mastery from any other recommended
            // objective, and the caption follows from that.
            titleText.Phrase = Phrase.Key(
                shown.Category.StartsWith(PlayerObjectives.ZONE_MASTERY_PREFIX, StringComparison.Ordinal)
                    ? "ZONE_MASTERY_BANNER_TITLE"
                    : "QUEUE_RECOMMENDED_OBJETIVE");
            progressDescriptionText.Phrase = shown.GetNextStep();
            // Reaching the required quantity is enough: 5 of 5 is done, and so is 6 of 5. Being
            // done swaps the continue button for the claim button and hides the count.
            var isDone = Player.GetObjectiveProgress(shown.TrackingKey) >= shown.RequiredQuantity;
            progressText.Active = !isDone && shown.IsCounted();
            progressText.Value = ProgressLine.Write(shown.GetProgress(), shown.RequiredQuantity);
            (continueButton.Active, completeButton.Active) = (!isDone, isDone);
            objectiveAction = isDone ? CompleteClicked : ContinueClicked;
        }
        // Outside the condition, because the badge count does not depend on the objective shown.
        UpdateObjectiveBadge();
    }

    public void UpdateObjectiveBadge()
    {
        // Leaves the badge as it is and does not clear it, so the count set before stays while the
        // tutorial asks for this.
        if (TutorialSystem.Existing?.HideBadgeNotification == true)
            return;
        // A zone's set that is ready counts as one more thing to take: two uncollected objectives
        // and a ready set show 3. Without the zone mastery, the number is that of the task queue,
        // which the adviser opens then.
        taskBadge.SetCount(isZoneMasteryAvailable
            ? Player.UncollectedZoneMasteryObjectiveCount + (Player.IsActiveMasterySetReadyToCollect() ? 1 : 0)
            : QueueManagerUtility.GetQueueCategoryCount(QueueManagerDefinition.TaskManager));
    }

    public void OnIconClicked()
    {
        AnalyticsSystem.Existing?.HudClicked(Menu, false, 0, true, false);
        // Stays registered until a fullscreen is deactivated, which the subscription in Created
        // listens for.
        GameContextSystem.Existing?.RegisterUIReady(Chosen);
        AnalyticsSystem.Existing?.ObjectiveHudClicked(objectiveDefinition);
        if (isZoneMasteryAvailable)
            Destinations.ZoneMastery();
        else
            OpenQueueManager();
    }

    public void OnObjectiveClicked()
    {
        AnalyticsSystem.Existing?.HudClicked(Menu, false, 0, true, false);
        // Null until an objective has been shown for the first time; a tap then is still reported
        // above but leads nowhere.
        objectiveAction?.Invoke();
    }

    /// <summary>
    /// Needs an objective, which holds when it is reached through objectiveAction, as that is set
    /// only for one that is shown. The last argument is null because there is no screen around the
    /// card to close.
    /// </summary>
    public void ContinueClicked() =>
        ActionsSystem.Instance?.Action(objectiveDefinition!.Action, objectiveDefinition.Target, null);

    public void CompleteClicked()
    {
        // A change of the player can replace objectiveDefinition while the claim is under way. The
        // local copy keeps request and report on the same objective.
        var objective = objectiveDefinition!;
        claim.Send(
            (done, refused) => RequestSystem.Instance.CollectAchievementReward(objective, done, refused),
            rewards => AnalyticsSystem.Existing?.ObjectivesRewardClaimed(objective, rewards));
    }

    public static void OpenQueueManager() => ActionsSystem.Instance?.Action("QueueManagerTasksSection", "", null);

    /// <summary>
    /// The events tell only of later changes, so the card is also filled once at the end. Settings
    /// are followed too, because they can hide the card.
    /// </summary>
    protected override void Created()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateShownObjective());
        SettingsSystem.Instance.SettingChangedEvent.Subscribe(this, _ => UpdateShownObjective());
        FullscreenSystem.Instance?.FullscreenDeactivatedEvent.Subscribe(this, _ => GameContextSystem.Existing?.UnRegisterUIReady(Chosen));
        UpdateShownObjective();
    }
}

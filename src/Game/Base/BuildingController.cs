/*
 * Follows one building from upgrade to upgrade. Load must come first, as it gives the plot that
 * later steps use; BuildingDataUpdated then brings the player's data, and until it does the
 * routine only waits. Each look calls Step, which moves the state on by at most one and loads or
 * removes models on the way. Models arrive through callbacks, perhaps much later, so these check
 * again whether the building is alive and whether the state still fits.
 */
namespace Kelvarn.Base;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Assets;
using Miravoll.Utility;
using Sonnvik;

/// <summary>
/// A building of the player on its plot. Five times a second it looks how far the building is: while it is being raised it stands
/// under scaffolding, then it waits for the player to take its new level, and celebrates that.
/// </summary>
public sealed partial class BuildingController : Component
{
    const float SecondsBetweenSteps = 0.2f;

    /// <summary>An upgrade that has only just begun shows how the scaffolding is put up.</summary>
    const float JustBegun = 0.0001f;

    static readonly Colour side = Palette.DarkBlue;

    /// <summary>
    /// Follow sets it from what Step returns, so during a step it still holds the former state,
    /// except where TakeNewLevel sets it early.
    /// </summary>
    States state;
    PlotController buildingPlot = null!;
    PlayerBuilding? buildingInstance;
    SceneObject? buildingAsset;
    Animator? buildingAnimator;
    AssetId buildingAssetId;
    SceneObject? scaffoldingAsset;
    Animator? scaffoldingAnimator;
    AssetId scaffoldingAssetId;
    /// <summary>
    /// Set when a new level is taken, and used up by the callback once the new model stands.
    /// </summary>
    bool isCelebrating;
    SRId updateRoutine;

    /// <summary>
    /// The usual way is from top to bottom, then from UpgradeCompleted back to Available. None is
    /// the default, so that the first step loads the model.
    /// </summary>
    public enum States
    {
        None,
        Available,
        UpgradeStart,
        Upgrading,
        UpgradeEnd,

        /// <summary>Its new level waits for the player.</summary>
        UpgradeCompleted,
    }

    /// <summary>Its model has come, or never will.</summary>
    public bool IsSettled { get; private set; }

    /// <summary>How high above the ground its bars and marks are.</summary>
    public int InWorldUIHeight { get; private set; }

    /// <summary>Puts it on its plot.</summary>
    public void Load(PlotController plot) => (buildingPlot, InWorldUIHeight) = (plot, plot.TuningPlotType.CompleteLabelHeight);

    /// <summary>The player's buildings have changed, maybe this one.</summary>
    public void BuildingDataUpdated(PlayerBuilding building)
    {
        // Only stores the data and refreshes the signs; the state moves with the next step, up to
        // 0.2 seconds later.
        buildingInstance = building;
        UpdateWorldBuildingInfo(building);
        UpdateEventsProgress(building);
        UpdateActivities(building);
    }

    public PlayerBuilding? GetPlayerBuildingInstance() => buildingInstance;

    public SceneObject? GetBuildingAsset() => buildingAsset;

    protected override void Started() => updateRoutine = SonnRoutine.StartRoutine(Object, Follow());

    protected override void Destroyed()
    {
        // Stopped first, so that no further step asks for assets of a building that is gone.
        SonnRoutine.StopRoutine(updateRoutine);
        AssetSystem.Existing?.UnLoadAsset(buildingAssetId);
    }

    IEnumerator<Wait> Follow()
    {
        while (true)
        {
            if (buildingInstance is { } building)
            {
                state = Step(building);
                ShowActivities();
            }
            yield return Wait.For(SecondsBetweenSteps);
        }
    }

    /// <summary>
    /// One state for each call. A building first seen in the middle of an upgrade goes from None to
    /// Available, to UpgradeStart and to Upgrading in three steps, and asks for its scaffolding in
    /// the third.
    /// </summary>
    States Step(PlayerBuilding building)
    {
        var timer = building.UpgradingState;
        var isAvailable = timer.Name == BuildingUpgradeState.Available;
        switch (state)
        {
            case States.None:
                LoadBuildingAsset(building);
                LoadWorldBuildingInfo(building);
                return States.Available;
            case States.Available when !isAvailable:
                // Work that has run out already, such as while the game was closed, skips the
                // scaffolding and goes on to wait for the player.
                return timer.IsExpired() ? States.UpgradeEnd : States.UpgradeStart;
            case States.UpgradeStart:
                LoadScaffoldingAsset(building);
                return States.Upgrading;
            case States.Upgrading:
                // If the building is available again already, the next step takes the new level at
                // once, without the wait in UpgradeCompleted.
                return isAvailable || building.UpgradeCompleted() ? States.UpgradeEnd : state;
            case States.UpgradeEnd:
                RemoveScaffoldingAsset();
                return isAvailable ? TakeNewLevel(building) : States.UpgradeCompleted;
            case States.UpgradeCompleted when isAvailable:
                return TakeNewLevel(building);
            default:
                return state;
        }
    }

    States TakeNewLevel(PlayerBuilding building)
    {
        CreateUpgradedBuildingFX();
        isCelebrating = true;
        // Set before loading, since the callback compares the state: if it ran at once it would
        // still find UpgradeEnd and not trigger "Built".
        state = States.Available;
        LoadBuildingAsset(building);
        AudioSystem.Existing?.PlaySFX(building.TuningBuilding?.UpgradeCompleteSFX ?? "");
        return state;
    }

    /// <summary>
    /// The former model stays until the answer comes, so that the plot isn't empty meanwhile. If
    /// loading fails the former model goes all the same, and the building counts as settled.
    /// </summary>
    void LoadBuildingAsset(PlayerBuilding building)
    {
        var asked = BuildingLOD1Asset.GetBuildingObject(building.TuningBuildingLevel.AssetName, (isLoaded, template) =>
        {
            IsSettled = true;
            if (!IsAlive)
                return;
            buildingAsset?.Destroy();
            (buildingAsset, buildingAnimator) = (null, null);
            if (!isLoaded || template is null)
                return;
            buildingAsset = Show(template);
            buildingAnimator = buildingAsset.Find<Animator>();
            if (state is States.Available or States.UpgradeCompleted)
                buildingAnimator?.SetTrigger("Built");
            // The new animator knows nothing of events yet, and earlier calls did nothing while
            // there was none.
            UpdateEventsProgress(building);
            if (isCelebrating)
                Bounce(buildingAsset);
            isCelebrating = false;
        });
        // The field still holds the former id here, which is given back only after the new asset
        // has been asked for.
        AssetSystem.Instance.UnLoadAsset(buildingAssetId);
        buildingAssetId = asked;
    }

    SceneObject Show(Template template)
    {
        var shown = template.Make();
        if (shown is ModelView view)
        {
            view.Paint = side;
            Smoke.Light(view);
        }
        AddChildren(shown);
        return shown.Object;
    }

    /// <summary>The dish of the Strategic Command turns while an event runs in which the player can take part.</summary>
    void UpdateEventsProgress(PlayerBuilding building)
    {
        // Also left early until the model has come; the callback of the model calls this again.
        if (building.Type != "StrategicCommand" || buildingAnimator is null)
            return;
        var isActive = DefinitionSystem.Instance.GetActiveEventDefinitions().Any(contest => contest.HasAllRequirements());
        buildingAnimator.SetFlag("Active", isActive);
        buildingAnimator.Speed = isActive ? 1 : 0;
    }

    /// <summary>Drops in, gives way and comes to rest.</summary>
    static void Bounce(SceneObject building) => Tweens.Run(building, 0.9f, share =>
    {
        // A damped swing that the last factor brings to exactly 0 at the end. At share 0 it is 1:
        // the building is 1.16 wide and 0.7 high. At 0.2 it is about -0.32: 0.95 wide and 1.10
        // high. At 1 the scale is 1 again. The easing is linear because the curve already holds
        // the whole movement.
        var swing = MathF.Exp(-4.5f * share) * MathF.Cos(share * 16) * (1 - share);
        building.LocalScale = new Vector3(1 + 0.16f * swing, 1 - 0.3f * swing, 1 + 0.16f * swing);
    }).Ease = Eases.Linear;

    void LoadScaffoldingAsset(PlayerBuilding building)
    {
        if (scaffoldingAsset is not null)
            return;
        scaffoldingAssetId = ScaffoldingAsset.GetScaffoldingObject(
            building.TuningBuildingLevel.ScaffoldingAssetName, PutUpScaffolding);
    }

    void PutUpScaffolding(bool isLoaded, Template? template)
    {
        // The answer may come after the work has ended, and scaffolding put up then would stay.
        // UpgradeStart is allowed too, because the state is still that while Step asks for the
        // asset.
        if (!IsAlive || !isLoaded || template is null || scaffoldingAsset is not null
            || state is not (States.UpgradeStart or States.Upgrading))
            return;
        scaffoldingAsset = Show(template);
        scaffoldingAnimator = scaffoldingAsset.Find<Animator>();
        // If progress runs evenly, an upgrade of an hour counts as new for its first 0.36 seconds;
        // later the scaffolding stands at once.
        var isNew = buildingInstance!.UpgradingState.GetNormalizedProgress() < JustBegun;
        scaffoldingAnimator?.SetTrigger(isNew ? "Intro" : "Building");
        buildingAnimator?.SetTrigger(isNew ? "Intro" : "Built");
    }

    /// <summary>What is taken down takes its time; a next upgrade may already put up new scaffolding.</summary>
    void RemoveScaffoldingAsset()
    {
        // There is none if the upgrade had run out before it was seen, or if the asset never came.
        if (scaffoldingAsset is not { } old)
            return;
        if (scaffoldingAnimator?.HasState("Outro") == true)
        {
            old.Add(new EndAnimationController { Parent = old });
            scaffoldingAnimator.SetTrigger("Outro");
            // The event sits at the end of the clip and names its method by text; nameof keeps
            // that text right if the method is renamed.
            var end = new ClipEvent(scaffoldingAnimator.Length, nameof(EndAnimationController.EndAnimatioin));
            scaffoldingAnimator.AddEvent("Outro", end);
        }
        else
        {
            old.Destroy();
        }
        // Clearing both fields lets the next upgrade load its own, since a scaffolding still held
        // here would stop it.
        AssetSystem.Existing?.UnLoadAsset(scaffoldingAssetId);
        (scaffoldingAsset, scaffoldingAnimator) = (null, null);
    }

    void CreateUpgradedBuildingFX()
    {
        // The effect is a child of its own, so replacing the model doesn't cut it short; without a
        // template the new level is taken all the same.
        BuildingAsset.GetCompleteUpgradeFX(buildingPlot.TuningPlotType.CompleteUpgradeFX, template =>
        {
            if (!IsAlive || template is null)
                return;
            var effect = template.Make();
            AddChildren(effect);
            Tweens.After(effect, 1.5f, effect.Object.Destroy);
        });
    }
}

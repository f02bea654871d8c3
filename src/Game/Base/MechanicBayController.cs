/*
 * Polls the garage's repair and turns it into animations and a loaded vehicle. Started launches
 * UpdateView, which calls Step every 0.2 seconds, and each Step makes at most one move between
 * states. The round is Idle, Intro, Repairing, Outro and back to Idle; a lost building leads back
 * to None from any state. LoadTank fills tankInstance later, through a callback, so the states
 * don't wait for the vehicle.
 */
namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.Garage;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Assets;
using Miravoll.Utility;
using Sonnvik;

/// <summary>
/// What is seen of a repair in a garage: the vehicle of the hero stands on the lift, which takes it in, and brings it out again when
/// the player has his hero back.
/// </summary>
public sealed class MechanicBayController : Component
{
    const string TankParentTransformName = "Tank_Scale_Null";

    /// <summary>The lift, which its movements move.</summary>
    const string AnimatorName = "Building_Animator_0";

    const float SecondsBetweenSteps = 0.2f;

    States state;
    SceneObject? buildingAsset;
    SceneObject? tankInstance;
    AssetId tankAssetId;
    SRId updateRoutine;

    public enum States
    {
        None = 0,
        Idle = 1,
        Intro = 2,
        Repairing = 3,
        Outro = 4,
    }

    /// <summary>The garage.</summary>
    public required BuildingController BuildingControllerInstance { get; init; }

    HeroRepair? RepairingHero => BuildingControllerInstance.GetPlayerBuildingInstance()?.GetHeroRepair();

    protected override void Started() => updateRoutine = SonnRoutine.StartRoutine(Object, UpdateView());

    protected override void Destroyed()
    {
        // Stopped before the asset is given back, so that no further step can ask for another one.
        SonnRoutine.StopRoutine(updateRoutine);
        AssetSystem.Existing?.UnLoadAsset(tankAssetId);
    }

    IEnumerator<Wait> UpdateView()
    {
        while (true)
        {
            // A garage that has grown is a new one, into which the vehicle has to be brought again.
            if (buildingAsset is not { IsAlive: true })
                state = States.None;
            state = Step();
            yield return Wait.For(SecondsBetweenSteps);
        }
    }

    States Step()
    {
        switch (state)
        {
            // Stays here until there is a building. The welder is added on leaving, which happens
            // once for each building found, so he isn't doubled by later repairs.
            case States.None:
                buildingAsset = BuildingControllerInstance.GetBuildingAsset();
                if (buildingAsset is null)
                    return state;
                PutWelderToWork(buildingAsset);
                return States.Idle;
            case States.Idle when RepairingHero is { } repair:
                LoadTank(repair.GetHeroData()?.DefinitionKey ?? "");
                return States.Intro;
            // Doesn't look at the repair again: even one that ends at once gets its Intro, and
            // Repairing sends it on to Outro a step later.
            case States.Intro:
                Animate("Intro");
                return States.Repairing;
            case States.Repairing when RepairingHero is null:
                return States.Outro;
            case States.Outro:
                Animate("Outro");
                return States.Idle;
            default:
                return state;
        }
    }

    static void PutWelderToWork(SceneObject garage)
    {
        if (garage.Find<ModelView>()?.Group(AnimatorName) is not { } lift)
            return;
        lift.Add(new Welding());
        // The broadcaster sits on the garage but is pointed at the lift, where the Welding that
        // listens for the elevator was just added.
        garage.Add(new ElevatorBroadcaster { BroadcastReciever = lift });
    }

    void Animate(string animationName) => buildingAsset?.Find<Animator>()?.SetTrigger(animationName);

    void LoadTank(string heroDefinitionKey)
    {
        // Cleared before the request, not after it, so that a callback that runs at once doesn't
        // have its new vehicle wiped. Until the next load the old one stays on the lift, even
        // after Outro.
        tankInstance?.Destroy();
        tankInstance = null;
        if (buildingAsset?.Find<ModelView>()?.Group(TankParentTransformName) is not { } tankParent
            || DefinitionSystem.Instance.GetHeroDefinition(heroDefinitionKey) is not { } hero)
            return;
        var asked = TankAsset.GetSceneObject(hero.Vehicle, (isLoaded, template) =>
        {
            // The answer may come when this component or the lift is already gone; then nothing is
            // made.
            if (!IsAlive || !tankParent.IsAlive || !isLoaded || template is null)
                return;
            var vehicle = template.Make();
            if (vehicle is ModelView view)
                view.Paint = Palette.DarkBlue;
            vehicle.Object.SetParent(tankParent);
            tankInstance = vehicle.Object;
        });
        // The former asset is given back only after the new one is asked for, and its id is then
        // replaced, so one id at a time is kept for Destroyed.
        AssetSystem.Instance.UnLoadAsset(tankAssetId);
        tankAssetId = asked;
    }
}

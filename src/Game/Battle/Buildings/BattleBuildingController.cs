/*
 * Shows one defending building, first whole and then as a ruin. The constructor places the object
 * and requests the whole model; UpdateDamageState requests the ruin once no health is left. Both
 * go through LoadBuildingAsset, where currentState names the latest request and so decides which
 * loaded template may still be shown.
 */
namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

public enum BattleBuildingState
{
    Healthy,
    Destroyed,
}

/// <summary>One of the defender's buildings, whole or in ruins.</summary>
public sealed class BattleBuildingController : Component
{
    readonly BattleBuilding building;
    BattleBuildingState? currentState;
    Component? model;

    public BattleBuildingController(BattleBuilding building)
    {
        this.building = building;
        var (size, place) = (building.TuningBattleBuilding, building.Position);
        // Position is a corner, so half the size leads to the middle: x 10 with width 4 gives 12.
        Object.LocalPosition = new(place.X + size.Width / 2, place.Y, place.Z + size.Length / 2);
        LoadBuildingAsset(BattleBuildingState.Healthy);
    }

    public void UpdateDamageState(float healthRate)
    {
        if (healthRate <= 0)
            LoadBuildingAsset(BattleBuildingState.Destroyed);
    }

    void LoadBuildingAsset(BattleBuildingState state)
    {
        // Further reports of zero health end here, so the ruin isn't loaded again and its sound
        // isn't repeated.
        if (currentState == state)
            return;
        currentState = state;
        var folder = state == BattleBuildingState.Healthy ? "Models/Buildings_Battle" : "Models/Buildings_Battle_Destroyed";
        AssetSystem.Instance.LoadAsset<Template>($"{folder}/{building.TuningBattleBuilding.AssetName}", "Building_Prefab_0", template =>
        {
            // The newest request counts, whichever arrives last.
            if (!IsAlive || currentState != state)
                return;
            model?.Object.Destroy();
            model = template?.Make();
            if (model is not { } made)
                return;
            foreach (var view in made.Object.FindAll<ModelView>())
                view.Paint = Palette.Red;
            AddChildren(made);
            if (state == BattleBuildingState.Destroyed)
                AudioSystem.Existing?.PlaySFX("Battle_Gate_Destruction", true);
        });
    }
}

/*
 * Gives an air strike its visible plane: a SpecialAttack component moves and turns this object
 * from the start, and the bomber model joins it once loaded. LeaveAfter destroys the object after
 * a delay, and Destroyed unloads the asset.
 */
namespace Kelvarn.Controllers;

using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.SpecialAttacks;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Utility;

/// <summary>The plane of an air strike.</summary>
public sealed class SpecialAttackPlaneController(ISpecialAttack attack, Colour side) : Component
{
    readonly AssetIdUtility loadedAssets = new();

    public void LeaveAfter(float seconds) => Tweens.After(this, seconds, Object.Destroy);

    protected override void Started()
    {
        Object.Add(new SpecialAttack(attack));
        loadedAssets.Add(AircraftAsset.GetSceneObject(BattleArt.Bomber, (_, model) =>
        {
            // Without a bomber model the fallback flies instead; a plane destroyed meanwhile gets
            // neither.
            if (!IsAlive || (model ?? AssetSystem.Instance.LoadFallbackAsset())?.Make() is not { } made)
                return;
            foreach (var view in made.Object.FindAll<ModelView>())
                (view.Paint, view.Wash) = (side, 0.5f);
            AddChildren(made);
        }));
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();
}

/*
 * Loads one aircraft template and makes two of it, the player's in front and the enemy's behind.
 * Both are children of this object, which the Dogfight clip moves, so they keep their distance.
 */
namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>One of the player's aircraft, and an enemy's on its heels.</summary>
sealed class Flyby : Component
{
    readonly AssetIdUtility loadedAssets = new();

    protected override void Started() => loadedAssets.Add(AircraftAsset.GetSceneObject(BattleArt.Scout, (_, template) =>
    {
        // The template may arrive after the battle has closed, or not at all.
        if (!IsAlive || template is null)
            return;
        Add(template, Palette.Blue, new(0, 0, 0));
        Add(template, Palette.Red, new(7, 2, 24));
    }));

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    /// <summary>
    /// The yaw follows the Dogfight track: X from 70 to -42 gives -112, Z from 78 to -60 gives
    /// -138.
    /// </summary>
    void Add(Template template, Colour side, Vector3 place)
    {
        var aircraft = template.Make();
        aircraft.Object.LocalPosition = place;
        // Along the way that both fly.
        aircraft.Object.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(-112, -138), 0, 0.35f);
        foreach (var view in aircraft.Object.FindAll<ModelView>())
            (view.Paint, view.Wash) = (side, 0.5f);
        AddChildren(aircraft);
    }
}

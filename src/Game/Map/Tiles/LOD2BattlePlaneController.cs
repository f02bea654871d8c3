/*
 * Plays a short sequence as a state machine that stays idle until Load is called. Load stores the
 * action and requests the bomber, and Update holds the entry state until the callback has set the
 * plane. The bomber then flies along x from 55 to beyond -55, pausing hidden just past the middle
 * while the light pulses. The stored action runs at the end of that pause, and the object destroys
 * itself after the flight. Either way in takes about 0.9 seconds, so the whole lasts some 3.3
 * seconds once the model is there.
 */
namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>
/// What is seen of a battle that has just ended: a bomber comes in over the place, a red light flashes, the place takes its new look,
/// and the bomber leaves.
/// </summary>
public sealed class LOD2BattlePlaneController : Component, IUpdated
{
    /// <summary>Metres above the place, and from it to where the bomber appears and vanishes.</summary>
    const float Height = 13, Distance = 55;

    /// <summary>Metres a second, and seconds that the light shows.</summary>
    const float PlaneSpeed = 60, LightAnimationTime = 1.5f;

    /// <summary>
    /// One material serves all lights; the pulsing goes through the Tint of the single MeshView.
    /// </summary>
    static readonly Material glow = new(Shading.Unlit) { CastsShadow = false, Transparent = true, TwoSided = true };

    readonly AssetIdUtility loadedAssets = new();
    Action? updateComponent;
    BattlePlaneState state;
    Component? plane;
    MeshView? redLight;
    float x = Distance;
    float lit;

    enum BattlePlaneState
    {
        Idle,
        DestroyedPlaneEntry,
        DestroyedFlashingLight,
        DestroyedPlaneExit,
    }

    /// <param name="update">Gives the place its new look.</param>
    public void Load(Action update)
    {
        (updateComponent, state) = (update, BattlePlaneState.DestroyedPlaneEntry);
        loadedAssets.Add(AircraftAsset.GetSceneObject("SuperFortress", (_, template) =>
        {
            // The object may have been destroyed while the model was loading; then the action
            // isn't run either.
            if (!IsAlive)
                return;
            if (template?.Make() is not { } bomber)
            {
                // Without a bomber there is no show, but the place must still get its new look, so
                // the action runs at once.
                update();
                Object.Destroy();
                return;
            }
            // Turns the model's +Z towards -X, the way Fly moves it.
            bomber.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -MathF.PI / 2);
            AddChildren(plane = bomber);
            // Puts the bomber at its starting point now, instead of leaving it at the middle until
            // the next Update.
            Fly(0);
        }));
    }

    public void Update()
    {
        var passed = Stage.Current.Time.Delta;
        switch (state)
        {
            case BattlePlaneState.DestroyedPlaneEntry when plane is not null:
                Fly(passed);
                if (x >= 0)
                    break;
                plane.Active = false;
                AddChildren(redLight = new MeshView { Mesh = MakeDisc(), Material = glow });
                redLight.Object.LocalPosition = new(0, 1, 0);
                state = BattlePlaneState.DestroyedFlashingLight;
                break;
            case BattlePlaneState.DestroyedFlashingLight:
                lit += passed;
                // The opacity swings between 0 and 1 about 2.2 times a second, roughly three
                // pulses in all.
                redLight!.Tint = Colour.White.Fade(0.5f + 0.5f * MathF.Cos(lit * 14));
                if (lit < LightAnimationTime)
                    break;
                redLight.Object.Destroy();
                updateComponent?.Invoke();
                // x has not changed during the light, so the bomber goes on from where it was
                // hidden.
                plane!.Active = true;
                state = BattlePlaneState.DestroyedPlaneExit;
                break;
            case BattlePlaneState.DestroyedPlaneExit:
                Fly(passed);
                if (x < -Distance)
                    Object.Destroy();
                break;
        }
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void Fly(float passed)
    {
        x -= PlaneSpeed * passed;
        plane!.Object.LocalPosition = new(x, Height, 0);
    }

    /// <summary>Red in its middle, nothing at its rim.</summary>
    static Mesh MakeDisc()
    {
        const int steps = 24;
        const float radius = 8;
        var (core, rim) = (Colour.Hex("FF3A20"), Colour.Hex("FF3A20").Fade(0));
        List<Vector3> corners = [];
        // Each triangle begins at exactly zero, and the colours below are chosen by comparing with
        // zero; moving the middle would make the whole disc transparent.
        for (var i = 0; i < steps; i++)
            corners.AddRange([Vector3.Zero, At(i), At(i + 1)]);
        var disc = new Mesh();
        disc.Set(
            [.. corners],
            [.. corners.Select(_ => Vector3.UnitY)],
            [.. corners.Select(corner => corner == Vector3.Zero ? core : rim)],
            [.. Enumerable.Range(0, corners.Count)]);
        return disc;

        static Vector3 At(int step)
        {
            var (sin, cos) = MathF.SinCos(step * 2 * MathF.PI / steps);
            return new Vector3(cos, 0, sin) * radius;
        }
    }
}

/*
 * Shows one debug text in the world, turned to the camera, and moves it a little each frame.
 * Started sets the time after which it destroys itself, so whoever adds it needn't keep it.
 */
namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.Engine;

/// <summary>A remark of the battle on itself: it rises and drifts aside, each another way, so that many can be read.</summary>
sealed class DebugTextFloatUp : Component, IUpdated
{
    const float LifeTime = 5, Size = 0.04f;

    readonly float drift;

    /// <param name="number">How many came before it.</param>
    public DebugTextFloatUp(DebugDrawText text, int number)
    {
        // Gives whole steps from -5 to 4: the numbers 0, 1, 2 and 3 yield -5, 2, -1 and -4. Ten
        // texts in a row all differ, then the pattern repeats.
        drift = number * 7 % 10 - 5;
        Name = $"DebugText_{text.Text}";
        Object.LocalPosition = text.Position;
        Object.LocalScale = new(Size);
        Children =
        [
            new Canvas
            {
                InWorld = true,
                TakesPointer = false,
                Size = new(400, 30),
                Children =
                [
                    new Text
                    {
                        Place = Place.Fill, Align = Anchor.Center, HasEdge = true, FontSize = 20, Value = text.Text,
                        Colour = new Colour((byte)(text.R * 255), (byte)(text.G * 255), (byte)(text.B * 255)),
                    },
                ],
            },
        ];
    }

    public void Update()
    {
        if (Camera.Main is not { } camera)
            return;
        Object.LocalRotation = camera.Object.Rotation;
        // Rises one unit a second and drifts along the camera's X axis.
        Object.LocalPosition += (Vector3.Transform(Vector3.UnitX, Object.LocalRotation) * drift + Vector3.UnitY) * Stage.Current.Time.Delta;
    }

    protected override void Started() => Tweens.After(this, LifeTime, Object.Destroy);
}

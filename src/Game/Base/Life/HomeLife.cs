namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Brings the world of a base to life: what its file marks with names gets words, vehicles and people.</summary>
static class HomeLife
{
    public static void Bring(Component world)
    {
        foreach (var place in world.Object.FindChild("InWorldUI")?.Children ?? [])
            Write(place);
    }

    /// <summary>White letters on the ground, to be read from the south.</summary>
    static void Write(SceneObject place)
    {
        var sign = new Canvas
        {
            InWorld = true,
            TakesPointer = false,
            Size = new(320, 40),
            Children = [new Label("", TextKind.Title) { Place = Place.Fill, Align = Anchor.Center, Colour = Palette.Text.Fade(0.85f) }],
        };
        sign.Object.LocalScale = new(0.036f);
        sign.Object.LocalPosition = new(0, 0.12f, 0);
        sign.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2);
        sign.Object.SetParent(place);
    }
}

namespace Kelvarn.InputHandling;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>An invisible plane before the camera: touches that meet nothing else in the world meet it.</summary>
public sealed class SceneInputTouchPlane
{
    BoxCollider? plane;
    Camera? camera;

    /// <summary>Upright at <see cref="PlaneZ"/> instead of level at <see cref="PlaneY"/>.</summary>
    public bool IsPlaneOnZ { get; init; }

    /// <summary>Whatever lies below it gets no taps.</summary>
    public float PlaneY { get; init; } = 10;

    public float PlaneZ { get; init; }

    /// <summary>Metres for each point of the window.</summary>
    public float ScreenScale { get; init; } = 0.05f;

    public int Layer { get; init; }

    internal void Init(SceneObject parent, Camera seenBy)
    {
        plane?.Object.Destroy();
        plane = new BoxCollider { Name = "TouchCollider_Transform" };
        plane.Object.Layer = Layer;
        camera = seenBy;
        Stage.Current.Place(plane.Object, parent);
    }

    internal void Follow()
    {
        if (camera is not { IsAlive: true } || plane is not { IsAlive: true })
            return;
        var size = Stage.Current.Window.Size * ScreenScale;
        plane.Size = new(size.X, 1, size.Y);

        var eye = camera.Object.Position;
        var ahead = Vector3.Transform(Vector3.UnitZ, camera.Object.Rotation);
        var reach = MathF.Sqrt(2) * MathF.Abs(eye.Y - PlaneY);
        plane.Object.Position = IsPlaneOnZ
            ? eye with { Z = PlaneZ }
            : new(eye.X + reach * ahead.X, PlaneY, eye.Z + reach * ahead.Z);
        var upright = Quaternion.CreateFromAxisAngle(Vector3.UnitX, IsPlaneOnZ ? MathF.PI / 2 : 0);
        plane.Object.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(ahead.X, ahead.Z)) * upright;
    }
}

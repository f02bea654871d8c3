namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.InputHandling;

/// <summary>A flat land under a camera that the player moves, at any frame rate.</summary>
public abstract class ViewFixture : GameFixture
{
    protected ViewFixture()
    {
        var eye = new Camera { Name = "camera", FieldOfView = 32 };
        eye.LookFrom(new(0, 60, -40), Vector3.Zero);
        View = eye.Object.Add(new TestCamera
        {
            CanRotate = true,
            WheelStep = 5,
            NearestZoom = 40,
            FurthestZoom = 80,
            StartingZoom = 60,
            CameraBounds = true,
            MinCameraBounds = new(-100, 0, -100),
            MaxCameraBounds = new(100, 0, 100),
        });
        var handler = new CameraInputHandler { TargetCamera = eye };
        var scene = new Land { Children = [eye, handler] };
        Handlers = scene.Object.Add(new InputHandlerManager { InputHandlersGOs = [handler.Object] });
        Touch = scene.Object.Add(new SceneInputController { TouchPlane = new() { PlaneY = -1, ScreenScale = 1 } });
        Stage.Instantiate(() => scene);
        Frames(1);
    }

    /// <summary>Frames a second.</summary>
    protected int Rate { get; set; } = 60;

    protected CameraControllerBase View { get; }

    protected InputHandlerManager Handlers { get; }

    protected SceneInputController Touch { get; }

    protected void Wait(double seconds) => Frames((int)Math.Round(seconds * Rate), 1.0 / Rate);

    /// <summary>What a hand does in one frame, at a place counted from the window's lower left.</summary>
    protected void Do(InputKind kind, Vector2 place, int pointer = -1, float amount = 0)
    {
        Stage.Input.Add(new(kind, new(place.X, Window.Size.Y - place.Y), pointer, amount));
        Frames(1, 1.0 / Rate);
    }

    /// <summary>Goes there at an even speed with the button held.</summary>
    protected void Draw(Vector2 from, Vector2 to, double seconds, int pointer = -1)
    {
        var steps = (int)Math.Round(seconds * Rate);
        for (var i = 1; i <= steps; i++)
            Do(InputKind.Move, Vector2.Lerp(from, to, (float)i / steps), pointer);
    }

    protected Vector3 Ground(Vector2 place) => View.CachedCamera.RayThrough(place).AtHeight(0)!.Value;

    sealed class Land : Component;

    sealed class TestCamera : CameraControllerBase;
}

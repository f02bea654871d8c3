namespace Kelvarn.Base;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.ResourceArea;
using Kelvarn.UI;

/// <summary>
/// The home base as the player enters it: the base itself, the camera over it, and what makes both answer his touch.
/// </summary>
public sealed class HomeScene : Component
{
    readonly LOD1Controller controller;

    public HomeScene()
    {
        var camera = new Camera { Name = "Camera", FieldOfView = 32, Far = 400 };
        var view = new CameraControllerLOD1
        {
            CanRotate = true,
            CameraBounds = true,
            MinCameraBounds = new(-32, 0, -30),
            MaxCameraBounds = new(38, 0, 88),
            NearestZoom = 40,
            FurthestZoom = 120,
            StartingZoom = 115,
            // Near the ground one looks at the houses, from high above on the whole base.
            ZoomedCamAngle = new() { LocalRotation = Quaternion.CreateFromYawPitchRoll(-0.58f, 0.66f, 0) },
        };
        // The command centre lies in the lower third, what waits to be collected in the free middle.
        camera.LookFrom(new(47.3f, 88, -29.1f), new(16.3f, 0, 37.9f));
        camera.Object.Add(view);
        PlotsInputHandler plots;
        ResourceAreaInputHandler trucks;
        SupplyDropPlatformInputHandler supplies;
        CameraInputHandler camerawork;
        LOD3System overview;
        Children =
        [
            camera,
            new UISystem { Children = [new LOD1HudController()] },
            plots = new PlotsInputHandler(),
            trucks = new ResourceAreaInputHandler(),
            supplies = new SupplyDropPlatformInputHandler(),
            camerawork = new CameraInputHandler { TargetCamera = camera },
            new ShaderHelper(),
            overview = new LOD3System(),
            controller = new LOD1Controller { CameraController = view },
            new LOD1AssetsPreloadController(),
        ];
        Object.Add(new InputHandlerManager
        {
            InputHandlersGOs = [plots.Object, trucks.Object, supplies.Object, camerawork.Object, overview.Camerawork.Object],
        });
        Object.Add(new SceneInputController { SceneCamera = camera, TouchPlane = new() { PlaneY = -1, ScreenScale = 0.5f } });
    }

    protected override void Created() => PlotEffects.Register();

    /// <summary>The land that it shows; none is where the player's base stands.</summary>
    public string? FeatureZone
    {
        init => controller.FeatureZone = value;
    }
}

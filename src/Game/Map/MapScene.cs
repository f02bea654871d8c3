namespace Kelvarn.Map;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.UI;

/// <summary>The world map as the player enters it.</summary>
public sealed class MapScene : Component
{
    /// <summary>Metres beyond the edge of the land that the player can look at.</summary>
    const float Margin = 16;

    /// <summary>From the player's eye to the ground he looks at.</summary>
    static readonly Vector3 ahead = -Vector3.Normalize(new(30, 66, -46));

    public MapScene()
    {
        var camera = new Camera { Name = "Camera", FieldOfView = 30, Near = 20, Far = 460 };
        var view = new CameraControllerLOD2
        {
            CanRotate = true,
            NearestZoom = 105,
            FurthestZoom = 205,
            StartingZoom = 165,
            ResetOnDoubleTap = false,
            CameraBounds = true,
            MinCameraBounds = new(-Margin, 0, -Margin),
            MaxCameraBounds = new(Margin, 0, Margin),
        };
        camera.LookFrom(-ahead * 165, Vector3.Zero);
        camera.Object.Add(view);
        CameraInputHandler camerawork;
        LOD3System overview;
        TapSound sound;
        FogInputHandler fog;
        ConvoyInputHandler convoys;
        TileOptionsController tiles;
        Children =
        [
            camera,
            new UISystem { Children = [new LOD2HudController()] },
            sound = new TapSound(),
            fog = new FogInputHandler(),
            convoys = new ConvoyInputHandler(),
            tiles = new TileOptionsController(),
            camerawork = new CameraInputHandler { TargetCamera = camera },
            new MapAir(),
            overview = new LOD3System(),
            new LOD2Map { CameraController = view, Options = tiles },
            new ConvoyManager { CameraController = view },
            new MobilizationManager { CameraController = view },
            new LOD2AssetsPreloadController(),
        ];
        Object.Add(new InputHandlerManager
        {
            InputHandlersGOs = [sound.Object, fog.Object, convoys.Object, tiles.Object, camerawork.Object, overview.Camerawork.Object],
        });
        Object.Add(new SceneInputController { SceneCamera = camera, TouchPlane = new() { PlaneY = 0, ScreenScale = 0.5f } });
    }
}

/// <summary>Each tap on the land is heard, whatever it hits.</summary>
sealed class TapSound : Component, IInputHandler
{
    public InputState OnTap(PointerInfo info)
    {
        ButtonSFXController.PlayButtonSFX();
        return InputState.Unhandled;
    }
}

/// <summary>High above the land the air is thin, and shadows reach as far as one sees.</summary>
sealed class MapAir : Component
{
    (float Start, float End) fog;
    float clouds, reach;

    protected override void Activated()
    {
        var air = Stage.Current.Picture.Surroundings;
        (fog, clouds, reach) = (air.Fog, air.Clouds, air.ShadowReach);
        (air.Fog, air.Clouds, air.ShadowReach) = ((175, 430), 0.3f, 250);
    }

    protected override void Deactivated()
    {
        var air = Stage.Current.Picture.Surroundings;
        (air.Fog, air.Clouds, air.ShadowReach) = (fog, clouds, reach);
    }
}

namespace Kelv.Systems;

using System.Numerics;
using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Rankings;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;

/// <summary>
/// The overview of the whole land: it opens over the home base or the world map, which wait behind it, and leads to any place that
/// the player picks there.
/// </summary>
public sealed class LOD3System : SystemComponent<LOD3System>
{
    const string Interface = "LOD3";

    /// <summary>Beside all that the scene shows itself, and still near enough to be drawn exactly.</summary>
    static readonly Vector3 place = new(-1500, 0, -1500);

    /// <summary>How wide the camera sees, and how wide when it leaves for the list of areas.</summary>
    const float View = 24, FarView = 52;

    const float TransitionTime = 0.45f;

    readonly Camera lod3Camera;
    readonly CameraControllerLOD3 cameraController;
    Camera? sceneCamera;
    LOD3Controller? lod3Controller;
    State currentState = State.Closed;

    public enum State
    {
        Setup = 0,
        Active = 1,
        Closed = 2,
    }

    public LOD3System()
    {
        Object.LocalPosition = place;
        lod3Camera = new Camera { Name = "OverviewCamera", FieldOfView = View, Near = 0.5f, Far = 40, Active = false, Background = Colour.Hex("1D5688") };
        lod3Camera.LookFrom(Vector3.Normalize(new(0, 1, -0.86f)) * 5.5f, Vector3.Zero);
        lod3Camera.Object.Add(cameraController = new CameraControllerLOD3
        {
            CanRotate = true,
            NearestZoom = 1.8f,
            StartingZoom = 5.5f,
            FurthestZoom = 6.4f,
            CameraMovementEpsilon = 0.01f,
            CameraFlickEpsilon = 0.01f,
            WheelStep = 0.4f,
            ResetOnDoubleTap = false,
        });
        Children = [lod3Camera, Camerawork = new CameraInputHandler { TargetCamera = lod3Camera }];
    }

    /// <summary>What moves its camera, for the scene's list of those who get the player's gestures.</summary>
    public CameraInputHandler Camerawork { get; }

    /// <summary>The way to the list of all areas begins.</summary>
    public Event<LOD3System> LOD3TransitionEnabledEvent { get; } = new();

    /// <summary>It is over, and the land is back.</summary>
    public Event<LOD3System> LOD3TransitionDisabledEvent { get; } = new();

    public bool IsLod3Active() => currentState == State.Active;

    /// <summary>For buttons: nothing else can be tapped until it is there.</summary>
    public static void OpenAt(Coord coord)
    {
        StateSystem.Existing?.EnableInputBlockerScreen();
        Instance.Load(coord);
    }

    /// <summary>Opens it with a tile in the middle.</summary>
    public void Load(Coord focusOn)
    {
        try
        {
            PopupSystem.Instance.DismissCurrentPopup(PopupType.Generic);
            if (StateSystem.Existing?.Loading == true)
                return;
            if (currentState != State.Closed)
            {
                Log.Error("Loading LOD3 when it is already active");
                return;
            }
            currentState = State.Setup;
            Open(focusOn);
            currentState = State.Active;
        }
        catch when (currentState == State.Setup)
        {
            GiveBack();
            throw;
        }
        finally
        {
            StateSystem.Existing?.DisableInputBlockerScreen();
        }
    }

    public void Close()
    {
        if (currentState == State.Active)
            GiveBack();
        else
            Log.Error("Closing LOD3 when is not active");
    }

    public void TryClose()
    {
        if (IsLod3Active())
            Close();
    }

    public void Overlay() => Shown?.Overlay();

    /// <param name="shown">The kinds of places that the player wants to see.</param>
    public void Filter(IReadOnlyCollection<string> shown) => Shown?.Filter(shown);

    public void FocusOn(Coord coord) => Shown?.FocusOn(coord);

    /// <summary>Lets a pin be seen above a panel at the foot of the window until <see cref="EndVisit"/>.</summary>
    /// <param name="panel">How far up that reaches, in units of the interface.</param>
    public void ShowAbove(float panel, PointOfInterestController pin)
    {
        var scale = Canvas.ScaleIn(Stage.Current.Window.Size);
        var lowest = panel + pin.Room;
        if (IsLod3Active() && pin.Position.Y < lowest)
            cameraController.Lift(pin.Position * scale, lowest * scale);
    }

    public void EndVisit() => cameraController.EndVisit();

    /// <summary>The mission that waits at a tile, while the overview is open.</summary>
    public PointOfInterestController? GetPointOfInterestByCoord(Coord coord) => Shown?.GetPointOfInterestByCoord(coord);

    /// <summary>The land falls back, and the list of all areas opens over it.</summary>
    public void EnableAnimator()
    {
        LOD3TransitionEnabledEvent.Raise(this);
        cameraController.IsFallingBack = true;
        StateSystem.Existing?.EnableInputBlockerScreen();
        Tweens.Value(lod3Camera, View, FarView, TransitionTime, view => lod3Camera.FieldOfView = view).Completed = () =>
        {
            StateSystem.Existing?.DisableInputBlockerScreen();
            ShowLOD4();
        };
    }

    /// <summary>The list has closed.</summary>
    public void DisableAnimator()
    {
        Tweens.Cancel(lod3Camera);
        lod3Camera.FieldOfView = View;
        cameraController.IsFallingBack = false;
        LOD3TransitionDisabledEvent.Raise(this);
    }

    public static void ShowLOD4() => LOD4FullscreenController.Open();

    /// <summary>Leaves for a tile of the world map.</summary>
    /// <param name="forThing">Something stands there. Under clouds it can't be seen, but somebody can be sent to look.</param>
    public void GoTo(Coord coord, bool forThing)
    {
        Close();
        MapWays.Visit(coord, forThing && !PlayerSystem.Instance.PlayerMapRegion.IsGameCoordUncovered(coord)
            ? () => ScoutPopupController.Open(coord)
            : null);
    }

    LOD3Controller? Shown => IsLod3Active() ? lod3Controller : null;

    static HudController? SceneHud => (HudController?)LOD2HudController.Instance ?? LOD1HudController.Instance;

    void Open(Coord focusOn)
    {
        GameContextSystem.Existing?.UISelect(Interface);
        TopHudSystem.Existing?.ShowHUD(TopHudSystem.lod3Hud, skipAnimation: true);
        BottomHudSystem.Existing?.ShowHUD(BottomHudSystem.lod3Hud, skipAnimation: true);
        SceneHud?.Active = false;
        sceneCamera = Camera.Main;
        sceneCamera?.Active = false;
        lod3Camera.Active = true;
        AddChildren(lod3Controller = new LOD3Controller());
        // Before the scene's own: those would take a tap for one on the land behind.
        Object.FindAbove<InputHandlerManager>()?.InputHandlers.Insert(0, lod3Controller);
        lod3Controller.SetUp(lod3Camera, focusOn);
    }

    void GiveBack()
    {
        lod3Camera.Active = false;
        if (sceneCamera is { IsAlive: true } camera)
            camera.Active = true;
        SceneHud?.Active = true;
        TopHudSystem.Existing?.ShowHUD(TopHudSystem.genericHud, skipAnimation: true);
        BottomHudSystem.Existing?.ShowHUD(BottomHudSystem.genericHud, skipAnimation: true);
        GameContextSystem.Existing?.UIClosed(Interface);
        if (lod3Controller is { } view)
        {
            Object.FindAbove<InputHandlerManager>()?.InputHandlers.Remove(view);
            view.Object.Destroy();
        }
        (lod3Controller, currentState) = (null, State.Closed);
    }
}

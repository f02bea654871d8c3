namespace Kelvarn.InputHandling;

using Kelvarn.Engine;

/// <summary>Offers each gesture to the scene's handlers in their order until one of them has used it.</summary>
public sealed class InputHandlerManager : Component
{
    /// <summary>What carries the scene's handlers, one each.</summary>
    public IReadOnlyList<SceneObject> InputHandlersGOs { get; init; } = [];

    /// <summary>In the order in which they are asked. Whoever opens a view of his own adds to them.</summary>
    public List<IInputHandler> InputHandlers { get; } = [];

    /// <summary>Off, the player can still move what he already holds, but begins nothing.</summary>
    public bool AllowInput { get; set; } = true;

    /// <summary>The player touches a part of the interface.</summary>
    public static bool IsAboveUI() => Pointers.Current.IsInterfacePressed;

    public void OnTap(PointerInfo info) => Offer(info, static (handler, info) => handler.OnTap(info));

    public void OnDoubleTap(PointerInfo info) => Offer(info, static (handler, info) => handler.OnDoubleTap(info));

    public void OnPress(PointerInfo info) => Offer(info, static (handler, info) => handler.OnPress(info));

    public void OnPan(PointerInfo info) => Offer(info, static (handler, info) => handler.OnPan(info), always: true);

    public void OnFlick(PointerInfo info) => Offer(info, static (handler, info) => handler.OnFlick(info));

    public void OnTouchEnded(PointerInfo info) => Offer(info, static (handler, info) => handler.OnTouchEnded(info), always: true);

    public void OnPinch(PinchInfo info) => Offer(info, static (handler, info) => handler.OnPinch(info));

    public void OnScroll(float scrollDelta)
    {
        for (var i = 0; AllowInput && i < InputHandlers.Count; i++)
            InputHandlers[i].OnScroll(scrollDelta);
    }

    public void OnTouchCountChange(int touchCount)
    {
        for (var i = 0; i < InputHandlers.Count; i++)
            InputHandlers[i].OnTouchCountChange(touchCount);
    }

    protected override void Created()
    {
        foreach (var carrier in InputHandlersGOs)
        {
            if (carrier.Find<IInputHandler>() is { } handler)
                InputHandlers.Add(handler);
            else
                Log.Error("Sceneobject on InputHandlerManager is not an IInputHandler.");
        }
    }

    void Offer<T>(T gesture, Func<IInputHandler, T, InputState> ask, bool always = false)
    {
        if (!AllowInput && !always)
            return;
        // A handler may open a view that adds its own.
        for (var i = 0; i < InputHandlers.Count; i++)
        {
            if (ask(InputHandlers[i], gesture) == InputState.Handled)
                return;
        }
    }
}

/*
 * Raises events through a null check, so that an event without subscribers does nothing.
 */
namespace Miravoll.Utility;

public static class EventHandlerUtility
{
    public static void Raise(this EventHandler? handler, object sender) => handler?.Invoke(sender, EventArgs.Empty);

    public static void Raise<T>(this EventHandler<T>? handler, object sender, T e) => handler?.Invoke(sender, e);
}

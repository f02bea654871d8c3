namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Events by name, for parts of a scene that don't know each other, such as a crate and what flies out of it.</summary>
public sealed class EventManager : SystemComponent<EventManager>
{
    readonly Dictionary<string, Event<string>> eventDictionary = [];

    /// <param name="owner">Hears nothing more once it is destroyed.</param>
    public static void StartListening(string eventName, object owner, Action<string> listener)
    {
        if (Existing is not { } manager)
        {
            Log.Error("There needs to be one active EventManger script on a SceneObject in your scene.");
            return;
        }
        if (!manager.eventDictionary.TryGetValue(eventName, out var named))
            manager.eventDictionary.Add(eventName, named = new());
        named.Subscribe(owner, listener);
    }

    public static void StopListening(string eventName, object owner, Action<string> listener) =>
        Existing?.eventDictionary.GetValueOrDefault(eventName)?.Unsubscribe(owner, listener);

    public static void TriggerEvent(string eventName) =>
        Existing?.eventDictionary.GetValueOrDefault(eventName)?.Raise(eventName);
}

namespace Kelvarn.Content;

using Kelvarn.Engine;

/// <summary>Shows that pictures of a part of the screen are on their way, and lets them appear together.</summary>
public class AsyncLoadHandler : Component
{
    readonly HashSet<int> pending = [];

    public void AddPendingAsyncRequest(int uniqueId) => pending.Add(uniqueId);

    public void OnAsyncRequestComplete(int uniqueId) => pending.Remove(uniqueId);
}

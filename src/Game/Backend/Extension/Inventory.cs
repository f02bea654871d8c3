namespace Quorvel.Extension;

using Quorvel.App;

/// <summary>How many of each item the player has.</summary>
public static class Inventory
{
    public static long GetCount(string itemId, long defaultValue) =>
        Manager.LocalPlayer?.Property("inv_" + itemId, defaultValue) ?? defaultValue;

    /// <summary>How many he can hold; -1 when there is no limit.</summary>
    public static long GetMaxCapacity(string itemId) => Manager.LocalPlayer?.Property($"inv_{itemId}_um", -1L) ?? -1;
}

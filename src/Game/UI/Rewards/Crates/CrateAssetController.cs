namespace Kelvarn.Controllers;

using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>Gets the models of crates that can be opened.</summary>
public static class CrateAssetController
{
    /// <param name="assetPath">Which crate.</param>
    /// <param name="completeAction">Gets one of its own; it isn't called when there is no such crate.</param>
    public static void Load(string assetPath, Action<Component> completeAction) => CrateAsset.GetCrate(assetPath, (found, crate) =>
    {
        if (found && crate is not null)
            completeAction(crate.Make());
        else
            Log.Error($"FAIL! Path: {assetPath}");
    });
}

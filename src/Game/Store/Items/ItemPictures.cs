namespace Kelvarn.Store;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>How items look in lists and popups.</summary>
public static class ItemPictures
{
    /// <summary>The screen around the picture waits for it.</summary>
    public static void ShowItem(this Image picture, InventoryItemDefinition item) => picture.Load(
        AssetLoadMethod.Preload, (id, show) => InventoryAsset.GetInventoryItemSprite(item.IconId, id, show));

    /// <summary>What one of them grants, as short as it gets: a time as on a watch, 15m, or an amount, 5K.</summary>
    public static string GetValueText(this InventoryItemDefinition item) => item switch
    {
        _ when !item.IsTime() => StringUtility.FancyFormatCompact(item.Value),
        { Value: <= 3600 } => $"{item.Value / 60}m",
        { Value: > 86_400 } => $"{item.Value / 86_400}d",
        _ => $"{item.Value / 3600}h",
    };
}

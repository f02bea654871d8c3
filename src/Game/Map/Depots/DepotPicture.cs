namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A depot as it stands on the map.</summary>
sealed class DepotPicture : Holder
{
    static readonly Colour meadow = Colour.Hex("6F7F5A");

    string shown = "";

    public void Show(WarDepotDefinition definition)
    {
        if (shown == definition.ThumbnailAsset)
            return;
        shown = definition.ThumbnailAsset;
        foreach (var old in Object.Children.ToArray())
            old.Destroy();
        AddChildren(new ModelWindow($"Models/{shown}") { Inset = 0, Cut = new(10), Distance = 0.62f, Turned = 200, Background = meadow });
    }
}

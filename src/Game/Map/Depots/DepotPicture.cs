namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A depot as it stands on the map, whole, in the light of a thing that can be found.</summary>
sealed class DepotPicture : Holder
{
    string shown = "";

    public DepotPicture() { }

    public DepotPicture(WarDepotDefinition definition) => Show(definition);

    public void Show(WarDepotDefinition definition)
    {
        if (shown == definition.ThumbnailAsset)
            return;
        shown = definition.ThumbnailAsset;
        foreach (var old in Object.Children.ToArray())
            old.Destroy();
        AddChildren(
            new Image(Rays.Sand) { Inset = 0, TakesPointer = false },
            new ModelWindow($"Models/{shown}") { Inset = 0, Distance = 0.8f, Turned = 200, Background = Colour.Clear });
    }
}

namespace Kelvarn.Map;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Who is away from home, as a model that stands before whatever light is behind it.</summary>
static class JourneyArt
{
    const string Nothing = "empty";

    /// <summary>What a truck was sent for. One that stands at home carries nothing.</summary>
    public static string GoodsOf(Convoy? truck) => truck?.ConvoyPayload is ResourceGatherConvoyPayload cargo
        ? DefinitionSystem.Instance.Tables.ResourceTiles.Find(cargo.TargetTileKey)?.Type ?? Nothing
        : Nothing;

    /// <summary>From which depot a squad comes home; none for those that have fought elsewhere.</summary>
    public static WarDepotDefinition? DepotOf(Convoy squad) => squad.ConvoyPayload is WarDepotConvoyPayload cargo
        ? DefinitionSystem.Instance.Tables.WarDepots.WarDepots.Find(cargo.WarDepotTuningKey)
        : null;

    /// <summary>Whatever has no truck of its own lies heaped on it.</summary>
    public static string ModelOf(string goods) =>
        $"Models/map_truck_{(goods is "oil" or "silver" or "scrap" or Nothing ? goods : "steel")}";

    public static Element Truck(string goods) =>
        new ModelWindow(ModelOf(goods)) { Distance = 1.1f, Background = Colour.Clear, Side = Palette.DarkBlue };

    public static Element Scout() => new ModelWindow("Models/bomber") { Distance = 0.95f, Background = Colour.Clear, Side = Palette.DarkBlue };
}

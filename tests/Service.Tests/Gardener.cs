namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service.Map;
using Kelvarn.Service.Scripts;
using Quorvel;

[Script("plant_tree")]
public sealed partial record PlantTree([Key("tile")] Tile Tile) : IScript<string>;

/// <summary>Puts things on the map that nobody lives in.</summary>
sealed class Gardener(Land land) : IScripts
{
    public Answer<string> Plant(Turn turn, PlantTree order)
    {
        var place = new Point4i(order.Tile.X, order.Tile.Y, 1, 1);
        land.Put(new Landmark(AreaEntityType.ELEMENT, land.NewKey(), land.Areas[0].Name, 0, place, []));
        return "ok";
    }
}

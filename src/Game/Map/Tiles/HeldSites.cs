/*
 * Both views work out a side from the holder, then Build the model in its paint and Sign it with a
 * label in the matching label colour. The side is read in Started, so the colours show the holder
 * of that moment.
 */
namespace Kelvarn.Map;

using Kelvarn.ControlTiles;
using Kelvarn.Definitions;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>A war factory, in the colour of the alliance that holds it.</summary>
public sealed class WarFactoryTile(WarFactory.WarFactory factory) : MapTileView(factory)
{
    protected override void Started()
    {
        // No guild has to be ruled out first, or a free factory could count as an enemy's.
        var side = factory.ControllingGuild.Length == 0 ? Side.Neutral : WarFactoryPopup.IsOwn(factory) ? Side.Ally : Side.Enemy;
        Build("war_factory", paint: side.ToColour());
        // The level is read from what follows the last underscore: an id ending in "_3" hands on
        // "3".
        Sign(new MapLabel(Phrase.Key("WAR_FACTORY"), side.ToLabel(), LevelKey.Number(factory.TuningId.Split('_')[^1])) { Name = "Factory", Front = 5 });
    }
}

/// <summary>A lookout with the flag of whoever holds it.</summary>
public sealed class ControlTileView(MapControlTile tile) : MapTileView(tile)
{
    protected override void Started()
    {
        var side = tile.Owner == 0 ? Side.Neutral : tile.Owner == Manager.LocalPlayer?.Key ? Side.Own : Side.Enemy;
        Build("lookout", paint: side.ToColour());
        Sign(new MapLabel(Phrase.Key("LOOKOUT"), side.ToLabel(), ControlTilePopup.LevelOf(tile)) { Name = "Lookout", Front = 4.6f });
    }
}

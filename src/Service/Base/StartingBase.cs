/*
 * Fills the starter plots that a player has nothing on, and hands a new player his shield, rename
 * tokens and stocks. The first part works for old players too and adds only what is lacking; the
 * second is kept for those who came without any building.
 */
namespace Kelvarn.Service.Base;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>
/// Gives players the buildings and the stocks that everybody begins with, also those that a new version of the game brings.
/// </summary>
sealed class StartingBase : IBeginning
{
    static readonly (string Item, GameConfigKey Count)[] stocks =
    [
        ("oil", GameConfigKey.starting_oil),
        ("steel", GameConfigKey.starting_steel),
        ("silver", GameConfigKey.starting_silver),
        ("gold", GameConfigKey.starting_gold),
    ];

    public void Begin(Turn turn)
    {
        var (player, tables, now) = turn;
        var home = player.Get<HomeBase>();
        // This must be read before the loop, which adds buildings to home.
        var isNew = home.Buildings.Count == 0;
        var taken = home.Buildings.Values.Select(building => building.PlotId).ToHashSet();
        var lacking = tables.Lod1.TuningBaseProgression.Values
            .Where(plot => plot.IsStarterBuilding && !taken.Contains(plot.PlotInstanceId));
        foreach (var plot in lacking)
        {
            var building = new Building(home.NewId(), plot.BuildingType, plot.BuildingLevel, plot.PlotInstanceId);
            // NewId counts on from the highest id in home, so home must grow within the loop: an
            // empty one gives 1, then 2. Otherwise the buildings would share an id and overwrite
            // each other.
            home = home with { Buildings = home.Buildings.With(building.InstanceId, building) };
            if (tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level)?.IsResourceGenerator == true)
            {
                var generator = new Generator((int)plot.StartingResources, now);
                home = home with { Generators = home.Generators.With(building.InstanceId, generator) };
            }
        }
        // MakeRoom reads the stored home, so the new buildings must be set first for their storage
        // to count.
        player.Set(home);
        turn.MakeRoom();
        if (!isNew)
            return;
        turn.Shelter(tables.GameConfig.Get(GameConfigKey.starter_shield_item_key, absent: ""));
        // To call himself by a name costs nobody anything the first time.
        player.Inventory.Add(Renaming.Token, tables.GameConfig.Get(GameConfigKey.starting_rename_tokens, absent: 1));
        foreach (var (item, count) in stocks)
            player.Inventory.Add(item, tables.GameConfig.Get(count, absent: 0));
    }
}

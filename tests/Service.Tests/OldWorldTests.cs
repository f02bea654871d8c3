/*
 * Writes a world file under old names, sets it back to the shape of an older one, and checks that
 * opening it again renames items and building plots and loses none. The steps share one file in a
 * temporary folder, and each store is closed before the next one opens it.
 */
namespace Kelvarn.Tests;

using System.Runtime.CompilerServices;
using Kelvarn.Base;
using Kelvarn.Service.Storage;

public sealed class OldWorldTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("kelvarn").FullName;

    /// <summary>
    /// Within this class the name hides System.IO.File.
    /// </summary>
    string File => Path.Combine(folder, "world.db");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void What_players_have_keeps_its_place_when_the_game_gives_it_another_name()
    {
        // More than 127 buildings, so that bytes lie around that are no text.
        var buildings = Enumerable.Range(0, 130).Select(id => new Building($"{id}", "OilRefinery", 200, $"OilRefinery_{id}"))
            .Append(new Building("radar", "StrategicCommand", 14, "StrategicCommand_0"));
        var home = new HomeBase(
            buildings.ToDictionary(building => building.InstanceId),
            new Dictionary<string, BuildingUpgrade>(),
            new Dictionary<string, Generator>());
        using (var store = new WorldFile(File, TimeProvider.System).Open())
        {
            var old = new Properties(store, "player 7");
            old.SetNumber("inv_targeted_relocate", 3);
            old.SetNumber("inv_rename_token", 1);
            old.Set(home);
            store.Commit();
        }
        using (var store = new Store(File))
        {
            // Without the table and with both numbers set back, the file passes for an old one, so
            // that the next Open has something to convert.
            foreach (var step in new[] { "DROP TABLE saves", "PRAGMA user_version = 2", "PRAGMA application_id = 0" })
                store.Run(FormattableStringFactory.Create(step));
            store.Commit();
        }
        using var now = new WorldFile(File, TimeProvider.System).Open();
        var player = new Properties(now, "player 7");
        // Counts move along with the names: the 3 under inv_targeted_relocate turn up under
        // inv_BaseRelocator_1, and nothing stays behind.
        Assert.Equal((3, 1), (player.GetNumber("inv_BaseRelocator_1"), player.GetNumber("inv_rename_item")));
        Assert.Null(player.GetNumber("inv_targeted_relocate"));
        var moved = player.Get<HomeBase>().Buildings;
        // The radar differs in the spelling of its plot alone, and building 129 not at all; 130 +
        // 1 buildings make 131.
        Assert.Equal(home.Buildings["radar"] with { PlotId = "Strategic_Command_0" }, moved["radar"]);
        Assert.Equal(home.Buildings["129"], moved["129"]);
        Assert.Equal(131, moved.Count);
    }
}

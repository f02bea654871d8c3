/*
 * Checks how many of an item a player has when it grows back with time. The service reads its
 * items from a package written by the test; the player's properties then give a count and the
 * moment it dates from, and Inventory works out the present count from both.
 */
namespace Kelvarn.Tests;

using Kelvarn.Content;
using MessagePack;
using Quorvel;
using Quorvel.App;
using Quorvel.Extension;

public class InventoryTests : SessionGame
{
    static byte[] Map(params (string Key, object? Value)[] entries) =>
        MessagePackSerializer.Serialize(entries.ToDictionary(entry => entry.Key, entry => entry.Value));

    static Dictionary<string, object> Item(params (string Key, object Value)[] entries) =>
        entries.ToDictionary(entry => entry.Key, entry => entry.Value);

    [Fact]
    public void What_comes_back_by_itself_is_counted_up_to_its_limit()
    {
        Directory.CreateDirectory(Path.Combine(Folder, "service"));
        // The file must be complete and closed before Serve starts the service that reads it.
        using (var file = File.Create(Path.Combine(Folder, "service", "packages.zip")))
        {
            var items = Map(
                ("fuel", Item(("recharge_rate", 60), ("recharge_max", 10))),
                ("water", Item(("recharge_rate", 60), ("recharge_max", 10), ("min_amount", 2), ("max_amount", 8))),
                ("iron", Item(("min_amount", 5), ("max_amount", 7))));
            PackageWriter.Write(file, [new Package("inventory", new Dictionary<string, byte[]> { ["items"] = items })]);
        }
        Serve();
        var player = LogIn();
        // Before Init the given default comes back.
        Assert.Equal(9, Inventory.GetCount("fuel", 9));
        Assert.Equal(Error.NONE, Await(done => Inventory.Init(done.Invoke)));

        // Fuel gains one each 60 seconds: 3 and 150 seconds make 5. Above its limit of 10 it falls
        // to 10, but only once a full step has passed, so 12 stays 12 after 30 seconds. Water is
        // also held between 2 and 8. Iron doesn't grow back, so its bounds aren't applied, and
        // coins are unknown to the service.
        foreach (var (item, count, seconds, now) in new[]
        {
            ("fuel", 3, 150, 5), ("fuel", 3, 100_000, 10), ("fuel", 12, 150, 10), ("fuel", 12, 30, 12),
            ("water", 0, 30, 2), ("water", 7, 600, 8), ("iron", 99, 600, 99), ("coins", 4, 600, 4),
        })
        {
            player.SetProps(Map(($"inv_{item}", count), ($"inv_{item}_lu", Manager.ServerNowUtc - seconds * 1000)));
            Assert.Equal((item, count, now), (item, count, (int)Inventory.GetCount(item, 0)));
        }
        // The last fuel entry was 30 seconds old, which leaves 30,000 ms of its 60 seconds. An
        // item without growth gives 0, and an unknown one has -1 as its limit.
        Assert.Equal(
            (30_000, 0, -1),
            (Inventory.GetNextRecharge("fuel"), Inventory.GetNextRecharge("iron"), Inventory.GetRechargeMax("coins")));
        // These properties raise the player's own limits: 10 + 5 for fuel, 8 + 5 for water.
        player.SetProps(Map(("inv_fuel_ru", 5), ("inv_water_um", 5)));
        Assert.Equal(
            (15, 13L, -1L),
            (Inventory.GetRechargeMax("fuel"), Inventory.GetMaxCapacity("water"), Inventory.GetMaxCapacity("coins")));
    }
}

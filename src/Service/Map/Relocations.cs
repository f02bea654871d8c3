namespace Kelvarn.Service.Map;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;

/// <summary>Tells players where they belong, and moves their bases for an item.</summary>
sealed class Relocations(Land land, Settlement settlement) : IScripts
{
    public Answer<AssignedArea> Assign(Turn turn, AssignArea question)
    {
        var home = turn.Player.Get<Places>().Locations.Keys.FirstOrDefault();
        var area = (home is null ? null : land.FindArea(home)) ?? land.Areas[0];
        return new AssignedArea(area.Name, area.Map);
    }

    public Answer<string> Relocate(Turn turn, RandomRelocate order) =>
        HomeOf(turn) is { } area ? Move(turn, area, settlement.FindFree(area), "random_relocate") : NoHome;

    public Answer<string> Relocate(Turn turn, TargetedRelocate order) =>
        HomeOf(turn) is { } area ? Move(turn, area, order.Target, "BaseRelocator_1") : NoHome;

    /// <summary>There is no other area to move to yet.</summary>
    public Answer<string> Migrate(Turn turn, MigrateServer order) => new Refused("no_such_area");

    public Answer<string> Clear(Turn turn, ClearPlayerEvictionData order)
    {
        turn.Player.Set(turn.Player.Get<Places>() with { IsEvicted = false, Eviction = null });
        return "ok";
    }

    static Refused NoHome => new("no_home");

    Region? HomeOf(Turn turn) => turn.Player.Areas is [var home, ..] ? land.FindArea(home) : null;

    Answer<string> Move(Turn turn, Region area, Tile tile, string item)
    {
        if (!Land.IsOnMap(tile.X, tile.Y))
            return new Refused("off_the_map");
        if (land.At(area.Name, tile.X, tile.Y) is not null)
            return new Refused("tile_taken");
        if (!settlement.IsGround(area, tile.X, tile.Y))
            return new Refused("no_ground");
        if (!turn.Player.Inventory.TryTake(new InventoryItem(item, 1, 0)))
            return new Refused("not_enough_items");
        // Nobody takes his peace along.
        if (turn.Player.Get<Protection>().Shield is { } shield && shield.Expiration > turn.Now)
            turn.Player.Set(new Protection(shield with { Expiration = turn.Now, Deactivation = turn.Now }));
        settlement.Welcome(turn.Player, area, tile);
        return "ok";
    }
}

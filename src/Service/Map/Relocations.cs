namespace Kelvarn.Service.Map;

using Kelvarn.Alliance;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rankings;
using Kelvarn.Service.Scripts;
using Quorvel;

/// <summary>Tells players where they belong, and moves their bases for an item.</summary>
sealed class Relocations(Land land, Settlement settlement, Census census, AllianceBook alliances, Admission admission) : IScripts
{
    const string MigrationToken = "MigrationToken_1";

    public Answer<AssignedArea> Assign(Turn turn, AssignArea question)
    {
        var home = turn.Player.Get<Places>().Locations.Keys.FirstOrDefault();
        var area = (home is null ? null : land.FindArea(home)) ?? land.Areas[0];
        return new AssignedArea(area.Name, area.Map);
    }

    public Answer<string> Relocate(Turn turn, RandomRelocate order) =>
        HomeOf(turn) is { } area
            ? Move(turn, area, settlement.FindByChance(area, turn.Player.Get<Places>().Locations[area.Name]), "random_relocate")
            : NoHome;

    public Answer<string> Relocate(Turn turn, TargetedRelocate order) =>
        HomeOf(turn) is { } area ? Move(turn, area, order.Target, "BaseRelocator_1") : NoHome;

    /// <summary>
    /// Moves a player to another area. His allies stay behind, so he leaves them; whoever leads some has to hand over first. An empty
    /// answer says that it is done.
    /// </summary>
    public Answer<string> Migrate(Turn turn, MigrateServer order)
    {
        if (HomeOf(turn) is not { } home)
            return NoHome;
        if (land.FindArea(order.AreaId) is not { } area)
            return new Refused("no_such_area");
        if (area == home)
            return new Refused("already_there");
        if (census.IsFull(area))
            return new Refused("area_full");
        if (GiveUpHome(turn) is { } refusal)
            return refusal;
        settlement.Welcome(turn.Player, area, settlement.FindAmongOthers(area));
        return "";
    }

    public Answer<string> Clear(Turn turn, ClearPlayerEvictionData order)
    {
        turn.Player.Set(turn.Player.Get<Places>() with { IsEvicted = false, Eviction = null });
        return "ok";
    }

    /// <summary>The first half of such a move: the player lives nowhere until he enters an area.</summary>
    internal Refused? Leave(Turn turn)
    {
        if (GiveUpHome(turn) is { } refusal)
            return refusal;
        turn.Player.Set(turn.Player.Get<Places>() with { Locations = new Dictionary<string, BaseSite>() });
        return null;
    }

    /// <summary>
    /// The second half. Whoever has joined an alliance on the way leaves it unless he comes to live in its area; one that he has founded gets his.
    /// </summary>
    internal void Arrive(Turn turn, Region area)
    {
        if (alliances.Of(turn.Player) is not { } alliance)
            return;
        if (alliance.Facts.AreaId == "")
            alliance.Set(alliance.Facts with { AreaId = area.Name });
        else if (alliance.Facts.AreaId != area.Name)
            admission.Leave(turn, alliance);
    }

    static Refused NoHome => new("no_home");

    Refused? GiveUpHome(Turn turn)
    {
        if (IsSomebodyOut(turn) || turn.Player.Get<OwnWarDepots>().Areas?.Values.Any(depots => depots.Count > 0) == true
            || turn.Player.Get<WarFactories>().Factories.Count > 0)
            return new Refused("others_out");
        if (turn.Player.Inventory.Count(MigrationToken) < 1)
            return new Refused("not_enough_items");
        if (alliances.Of(turn.Player) is { } alliance && admission.Leave(turn, alliance) is not null)
            return new Refused("leads_an_alliance");
        admission.Withdraw(turn, new RemoveApplication());
        turn.Player.Inventory.TryTake(new InventoryItem(MigrationToken, 1, 0));
        turn.GiveUpShield();
        return null;
    }

    Region? HomeOf(Turn turn) => turn.Player.Areas is [var home, ..] ? land.FindArea(home) : null;

    Answer<string> Move(Turn turn, Region area, Tile tile, string item)
    {
        if (!Land.IsOnMap(tile.X, tile.Y))
            return new Refused("off_the_map", Error.INVALID_LOCATION);
        if (land.At(area.Name, tile.X, tile.Y) is not null)
            return new Refused("tile_taken", Error.LOCATION_OCCUPIED);
        if (!settlement.IsGround(area, tile.X, tile.Y))
            return new Refused("no_ground", Error.INVALID_LOCATION);
        if (!MayMove(turn, area, tile))
            return new Refused("zone_forbids");
        // They wouldn't find home.
        if (IsSomebodyOut(turn))
            return new Refused("others_out");
        if (!turn.Player.Inventory.TryTake(new InventoryItem(item, 1, 0)))
            return new Refused("not_enough_items");
        // Nobody takes his peace along.
        turn.GiveUpShield();
        settlement.Welcome(turn.Player, area, tile);
        return "ok";
    }

    static bool IsSomebodyOut(Turn turn) => turn.Player.Get<Scouts>().All.Values.Any(scout => !scout.State.IsOver(turn.Now))
        || turn.Player.Get<Journeys>().Areas.Values.Any(journeys => journeys.Values.Any(journey => !journey.IsOver(turn.Now)));

    bool MayMove(Turn turn, Region area, Tile tile)
    {
        var home = turn.Player.Get<Places>().Locations[area.Name];
        return settlement.LandAt(area, home.X, home.Y) is not { } from || settlement.LandAt(area, tile.X, tile.Y) is not { } to || from.CanMoveTo(to);
    }
}

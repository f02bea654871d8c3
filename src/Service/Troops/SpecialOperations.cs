namespace Kelvarn.Service.Troops;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Miravoll.Utility;

/// <summary>
/// The agency offers a few troops that join at once. They may be a tier above what the player can have trained.
/// </summary>
sealed class SpecialOperations : IScripts
{
    const string Agency = "SpecialOpsAgency";

    public Answer<string> Hire(Turn turn, HireSpecialOps order)
    {
        var (player, tables, now) = turn;
        if (FindAgency(turn) is null)
            return new Refused("no_agency");
        if (player.Get<SpecialOpsOffer>().Set is not { } set
            || set.NextRoll <= now
            || !set.Troops.TryGetValue(order.TroopId, out var offer))
            return new Refused("not_for_sale");
        if (offer.Purchased >= offer.Stock)
            return new Refused("sold_out");
        if (turn.Muster().Troops.Values.Sum() >= turn.GetTroopCapacity())
            return new Refused("troops_full");
        var (name, level, tier) = TroopKey.Parse(order.TroopId);
        if (tables.Troops.Find(name) is not { } troop || troop.GetTier(tables, tier) is null)
            return new Refused("not_for_sale");
        if (!player.Inventory.TryTake(troop.GetSpecialOpsCost(tables, level, tier)))
            return new Refused("not_enough_resources");
        player.Set(new SpecialOpsOffer(set with
        {
            Troops = set.Troops.With(order.TroopId, offer with { Purchased = offer.Purchased + 1 }),
        }));
        turn.Recruit(order.TroopId, 1);
        return "ok";
    }

    /// <summary>Clients ask for this whenever anything changed: before the time has come, nothing does.</summary>
    public Answer<string> ReRoll(Turn turn, ReRollSpecialOps order)
    {
        if (FindAgency(turn) is not { } agency || turn.Player.Get<SpecialOpsOffer>().Set?.NextRoll > turn.Now)
            return "ok";
        var time = (long)(turn.Tables.SpecialOps.HoursBetweenRolls * 3_600_000);
        turn.Player.Set(new SpecialOpsOffer(new SpecialOpsSet(turn.Now + time, 0, Choose(turn, agency))));
        return "ok";
    }

    public Answer<string> Refresh(Turn turn, RefreshSpecialOps order)
    {
        if (FindAgency(turn) is not { } agency || turn.Player.Get<SpecialOpsOffer>().Set is not { } set)
            return new Refused("no_agency");
        if (!turn.Player.Inventory.TryTake(turn.Tables.SpecialOps.GetRefreshCost(turn.Tables, set.RefreshCount)))
            return new Refused("not_enough_resources");
        turn.Player.Set(new SpecialOpsOffer(set with
        {
            RefreshCount = set.RefreshCount + 1,
            Troops = Choose(turn, agency),
        }));
        return "ok";
    }

    static Building? FindAgency(Turn turn) =>
        turn.Player.Get<HomeBase>().Buildings.Values.FirstOrDefault(building => building.Type == Agency && turn.IsOpen(building));

    static Dictionary<string, TroopOnOffer> Choose(Turn turn, Building agency)
    {
        var (player, tables, now) = turn;
        var random = new QVRandom((int)((now + player.Key) % int.MaxValue));
        var bonuses = turn.GetBonuses();
        var troops = tables.Troops.Values.Where(troop => troop.Trainable).ToList();
        var offers = new Dictionary<string, TroopOnOffer>();
        while (offers.Count < tables.SpecialOps.Offers && troops.Count > 0)
        {
            var place = random.Range(0, troops.Count);
            var troop = troops[place];
            troops.RemoveAt(place);
            var highest = troop.GetHighestTier(tables, bonuses);
            var tier = highest < 1 ? 1 : troop.GetTier(tables, highest + 1) is null ? highest : highest + random.Range(0, 2);
            offers.Add(new TroopKey(troop.TroopName, agency.Level, tier).ToString(), new TroopOnOffer(tables.SpecialOps.Stock));
        }
        return offers;
    }
}

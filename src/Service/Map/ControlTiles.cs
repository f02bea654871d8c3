namespace Kelvarn.Service.Map;

using System.Globalization;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>
/// Lookouts that single players hold. The guards of a gate that is high enough take one when they arrive; then its player sees the land
/// around, and finds something there once a day.
/// </summary>
sealed class ControlTiles(Land land, Roster players, Claims claims) : IScripts, IConsequence
{
    const string Crate = "spoils_small";

    /// <summary>Whoever has arrived keeps others away for so long.</summary>
    static readonly long patience = (long)TimeSpan.FromHours(1).TotalMilliseconds;

    public static string NameOf(int level) => string.Create(CultureInfo.InvariantCulture, $"control_tile_{level}");

    public Answer<string> Attack(Turn turn, AttackControlTile order)
    {
        var (player, tables, now) = turn;
        if (Find(order.Key) is not var (site, tile))
            return new Refused("no_lookout");
        if (player.Get<Places>().Locations.GetValueOrDefault(site.Area) is not { } home)
            return new Refused("no_home");
        var held = player.Get<HeldLookouts>();
        if (tile.Owner == player.Key)
            return new Refused("already_there");
        if (held.Emptied.Count >= HeldLookouts.Most)
            return new Refused("too_many_lookouts");
        if (IsAttacked(tile, now) || (held.Goal != 0 && Find(held.Goal) is var (_, goal) && IsAttacked(goal, now)))
            return new Refused("lookout_attacked");
        if (GateOf(player) < Math.Max(LevelKey.Number(tile.TuningId.Split('_')[^1]), players.Find(tile.Owner) is { } owner ? GateOf(owner) : 0))
            return new Refused("gate_too_low");
        var (from, to) = (new Coord(home.X, home.Y), new Coord(site.Place.X, site.Place.Y));
        var seconds = BattleTravel.GetSeconds(
            tables.GameConfig, from, to, 0, Scouting.CountFogged(player, tables, site.Area, from, to), player.Get<HeroCamp>().Heroes.Count);
        player.Set(held with { Goal = site.Key });
        Keep(site, tile with { AttackEnd = now + seconds * 1000 });
        return "ok";
    }

    /// <summary>The player calls his people back.</summary>
    public Answer<string> GiveUp(Turn turn, LoseControlTileBattle order)
    {
        var held = turn.Player.Get<HeldLookouts>();
        if (held.Goal != order.Key || Find(order.Key) is not var (site, tile))
            return new Refused("not_travelling");
        turn.Player.Set(held with { Goal = 0 });
        Keep(site, tile with { AttackEnd = 0 });
        return "ok";
    }

    public Answer<string> Claim(Turn turn, ClaimControlTile order)
    {
        var (player, tables, now) = turn;
        var held = player.Get<HeldLookouts>();
        if (held.Goal != order.Key || Find(order.Key) is not var (site, tile) || tile.AttackEnd == 0)
            return new Refused("not_travelling");
        if (tile.AttackEnd > now)
            return new Refused("not_back");
        if (players.Find(tile.Owner) is { } former && former.Get<HeldLookouts>() is var lost)
            former.Set(lost with { Emptied = lost.Emptied.Without(Name(site.Key)) });
        player.Set(new HeldLookouts(held.Emptied.With(Name(site.Key), now - HeldLookouts.Day)));
        Keep(site, tile with
        {
            Owner = player.Key,
            OwnerName = player.Info.Name,
            OwnerCount = held.Emptied.Count + 1,
            ClaimCount = tile.ClaimCount + 1,
            Conquered = now,
            AttackEnd = 0,
        });
        Scouting.OpenAround(player, tables, site.Area, new Coord(site.Place.X, site.Place.Y), tables.Fog.controlTileVision);
        return "ok";
    }

    public Answer<Crate> Collect(Turn turn, CollectControlTileCrate order)
    {
        var held = turn.Player.Get<HeldLookouts>();
        if (!held.Emptied.TryGetValue(Name(order.Key), out var emptied) || emptied + HeldLookouts.Day > turn.Now)
            return new Refused("nothing_to_claim");
        turn.Player.Set(held with { Emptied = held.Emptied.With(Name(order.Key), turn.Now) });
        return claims.Give(turn, Crate);
    }

    /// <summary>A lookout whose land a newer map has taken away keeps no place from another, nor does one in an area that he has left.</summary>
    void IConsequence.Draw(Player player)
    {
        var held = player.Get<HeldLookouts>();
        var near = held.Emptied.Where(lookout => IsNear(LevelKey.Number(lookout.Key))).ToDictionary();
        var goal = held.Goal == 0 || IsNear(held.Goal) ? held.Goal : 0;
        if (near.Count == held.Emptied.Count && goal == held.Goal)
            return;
        foreach (var left in held.Emptied.Keys.Except(near.Keys))
        {
            if (Find(LevelKey.Number(left)) is var (site, tile))
                Keep(site, tile with { Owner = 0, OwnerName = "" });
        }
        if (goal != held.Goal && Find(held.Goal) is var (aim, target))
            Keep(aim, target with { AttackEnd = 0 });
        player.Set(new HeldLookouts(near, goal));

        bool IsNear(long key) => Find(key) is var (site, _) && player.Areas.Contains(site.Area);
    }

    static bool IsAttacked(ControlTileOnMap tile, long now) => tile.AttackEnd + patience > now;

    /// <summary>A base has guards before it has a gate.</summary>
    static int GateOf(Player player) => Math.Max(player.Get<HomeBase>().Levels().GetValueOrDefault("Gate"), 1);

    static string Name(long key) => key.ToString(CultureInfo.InvariantCulture);

    (Landmark Site, ControlTileOnMap Tile)? Find(long key) =>
        land.Find(AreaEntityType.ELEMENT, key) is { } site && Document.Read<NodeOnMap>(site.Card).Kind == NodeOnMap.ControlTile
            ? (site, Document.Read<ControlTileOnMap>(site.Card))
            : null;

    void Keep(Landmark site, ControlTileOnMap tile) => land.Put(site with { Card = Document.ToBytes(tile) });
}

namespace Kelvarn.Bench;

using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;

/// <summary>Sends trucks to fields, scouts into the fog, and whoever isn't needed to war depots.</summary>
sealed class Travelling(Visitor me, Commanding commanding)
{
    const int Near = 60;

    /// <summary>How strong a field he can expect near his base.</summary>
    static int FieldFor(int playerLevel) => 1 + playerLevel / 6;

    /// <summary>Whether a camp and a field of the player's own level lie near.</summary>
    public void LookAround()
    {
        var level = me.Seat.Get<Progress>().Level;
        var isGood = me.Look(NodeOnMap.Camp).Exists(camp => camp.Away < Near && Math.Abs(camp.Level - Math.Min(level, me.Tables.PveGeneric.Count)) <= 2)
            && me.Look(NodeOnMap.Resource).Exists(field =>
                field.Away < Near && field.Level >= Math.Min(FieldFor(level), me.Tables.ResourceTiles.Values.Max(other => other.Tier)));
        var before = me.Diary.Today.Sights;
        me.Diary.Today.Sights = (before.Good + (isGood ? 1 : 0), before.All + 1);
    }

    public void Do()
    {
        SendTrucks();
        Scout();
    }

    /// <summary>High places bring something every day.</summary>
    public void HoldLookouts()
    {
        if (me.Seat.Get<HeldLookouts>().Goal is var goal and not 0)
            me.Do("lookouts", new ClaimControlTile(goal), mayFail: true);
        foreach (var key in me.Seat.Get<HeldLookouts>().Emptied.Keys)
            me.Do("lookouts", new CollectControlTileCrate(long.Parse(key, System.Globalization.CultureInfo.InvariantCulture)), mayFail: true);
        if (me.Seat.Get<HeldLookouts>() is { Goal: 0 } held && held.Emptied.Count < HeldLookouts.Most)
            me.Look(NodeOnMap.ControlTile).Take(8).Any(spot => me.Do("lookouts", new AttackControlTile(spot.Key), mayFail: true));
    }

    /// <summary>Each hero who stays behind digs in another depot while the player is away.</summary>
    public void Dig()
    {
        if (me.Seat.See(turn => turn.Player.Alliance) is null)
            return;
        var ((area, home), levels) = (me.Address, me.Levels);
        var heroes = new Queue<OwnedHero>(commanding.Best().Where(hero => hero.State == HeroStates.Idle && hero.Health > 0.7f));
        var depots = from place in me.Tables.MapWarDepots.Values
                     let depot = me.Tables.WarDepots.WarDepots.Find(place.WarDepotTuningId)!
                     let rules = me.Tables.WarDepots.RulesetTypeDefinitions.Find(depot.RulesType)!
                     let needed = LevelKey.Split(rules.BuildingLevelRequired)
                     where levels.GetValueOrDefault(needed.Name) >= needed.Level
                     let tile = place.WarDepotLocation
                     orderby depot.WarDepotLevel descending, Coord.Distance(tile, new Coord(home.X, home.Y))
                     select (tile, rules);
        foreach (var (tile, rules) in depots)
        {
            if (!heroes.TryPeek(out var hero))
                return;
            if (HeroTraining.GetLevel(me.Tables, hero.XP) < rules.MinHeroLevel
                || me.Seat.Run(new LookAtWarDepot(area, WarDepot.NameOf(area, tile.X, tile.Y)), out var found) is not null
                || found is not { Depleted: 0 })
                continue;
            var lane = Enumerable.Range(0, 4).FirstOrDefault(lane => found.Places?.ContainsKey(WarDepot.NameOfPlace(lane, 0)) != true, -1);
            if (lane >= 0 && me.Do(
                "war depots",
                new SendToWarDepot(
                    area, home.Map, tile.X, tile.Y, WarDepot.NameOfSlot(lane, 0), new Dictionary<string, string>(),
                    new Dictionary<string, string> { ["slot_0"] = hero.InstanceId }, SpareTroops()),
                mayFail: true))
            {
                heroes.Dequeue();
                me.Diary.Note("digs");
            }
        }
    }

    Dictionary<string, string> SpareTroops()
    {
        var spare = me.Seat.Get<HiredTroops>().Troops.Where(troop => troop.Value > 2).Select(troop => TroopKey.Parse(troop.Key))
            .OrderByDescending(troop => troop.Level).ToList();
        var squad = new Dictionary<string, string>();
        foreach (var (place, type) in new[]
        {
            ("slot_2", PlatoonSlotType.FrontUnit), ("slot_3", PlatoonSlotType.FrontUnit), ("slot_4", PlatoonSlotType.SupportUnit),
        })
        {
            if (spare.Find(troop => me.Tables.Troops.Find(troop.Name)!.BattleSlotType == type) is { Name: not null } best)
                squad[place] = $"{best}";
        }
        return squad;
    }

    public void SendTrucks()
    {
        var free = me.Seat.Get<TruckPool>().Trucks.Values.Count(truck => truck.MobilizationId.Length == 0);
        if (free == 0)
            return;
        // Where there is most, first of what he lacks, then of what he has least, and near.
        var least = Visitor.Goods.OrderBy(item => item != me.Wanted)
            .ThenBy(item => me.Seat.Count(item) / (double)Math.Max(1, me.Seat.RoomFor(item))).ToList();
        foreach (var field in me.Look(NodeOnMap.Resource).Where(field => field.Away < Near)
            .Select(field => (field.Tile, field.Away, Row: me.Tables.ResourceTiles.Find(field.Kind)!))
            .OrderByDescending(field => field.Row.Amount).ThenBy(field => least.IndexOf(field.Row.Type)).ThenBy(field => field.Away).Take(8))
        {
            if (free > 0 && me.Do("trucks", new SendMobilization(field.Tile), mayFail: true))
                free--;
        }
    }

    /// <summary>One looks around the base, the others on the way to stronger camps.</summary>
    public void Scout()
    {
        foreach (var (id, _) in me.Seat.Get<Scouts>().All.Where(scout => scout.Value.State.FinalTime <= me.Seat.Milliseconds))
            me.Do("scouting", new ReportScout(id));
        var ((area, home), open) = (me.Address, me.OpenRegions());
        var border = open
            .SelectMany(region => new Coord[]
            {
                new(region.X + 1, region.Y), new(region.X - 1, region.Y), new(region.X, region.Y + 1), new(region.X, region.Y - 1),
            })
            .Where(region => region is { X: >= 0, Y: >= 0 } && !open.Contains(region)).Distinct().ToList();
        var strong = me.Look(NodeOnMap.Camp, isUnderFog: true)
            .Find(camp => camp.Level > me.Seat.Get<Progress>().Level && !open.Contains(me.RegionOf(camp.Tile.X, camp.Tile.Y)));
        foreach (var goal in new[] { new Tile(home.X, home.Y), strong?.Tile ?? new Tile(home.X, home.Y), new Tile(home.X, home.Y) })
        {
            var region = border.MinBy(region => Coord.Distance(region, me.RegionOf(goal.X, goal.Y)));
            border.Remove(region);
            if (!me.Do("scouting", new SendScout(region.X, region.Y, area), mayFail: true))
                return;
        }
    }
}

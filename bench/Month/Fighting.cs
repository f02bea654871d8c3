namespace Kelvarn.Bench;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Map;
using Quorvel;

/// <summary>Fights the next mission as soon as he can win it; until then camps, and other people when no camp is worth his while.</summary>
sealed class Fighting(Visitor me, Commanding commanding)
{
    /// <summary>How long a battle lasts, the way there and back included.</summary>
    public const int BattleSeconds = 90;

    const int Reach = 300, StrongestTries = 6, Neighbours = 40;

    /// <summary>How strong the army was that would have lost, so that he doesn't think about the same again.</summary>
    readonly Dictionary<string, double> hopeless = [];

    int bestCamp = 1;

    delegate IScript<StartedBattle> Begin(Offence army);

    delegate IScript<SettledBattle> Settle(string battle);

    /// <returns>Whether there was anything to fight.</returns>
    public bool Do() => FightMission() || FightCamp() || Raid();

    public bool FightMission()
    {
        var mission = me.Tables.CampaignMissions.Values
            .FirstOrDefault(mission => me.Seat.Done($"{mission.CampaignMissionId}_reward") == 0);
        if (mission is null || PlaceOf(mission.CampaignMissionId) is not { } place)
            return false;
        var target = me.Seat.Part<MissionBattles>().Find(mission.CampaignMissionId)!;
        var won = Fight(
            "missions", target, place, army => new StartMission(army, mission.CampaignMissionId, place.Key, false), id => new SettleMission(id, ""));
        if (won == true && me.Do("missions", new CompleteMission(mission.CampaignMissionId), mayFail: true))
        {
            me.Diary.NoteNew(mission.CampaignMissionId);
            if (me.Do("campaigns", new ClaimCampaign(mission.CampaignId), mayFail: true))
                me.Diary.Today.CampaignsWon++;
        }
        return won is not null;
    }

    /// <summary>Of the strongest in sight that he can take, the one with most of what he lacks; bases are worth more than weak ones.</summary>
    public bool FightCamp()
    {
        var camps = me.Look(NodeOnMap.Camp).Where(camp => camp.Away < Reach && camp.Level <= bestCamp + 3)
            .DistinctBy(camp => camp.Level).OrderByDescending(camp => camp.Level).Take(StrongestTries).OrderByDescending(Worth);
        foreach (var camp in camps)
        {
            if (camp.Level < bestCamp / 2 && Raid())
                return true;
            me.Do("camps", new RollCampCrates(me.Address.Area, camp.Key), mayFail: true);
            if (me.Seat.See(_ => me.Seat.Part<CampBattles>().Find(camp.Key)) is not { } target
                || Fight("camps", target, camp, army => new AttackCamp(army, camp.Kind, camp.Key), id => new SettleAttackOnCamp(id, "")) is not { } won)
                continue;
            if (won)
                bestCamp = Math.Max(bestCamp, camp.Level);
            return true;
        }
        return false;

        double Worth(Spot camp) => me.Tables.GetContents(me.Tables.PveGeneric.Find(camp.Kind)!.LootReward)
            .Where(item => Visitor.Goods.Contains(item.Id)).Sum(item => item.Count * (item.Id == me.Wanted ? 3.0 : 1));
    }

    bool Raid()
    {
        // Whoever attacks others gives up his peace.
        if (me.Seat.Get<Protection>().Shield?.Expiration > me.Seat.Milliseconds)
            return false;
        var (area, home) = me.Address;
        var near = me.Seat.See(turn => me.Seat.Part<Land>().All(AreaEntityType.PLAYER).Where(site => site.Area == area && site.Key != me.Seat.Key)
            .Select(site => new Spot(
                site.Key, new Tile(site.Place.X, site.Place.Y), "", 0, Coord.Distance(new Coord(site.Place.X, site.Place.Y), new Coord(home.X, home.Y))))
            .OrderBy(other => other.Away).Take(Neighbours)
            .Where(other => me.Seat.Part<Raids>().FindObstacle(turn, other.Key) is null).Take(StrongestTries).ToList());
        return near.Exists(other => me.Seat.See(turn => me.Seat.Part<Raids>().Find(turn, other.Key)) is { } target
            && Fight("raids", target, other, army => new AttackBase(army, other.Key), id => new SettleAttackOnBase(id, "")) is not null);
    }

    /// <summary>Missions are seen from afar.</summary>
    Spot? PlaceOf(string mission)
    {
        var (area, home) = me.Address;
        return me.Seat.See(_ => me.Seat.Part<Land>().All(AreaEntityType.ELEMENT)
            .Where(site => site.Area == area && Document.Read<NodeOnMap>(site.Card).Kind == NodeOnMap.Campaign
                && Document.Read<CampaignOnMap>(site.Card).Missions.Contains(mission))
            .Select(site => new Spot(site.Key, new Tile(site.Place.X, site.Place.Y), "", 0, 0)).FirstOrDefault());
    }

    /// <returns>Whether he won; nothing when he stayed at home.</returns>
    bool? Fight(string what, Target target, Spot spot, Begin begin, Settle settle)
    {
        var army = Muster(target);
        var name = $"{what} {(target.Key.Length > 0 ? target.Key : spot.Key)}";
        if (army.Heroes.Count == 0 || army.Strength <= 1.03 * hopeless.GetValueOrDefault(name))
            return null;
        if (!me.Seat.Wins(army.Units, target))
        {
            hopeless[name] = army.Strength;
            return null;
        }
        var (area, home) = me.Address;
        if (me.Seat.Run(begin(new Offence(army.Heroes, army.Troops, area, home.Map, spot.Tile.X, spot.Tile.Y, 0, 0)), out var battle) is { } why)
        {
            me.Diary.Refuse($"{what} {why}");
            return null;
        }
        me.Seat.Wait(BattleSeconds);
        // Nobody fights worse than the service does for those who leave.
        me.Seat.Run(settle(battle!.Id!), out var settled);
        me.Do(what, new ClaimAllConvoys(), mayFail: true);
        var wins = settled?.Result == SettledBattle.Win;
        me.Diary.Note($"{what} {(wins ? "won" : "lost")}");
        return wins;
    }

    /// <summary>His best heroes, and in each place the best troops, those preferred that beat who stands there.</summary>
    Party Muster(Target target)
    {
        var army = new Party();
        var heroes = new Queue<OwnedHero>(commanding.Best().Where(hero => hero.State == HeroStates.Idle && hero.Health >= 0.45f));
        var troops = me.Seat.Get<HiredTroops>().Troops.ToDictionary();
        foreach (var (place, slot) in me.Tables.BattleArenas.Find(target.Arena)!.OffenseSlots)
        {
            if (slot.Type == PlatoonSlotType.Hero)
            {
                if (heroes.TryDequeue(out var hero))
                    army.Add(place, hero, HeroTraining.GetLevel(me.Tables, hero.XP));
                continue;
            }
            var enemy = me.Tables.Troops.Find(target.Defenders.GetValueOrDefault(place)?.Type ?? "")?.ClassInternal;
            var best = troops.Where(troop => troop.Value > 0).Select(troop => (troop.Key, Troop: TroopKey.Parse(troop.Key)))
                .Where(troop => me.Tables.Troops.Find(troop.Troop.Name)?.BattleSlotType == slot.Type)
                .Select(troop => (troop.Key, troop.Troop, Worth: WorthOf(troop.Troop, enemy))).OrderByDescending(troop => troop.Worth).FirstOrDefault();
            if (best.Key is null)
                continue;
            troops[best.Key]--;
            army.Add(place, best.Key, best.Troop, best.Worth);
        }
        return army;
    }

    double WorthOf(TroopKey troop, string? enemy)
    {
        var against = me.Tables.RPSTypes.Find(me.Tables.Troops.Find(troop.Name)!.ClassInternal)?.Modifiers.GetValueOrDefault(enemy ?? "", 1) ?? 1;
        return (1 + 0.1 * (troop.Level - 1)) * Math.Pow(1.3, troop.Tier - 1) * against;
    }

    sealed class Party
    {
        public Dictionary<string, string> Heroes { get; } = [];

        public Dictionary<string, string> Troops { get; } = [];

        public Dictionary<string, BattleArenaSlot> Units { get; } = [];

        public double Strength { get; private set; }

        public void Add(string place, OwnedHero hero, int level)
        {
            Heroes[place] = hero.InstanceId;
            Units[place] = new BattleArenaSlot(place, hero.Type, level)
            {
                Count = 1,
                Tier = hero.Tier,
                Health = hero.Health,
                CollectionLevel = hero.Collection?.Level ?? 0,
                Parts = hero.Collection?.Parts,
            };
            Strength += 2 * hero.Health * (1 + 0.12 * (level - 1)) * Math.Pow(1.25, hero.Tier - 1);
        }

        public void Add(string place, string key, TroopKey troop, double worth)
        {
            Troops[place] = key;
            Units[place] = new BattleArenaSlot(place, troop.Name, troop.Level) { Count = 1, Tier = troop.Tier, Health = 1 };
            Strength += worth;
        }
    }
}

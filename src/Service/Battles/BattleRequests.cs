namespace Kelvarn.Service.Battles;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Depots;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Sessions;
using Kelvarn.Service.Storage;

/// <summary>
/// Lets players fight for what the computer holds, and for what other players have. How a battle went is their word, unless it can't
/// be; that they may fight it, and with whom, is checked. One that nobody ended is decided here.
/// </summary>
sealed class BattleRequests(
    MissionBattles missions, CampBattles camps, Raids raids, DepotBattles depots, IEnumerable<IBattleKind> kinds, Homecomings homecomings,
    BattleReports reports, Online online, TimeProvider time) : IScripts
{
    /// <summary>
    /// When battles began, by their ids, as the machine counts on: its clock may be set while one is fought; and the sessions in which
    /// they did. Those of an earlier start are unknown.
    /// </summary>
    readonly Dictionary<string, (long Time, Session? Session)> beginnings = [];

    /// <summary>Battles whose players claimed a victory that can't be. They have left them since.</summary>
    readonly HashSet<string> doubtful = [];

    public Answer<StartedBattle> Start(Turn turn, StartMission order)
    {
        if (Leave(turn, order.Offence, OpenBattle.Campaign, order.EntityKey, order.Mission) is { } running)
            return running;
        if (turn.Tables.CampaignMissions.Find(order.Mission) is not { } mission || missions.Find(order.Mission) is not { } target)
            return new Refused("unknown_mission", Keeps: true);
        if (MissionBattles.FindObstacle(turn, mission) is { } obstacle)
            return obstacle with { Keeps = true };
        var isLent = order.IsLesson && turn.Lends(order.Mission, order.Offence.Platoons.Values);
        return Open(turn, order.Offence, target, new OpenBattle(
            OpenBattle.Campaign, turn.Now, order.Offence.Heroes, order.Offence.Platoons, target.Key, order.EntityKey, order.Offence.X, order.Offence.Y,
            order.Offence.AttackerPower, order.Offence.DefenderPower, IsLent: isLent));
    }

    public Answer<StartedBattle> Start(Turn turn, AttackCamp order)
    {
        if (Leave(turn, order.Offence, OpenBattle.Camp, order.EntityKey) is { } running)
            return running;
        if (!turn.Tables.Allows(turn.Player, MapZoneGroupDefinition.PVE_GENERIC))
            return new Refused("not_from_this_zone", Keeps: true);
        return camps.IsReachable(turn.Player, order.EntityKey) && camps.Find(order.EntityKey) is { } target
            ? Open(turn, order.Offence, target, new OpenBattle(
                OpenBattle.Camp, turn.Now, order.Offence.Heroes, order.Offence.Platoons, target.Key, order.EntityKey, order.Offence.X, order.Offence.Y,
                order.Offence.AttackerPower, order.Offence.DefenderPower, Standing: camps.Read(order.EntityKey)))
            : new Refused("camp_fell", Keeps: true);
    }

    public Answer<StartedBattle> Start(Turn turn, AttackBase order)
    {
        if (Leave(turn, order.Offence, OpenBattle.Base, order.PlayerKey) is { } running)
            return running;
        if (raids.FindObstacle(turn, order.PlayerKey) is { } obstacle)
            return obstacle with { Keeps = true };
        var answer = Open(turn, order.Offence, raids.Find(turn, order.PlayerKey)!, new OpenBattle(
            OpenBattle.Base, turn.Now, order.Offence.Heroes, order.Offence.Platoons, "", order.PlayerKey, order.Offence.X, order.Offence.Y,
            order.Offence.AttackerPower, order.Offence.DefenderPower));
        if (answer.Refusal is null)
            raids.Begin(turn, order.PlayerKey);
        return answer;
    }

    public Answer<StartedBattle> Start(Turn turn, AttackWarDepot order)
    {
        var army = order.Offence;
        var answer = depots.Find(turn, order);
        if (Leave(turn, army, OpenBattle.WarDepot, answer.Reply?.Site ?? 0) is { } running)
            return running;
        return answer.Reply is { } found
            ? Open(turn, army, found.Target, new OpenBattle(
                OpenBattle.WarDepot, turn.Now, army.Heroes, army.Platoons, found.Target.Key, found.Site, army.X, army.Y,
                army.AttackerPower, army.DefenderPower, order.GroupId, found.Squad.Id,
                // His own player isn't told of it when he is home by then.
                found.Squad with { Heroes = null, Troops = null }))
            : answer.Refusal!.Value with { Keeps = true };
    }

    public Answer<EndedBattle> End(Turn turn, EndMission order) => End(turn, order.Course, OpenBattle.Campaign);

    public Answer<EndedBattle> End(Turn turn, EndAttackOnCamp order) => End(turn, order.Course, OpenBattle.Camp);

    public Answer<EndedBattle> End(Turn turn, EndAttackOnBase order) => End(turn, order.Course, OpenBattle.Base);

    public Answer<EndedBattle> End(Turn turn, EndAttackOnWarDepot order) => End(turn, order.Course, OpenBattle.WarDepot);

    public Answer<SettledBattle> Settle(Turn turn, SettleMission order) => Settle(turn, order.Id);

    public Answer<SettledBattle> Settle(Turn turn, SettleAttackOnCamp order) => Settle(turn, order.Id);

    public Answer<SettledBattle> Settle(Turn turn, SettleAttackOnBase order) => Settle(turn, order.Id);

    public Answer<SettledBattle> Settle(Turn turn, SettleAttackOnWarDepot order) => Settle(turn, order.Id);

    public Answer<SettledBattle> Decide(Turn turn, SettleMissionAtOnce order) =>
        SettleAtOnce(turn, Start(turn, new StartMission(Read(order.Offence), order.Mission, order.EntityKey, IsLesson: false)));

    public Answer<SettledBattle> Decide(Turn turn, SettleCampAtOnce order) =>
        SettleAtOnce(turn, Start(turn, new AttackCamp(Read(order.Offence), order.Camp, order.EntityKey)));

    public Answer<SettledBattle> Decide(Turn turn, SettleBaseAtOnce order) =>
        SettleAtOnce(turn, Start(turn, new AttackBase(Read(order.Offence), order.PlayerKey)));

    Answer<SettledBattle> SettleAtOnce(Turn turn, Answer<StartedBattle> started) =>
        started.Refusal is { } refusal ? refusal : Settle(turn, started.Reply!.Id!);

    static Offence Read(InstantOffence army) => new(
        army.Heroes, army.Platoons.ToDictionary(platoon => platoon.Key, platoon => platoon.Value.Troop), army.AreaId, army.AreaType, army.X, army.Y,
        AttackerPower: 0, DefenderPower: 0);

    /// <summary>
    /// Whoever left a battle comes home from it before the next, as it has left him; so he does when that next one is refused.
    /// </summary>
    /// <returns>The battle that is meant, when only the answer to the same request was lost.</returns>
    StartedBattle? Leave(Turn turn, Offence army, string type, long targetKey, string? mission = null)
    {
        // By now its end is saved.
        var last = turn.Player.Get<LastBattle>().Id;
        beginnings.Remove(last);
        doubtful.Remove(last);
        foreach (var (id, battle) in turn.Player.Get<OpenBattles>().Battles)
        {
            if (battle.Type == type && battle.TargetKey == targetKey && (mission ?? battle.Target) == battle.Target
                && turn.Now < turn.Tables.FindEnd(battle)
                && battle.Heroes.ToHashSet().SetEquals(army.Heroes) && battle.Platoons.ToHashSet().SetEquals(army.Platoons))
            {
                beginnings[id] = (beginnings.GetValueOrDefault(id, (time.GetTimestamp(), null)).Time, online.Find(turn.Player.Key));
                return new StartedBattle(id);
            }
            GiveUp(turn, id);
        }
        return null;
    }

    Answer<StartedBattle> Open(Turn turn, Offence army, Target target, OpenBattle battle)
    {
        if (turn.FindFault(target.Arena, army.Heroes, army.Platoons, battle.IsLent) is { } fault)
            return fault with { Keeps = true };
        var player = turn.Player;
        var number = player.GetCount(Deeds.Battles) + 1;
        player.Count(Deeds.Battles);
        var name = $"{player.Key}-{number}";
        player.Set(new OpenBattles(new Dictionary<string, OpenBattle> { [name] = battle }));
        beginnings[name] = (time.GetTimestamp(), online.Find(player.Key));
        return new StartedBattle(name);
    }

    Answer<EndedBattle> End(Turn turn, BattleCourse end, string type)
    {
        var wins = end.Result == SettledBattle.Win;
        // One that was decided without him may have gone another way.
        if (turn.Player.Get<LastBattle>() is { Reply: { } told } last && last.Id == end.Id && wins == (last.Result == SettledBattle.Win))
            return told;
        if (turn.Player.Get<OpenBattles>().Battles.GetValueOrDefault(end.Id) is not { } battle || battle.Type != type)
            return new Refused("no_such_battle");
        if (wins && !CanBeWon(turn, end.Id, battle))
        {
            Log.Warning($"[BattleRequests] {turn.Player.Key} can't have won the battle {end.Id} for {battle.Target} yet, or ever");
            doubtful.Add(end.Id);
            return new Refused("impossible_victory");
        }
        return Close(
            turn, end.Id, battle, wins, end.Heroes.ToDictionary(hero => hero.Key, hero => hero.Value.Health));
    }

    /// <summary>Whether the player may have won by now. What isn't known speaks for him.</summary>
    bool CanBeWon(Turn turn, string id, OpenBattle battle)
    {
        // What a lesson lends and shows isn't fought like other battles.
        if (battle.IsLent || KindOf(battle).Find(turn, battle) is not { } target)
            return true;
        if (Umpire.FindFastestVictory(turn, id, battle, target) is not { } seconds)
            return false;
        var fought = beginnings.TryGetValue(id, out var begun) ? time.GetElapsedTime(begun.Time).TotalSeconds : seconds;
        var fastest = turn.Tables.BattleSpeedups.Sorted is [.., var last] ? last.Multiplier : 1;
        // A clock that was set back while a test drives it tells nothing.
        return fought < 0 || fought >= seconds / fastest;
    }

    /// <summary>Whether its player may still be in it, as far as is known.</summary>
    internal bool MayGoOn(string id) => beginnings.ContainsKey(id) && !doubtful.Contains(id);

    /// <summary>Whether its player has been there ever since it began.</summary>
    internal bool IsHeldBy(Player player, string id) => beginnings[id].Session is { } session && online.Find(player.Key) == session;

    /// <summary>Decides a battle that its player has left. Those that a lesson shows him he fights anew instead.</summary>
    internal void GiveUp(Turn turn, string id)
    {
        if (turn.Player.Get<OpenBattles>().Battles.GetValueOrDefault(id)?.IsLent == true)
            Forget(turn.Player, id);
        else
            Settle(turn, id);
    }

    /// <summary>Decides a battle that nobody ended.</summary>
    internal Answer<SettledBattle> Settle(Turn turn, string id)
    {
        var last = turn.Player.Get<LastBattle>();
        if (last.Id == id)
            return new SettledBattle(last.Result, last.Reply?.Reward);
        if (turn.Player.Get<OpenBattles>().Battles.GetValueOrDefault(id) is not { } battle)
            return new Refused("no_such_battle");
        var (wins, heroes) = KindOf(battle).Find(turn, battle) is { } target
            ? Umpire.Decide(turn, id, battle, target)
            : (false, new Dictionary<string, float>());
        var ended = Close(turn, id, battle, wins, heroes);
        return new SettledBattle(wins ? SettledBattle.Win : SettledBattle.Lose, ended.Reward);
    }

    IBattleKind KindOf(OpenBattle battle) => kinds.First(kind => kind.Type == battle.Type);

    /// <param name="health">What the attacker's heroes have left, by their places.</param>
    EndedBattle Close(Turn turn, string id, OpenBattle battle, bool wins, IReadOnlyDictionary<string, float> health)
    {
        var (player, tables, _) = turn;
        var kind = KindOf(battle);
        var target = kind.Find(turn, battle);
        Forget(player, id);
        var fight = new Fight(
            battle, target, wins, Describe(turn, battle, wins, target?.Level ?? 0),
            player.DescribeHeroes(tables, battle.Heroes).Concat(SquadUnits.DescribeTroops(battle.Platoons))
                .Concat(battle.IsLent ? turn.DescribeLent(battle, target?.Arena ?? "") : []).ToDictionary());
        if (!battle.IsLent)
            CountLosses(turn, battle, health, target?.Level ?? 1, wins);
        var spoils = kind.End(turn, fight);
        var enemy = spoils.Battle;
        var cargo = new BattleCargo(id, battle.Type, spoils.Enemy, enemy.EnemyAlliance, enemy.EnemyCommander, enemy.EnemyLevel);
        var (ended, experience) = (new EndedBattle(), 0);
        // Whom he fought may be gone from the world.
        if (wins && target is not null)
        {
            player.Grow(tables, "battle", 0, spoils.Points);
            experience = Math.Max(5 + target.Level * 3, tables.GameConfig.Get(GameConfigKey.player_min_battle_xp, absent: 0));
            player.Learn(tables, experience);
            if (battle.Target.Length > 0)
                player.Count(battle.Target);
            player.Count($"{battle.Type}_win");
            if (player.Alliance is not null && spoils.Reputation > 0)
                turn.EarnReputation(spoils.Reputation);
            CountHeroes(turn, battle);
            cargo = cargo with { Reward = spoils.Crate, Loot = spoils.Loot?.ToRewards() };
            ended = new EndedBattle(Homecomings.Unpack(cargo), spoils.Loot, spoils.Points);
        }
        else if (!wins)
        {
            player.Count(kind.Defeat);
        }
        homecomings.BringHome(turn, battle, cargo);
        if (!spoils.IsTold)
            reports.Send(player, enemy, fight.Armies, cargo.Reward, experience);
        player.Set(new LastBattle(id, wins ? SettledBattle.Win : SettledBattle.Lose, ended));
        return ended;
    }

    // Its beginning stays known: if this can't be saved, the battle goes on.
    static void Forget(Player player, string id) =>
        player.Set(new OpenBattles(player.Get<OpenBattles>().Battles.Without(id)));

    static void CountHeroes(Turn turn, OpenBattle battle)
    {
        var heroes = battle.Heroes.Values.Select(turn.Player.FindHero).OfType<OwnedHero>().Select(hero => hero.Type).Distinct().ToList();
        var classes = heroes.Select(hero => turn.Tables.Heroes.Find(hero)?.ClassInternal).OfType<string>().Distinct();
        foreach (var name in heroes.Concat(classes))
            turn.Player.Count(Deeds.WonWith(name));
    }

    /// <summary>Heroes learn, also from defeats, and never come back healthier than they went. Troops are used up.</summary>
    internal static void CountLosses(Turn turn, OpenBattle battle, IReadOnlyDictionary<string, float> health, int level, bool wins)
    {
        var (player, tables, _) = turn;
        var config = tables.GameConfig;
        var share = config.Get(GameConfigKey.hero_xp_battle_scalar, absent: 1f) * (wins ? 1 : config.Get(GameConfigKey.hero_xp_on_losses, absent: 0f));
        var highest = HeroTraining.GetMaxLevel(tables, player.Get<Progress>().Level);
        // Nobody comes home better than he went, unless somebody was there who can heal.
        var canHeal = battle.Heroes.Values.Any(id => player.FindHero(id) is { } hero && Heals(tables, hero));
        foreach (var (place, id) in battle.Heroes)
        {
            if (player.FindHero(id) is { } hero)
            {
                var left = health.GetValueOrDefault(place, hero.Health);
                player.Keep(hero with
                {
                    // What is no number at all is no health either.
                    Health = left > 0 ? Math.Min(left, canHeal ? 1 : hero.Health) : 0,
                    XP = HeroTraining.GetExperienceAfter(tables, hero.XP, (long)((10 + level * 5) * share), highest),
                });
            }
        }
        turn.Spend(battle.Platoons.Values);
        player.Count("troop_lost", battle.Platoons.Count);
    }

    static bool Heals(Tables tables, OwnedHero hero) =>
        tables.Heroes.Find(hero.Type) is { } kind
        && tables.SpecialAbilities.Find(kind.SpecialAbility)?.Effects.Contains(SpecialAbilityDefinition.ABILITY_TYPE_HEAL) == true;

    static FoughtBattle Describe(Turn turn, OpenBattle battle, bool wins, int level) => new(
        battle.Type,
        wins ? SettledBattle.Win : SettledBattle.Lose,
        FoughtBattle.Attack,
        battle.Heroes.Values.Select(turn.Player.FindHero).OfType<OwnedHero>()
            .ToDictionary(hero => hero.Type, hero => HeroTraining.GetLevel(turn.Tables, hero.XP)),
        [.. battle.Platoons.Values],
        turn.Now,
        battle.X,
        battle.Y,
        battle.AttackerPower,
        battle.DefenderPower,
        battle.Target,
        EnemyLevel: level);
}

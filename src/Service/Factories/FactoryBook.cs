namespace Kelvarn.Service.Factories;

using System.Globalization;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Kelvarn.Service.Troops;
using Miravoll.Utility;
using Quorvel;

/// <summary>A war factory as it stands on the map.</summary>
sealed record Factory(Landmark Site, WarFactoryOnMap Card)
{
    public int Level => LevelKey.Number(Card.TuningId.Split('_')[^1]);

    public static string NameOf(int level) => string.Create(CultureInfo.InvariantCulture, $"war_factory_{level}");
}

/// <summary>
/// Knows who holds the war factories. Until somebody comes the computer guards them; then they belong to the alliance whose members have
/// squads there.
/// </summary>
sealed class FactoryBook(Land land, Roster players, AllianceBook alliances, Homecomings homecomings, Rules rules, TimeProvider time)
    : IConsequence, IBeginning
{
    /// <summary>Nothing when no factory has this key.</summary>
    public Factory? Find(long key) =>
        land.Find(AreaEntityType.ELEMENT, key) is { } site && Document.Read<NodeOnMap>(site.Card).Kind == NodeOnMap.WarFactory
            ? new Factory(site, Document.Read<WarFactoryOnMap>(site.Card))
            : null;

    public IEnumerable<Factory> All => land.All(AreaEntityType.ELEMENT).Select(site => Find(site.Key)).OfType<Factory>();

    /// <summary>Those who have squads there, the first who came first.</summary>
    public IEnumerable<Player> HoldersOf(Factory factory) => factory.Card.Squads.OrderBy(squad => squad.Value.Arrival)
        .Select(squad => players.Get(long.Parse(squad.Key, CultureInfo.InvariantCulture)));

    /// <summary>The id of the alliance that holds it; nothing while the computer does.</summary>
    public string? AllianceOf(Factory factory) => HoldersOf(factory).FirstOrDefault()?.Alliance;

    /// <summary>Who an attacker meets: whoever came last, or the guards.</summary>
    public (Player? Owner, Target Target) FindDefender(Factory factory)
    {
        if (HoldersOf(factory).LastOrDefault() is not { } owner)
            return (null, Guard(factory));
        var turn = new Turn(owner, rules.Tables, time.Now);
        return (owner, new Target("", Arena, Squad(factory, owner), turn.GetBonuses(), factory.Level, "", 0));
    }

    /// <summary>Those who fight there for one player, by their places.</summary>
    public IReadOnlyDictionary<string, BattleArenaSlot> Squad(Factory factory, Player owner)
    {
        if (rules.Tables.BattleArenas.Find(Arena) is not { } field)
            return new Dictionary<string, BattleArenaSlot>();
        var arrival = factory.Card.Squads[NameOf(owner.Key)].Arrival;
        return players.IsPlayed(owner.Key)
            ? Muster(owner, rules.Tables, HeroesOf(owner, factory), TroopsOf(owner, factory))
            : Warbands.Gather(new Turn(owner, rules.Tables, arrival), field);
    }

    public static Dictionary<string, BattleArenaSlot> Muster(
        Player player, Tables tables, IReadOnlyDictionary<string, string> heroes, IReadOnlyDictionary<string, string> troops) =>
        player.DescribeHeroes(tables, heroes).Concat(SquadUnits.DescribeTroops(troops)).ToArmy();

    /// <summary>Puts heroes into the places for heroes, one after the other.</summary>
    public static Dictionary<string, string> Place(BattleArenaDefinition field, IEnumerable<string> heroes) => field.OffenseSlots
        .Where(place => place.Value.Type == PlatoonSlotType.Hero).Zip(heroes)
        .ToDictionary(pair => pair.First.Key, pair => pair.Second);

    /// <summary>A player's squad settles there. It is the first of its alliance when others held the factory.</summary>
    /// <param name="heroes">Those whom he sends, if somebody plays him.</param>
    /// <param name="troops">Those who have left his base with them.</param>
    public void Settle(Factory factory, Player player, IEnumerable<string> heroes, IEnumerable<string> troops, long now)
    {
        var card = factory.Card;
        var isTaken = AllianceOf(factory) != player.Alliance;
        Keep(factory, card with
        {
            ControllingGuild = alliances.Of(player)?.Facts.Name ?? "",
            Conquered = isTaken ? now : card.Conquered,
            NextReward = isTaken ? now + Period : card.NextReward,
            Squads = (isTaken ? new Dictionary<string, StationedSquad>() : card.Squads).With(NameOf(player.Key), new StationedSquad(now)),
        });
        if (!players.IsPlayed(player.Key))
            return;
        var sent = heroes.Select(player.FindHero).OfType<OwnedHero>().ToList();
        foreach (var hero in sent)
            player.Keep(hero with { State = HeroStates.Reinforcing });
        var own = player.Get<WarFactories>().Factories;
        var place = factory.Site.Place;
        player.Set(new WarFactories(own.With(NameOf(factory.Site.Key), new WarFactory(
            now, own.Count == 0, new WarFactoryPlace(place.X, place.Y), card.TuningId,
            new WarFactorySquad(
                [.. sent.Select(hero => new WarFactoryDefender(hero.InstanceId))], [.. troops.Select(troop => new WarFactoryDefender(troop))])))));
    }

    /// <summary>A player's squad goes home. With the last one the computer's guards come back.</summary>
    /// <param name="isBeaten">Its heroes come home in wrecks, and without their troops.</param>
    public void Release(Factory factory, Player player, bool isBeaten, long now)
    {
        var rest = factory.Card.Squads.Without(NameOf(player.Key));
        Keep(factory, factory.Card with { Squads = rest, ControllingGuild = rest.Count == 0 ? "" : factory.Card.ControllingGuild });
        if (players.IsPlayed(player.Key))
            SendHome(factory, player, isBeaten, now);
    }

    void SendHome(Factory factory, Player player, bool isBeaten, long now)
    {
        var (heroes, troops) = (HeroesOf(player, factory), TroopsOf(player, factory));
        player.Set(new WarFactories(player.Get<WarFactories>().Factories.Without(NameOf(factory.Site.Key))));
        if (isBeaten)
        {
            foreach (var hero in heroes.Values.Select(player.FindHero).OfType<OwnedHero>())
                player.Keep(hero with { Health = 0 });
        }
        var turn = new Turn(player, rules.Tables, now);
        foreach (var troop in troops.Values.Where(_ => !isBeaten))
            turn.Recruit(troop, 1);
        BringHome(turn, factory, heroes);
    }

    /// <summary>Whoever has left his alliance holds nothing for it any more.</summary>
    void IConsequence.Draw(Player player)
    {
        if (player.Alliance is not null)
            return;
        foreach (var key in player.Get<WarFactories>().Factories.Keys)
        {
            if (Find(long.Parse(key, CultureInfo.InvariantCulture)) is { } factory)
                Release(factory, player, isBeaten: false, time.Now);
        }
    }

    /// <summary>Where a newer map has no land any more there is no factory either. Whoever held it comes home.</summary>
    void IBeginning.Begin(Turn turn)
    {
        var (player, _, now) = turn;
        foreach (var (name, held) in player.Get<WarFactories>().Factories)
        {
            var key = long.Parse(name, CultureInfo.InvariantCulture);
            if (Find(key)?.Card.Squads.ContainsKey(NameOf(player.Key)) == true)
                continue;
            var place = new Point4i(held.Place?.X ?? -1, held.Place?.Y ?? -1, 1, 1);
            var gone = new WarFactoryOnMap(NodeOnMap.WarFactory, held.TuningId, "", 0, 0, new Dictionary<string, StationedSquad>());
            SendHome(new Factory(new Landmark(AreaEntityType.ELEMENT, key, "", Region.Sites, place, []), gone), player, isBeaten: false, now);
        }
    }

    public void BringHome(Turn turn, Factory factory, IReadOnlyDictionary<string, string> heroes) => homecomings.BringHome(
        turn, DescribeBattle(turn, factory, heroes), new BattleCargo("", NodeOnMap.WarFactory, EnemyLevel: factory.Level));

    public static OpenBattle DescribeBattle(
        Turn turn, Factory factory, IReadOnlyDictionary<string, string> heroes, IReadOnlyDictionary<string, string>? troops = null) => new(
        NodeOnMap.WarFactory, turn.Now, heroes, troops ?? new Dictionary<string, string>(), "", factory.Site.Key, factory.Site.Place.X, factory.Site.Place.Y);

    public void Keep(Factory factory, WarFactoryOnMap card) => land.Put(factory.Site with { Card = Document.ToBytes(card) });

    /// <summary>Milliseconds in which a factory finishes something.</summary>
    public long Period => WarFactoryRules.GetPeriod(rules.Tables) * 1000L;

    static string NameOf(long key) => key.ToString(CultureInfo.InvariantCulture);

    string Arena => rules.Tables.GameConfig.Get(GameConfigKey.pvp_arena, absent: "");

    Dictionary<string, string> HeroesOf(Player player, Factory factory) => Place(
        rules.Tables.BattleArenas.Find(Arena)!, SquadOf(player, factory)?.Heroes.Select(hero => hero.InstanceId) ?? []);

    Dictionary<string, string> TroopsOf(Player player, Factory factory) => Escort.Place(
        rules.Tables, rules.Tables.BattleArenas.Find(Arena)!, SquadOf(player, factory)?.Platoons.Select(troop => troop.InstanceId) ?? []);

    static WarFactorySquad? SquadOf(Player player, Factory factory) =>
        player.Get<WarFactories>().Factories.GetValueOrDefault(NameOf(factory.Site.Key))?.Squad;

    /// <summary>Always the same ones, as strong as a camp of its level.</summary>
    Target Guard(Factory factory)
    {
        var camps = rules.Tables.PveGeneric.Values.ToList();
        var camp = camps[Math.Clamp(factory.Level, 1, camps.Count) - 1];
        var layout = rules.Tables.BattleVariations.Find(camp.Layout)!;
        return new Target(
            camp.Key,
            layout.Arena,
            layout.GetDefenders(layout.Choose(new QVRandom((int)(Math.Abs(factory.Site.Key) % int.MaxValue)))),
            layout.DefenseBonuses,
            camp.Level,
            "",
            0);
    }
}

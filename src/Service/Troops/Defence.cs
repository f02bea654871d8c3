namespace Kelvarn.Service.Troops;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Players choose the heroes who defend their bases; the gate provides the others.</summary>
sealed class Defence : IScripts
{
    public Answer<string> Select(Turn turn, SelectDefence order)
    {
        var squad = turn.GetHomeDefence();
        if (squad.Repair is not null)
            return new Refused("defenders_in_repair");
        var places = HomeDefence.GetHeroPlaces(turn.Tables);
        var owned = turn.Player.Get<HeroCamp>().Heroes;
        if (order.Heroes.Keys.Except(places).Any()
            || order.Heroes.Values.Distinct().Count() < order.Heroes.Count
            || !order.Heroes.Values.All(owned.ContainsKey))
            return new Refused("unknown_hero");
        turn.SetHomeDefence(squad with { Heroes = HomeDefence.Fill(places, order.Heroes) });
        return "ok";
    }

    public Answer<string> SpeedUp(Turn turn, SpeedUpGateRepair order)
    {
        var squad = turn.GetHomeDefence();
        if (squad.Repair is not { } state)
            return new Refused("not_in_repair");
        if (turn.SpeedUp(ref state, InventoryItemDefinition.All, order.SpeedUps, order.Buy) is { } refused)
            return refused;
        turn.SetHomeDefence(squad with { Repair = state });
        return "ok";
    }
}

static class HomeDefence
{
    /// <summary>Those who defend the home base. Once their repair is over they are whole again.</summary>
    public static DefenceSquad GetHomeDefence(this Turn turn)
    {
        var squad = turn.Player.Get<Defences>().Squads.GetValueOrDefault(Defences.HomeBase)
            ?? new DefenceSquad(DefenceSquad.HomeBaseType, Fill(GetHeroPlaces(turn.Tables), new Dictionary<string, string>()));
        return squad.Repair?.IsOver(turn.Now) == true ? squad with { Health = 1, Repair = null } : squad;
    }

    public static void SetHomeDefence(this Turn turn, DefenceSquad squad) =>
        turn.Player.Set(new Defences(turn.Player.Get<Defences>().Squads.With(Defences.HomeBase, squad)));

    /// <summary>Whom the player chose for a place, while he is at home and can fight; nothing when the gate sends somebody.</summary>
    public static OwnedHero? FindDefender(this Turn turn, string id) =>
        turn.Player.FindHero(id) is { } hero && turn.IsFree(hero) && HeroDamageStateDefinition.CanFight(turn.Tables, hero.Health) ? hero : null;

    /// <summary>The places for heroes in the line-up of those who defend bases.</summary>
    public static List<string> GetHeroPlaces(Tables tables) =>
    [
        .. (tables.BattleArenas.Find(tables.GameConfig.Get(GameConfigKey.pvp_arena, absent: "")) is { } arena
                ? arena.DefenseSlots.Values
                : [])
            .Where(slot => slot.Type == PlatoonSlotType.Hero)
            .Select(slot => slot.Slot),
    ];

    /// <summary>Where no hero of the player stands, the gate provides one.</summary>
    public static Dictionary<string, string> Fill(IEnumerable<string> places, IReadOnlyDictionary<string, string> heroes) =>
        places.ToDictionary(place => place, place => heroes.GetValueOrDefault(place, DefenceSquad.GarrisonHero));
}

namespace Kelvarn.Service.Troops;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>
/// Whoever defended a base that was overrun is hurt, and the gate makes him whole again, free of charge. Heroes who have gone
/// elsewhere when it is done stay as they are.
/// </summary>
sealed class GateRepair(Roster players, Rules rules) : IHappening, IFollower
{
    long? due;

    public long Due => due ??= players.Played.Select(players.Get).Select(FindRepair)
        .Select(repair => repair?.FinalTime ?? long.MaxValue).DefaultIfEmpty(long.MaxValue).Min();

    public void Happen(long now)
    {
        due = null;
        foreach (var player in players.Played.Select(players.Get))
        {
            if (FindRepair(player)?.IsOver(now) != true)
                continue;
            var turn = new Turn(player, rules.Tables, now);
            var squad = turn.GetHomeDefence();
            turn.SetHomeDefence(squad);
            foreach (var hero in squad.Heroes.Values.Select(player.FindHero).OfType<OwnedHero>().Where(turn.IsFree))
                player.Keep(hero with { Health = 1 });
        }
    }

    void IFollower.Follow(Player player) => due = null;

    static TimedState? FindRepair(Player player) => player.Get<Defences>().Squads.GetValueOrDefault(Defences.HomeBase)?.Repair;
}

static class HurtDefenders
{
    /// <summary>What is left of those who were overrun.</summary>
    const float Health = 0.2f;

    public static void HurtDefence(this Turn turn)
    {
        var time = turn.Tables.GameConfig.Get(GameConfigKey.town_recovery_minutes, absent: 0) * 60_000L;
        if (time == 0)
            return;
        var squad = turn.GetHomeDefence();
        foreach (var hero in squad.Heroes.Values.Select(turn.FindDefender).OfType<OwnedHero>())
            turn.Player.Keep(hero with { Health = Math.Min(hero.Health, Health) });
        turn.SetHomeDefence(squad with { Health = Health, Repair = TimedState.Begin(Defences.HomeBase, "repairing", turn.Now, time) });
    }

    /// <summary>The gate has no time for anything else while it repairs those who defended it.</summary>
    public static bool IsRepairing(this Turn turn, Building building) =>
        building.Type == "Gate" && turn.GetHomeDefence().Repair is not null;
}

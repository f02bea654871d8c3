namespace Kelvarn.Service.Troops;

using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>Has troops join the army as soon as they are trained, while their player is there.</summary>
sealed class EndOfTraining(Online online, Roster players, Rules rules) : IHappening
{
    public long Due => Here.SelectMany(player => player.Get<HiredTroops>().Queues.Values)
        .SelectMany(queue => queue.Take(1))
        .Select(troop => troop.End)
        .DefaultIfEmpty(long.MaxValue)
        .Min();

    IEnumerable<Player> Here => online.All.Select(session => players.Get(session.Player!.Value));

    public void Happen(long now)
    {
        foreach (var player in Here)
            new Turn(player, rules.Tables, now).Muster();
    }
}

namespace Kelvarn.Service.People;

using Kelvarn.Player;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Miravoll.Utility;

/// <summary>
/// Now and then has other people attack somebody while he plays. He hears of it, and has a minute to put up a shield. That he or the
/// service is gone by then saves nobody: what was begun is decided as soon as the service is back.
/// </summary>
sealed class Assaults(Store store, Online online, Roster players, Ambushes ambushes, Raids raids, Rules rules) : IHappening, IKeeper
{
    /// <summary>One look in so many finds an attacker.</summary>
    const int Peaceful = 20;

    static readonly long pause = (long)TimeSpan.FromMinutes(5).TotalMilliseconds;
    static readonly long warning = (long)TimeSpan.FromMinutes(1).TotalMilliseconds;

    long? decision;
    long nextLook;

    /// <summary>Only one attack goes on at a time.</summary>
    public long Due => Decision > 0 ? Decision : online.All.Count > 0 ? nextLook : long.MaxValue;

    /// <summary>When the attack that was begun is decided; 0 without one.</summary>
    long Decision => decision ??= Notes.GetNumber("decision") ?? 0;

    Properties Notes => new(store, "assaults");

    public void Happen(long now)
    {
        if (Decision > 0)
            Decide(Math.Min(now, Decision));
        else
            LookAround(now);
    }

    void IKeeper.TellNews() { }

    void IKeeper.Forget() => decision = null;

    /// <summary>Has somebody attack one of those who are there, if anybody may and dares.</summary>
    public bool Begin(long now, QVRandom random) =>
        Decision == 0 && online.All.Select(session => players.Get(session.Player!.Value)).Any(player => Begin(player, now, random));

    bool Begin(Player player, long now, QVRandom random)
    {
        // Whoever fights himself couldn't do anything about it.
        if (player.Get<OpenBattles>().Battles.Count > 0 || ambushes.FindAttacker(player, now, random) is not { } attacker)
            return false;
        var turn = new Turn(attacker, rules.Tables, now);
        if (!raids.Dares(turn, player))
            return false;
        raids.Begin(turn, player.Key);
        var notes = Notes;
        notes.SetNumber("defender", player.Key);
        notes.SetNumber("decision", now + warning);
        decision = now + warning;
        return true;
    }

    void LookAround(long now)
    {
        // Nobody is met at his own door: the first look comes some time after somebody has.
        var isFirst = now - nextLook >= pause;
        nextLook = now + pause;
        var random = new QVRandom((int)(now / pause % int.MaxValue));
        if (!isFirst && random.Range(0, Peaceful) == 0)
            Begin(now, random);
    }

    /// <param name="now">The service may have been away since.</param>
    void Decide(long now)
    {
        var notes = Notes;
        if (players.Find(notes.GetNumber("defender") ?? 0) is { } defender
            && defender.Get<ActiveAttack>().Attack?.AttackerKey is { } key && players.Find(key) is { } attacker)
        {
            raids.Ambush(new Turn(attacker, rules.Tables, now), defender);
            attacker.SetActive(Math.Max(attacker.LastActive, now));
        }
        notes.SetNumber("decision", 0);
        decision = 0;
    }
}

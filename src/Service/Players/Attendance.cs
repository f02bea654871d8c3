namespace Kelvarn.Service.Players;

/// <summary>
/// Notes now and then who is there. Nobody says goodbye when the machine crashes, and the hours that he has played are no absence.
/// </summary>
sealed class Attendance(Online online, Roster players, TimeProvider time) : IHappening
{
    const long Pause = 5 * 60_000;

    long? due;

    public long Due => online.All.Count > 0 ? due ??= time.Now + Pause : long.MaxValue;

    public void Happen(long now)
    {
        due = now + Pause;
        foreach (var session in online.All)
            players.Get(session.Player!.Value).NotePresence(now);
    }
}

namespace Kelvarn.Service.Sessions;

using Quorvel;

sealed class ClockRequests(TimeProvider time) : IRequests
{
    /// <summary>Tells how far the player's idea of the time is behind.</summary>
    [OpenToAll]
    public RspSysClockSync Sync(Session session, ReqSysClockSync request) =>
        new(time.Now - request.Time);
}

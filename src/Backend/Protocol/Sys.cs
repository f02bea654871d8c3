namespace Quorvel.Protocol;

using Quorvel.Transport;

public interface ISysDelegate
{
    /// <summary>Something went wrong outside any request, such as a log-in of the same player elsewhere.</summary>
    void OnSysError(string? msg, Error err);
}

/// <summary>The clock and the version of the service.</summary>
public sealed class Sys(Manager manager) : ProtocolService<ISysDelegate>(messages, manager)
{
    static readonly MessageTable<ISysDelegate> messages =
        new MessageTable<ISysDelegate>("Unhandled SysProtocol Error: ", CommType.SYS_START + 1, CommType.SYS_END)
            .Reply<RspSysInfo, ReqStringDel>((del, rsp, err) => del(rsp?.Vsn, err))
            .Reply<RspSysClockSync, ReqLongDel>((del, rsp, err) => del(rsp?.Delta ?? 0, err))
            .Push<MsgSysError>((listener, msg) => listener.OnSysError(msg.Data, msg.Results));

    /// <summary>The version of the service.</summary>
    public void RequestSysInfo(ReqStringDel? del) => Send(new ReqSysInfo("", ""), del);

    /// <summary>How far the service's clock is ahead of <paramref name="time"/>, in milliseconds.</summary>
    public void RequestSysClockSync(long time, ReqLongDel? del) => Send(new ReqSysClockSync(time), del);
}

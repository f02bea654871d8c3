namespace Quorvel.Transport;

/// <summary>Gets every message that arrives and every request that fails, and picks those of its own subject.</summary>
public interface IManagerDelegate
{
    /// <summary>
    /// A message, whose bytes begin at <paramref name="offset"/>. <paramref name="args"/> is the callback of the request that it
    /// answers, which then must be called once; none when it answers nobody.
    /// </summary>
    /// <returns>Whether this kind of message is known here. When nobody knows a reply, its request fails.</returns>
    bool OnReceive(CommType type, byte[] raw, int offset, Delegate? args);

    /// <summary>A request will get no reply; its callback must be told.</summary>
    void OnError(CommType type, Delegate args, Error err);
}

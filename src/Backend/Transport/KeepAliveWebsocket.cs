namespace Quorvel.Transport;

using System.Net.Sockets;
using System.Net.WebSockets;

/// <summary>The same socket, to which a service that says goodbye unasked is one that went away.</summary>
public sealed class KeepAliveWebsocket : SecureWebsocket
{
    protected override Error ErrorOf(WebSocketCloseStatus status) =>
        status == WebSocketCloseStatus.NormalClosure ? Error.GAME_SERVER_UNAVAILABLE : Error.NET_NO_CONN;

    protected override Error ErrorOf(Exception failure) =>
        failure.GetBaseException() is SocketException broken ? ErrorOf(broken.SocketErrorCode) : Error.NET_UNKNOWN;
}

/*
 * Accepts a player's web socket and keeps one session for as long as it is open. Each frame goes
 * through Take, which reads it and has Answer run its handler in the world; a numbered request
 * that fails gets a Refusal instead of a reply. Connections without a log-in are closed after a
 * time limit or a number of frames. However the line ends, the session's Ended is raised in the
 * world.
 */
namespace Kelvarn.Service.Sessions;

using System.Net.WebSockets;
using Kelvarn.Service.Storage;
using Kelvarn.Wire;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.Extensions.Hosting;
using Quorvel;

/// <summary>Where players connect: takes their frames in order and gives each numbered request exactly one reply.</summary>
sealed class GameSocket(World world, RequestTable requests, IHostApplicationLifetime life, TimeProvider time) : IPages
{
    /// <summary>A log-in takes far less. Whoever knows only the port gets no more.</summary>
    const int LongestOfStrangers = 8 * 1024, MostOfStrangers = 20;

    /// <summary>
    /// It serves as interval and as timeout, so a dead line may take about 20 seconds to be
    /// noticed.
    /// </summary>
    static readonly TimeSpan pingInterval = TimeSpan.FromSeconds(10);

    /// <summary>How long somebody may be connected before he has logged in.</summary>
    static readonly TimeSpan logInPatience = TimeSpan.FromSeconds(20);

    public void Map(IEndpointRouteBuilder routes) => routes.Map("/fe/game", Accept);

    async Task Accept(HttpContext context)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync(new WebSocketAcceptContext
        {
            DangerousEnableCompression = true,
            SubProtocol = context.WebSockets.WebSocketRequestedProtocols.Contains("profile") ? "profile" : null,
            KeepAliveInterval = pingInterval,
            KeepAliveTimeout = pingInterval,
        });
        using var line = new FrameSocket(socket, LongestOfStrangers);
        // Declared after the line and so disposed before it, which keeps the callback from closing
        // a line that is already gone.
        await using var stopping = life.ApplicationStopping.Register(() => line.Close(WebSocketCloseStatus.EndpointUnavailable));
        var session = new Session(world, line);
        // It fires once. The log-in may have come by then, so SendAway looks at the player again.
        await using var limit = time.CreateTimer(_ => SendAway(session), null, logInPatience, Timeout.InfiniteTimeSpan);
        var said = 0;
        try
        {
            await line.Run(async (data, _) =>
            {
                await Take(session, data);
                // The frame has been dealt with by now, so whoever logs in with his twentieth
                // frame stays. Frames after a log-in aren't counted.
                if (session.Player is null && ++said == MostOfStrangers)
                    SendAway(session);
            });
        }
        catch (Exception cut) when (cut is WebSocketException or OperationCanceledException)
        {
            Log.Info($"[GameSocket] a player was cut off: {cut.Message}");
        }
        finally
        {
            // A world that fails or is stopping must not throw from here and hide how the
            // connection ended.
            await world.Do(() => session.Ended.Raise(session)).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    /// <summary>Whoever doesn't say who he is holds a line for nothing.</summary>
    void SendAway(Session session) => world.Do(() =>
    {
        if (session.Player is null)
            session.Close();
    });

    async Task Take(Session session, byte[] data)
    {
        // If not even the frame can be read, this default stays. It has no request number, so
        // nothing is sent back.
        Frame frame = default;
        // This value stands when a MessageException cuts the work short, also when the frame was
        // read but its body wasn't.
        var refused = Error.INVALID_DATA;
        try
        {
            frame = Frame.Read(data, out var body);
            // The span is made inside the lambda, because a lambda can't capture one.
            refused = await world.Do(() => Answer(session, frame, data.AsSpan()[body]));
        }
        catch (MessageException fault)
        {
            Log.Warning($"[GameSocket] a player sent what can't be read: {fault.Message}");
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Error($"[GameSocket] {NumberNames<CommType>.Of(frame.Type)} failed", error);
            refused = WorldFile.IsFull(error) ? Error.DEVICE_UNABLE_TO_WRITE_DATA : Error.EXCEPTION;
        }
        // A refusal goes out under the type after the request's: a request of type 40 is refused
        // with 41. Messages without a number hear nothing.
        if (refused != Error.NONE && frame.Request is not null)
            await world.Do(() => session.Reply(frame with { Type = frame.Type + 1, IsWrapped = false }, new Refusal(refused)));
    }

    /// <summary>Has the request answered, or tells why it isn't.</summary>
    Error Answer(Session session, Frame frame, ReadOnlySpan<byte> body)
    {
        if (requests.Find(frame.Type) is not { } handler)
            return Error.NOT_IMPLEMENTED;
        // Before the log-in only handlers open to all run, so the others can count on
        // session.Player.
        if (session.IsOver || (session.Player is null && !handler.IsOpenToAll))
            return Error.INVALID_STATE;
        var reply = handler.Run(session, body);
        // The handler has run and its changes stand; a message just gets no reply, even if there
        // is one.
        if (frame.Request is null)
            return Error.NONE;
        if (reply is null)
            return Error.NOT_IMPLEMENTED;
        session.Reply(new Frame(reply.CommType, frame.Request), reply);
        return Error.NONE;
    }
}

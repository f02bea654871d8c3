namespace Quorvel.Protocol;

using Kelvarn;
using Kelvarn.Wire;
using Quorvel.Utils;

/// <summary>
/// What is said about one subject: how each reply reaches the callback of its request, and which of the listeners' operations
/// each message calls that the service sends by itself.
/// </summary>
/// <param name="unhandled">What the log says of a failed request that isn't known here, before its name.</param>
/// <param name="first">The lowest number of a message of this subject.</param>
/// <param name="last">The highest.</param>
public sealed class MessageTable<TListener>(string unhandled, CommType first, CommType last) where TListener : class
{
    readonly Dictionary<CommType, Answer> replies = [];
    readonly Dictionary<CommType, Tell> pushes = [];

    /// <summary>Ends a request with the body of its reply, or with an error when none came.</summary>
    delegate void Answer(Delegate callback, ReadOnlySpan<byte> body, Error err);

    delegate void Tell(Notifier<TListener> listeners, ReadOnlySpan<byte> body);

    public bool Covers(CommType type) => type >= first && type <= last;

    /// <summary>
    /// A reply, and how it calls back: with what it brought and how it went. There is no reply when the request got none, or one
    /// that can't be read.
    /// </summary>
    public MessageTable<TListener> Reply<TReply, TCallback>(Action<TCallback, TReply?, Error> callBack)
        where TReply : class, IMessage<TReply>
        where TCallback : Delegate
    {
        replies.Add(TReply.CommType, (callback, body, err) =>
        {
            var reply = err == Error.NONE ? Read<TReply>(body, out err) : null;
            callBack((TCallback)callback, reply, err);
        });
        return this;
    }

    /// <summary>The same for a reply that only counts when the service did what it was asked.</summary>
    public MessageTable<TListener> ReplyWhenDone<TReply, TCallback>(Action<TCallback, TReply?, Error> callBack)
        where TReply : class, IMessage<TReply>
        where TCallback : Delegate =>
        Reply<TReply, TCallback>((callback, reply, err) => callBack(callback, err == Error.NONE ? reply : null, err));

    /// <summary>A message that every listener is told of.</summary>
    public MessageTable<TListener> Push<TMessage>(Action<TListener, TMessage> tell) where TMessage : class, IMessage<TMessage> =>
        Push<TMessage, TMessage>(message => [message], tell);

    /// <summary>A message of several parts: each reaches all listeners before the next one does.</summary>
    public MessageTable<TListener> Push<TMessage, TPart>(Func<TMessage, IEnumerable<TPart>> split, Action<TListener, TPart> tell)
        where TMessage : class, IMessage<TMessage>
    {
        pushes.Add(TMessage.CommType, (listeners, body) =>
        {
            foreach (var part in split(Message.Read<TMessage>(body)))
                listeners.Notify(listener => tell(listener, part));
        });
        return this;
    }

    internal bool Receive(CommType type, ReadOnlySpan<byte> body, Delegate? callback, Notifier<TListener> listeners)
    {
        var isReply = replies.TryGetValue(type, out var answer);
        if (callback is not null)
            answer?.Invoke(callback, body, Error.NONE);
        if (!pushes.TryGetValue(type, out var tell))
            return isReply;
        tell(listeners, body);
        return true;
    }

    internal void Fail(CommType request, Delegate callback, Error err)
    {
        if (!Covers(request))
            return;
        if (replies.TryGetValue(request + 1, out var answer))
            answer(callback, [], err);
        else
            Log.Info(unhandled + NumberNames<CommType>.Of(request));
    }

    static TReply? Read<TReply>(ReadOnlySpan<byte> body, out Error err) where TReply : class, IMessage<TReply>
    {
        err = Error.NONE;
        try
        {
            err = ReadResult(body);
            return Message.Read<TReply>(body);
        }
        catch (MessageException fault)
        {
            // A refusal may hold nothing but its reason.
            if (err != Error.NONE)
                return null;
            Log.Warning($"[{typeof(TReply).Name}] {fault.Message}");
            err = Error.INVALID_DATA;
            return null;
        }
    }

    /// <summary>Replies begin with how it went, except for that about the clock, which can't fail.</summary>
    static Error ReadResult(ReadOnlySpan<byte> body)
    {
        var reader = new MessageReader(body);
        var number = 0;
        return reader.Field(ref number) == (1 << 4 | WireType.Int) ? (Error)reader.Int() : Error.NONE;
    }
}

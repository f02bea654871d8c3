namespace Quorvel.Protocol;

using Kelvarn.Wire;
using Quorvel.Transport;
using Quorvel.Utils;

/// <summary>
/// The client's end of one subject. Each operation sends one request, whose callback comes once, with the reply or with an error;
/// what the service says unasked reaches the listeners.
/// </summary>
public abstract class ProtocolService<TListener> : Notifier<TListener>, IProtocol, IManagerDelegate where TListener : class
{
    readonly MessageTable<TListener> messages;

    protected ProtocolService(MessageTable<TListener> messages, Manager manager)
    {
        this.messages = messages;
        TransManager = manager;
    }

    public Manager TransManager
    {
        get;
        set
        {
            field?.Unregister(this);
            field = value;
            field.Register(this);
        }
    }

    public virtual bool OnReceive(CommType type, byte[] raw, int offset, Delegate? args) =>
        messages.Receive(type, raw.AsSpan(offset), args, this);

    public void OnError(CommType type, Delegate args, Error err) => messages.Fail(type, args, err);

    protected void Send(IMessage message, Delegate? callback = null) => TransManager.Send(message, callback);
}

namespace Quorvel.Transport;

using Quorvel.Utils;

/// <summary>Carries frames to the service and back. What it reports arrives on the game's thread.</summary>
public abstract class Connection : Notifier<IConnectionDelegate>
{
    public string Address { get; set; } = "localhost";

    public int Port { get; set; }

    public abstract bool IsOpen();

    /// <summary>Opens where the service listens for players.</summary>
    public abstract void Open();

    public virtual void Open(string endpoint) { }

    public abstract void Close();

    /// <summary>Sends one binary message.</summary>
    public abstract void Send(byte[] data);
}

public interface IConnectionDelegate
{
    /// <summary>The attempt to open it has ended; <see cref="Error.NONE"/> when it is open.</summary>
    void OnOpened(Connection conn, Error err);

    void OnClosed(Connection conn, Error err);

    void OnError(Connection conn, Error err);

    /// <summary>A message came; an error says that it came too late.</summary>
    void OnData(Connection conn, byte[] data, Error err);
}

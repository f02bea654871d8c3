namespace XKCore;

using Kelvarn;
using Quorvel.App;

/// <summary>Reads and writes documents as the game does, but knows nothing of any game's inventory.</summary>
public class MsgPackHandler : Quorvel.Example.MsgPackHandler
{
    /// <summary>Whoever says what he expects gets an inventory, too, as it was written.</summary>
    public override T? Deserialize<T>(Category category, string type, byte[]? bytes) where T : default =>
        DeserializeAsWritten<T>(category, type, bytes);

    protected override object? DeserializeInventory(MsgPackMap map) => null;

    protected override void Write(string message) => XKDebug.Log(message);
}

namespace XKCore;

using Kelvarn;

/// <summary>Reads and writes documents as the game does, but knows nothing of any game's inventory.</summary>
public class MsgPackHandler : Quorvel.Example.MsgPackHandler
{
    protected override object? DeserializeInventory(MsgPackMap map) => null;

    protected override void Write(string message) => XKDebug.Log(message);
}

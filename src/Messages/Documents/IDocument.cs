namespace Kelvarn.Documents;

using MessagePack;

/// <summary>A map with fixed keys that travels inside a message.</summary>
public interface IDocument
{
    void Write(ref MessagePackWriter writer);
}

public interface IDocument<out TSelf> : IDocument where TSelf : IDocument<TSelf>
{
    static abstract TSelf Read(DocumentMap map);
}

/// <summary>The arguments of a script that the service runs for a player.</summary>
public interface IScript : IDocument
{
    static abstract string Name { get; }

    /// <summary>The same name, for whoever holds a request and not its type.</summary>
    string ScriptName { get; }
}

/// <summary>A script that is sent without any arguments, not even with an empty document.</summary>
public interface IBareScript : IScript;

/// <summary>A script with what it answers when it did what it was asked.</summary>
public interface IScript<TReply> : IScript
{
    TReply ReadReply(MsgPackValue response);

    void WriteReply(ref MessagePackWriter writer, TReply response);
}

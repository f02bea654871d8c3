namespace Kelvarn.Wire;

using Quorvel;

/// <summary>Something client and service can say to each other: a message, or a record inside one.</summary>
public interface IRecord
{
    void Write(ref MessageWriter writer);
}

public interface IRecord<TSelf> : IRecord where TSelf : IRecord<TSelf>
{
    static abstract TSelf Read(ref MessageReader reader);
}

/// <summary>A record that travels in a frame of its own, under its number.</summary>
public interface IMessage : IRecord
{
    CommType CommType { get; }
}

public interface IMessage<TSelf> : IMessage, IRecord<TSelf> where TSelf : IMessage<TSelf>
{
    static new abstract CommType CommType { get; }

    CommType IMessage.CommType => TSelf.CommType;
}

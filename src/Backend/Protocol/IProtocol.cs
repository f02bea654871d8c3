namespace Quorvel.Protocol;

using Quorvel.Transport;

/// <summary>Speaks with the service about one subject, over the transport that all subjects share.</summary>
public interface IProtocol
{
    Manager TransManager { get; set; }
}

namespace Quorvel.Protocol;

using Quorvel.Transport;

public interface IAssetsDelegate
{
    /// <summary>The service has newer content of this name.</summary>
    void OnPackageUpdate(string packageName);
}

/// <summary>News about content. The content itself is fetched over HTTPS.</summary>
public sealed class Assets(Manager manager) : ProtocolService<IAssetsDelegate>(messages, manager)
{
    static readonly MessageTable<IAssetsDelegate> messages =
        new MessageTable<IAssetsDelegate>("Unhandled AssetsProtocol Error: ", CommType.CMS_START + 1, CommType.CMS_END)
            .Push<MsgCmsPackageUpdate>((listener, msg) => listener.OnPackageUpdate(msg.Pkg));
}

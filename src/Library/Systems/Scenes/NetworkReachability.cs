namespace XKCore;

using System.Net.NetworkInformation;
using Kelvarn.Engine;

/// <summary>How a machine is connected.</summary>
public enum NetworkReachability
{
    NotReachable,
    ReachableViaCarrierDataNetwork,
    ReachableViaLocalAreaNetwork,
}

/// <summary>Looks at the machine's networks, but not more than once a second.</summary>
sealed class NetworkWatch
{
    double nextLook;
    NetworkReachability seen;

    public NetworkReachability Look()
    {
        var now = Stage.Current.Time.RealNow;
        if (now >= nextLook)
            (nextLook, seen) = (now + 1, NetworkInterface.GetAllNetworkInterfaces().Select(Judge).DefaultIfEmpty().Max());
        return seen;
    }

    static NetworkReachability Judge(NetworkInterface network) => network switch
    {
        not { OperationalStatus: OperationalStatus.Up } => NetworkReachability.NotReachable,
        { NetworkInterfaceType: NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel } => NetworkReachability.NotReachable,
        { NetworkInterfaceType: NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2 } =>
            NetworkReachability.ReachableViaCarrierDataNetwork,
        _ => NetworkReachability.ReachableViaLocalAreaNetwork,
    };
}

/*
 * Receives what the protocol handlers pass on once the Manager's constructor has registered it
 * with them. Errors go to the session's listeners, package names to the asset event, and area
 * messages to the Area found by its name; where none is found, the message is dropped.
 */
namespace Quorvel.App;

// What the service says unasked, and whom it concerns.
public sealed partial class Manager : Protocol.ISysDelegate, Protocol.IAssetsDelegate, Protocol.IAreaDelegate
{
    /// <summary>
    /// The kept error replaces the one OnNetError is given and is cleared there; a log-in still
    /// under way also fails on it before it gets ready.
    /// </summary>
    public void OnSysError(string? msg, Error err)
    {
        // The connection will end next, which alone wouldn't tell why.
        if (err == Error.NET_DISCONNECT_OTHER_DEVICE)
            cachedError = err;
        Notify(listener => listener.OnQuorvelError(err));
    }

    public void OnPackageUpdate(string packageName) => OnAssetUpdate.Raise(packageName);

    public void OnAreaUpdate(string area, PayloadArea? data) => Area.Instance(area)?.OnUpdate(data);

    public void OnAreaDispatch(string areaName, string type, byte[]? data) => Area.Instance(areaName)?.OnDispatch(type, data);

    public void OnAreaDestroy(string name) => Area.Instance(name)?.OnDestroy();

    public void OnAreaEntityEnter(string area, int layer, AreaEntity entity) => Area.Instance(area)?.OnEntityEnter(layer, entity);

    public void OnAreaEntityExit(string area, int layer, AreaEntity entity) => Area.Instance(area)?.OnEntityExit(layer, entity);

    public void OnAreaEntityMove(string area, int layer, byte[]? srcLoc, AreaEntity entity) =>
        Area.Instance(area)?.OnEntityMove(layer, srcLoc, entity);

    public void OnAreaEntityUpdate(string area, int layer, AreaEntity entity) =>
        Area.Instance(area)?.OnEntityUpdate(layer, entity);
}

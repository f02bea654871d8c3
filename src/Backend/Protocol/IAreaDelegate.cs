namespace Quorvel.Protocol;

public interface IAreaDelegate
{
    void OnAreaUpdate(string area, PayloadArea? data);

    void OnAreaEntityEnter(string area, int layer, AreaEntity entity);

    void OnAreaEntityExit(string area, int layer, AreaEntity entity);

    /// <param name="srcLoc">Where it came from. The entity knows where it is now.</param>
    void OnAreaEntityMove(string area, int layer, byte[]? srcLoc, AreaEntity entity);

    void OnAreaEntityUpdate(string area, int layer, AreaEntity entity);

    /// <summary>An event that a script of the area sends.</summary>
    void OnAreaDispatch(string areaName, string type, byte[]? data);

    void OnAreaDestroy(string name);
}

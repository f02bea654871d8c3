namespace Kelvarn.Systems;

using Kelvarn.Battle;
using Kelvarn.Map;

/// <summary>The war depots and the squads in them.</summary>
public sealed partial class RequestSystem
{
    /// <param name="groupId">The depot's id.</param>
    public void GetWarDepotData(string areaId, string groupId, Action<WarDepotData>? onComplete, Action<string>? onFail) =>
        SendRequest(
            new LookAtWarDepot(areaId, groupId),
            response => WarDepotData.Decode(groupId, response.ToObject() as MsgPackMap ?? new MsgPackMap()),
            onComplete,
            onFail);

    /// <summary>Sends a squad into a free place of a depot.</summary>
    /// <param name="slotKey">The lane and the place in it, like 0_2.</param>
    /// <param name="buildings">By their places, as heroes and troops.</param>
    public void AssignWarDepot(
        string areaId,
        string areaType,
        int x,
        int y,
        string slotKey,
        IReadOnlyDictionary<string, string> buildings,
        IReadOnlyDictionary<string, PlatoonData> heroes,
        IReadOnlyDictionary<string, PlatoonData> troops,
        Action<string>? onComplete,
        Action<string>? onFail) =>
        SendRequest(
            new SendToWarDepot(areaId, areaType, x, y, slotKey, buildings, IdsOf(heroes), NamesOf(troops)), onComplete, onFail);

    /// <summary>Has another squad take the place of the player's own.</summary>
    public void WarDepotReplaceSquad(
        string areaId,
        int x,
        int y,
        string slotKey,
        IReadOnlyDictionary<string, string> buildings,
        IReadOnlyDictionary<string, PlatoonData> heroes,
        IReadOnlyDictionary<string, PlatoonData> troops,
        Action<string>? onComplete,
        Action<string>? onFail) =>
        SendRequest(new ReplaceInWarDepot(areaId, x, y, slotKey, buildings, IdsOf(heroes), NamesOf(troops)), onComplete, onFail);

    public void RecallWarDepot(
        string areaId, string slotKey, int x, int y, Action<string>? onComplete, Action<string>? onFail) =>
        SendRequest(new RecallFromWarDepot(areaId, slotKey, x, y), onComplete, onFail);

    static Dictionary<string, string> IdsOf(IReadOnlyDictionary<string, PlatoonData> heroes) =>
        heroes.ToDictionary(hero => hero.Key, hero => hero.Value.PlatoonId);

    static Dictionary<string, string> NamesOf(IReadOnlyDictionary<string, PlatoonData> troops) =>
        troops.ToDictionary(troop => troop.Key, troop => troop.Value.NameInternal);
}

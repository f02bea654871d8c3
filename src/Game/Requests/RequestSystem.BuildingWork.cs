namespace Kelvarn.Systems;

using Kelvarn.Base;
using Kelvarn.Player;

/// <summary>Research in buildings, and the alliance that helps with all that takes them time.</summary>
public sealed partial class RequestSystem
{
    /// <summary>Begins to research the next level of a slot. The answer is the key of that level.</summary>
    public void ResearchStartSkillUpgrade(
        string treeKey,
        string skillPosition,
        string buildingId,
        Action<string>? successCallback = null,
        Action<string>? errorCallback = null) =>
        SendRequest(new StartResearch(treeKey, skillPosition, buildingId), successCallback, errorCallback);

    public void CompleteResearch(
        string buildingId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new CompleteResearch(buildingId), successCallback, errorCallback);

    public void SendGuildHelpRequest(
        string helpRequestType, string actionId, Action<string>? callback = null, Action<string>? errorCallback = null) =>
        SendRequest(new RequestGuildHelp(helpRequestType, actionId), callback, errorCallback);
}

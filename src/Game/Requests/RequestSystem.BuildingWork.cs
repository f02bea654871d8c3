namespace Kelvarn.Systems;

using Kelvarn.Base;

/// <summary>Research in buildings, and the alliance that helps with all that takes them time.</summary>
public sealed partial class RequestSystem
{
    public void CompleteResearch(
        string buildingId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new CompleteResearch(buildingId), successCallback, errorCallback);

    public void SendGuildHelpRequest(
        string helpRequestType, string actionId, Action<string>? callback = null, Action<string>? errorCallback = null) =>
        SendRequest(new RequestGuildHelp(helpRequestType, actionId), callback, errorCallback);
}

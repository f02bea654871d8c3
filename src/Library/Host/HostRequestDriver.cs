namespace XKCore;

using Kelvarn;
using Kelvarn.Player;
using Quorvel;

/// <summary>Whoever asks for something hears himself what went wrong.</summary>
sealed class HostRequestDriver : IRequestSystemDriver
{
    public void RegisterRequests(RequestSystem.RequestSystemWrapper initializer) => initializer.RegisterRequest(new HostMoveIn());

    public void HandleQuorvelError(string requestName, RequestServiceType requestServiceType, Error error) { }
}

/// <summary>Gives a new player a home; before that he has nobody to talk to.</summary>
sealed class HostMoveIn : Request
{
    public void Send(Action<Error> callback)
    {
        var requests = RequestSystem.Instance.PlayerRequestService;
        requests.SendRequest(
            "area_assignment", new AssignArea(), response => AssignedArea.Read((MsgPackMap)response!), Enter, Fail);

        void Enter(AssignedArea area) => requests.AreaEnter(
            area.AreaId, 0, new Point2i(0, 0), new EnterArea(), _ => callback(Error.NONE), Fail);

        void Fail(string reason) => callback(Error.REJECTED);
    }
}

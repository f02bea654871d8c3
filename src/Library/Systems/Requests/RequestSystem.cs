namespace XKCore;

using Quorvel;

/// <summary>Whom a request is about.</summary>
public enum RequestServiceType
{
    Player = 0,
    Area = 1,
    Group = 2,
    Mail = 3,
}

/// <summary>A game's own wrapper around what it asks of its service. There is one of each type.</summary>
public abstract class Request;

public interface IRequestSystemDriver
{
    /// <summary>Registers the game's requests. Called once, at the start.</summary>
    void RegisterRequests(RequestSystem.RequestSystemWrapper initializer);

    /// <summary>A request didn't get through.</summary>
    void HandleQuorvelError(string requestName, RequestServiceType requestServiceType, Error error);
}

public sealed class RequestSystemDriverDefault : IRequestSystemDriver
{
    public void RegisterRequests(RequestSystem.RequestSystemWrapper initializer) =>
        XKDebug.Log(RequestSystem.RequestSystemTag, "RegisterRequests");

    public void HandleQuorvelError(string requestName, RequestServiceType requestServiceType, Error error) =>
        XKDebug.Log(RequestSystem.RequestSystemTag, "HandleQuorvelError");
}

/// <summary>The way to the service, by whom a request is about.</summary>
public sealed class RequestSystem : StudioSystem<RequestSystem, IRequestSystemDriver>
{
    public static readonly LogTag RequestSystemTag = new(nameof(RequestSystem));

    readonly Dictionary<Type, Request> requests = [];

    public RequestSystem()
    {
        var errorHandler = new QuorvelErrorHandler(this);
        PlayerRequestService = new PlayerRequestService(errorHandler);
        GroupRequestService = new GroupRequestService(errorHandler);
        AreaRequestService = new AreaRequestService(errorHandler);
        MailRequestService = new MailRequestService(errorHandler);
    }

    public static RequestSystem Instance =>
        Existing ?? throw new InvalidOperationException("RequestSystem object does not exist in the current scene.");

    public PlayerRequestService PlayerRequestService { get; }

    public GroupRequestService GroupRequestService { get; }

    public AreaRequestService AreaRequestService { get; }

    public MailRequestService MailRequestService { get; }

    public override void StartSystem() => Driver.RegisterRequests(new RequestSystemWrapper(this));

    /// <summary>Replaces the request of this type.</summary>
    public void RegisterRequest<T>(T request) where T : Request => requests[typeof(T)] = request;

    public T? GetRequest<T>() where T : Request
    {
        if (requests.TryGetValue(typeof(T), out var request))
            return (T)request;
        XKDebug.LogErrorFormat(RequestSystemTag, "Failed to get request for type {0}", typeof(T).FullName);
        return null;
    }

    public void HandleQuorvelError(string requestName, RequestServiceType requestServiceType, Error error) =>
        Driver.HandleQuorvelError(requestName, requestServiceType, error);

    /// <summary>What a driver may do while it registers its requests.</summary>
    public sealed class RequestSystemWrapper(RequestSystem system)
    {
        public void RegisterRequest<T>(T request) where T : Request => system.RegisterRequest(request);
    }

    /// <summary>Where all requests end that didn't get through.</summary>
    public sealed class QuorvelErrorHandler(RequestSystem system)
    {
        /// <param name="errorCallback">Gets the error's name.</param>
        public void HandleError(
            string requestName, RequestServiceType requestServiceType, Error error, Action<string>? errorCallback)
        {
            system.HandleQuorvelError(requestName, requestServiceType, error);
            XKDebug.LogErrorFormat(
                RequestSystemTag, "{0} Request '{1}' completed with error: {2}", requestServiceType, requestName, error.Name());
            errorCallback?.Invoke(error.Name());
        }
    }
}

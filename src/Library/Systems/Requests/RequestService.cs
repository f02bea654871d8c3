namespace XKCore;

using Quorvel;

/// <summary>How all requests end: with their result, or through the one place for errors.</summary>
public abstract class RequestService(RequestServiceType requestServiceType, RequestSystem.QuorvelErrorHandler errorHandler)
{
    protected void Fail(string request, Error error, Action<string>? errorCallback) =>
        errorHandler.HandleError(request, requestServiceType, error, errorCallback);

    /// <summary>What to do with a reply.</summary>
    /// <param name="note">For the log: {0} is the request.</param>
    protected ReqTypeDel<T> End<T>(string request, string note, Action<T?>? successCallback, Action<string>? errorCallback) =>
        (result, error) =>
        {
            if (IsDone(request, note, error, errorCallback))
                successCallback?.Invoke(result);
        };

    /// <summary>As for a reply, where there is nothing in it.</summary>
    protected ReqDel End(string request, string note, Action? successCallback, Action<string>? errorCallback) => error =>
    {
        if (IsDone(request, note, error, errorCallback))
            successCallback?.Invoke();
    };

    protected bool IsDone(string request, string note, Error error, Action<string>? errorCallback)
    {
        if (error != Error.NONE)
            Fail(request, error, errorCallback);
        else if (note.Length > 0)
            XKDebug.LogFormat(RequestSystem.RequestSystemTag, note, request);
        return error == Error.NONE;
    }
}

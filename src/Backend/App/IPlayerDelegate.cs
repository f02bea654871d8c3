namespace Quorvel.App;

/// <summary>Listens to the player who has logged in.</summary>
public interface IPlayerDelegate
{
    /// <summary>Something about him changed. Whoever asked for the change has had his answer by now.</summary>
    void OnPlayerUpdated();

    /// <summary>His properties changed: here are all of them. It comes before anybody's answer.</summary>
    void OnPlayerUpdatedRaw(Dictionary<string, object> properties);

    /// <summary>Everything about him starts over.</summary>
    void OnPlayerReset();

    /// <summary>An event that a script of the service sends.</summary>
    void OnPlayerDispatch(string type, object? data);

    void OnGroupUpdated(string name);

    void OnGroupDispatch(string name, string type, object? data);
}

/// <summary>Hears into which groups the player comes, and which he leaves.</summary>
public interface IPlayerGroupDelegate
{
    void OnPlayerJoinedGroup(string name);

    void OnPlayerLeftGroup(string name);
}

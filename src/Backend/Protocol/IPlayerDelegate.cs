namespace Quorvel.Protocol;

public interface IPlayerDelegate
{
    /// <summary>Something about a player changed; what is absent stays as it was.</summary>
    void OnPlayerUpdate(
        InfoPlayer? player, byte[]? props, byte[]? profile, IReadOnlyList<string>? groups, IReadOnlyList<string>? areas);

    /// <summary>The player's state starts over: this is all of it.</summary>
    void OnPlayerReset(
        InfoPlayer? player, byte[]? props, byte[]? profile, IReadOnlyList<string>? groups, IReadOnlyList<string>? areas);

    /// <summary>An event that a script sends to the player.</summary>
    void OnPlayerDispatch(string type, byte[]? data);

    void OnPlayerTerminate(string reason);

    void OnPlayerGroupJoined(string name, long pKey, string playerName);

    void OnPlayerGroupLeft(string name, long pKey, string playerName);
}

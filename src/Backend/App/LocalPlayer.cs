/*
 * Keeps the logged-in player's groups and areas and handles what the service tells about him and
 * about groups. Group events arrive because the constructor registers him with the group protocol;
 * they change his state or a followed Group, and then the listeners are notified. Belong is the
 * one place where a single group is added or removed, and it is shared with the replies to group
 * requests. Listeners for joining and leaving have a list of their own, apart from those of the
 * player.
 */
namespace Quorvel.App;

using Quorvel.Utils;

/// <summary>
/// The player who has logged in. Whatever he does goes out from here. What comes back is taken over first, then whoever asked
/// gets his answer, then the listeners hear of the change.
/// </summary>
public sealed partial class LocalPlayer : Player, Protocol.IGroupDelegate
{
    readonly Notifier<IPlayerGroupDelegate> groupListeners = new();
    readonly Protocol.Area areaProtocol;

    public LocalPlayer(
        InfoPlayer info, byte[]? props, byte[]? profile, IReadOnlyList<string>? groups, IReadOnlyList<string>? areas)
        : base(info, props, profile)
    {
        // Groups followed before this player are dropped, so that he starts with an empty table.
        Group.OnReset();
        (Groups, Areas) = (groups ?? [], areas ?? []);
        areaProtocol = Manager.Instance.ProtoArea;
        // Comes last, when Groups and Areas are set, since the group events read them.
        Manager.Instance.ProtoGroup.Register(this);
    }

    public void RegisterPlayerGroup(IPlayerGroupDelegate listener) => groupListeners.Register(listener);

    public void UnregisterPlayerGroup(IPlayerGroupDelegate listener) => groupListeners.Unregister(listener);

    public void NotifyPlayerGroup(Notifier<IPlayerGroupDelegate>.NotifyDel action) => groupListeners.Notify(action);

    public void ClearPlayerGroupListeners() => groupListeners.ClearListeners();

    /// <summary>
    /// Upper and lower case count: "Wolves" and "wolves" are two groups.
    /// </summary>
    public bool IsInGroup(string name) => Groups.Contains(name);

    public override void OnPlayerReset(
        InfoPlayer? player, byte[]? props, byte[]? profile, IReadOnlyList<string>? groups, IReadOnlyList<string>? areas)
    {
        Group.OnReset();
        // Goes over a copy, so Area.Instances may change while listeners are taken out.
        foreach (var area in Area.Instances.Values.ToList())
            area.UnregisterListener(null);
        // The state is replaced before anybody is told. Missing lists become empty ones: a reset
        // without groups means that he is in none, not that they stay.
        Set(player, props, profile);
        (Groups, Areas) = (groups ?? [], areas ?? []);
        Notify(listener => listener.OnPlayerReset());
    }

    public override void OnPlayerDispatch(string type, byte[]? data)
    {
        var document = Manager.Driver.Deserialize(Category.PLAYER, type, data);
        Notify(listener => listener.OnPlayerDispatch(type, document));
    }

    public override void OnPlayerGroupJoined(string name, long pKey, string playerName)
    {
        // Somebody else joined: his own groups stay as they are, and listeners only hear that the
        // group changed.
        if (pKey != Key)
        {
            Notify(listener => listener.OnGroupUpdated(name));
            return;
        }
        // If the reply to a join request has noted the group already, this is no news and nobody
        // is told here.
        if (!Belong(name, true))
            return;
        NotifyPlayerGroup(listener => listener.OnPlayerJoinedGroup(name));
        OnNotifyUpdate();
    }

    public override void OnPlayerGroupLeft(string name, long pKey, string playerName)
    {
        if (pKey != Key)
        {
            Notify(listener => listener.OnGroupUpdated(name));
            return;
        }
        // Also ends here when he wasn't in the group, for instance because the reply to his leave
        // request came first.
        if (!Belong(name, false))
            return;
        NotifyPlayerGroup(listener => listener.OnPlayerLeftGroup(name));
        OnNotifyUpdate();
    }

    public void OnGroupUpdate(string groupName, InfoGroup? info, byte[]? props, string? type, byte[]? profile)
    {
        // An update for a group that isn't followed is dropped without telling anybody, as there
        // is no Group to put it in.
        if (Group.Instance(groupName) is not { } group)
            return;
        group.Update(info, props, profile);
        Notify(listener => listener.OnGroupUpdated(groupName));
    }

    /// <summary>
    /// Unlike an update, an event is passed on whether the group is followed or not.
    /// </summary>
    public void OnGroupDispatch(string groupName, string msg, byte[]? data)
    {
        var document = Manager.Driver.Deserialize(Category.GROUP, msg, data);
        Notify(listener => listener.OnGroupDispatch(groupName, msg, document));
    }

    /// <summary>Notes that he is in a group, or isn't any more.</summary>
    /// <returns>Whether that is news.</returns>
    internal bool Belong(string group, bool isMember)
    {
        // Both true or both false means that nothing changes, which also keeps a name from being
        // added twice.
        if (IsInGroup(group) == isMember)
            return false;
        // Builds a new list instead of changing the old one, so a loop over the old one isn't
        // disturbed. Leaving "a" turns a, b into b; joining "c" then gives b, c.
        Groups = isMember ? [.. Groups, group] : [.. Groups.Where(other => other != group)];
        return true;
    }
}

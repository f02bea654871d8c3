/*
 * Listens to Quorvel for changes of groups, writes them into the shared Group objects and raises
 * one event with the group's name. RegisterWithQuorvel makes this object a delegate of the group
 * protocol, after which updates arrive in OnGroupUpdate. RegisterWithGroup and UnregisterWithGroup
 * choose single groups to follow, and their outcome comes later through a callback.
 */
namespace XKCore;

using Kelvarn;
using Quorvel;
using Quorvel.App;

public interface IGroupRegistrySystemDriver;

public sealed class GroupRegistrySystemDriverDefault : IGroupRegistrySystemDriver;

/// <summary>Keeps the groups up to date that the player follows, and tells which has changed.</summary>
public sealed class GroupRegistrySystem
    : StudioSystem<GroupRegistrySystem, IGroupRegistrySystemDriver>, Quorvel.Protocol.IGroupDelegate
{
    public static readonly LogTag GroupRegistryTag = new(nameof(GroupRegistrySystem));

    /// <summary>Groups of this kind are parts of the map, which look after themselves.</summary>
    const string Zone = "zone";

    /// <summary>
    /// Raised after a successful registration and after each update that was applied.
    /// </summary>
    readonly Event<string> dataChanged = new();

    public static GroupRegistrySystem Instance =>
        Existing ?? throw new InvalidOperationException("GroupRegistrySystem object does not exist in the current scene.");

    /// <summary>Carries the group's name.</summary>
    public static Event<string> GroupDataChangedEvent => Instance.dataChanged;

    public override void RegisterWithQuorvel(Action<Error> callback)
    {
        // The callback reports success at once, as registering a delegate here waits for no
        // answer.
        Manager.Instance.ProtoGroup.Register(this);
        callback(Error.NONE);
        XKDebug.LogFormat(GroupRegistryTag, "{0} registered with Quorvel", GroupRegistryTag.Name);
    }

    public override void UnregisterWithQuorvel()
    {
        // RawInstance may be null, for instance when the manager is gone before the systems are
        // torn down; then there is nothing to leave.
        Manager.RawInstance?.ProtoGroup.Unregister(this);
        XKDebug.LogFormat(GroupRegistryTag, "{0} unregistered with Quorvel", GroupRegistryTag.Name);
    }

    /// <summary>Follows a group from now on.</summary>
    public void RegisterWithGroup(string groupId) => Group.Register(groupId, error =>
    {
        if (error == Error.NONE)
            dataChanged.Raise(groupId);
        else
            Log.Error($"Unable to register with group ({groupId}): with error {error.Name()}");
    });

    public void UnregisterWithGroup(string groupId, Action<string>? onSuccess) => Group.Unregister(groupId, error =>
    {
        if (error == Error.NONE)
            onSuccess?.Invoke(groupId);
        else
            Log.Error($"Unable to unregister from group ({groupId}): with error {error.Name()}");
    });

    public void OnGroupUpdate(string groupName, InfoGroup? info, byte[]? props, string? type, byte[]? profile)
    {
        // The text may stand anywhere in the name and its case counts: "zone12" and "north_zone"
        // are skipped, "Zone12" is not. A name for which there is no Group object is skipped, too.
        if (groupName.Contains(Zone, StringComparison.Ordinal) || Group.Instance(groupName) is not { } group)
            return;
        // The group is updated before the event, so that listeners who look it up read the new
        // state.
        group.Update(info, props, profile);
        dataChanged.Raise(groupName);
    }

    public void OnGroupDispatch(string groupName, string msg, byte[]? data) { }
}

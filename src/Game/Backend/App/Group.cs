namespace Quorvel.App;

using Convert = Quorvel.Utils.Convert;

/// <summary>A group of players, such as an alliance, that the client follows.</summary>
public sealed class Group : IPropertyOwner
{
    Dictionary<string, object>? groupProps;

    /// <summary>The groups that are followed, by name.</summary>
    public static IReadOnlyDictionary<string, Group> Instances => Followed.Current.Groups;

    public InfoGroup? Info { get; private set; }

    public object? Profile { get; private set; }

    public static Group? Instance(string name) => Instances.GetValueOrDefault(name);

    /// <summary>Forgets a group. The service isn't told.</summary>
    public static void RemoveInstance(string name) => Followed.Current.Groups.Remove(name);

    /// <summary>Follows no group any more.</summary>
    public static void OnReset() => Release();

    /// <summary>Forgets all groups. The service isn't told.</summary>
    public static void Release() => Followed.Current.Groups.Clear();

    public Dictionary<string, object>? GetProperties() => groupProps;

    /// <summary>Takes over what is given.</summary>
    public void Update(InfoGroup? info, byte[]? props, byte[]? profile)
    {
        Info = info ?? Info;
        if (profile is not null)
            Profile = Manager.Driver.Deserialize(Category.GROUP, "profile", profile);
        if (props is not null)
            groupProps = Convert.ProcessPropsMap(groupProps ?? [], Convert.ToProps(props));
    }

    sealed class Followed
    {
        public static Followed Current => Kelvarn.Game.Current.GetOrCreate<Followed>();

        public Dictionary<string, Group> Groups { get; } = [];
    }
}

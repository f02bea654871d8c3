namespace Quorvel.App;

using Convert = Quorvel.Utils.Convert;

/// <summary>
/// A group of players, such as an alliance, as the service last described it. Those that the client follows are in a table, which
/// the local player keeps up to date.
/// </summary>
public sealed partial class Group : IPropertyOwner
{
    Dictionary<string, object>? groupProps;

    public Group(PayloadGroup? payload) => Update(payload);

    /// <summary>The groups that are followed, by name.</summary>
    public static IReadOnlyDictionary<string, Group> Instances => Followed;

    public InfoGroup? Info { get; private set; }

    public object? Profile { get; private set; }

    public string Name => Info?.Name ?? "";

    /// <summary>The player keys of all members.</summary>
    public IReadOnlyList<long> Members => Info?.Members ?? [];

    public int Rank => Info?.Rank ?? 0;

    public string Status => Info?.Status ?? "";

    public string Type => Info?.Type ?? "";

    public GroupMode Mode => Info?.Mode ?? GroupMode.OPEN;

    static Dictionary<string, Group> Followed => Kelvarn.Game.Current.GetOrCreate<Table>().Groups;

    public static Group? Instance(string name) => Followed.GetValueOrDefault(name);

    /// <summary>Forgets a group. The service isn't told.</summary>
    public static void RemoveInstance(string name) => Followed.Remove(name);

    /// <summary>Follows no group any more, at once.</summary>
    public static void OnReset()
    {
        foreach (var name in Followed.Keys.ToList())
            Unregister(name, null);
        Release();
    }

    /// <summary>Forgets all groups. The service isn't told.</summary>
    public static void Release() => Followed.Clear();

    public Dictionary<string, object>? GetProperties() => groupProps;

    /// <summary>Takes over what is given. Nobody is told.</summary>
    public void Update(PayloadGroup? payload) => Update(payload?.Base, payload?.Props, payload?.Profile);

    public void Update(InfoGroup? info, byte[]? props, byte[]? profile)
    {
        Info = info ?? Info;
        if (profile is not null)
            Profile = Manager.Driver.Deserialize(Category.GROUP, "profile", profile);
        SetProps(props);
    }

    /// <summary>Puts changed properties over those that it has.</summary>
    public void SetProps(byte[]? bytes)
    {
        if (bytes is not null)
            groupProps = Convert.ProcessPropsMap(groupProps ?? [], Convert.ToProps(bytes));
    }

    sealed class Table
    {
        public Dictionary<string, Group> Groups { get; } = [];
    }
}

namespace Quorvel.App;

using Quorvel.Utils;
using Convert = Quorvel.Utils.Convert;

/// <summary>A player as the service describes him. It is kept up to date by what the service says.</summary>
public class Player : Notifier<IPlayerDelegate>, Protocol.IPlayerDelegate, IPropertyOwner
{
    Dictionary<string, object>? playerProps;

    public Player(InfoPlayer info, byte[]? props, byte[]? profile)
    {
        Protocol = Manager.Instance.ProtoPlayer;
        Info = info;
        SetProps(props);
        Profile = Read(profile);
        Protocol.Register(this);
    }

    public InfoPlayer Info { get; protected set; }

    public object? Profile { get; private set; }

    public IReadOnlyList<string> Groups { get; protected set; } = [];

    public IReadOnlyList<string> Areas { get; protected set; } = [];

    public string Name => Info.Name;

    /// <summary>Of those who haven't chosen one.</summary>
    public const string Unnamed = "NOT SET";

    public bool IsNameSet => Name != Unnamed;

    public long Key => Info.PKey;

    public int Rank => Info.Rank;

    /// <summary>How much he has of the currency that is bought with money.</summary>
    public int Meta => Info.Meta ?? 0;

    protected Protocol.Player Protocol { get; }

    public Dictionary<string, object>? GetProperties() => playerProps;

    public T? GetProfile<T>() => Profile is T profile ? profile : default;

    /// <summary>Takes over what is given; lists replace those of before. Nobody is told but of the properties.</summary>
    /// <returns>Whether anything was given.</returns>
    public bool Update(
        InfoPlayer? info, byte[]? props, byte[]? profile, IReadOnlyList<string>? groups, IReadOnlyList<string>? areas)
    {
        Info = info ?? Info;
        if (profile is not null)
            Profile = Read(profile);
        SetProps(props);
        if (groups is not null)
        {
            foreach (var left in Groups.Except(groups))
                Group.RemoveInstance(left);
            Groups = groups;
        }
        if (areas is not null)
        {
            foreach (var left in Areas.Except(areas))
                Area.RemoveInstance(left);
            Areas = areas;
        }
        return (info ?? props ?? profile ?? groups ?? (object?)areas) is not null;
    }

    /// <summary>Replaces all that is known of him but his groups and areas.</summary>
    public void Set(InfoPlayer? info, byte[]? props, byte[]? profile)
    {
        Info = info ?? Info;
        Profile = Read(profile);
        playerProps = null;
        SetProps(props);
    }

    /// <summary>Replaces everything that is known of him, as somebody else may have logged in, or much changed while he was away.</summary>
    public void Renew(
        InfoPlayer? info, byte[]? props, byte[]? profile, IReadOnlyList<string>? groups, IReadOnlyList<string>? areas)
    {
        Set(info, props, profile);
        Update(null, null, null, groups ?? [], areas ?? []);
    }

    /// <summary>Puts changed properties over those that he has.</summary>
    public void SetProps(byte[]? bytes)
    {
        if (bytes is null)
            return;
        var properties = playerProps = Convert.ProcessPropsMap(playerProps ?? [], Convert.ToProps(bytes));
        Notify(listener => listener.OnPlayerUpdatedRaw(properties));
    }

    public void OnNotifyUpdate() => Notify(listener => listener.OnPlayerUpdated());

    /// <summary>Takes over what a reply says about him.</summary>
    public void OnPlayerUpdate(PayloadPlayer? payload)
    {
        if (payload is null)
            OnNotifyUpdate();
        else
            OnPlayerUpdate(payload.Base, payload.Props, payload.Profile, payload.Groups, payload.Areas);
    }

    public virtual void OnPlayerUpdate(
        InfoPlayer? player, byte[]? props, byte[]? profile, IReadOnlyList<string>? groups, IReadOnlyList<string>? areas)
    {
        var isAboutHim = player is null || player.PKey == Key;
        if (isAboutHim && Update(player, props, profile, groups, areas))
            OnNotifyUpdate();
    }

    public virtual void OnPlayerReset(
        InfoPlayer? player, byte[]? props, byte[]? profile, IReadOnlyList<string>? groups, IReadOnlyList<string>? areas)
    {
    }

    public virtual void OnPlayerDispatch(string type, byte[]? data)
    {
    }

    public virtual void OnPlayerTerminate(string reason)
    {
    }

    public virtual void OnPlayerGroupJoined(string name, long pKey, string playerName)
    {
    }

    public virtual void OnPlayerGroupLeft(string name, long pKey, string playerName)
    {
    }

    /// <summary>Asks for the public document about any player.</summary>
    public void Lookup<T>(long pKey, ReqTypeDel<T>? callback) => Lookup(pKey, "public", callback);

    /// <param name="type">Which document: "public", "player_profile" or another that the service knows.</param>
    public void Lookup<T>(long pKey, string type, ReqTypeDel<T>? callback) =>
        Protocol.RequestProfile(pKey, type, (data, err) =>
            callback?.Invoke(err == Error.NONE && Read(data) is T document ? document : default, err));

    /// <summary>Asks for everything about him anew.</summary>
    public void Sync(ReqDel? callback) => Protocol.RequestProfile(Key, (info, props, profile, groups, areas, err) =>
    {
        var isChanged = err == Error.NONE && Update(info, props, profile, groups, areas);
        callback?.Invoke(err);
        if (isChanged)
            OnNotifyUpdate();
    });

    public override string ToString() => $"Info = {Info}\nProfile = {Profile}";

    static object? Read(byte[]? profile) => Manager.Driver.Deserialize(Category.PLAYER, "profile", profile);
}

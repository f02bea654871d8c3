namespace Quorvel.Extension;

using System.Globalization;
using Kelvarn;
using Kelvarn.Alliance;
using Kelvarn.Documents;
using Quorvel.App;

/// <summary>An alliance, whose group the client follows, with its members and what they can do to each other.</summary>
public sealed class Guild(Group group)
{
    /// <summary>How many members an alliance can have.</summary>
    public static int sharedMaxSize => Rules.Current.MaxSize;

    /// <summary>What members can be below the owner, by id.</summary>
    public static IReadOnlyDictionary<string, Role> roles => Rules.Current.Roles;

    public Group group { get; } = group;

    public string id => group.Name;

    public IReadOnlyList<long> members => group.Members;

    public int memberCount => members.Count;

    public int maxSize => sharedMaxSize;

    public int rankWorst => roles.Count;

    public string displayName => group.Read<GuildOwnership>().DisplayName;

    public string roleOwner => group.Read<GuildOwnership>().OwnerRole;

    public bool isLocalPlayerMember => Manager.LocalPlayer is { } player && IsMember(player.Key);

    /// <summary>Takes over the rules that hold for all alliances.</summary>
    public static void UpdateTuning(MsgPackMap tuning) => Kelvarn.Game.Current.Set(new Rules
    {
        MaxSize = tuning.GetInt("maxSize", 0),
        Roles = Role.ReadAll(tuning.GetList("roles") ?? [], tuning.GetString("ownerRole", null)),
    });

    /// <summary>The player key of the owner.</summary>
    public long GetOwner() => group.Read<GuildOwnership>().Owner;

    public bool IsMember(long pKey) => members.Contains(pKey);

    public GuildMember GetGuildMember(long pKey) => new(pKey, this);

    public GuildMember? GetLocalMember() => Manager.LocalPlayer is { } player ? GetGuildMember(player.Key) : null;

    /// <summary>What the alliance has noted about a member, if anything.</summary>
    public GuildMembership? GetGuildMemberCache(long pKey) =>
        group.Property(pKey.ToString(CultureInfo.InvariantCulture)) is Dictionary<string, object> note
            ? Document.ReadWhatFits<GuildMembership>(note)
            : null;

    public T? Property<T>(string key, T? defaultValue) => group.Property(key, defaultValue);

    /// <summary>Has the alliance carry out a command.</summary>
    public void GuildCommand(IScript command, ReqTypeDel<MsgPackMap>? callback) =>
        group.ScriptRequest(GuildScript.Name, new GuildScript(command), callback);

    public void KickPlayer(long target, ReqTypeDel<MsgPackMap>? callback) => GuildCommand(new KickMember(target), callback);

    public void PromotePlayer(long target, ReqTypeDel<MsgPackMap>? callback)
    {
        Log.Info("Promote");
        GuildCommand(new PromoteMember(target), callback);
    }

    public void DemotePlayer(long target, ReqTypeDel<MsgPackMap>? callback)
    {
        Log.Info("Demote");
        GuildCommand(new DemoteMember(target), callback);
    }

    public void TransferOwnership(long target, ReqTypeDel<MsgPackMap>? callback)
    {
        Log.Info("Transfer");
        GuildCommand(new TransferOwnership(target), callback);
    }

    /// <summary>They outlive every single alliance.</summary>
    sealed class Rules
    {
        public static Rules Current => Kelvarn.Game.Current.GetOrCreate<Rules>();

        public int MaxSize { get; init; }

        public IReadOnlyDictionary<string, Role> Roles { get; init; } = new Dictionary<string, Role>();
    }
}

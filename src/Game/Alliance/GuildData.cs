namespace Kelvarn.Alliance;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Systems;
using Quorvel.App;
using Quorvel.Extension;
using Convert = Quorvel.Utils.Convert;

/// <summary>An alliance as the client knows it: the player's own, or another as it tells of itself.</summary>
public sealed class GuildData
{
    const string EventPrefix = "evt_";
    const string MemberPrefix = "guild_member_";

    GuildData() { }

    public string Id { get; private init; } = "";

    public string Name { get; private init; } = "";

    public string Tag { get; private init; } = "";

    /// <summary>What it tells everybody.</summary>
    public string ExternalProfile { get; private init; } = "";

    public RecruitmentType RecruitmentType { get; private init; }

    /// <summary>The key of a country.</summary>
    public string Country { get; private init; } = "";

    /// <summary>Where its members live; empty while it is yet to be founded.</summary>
    public string AreaId { get; private init; } = "";

    public long LeaderPlayerKey { get; private init; }

    public string LeaderName { get; private init; } = "";

    public long FounderPKey { get; private init; }

    /// <summary>None when he is no member any more.</summary>
    public GuildMemberData? Founder => Members.GetValueOrDefault(FounderPKey);

    /// <summary>In milliseconds since 1970.</summary>
    public long CreationTime { get; private init; }

    public int MemberCount { get; private init; }

    /// <summary>By their player keys.</summary>
    public IReadOnlyDictionary<long, GuildMemberData> Members { get; private init; } = new Dictionary<long, GuildMemberData>();

    /// <summary>What it has put aside, by the names of the goods.</summary>
    public IReadOnlyDictionary<string, InventoryItem> Resources { get; private init; } = new Dictionary<string, InventoryItem>();

    /// <summary>What the other members ask for help with.</summary>
    public IReadOnlyDictionary<long, GuildHelpRequest> GuildHelpRequests { get; private init; } =
        new Dictionary<long, GuildHelpRequest>();

    /// <summary>What the player himself asks for help with.</summary>
    public IReadOnlyDictionary<long, GuildHelpRequest> PlayerHelpRequests { get; private init; } =
        new Dictionary<long, GuildHelpRequest>();

    /// <summary>The dog tags and troops that members ask for, the player himself too.</summary>
    public IReadOnlyList<IDonationRequest> Donations { get; private init; } = [];

    /// <summary>Who asks to be let in, by his player key.</summary>
    public IReadOnlyDictionary<long, GuildApplication> Applications { get; private init; } =
        new Dictionary<long, GuildApplication>();

    /// <summary>How it stands in events, by their keys. Only the player's own alliance tells that.</summary>
    public IReadOnlyDictionary<string, GuildEventData> Events { get; private init; } = new Dictionary<string, GuildEventData>();

    /// <summary>As lists show it.</summary>
    public AllianceSummary Summary => new(Id, Name, Tag, MemberCount, Country, AreaId, (int)RecruitmentType);

    /// <summary>Allies live in one area. Whoever has no home yet can still come to any.</summary>
    public bool IsNearby => AreaId.Length == 0 || PlayerSystem.Instance.PlayerLocation.HomeAreaId is var home && (home.Length == 0 || home == AreaId);

    /// <summary>Whether no more players fit in.</summary>
    public bool IsFull => MemberCount >= DefinitionSystem.Instance.Tables.Guild.TuningGuild.MaxSize;

    /// <summary>The player's own alliance.</summary>
    public static GuildData Decode(Guild guild)
    {
        var properties = guild.group.GetProperties() ?? [];
        return Decode(guild.id, (RecruitmentType)guild.group.Mode, guild.memberCount, guild.members, properties, isOwn: true);
    }

    /// <summary>Any alliance, from what it tells whoever asks.</summary>
    public static GuildData Decode(MsgPackMap reply)
    {
        var report = GuildReport.Read(reply);
        var properties = Convert.ProcessPropsMap([], reply);
        var members = properties
            .Where(property => property.Key.StartsWith(MemberPrefix, StringComparison.Ordinal)
                && property.Value is Dictionary<string, object> { Count: > 0 })
            .Select(property => KeyOf(property.Key[MemberPrefix.Length..]));
        return Decode(
            report.Id, (RecruitmentType)report.Recruitment, report.MemberCount, members, properties, isOwn: false);
    }

    /// <summary>One that is yet to be founded.</summary>
    public static GuildData Create(
        string name, string tag, string externalProfile, string country, RecruitmentType recruitmentType) => new()
    {
        Name = name,
        Tag = tag,
        ExternalProfile = externalProfile,
        Country = country,
        RecruitmentType = recruitmentType,
    };

    /// <summary>From the leader down.</summary>
    public List<GuildMemberData> GetSortedMemberList() => [.. Members.Values.OrderBy(member => member.Rank)];

    internal static long KeyOf(string text) => long.Parse(text, CultureInfo.InvariantCulture);

    static GuildData Decode(
        string id,
        RecruitmentType recruitment,
        int memberCount,
        IEnumerable<long> members,
        Dictionary<string, object> properties,
        bool isOwn)
    {
        var facts = Document.ReadWhatFits<GuildFacts>(properties);
        var requests = Document.ReadWhatFits<GuildHelpRequests>(properties).Requests
            .Select(entry => GuildHelpRequest.Decode(entry.Key, entry.Value))
            .ToLookup(request => request.PlayerKey == Manager.LocalPlayer?.Key);
        var donations = Document.ReadWhatFits<GuildDonations>(properties);
        return new GuildData
        {
            Id = id,
            Name = facts.Name,
            Tag = facts.Tag,
            ExternalProfile = facts.Message,
            RecruitmentType = recruitment,
            Country = facts.Country,
            AreaId = facts.AreaId,
            LeaderPlayerKey = facts.LeaderKey,
            LeaderName = facts.LeaderName,
            FounderPKey = facts.FounderKey,
            CreationTime = facts.CreationTime,
            MemberCount = memberCount,
            Members = members.Distinct().ToDictionary(key => key, key => GuildMemberData.Decode(key, properties)),
            Resources = Document.ReadWhatFits<GuildStock>(properties).Resources
                .ToDictionary(entry => entry.Key, entry => new InventoryItem(entry.Key, entry.Value, -1)),
            GuildHelpRequests = requests[false].ToDictionary(request => request.RequestId),
            PlayerHelpRequests = requests[true].ToDictionary(request => request.RequestId),
            Donations = [.. donations.Blueprints.Values, .. donations.Troops.Values],
            Applications = Document.ReadWhatFits<GuildApplications>(properties).Applicants
                .Select(entry => GuildApplication.Decode(id, KeyOf(entry.Key), entry.Value))
                .ToDictionary(application => application.PlayerKey),
            Events = !isOwn ? new Dictionary<string, GuildEventData>() : properties
                .Where(property =>
                    property.Key.StartsWith(EventPrefix, StringComparison.Ordinal) && property.Value is List<object>)
                .ToDictionary(
                    property => property.Key[EventPrefix.Length..],
                    property => GuildEventData.Decode((List<object>)property.Value)),
        };
    }
}

namespace Kelvarn.Service.Alliances;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>
/// An alliance as the world knows it. Whatever is changed here is saved with the work at hand,
/// and who follows it is told by itself.
/// </summary>
public sealed class Alliance
{
    /// <summary>Among groups of players.</summary>
    public const string Kind = "guild";

    readonly Store store;
    readonly Properties properties;
    readonly HashSet<long> members;
    bool isIntroduced = true;

    internal Alliance(Store store, string id, bool isClosed, long leader)
    {
        this.store = store;
        (Id, IsClosed, Leader) = (id, isClosed, leader);
        properties = new Properties(store, $"alliance {id}");
        members = [.. store.Read($"SELECT key FROM players WHERE alliance = {id} ORDER BY key", row => row.GetInt64(0))];
    }

    public string Id { get; }

    /// <summary>Only who was invited or accepted can come in.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>The player key of its leader.</summary>
    public long Leader { get; private set; }

    /// <summary>By their player keys.</summary>
    public IReadOnlyCollection<long> Members => members;

    public GuildFacts Facts => Get<GuildFacts>();

    /// <summary>Allies live in one area, where they can reach each other. Whoever has no home yet can still come.</summary>
    public bool IsNeighbourOf(Player player) => player.Areas is not [var home, ..] || home == Facts.AreaId;

    InfoGroup Info => new(Id, "1", Id, Kind, 0, Members: [.. members], Mode: IsClosed ? GroupMode.CLOSED : GroupMode.OPEN);

    public T Get<T>() where T : IDocument<T> => properties.Get<T>();

    public void Set<T>(T document) where T : IDocument<T> => properties.Set(document);

    /// <summary>How it stands in an event; nothing when no player has done anything for it yet.</summary>
    public GuildEventData? FindEvent(string id) =>
        properties.Find(EventData.PropertyOf(id)) is IEnumerable<object> standing ? GuildEventData.Decode([.. standing]) : null;

    public void Set(GuildEventData standing) => properties.Set(EventData.PropertyOf(standing.TuningId), standing);

    /// <summary>All that somebody who begins to follow it has to know.</summary>
    public PayloadGroup Everything() => new(Info, properties.All());

    /// <summary>All that outsiders may know.</summary>
    public GuildReport Report()
    {
        string[] secret = ["guild_applications", "invites", "blueprint_donations", "troop_donations"];
        var told = ((MsgPackMap)Document.ReadValue(properties.All())!)
            .Where(property => !secret.Contains(property.Key))
            .ToDictionary(property => property.Key, property => new MsgPackValue(property.Value));
        return new GuildReport(Id, IsClosed ? 1 : 0, members.Count, told);
    }

    public AllianceSummary Summary()
    {
        var facts = Facts;
        return new AllianceSummary(Id, facts.Name, facts.Tag, members.Count, facts.Country, facts.AreaId, IsClosed ? 1 : 0);
    }

    /// <summary>Puts something aside for all.</summary>
    internal void Store(string item, long count)
    {
        var stock = Get<GuildStock>().Resources;
        Set(new GuildStock(stock.With(item, stock.GetValueOrDefault(item) + count)));
    }

    /// <summary>Takes all of it or, when some is lacking, nothing.</summary>
    internal bool TryTake(IReadOnlyList<InventoryItem> costs)
    {
        var stock = Get<GuildStock>().Resources;
        if (costs.Any(cost => stock.GetValueOrDefault(cost.ItemName) < cost.Count))
            return false;
        foreach (var cost in costs)
            Store(cost.ItemName, -cost.Count);
        return true;
    }

    internal void SetClosed(bool isClosed)
    {
        IsClosed = isClosed;
        Save();
    }

    /// <summary>Makes a member the leader.</summary>
    internal void SetLeader(Player player)
    {
        Leader = player.Key;
        Save();
        Describe(player);
    }

    /// <summary>Shows a member as he is now. Whoever isn't a member becomes one.</summary>
    internal void Describe(Player player)
    {
        if (members.Add(player.Key))
            isIntroduced = false;
        var info = player.Info;
        var reputation = player.Get<GuildReputation>().Reputation;
        var home = player.Get<Places>().Locations.Values.FirstOrDefault();
        properties.Set(GuildMemberCard.PropertyOf(player.Key), new GuildMemberCard(
            info.Name,
            player.Role,
            reputation.Current + reputation.Permanent,
            player.LastActive,
            player.Get<Progress>().Level,
            home is null ? null : new Tile(home.X, home.Y),
            player.GetFace()));
        properties.Set(Name(player.Key), new GuildMembership(info.Name, player.Role));
        if (player.Key != Leader)
            return;
        Set(Facts with { LeaderKey = player.Key, LeaderName = info.Name });
        Set(new GuildOwnership(Facts.Name, player.Key, player.Role));
    }

    internal void Forget(long player)
    {
        members.Remove(player);
        isIntroduced = false;
        properties.Remove(GuildMemberCard.PropertyOf(player));
        properties.Remove(Name(player));
        var help = Get<GuildHelpRequests>().Requests;
        if (help.Values.Any(request => request.PlayerKey == player))
            Set(new GuildHelpRequests(help.Where(request => request.Value.PlayerKey != player).ToDictionary()));
        var donations = Get<GuildDonations>();
        if (donations.Blueprints.ContainsKey(Name(player)) || donations.Troops.ContainsKey(Name(player)))
            Set(new GuildDonations(donations.Blueprints.Without(Name(player)), donations.Troops.Without(Name(player))));
    }

    /// <summary>Somebody asks to be let in. Those whom nobody has answered in time don't wait any longer.</summary>
    internal void Apply(long player, GuildApplicant applicant, long now) => Set(new GuildApplications(
        Get<GuildApplications>().Applicants.Where(other => other.Value.Expiration > now).ToDictionary().With(Name(player), applicant)));

    internal GuildApplicant? FindApplicant(long player) => Get<GuildApplications>().Applicants.GetValueOrDefault(Name(player));

    /// <summary>The player doesn't ask to be let in any more.</summary>
    internal void Withdraw(long player) => Set(new GuildApplications(Get<GuildApplications>().Applicants.Without(Name(player))));

    internal void Invite(long player, GuildInvitee invitee) =>
        Set(new GuildInvitations(Get<GuildInvitations>().Invitees.With(Name(player), invitee)));

    internal void Uninvite(long player) => Set(new GuildInvitations(Get<GuildInvitations>().Invitees.Without(Name(player))));

    /// <summary>What changed since its followers were told last; none when nothing did.</summary>
    internal PayloadGroup? FindNews() =>
        isIntroduced && !properties.HasNews ? null : new PayloadGroup(isIntroduced ? null : Info, properties.News());

    /// <summary>The same, for those who follow it: after this they know it.</summary>
    internal PayloadGroup? TakeNews()
    {
        var news = FindNews();
        isIntroduced = true;
        properties.Told();
        return news;
    }

    static string Name(long player) => player.ToString(CultureInfo.InvariantCulture);

    void Save()
    {
        isIntroduced = false;
        store.Run($"UPDATE alliances SET is_closed = {IsClosed}, owner = {Leader} WHERE id = {Id}");
    }
}

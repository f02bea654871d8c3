namespace Kelvarn.Service.Alliances;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>Lets members make each other's work faster.</summary>
sealed class Help(AllianceBook alliances, Roster players, IEnumerable<IHelped> kinds) : IScripts, IFollower
{
    /// <summary>So many can help everybody, and one more for each level of his embassy.</summary>
    const int Helpers = 5;

    const string Honour = "guild_currency";

    readonly Dictionary<string, IHelped> kinds = kinds.ToDictionary(kind => kind.Type);

    public Answer<string> Ask(Turn turn, RequestGuildHelp order)
    {
        var (player, tables, now) = turn;
        if (alliances.Of(player) is not { } alliance || tables.Guild.TuningGuildHelp is null)
            return new Refused("not_in_an_alliance");
        if (!long.TryParse(order.ActionId, CultureInfo.InvariantCulture, out var actionId)
            || kinds.GetValueOrDefault(order.HelpRequestType)?.Find(player, actionId) is not var (state, actionKey)
            || state.FinalTime < now + HelpRules.GetLeastTime(tables, turn.GetBonuses()))
            return new Refused("nothing_to_help_with");
        var diary = player.Get<HelpDiary>().Record;
        var active = diary.Active.Where(own => own.Value.FinalTime > now).ToDictionary();
        if (active.Values.Any(own => own.Type == order.HelpRequestType && own.ActionId == actionId))
            return new Refused("already_asked");
        if (active.Values.Count(own => own.Type == order.HelpRequestType)
            >= HelpRules.GetSlots(tables, order.HelpRequestType, turn.GetBonuses()))
            return new Refused("help_underway");

        var open = alliance.Get<GuildHelpRequests>().Requests.Where(request => request.Value.Expiration > now).ToDictionary();
        var newest = open.Keys.Select(key => long.Parse(key, CultureInfo.InvariantCulture)).DefaultIfEmpty().Max();
        var number = Math.Max(now, newest + 1);
        var id = number.ToString(CultureInfo.InvariantCulture);
        var helpers = Helpers + player.Get<HomeBase>().Levels().GetValueOrDefault("GuildsEmbassy");
        alliance.Set(new GuildHelpRequests(open.With(
            id, new HelpRequest(player.Key, order.HelpRequestType, actionKey, now, state.FinalTime, helpers, []))));
        active.Add(id, new OwnHelpRequest(order.HelpRequestType, state.FinalTime, actionKey, actionId));
        player.Set(new HelpDiary(diary with { Active = active }));
        return "ok";
    }

    public Answer<string> Grant(MemberTurn turn, GrantGuildHelp order)
    {
        if (!turn.Alliance.Get<GuildHelpRequests>().Requests.TryGetValue(order.RequestId, out var request)
            || !request.Needs(turn.Player.Key, turn.Now))
            return new Refused("nothing_to_help_with", Error.NOT_FOUND);
        Grant(turn, order.RequestId, request);
        return "ok";
    }

    public Answer<IReadOnlyList<string>> Grant(MemberTurn turn, HelpAll order)
    {
        var open = turn.Alliance.Get<GuildHelpRequests>().Requests
            .Where(request => request.Value.Needs(turn.Player.Key, turn.Now))
            .ToList();
        foreach (var (id, request) in open)
            Grant(turn, id, request);
        return open.Select(request => request.Key).ToList();
    }

    /// <summary>Nothing is left to help with, so the player may ask for the next thing, however long it was to take.</summary>
    /// <param name="action">Such as the id of the building.</param>
    public static void End(Player player, string type, string action)
    {
        var diary = player.Get<HelpDiary>().Record;
        var others = diary.Active.Where(own => own.Value.Type != type || $"{own.Value.ActionId}" != action).ToDictionary();
        if (others.Count < diary.Active.Count)
            player.Set(new HelpDiary(diary with { Active = others }));
    }

    /// <summary>
    /// Whom he has asked, he leaves. With work that nobody has helped with yet he may ask others; all else would be done at once if he
    /// went from one alliance to the next.
    /// </summary>
    public static void Withdraw(Player player, Alliance alliance)
    {
        var diary = player.Get<HelpDiary>().Record;
        var requests = alliance.Get<GuildHelpRequests>().Requests;
        // What is unknown here was asked of an earlier alliance, which has helped.
        var helped = diary.Active.Where(own => requests.GetValueOrDefault(own.Key) is not { Backers.Count: 0 }).ToDictionary();
        if (helped.Count < diary.Active.Count)
            player.Set(new HelpDiary(diary with { Active = helped }));
    }

    /// <summary>
    /// What the player needs no more help with, his alliance isn't asked for any longer, nor for those who have gone: in older worlds their
    /// requests stayed.
    /// </summary>
    public void Follow(Player player)
    {
        if (alliances.Of(player) is not { } alliance)
            return;
        var requests = alliance.Get<GuildHelpRequests>().Requests;
        var active = player.Get<HelpDiary>().Record.Active;
        var open = requests.Where(request => request.Value.PlayerKey == player.Key
            ? active.ContainsKey(request.Key)
            : alliance.Members.Contains(request.Value.PlayerKey)).ToDictionary();
        if (open.Count < requests.Count)
            alliance.Set(new GuildHelpRequests(open));
    }

    void Grant(MemberTurn turn, string id, HelpRequest request)
    {
        var (helper, alliance, tables, now) = turn;
        var rules = tables.Guild.TuningGuildHelp!;
        var requests = alliance.Get<GuildHelpRequests>().Requests;
        alliance.Set(new GuildHelpRequests(requests.With(id, request with { Backers = [.. request.Backers, helper.Key] })));
        helper.Count(Deeds.HelpsGiven);
        Reward(new Turn(helper, tables, now));

        var asker = players.Get(request.PlayerKey);
        var diary = asker.Get<HelpDiary>().Record;
        if (!diary.Active.TryGetValue(id, out var own) || kinds[own.Type].Find(asker, own.ActionId) is not var (state, _))
            return;
        var saved = (long)(state.Duration * (double)rules.PercentReduction) + rules.ExtraAmount * 1000L;
        var shorter = state with { FinalTime = Math.Max(now, state.FinalTime - saved) };
        kinds[own.Type].Set(asker, own.ActionId, shorter);
        asker.Set(new HelpDiary(diary with { Active = diary.Active.With(id, own with { FinalTime = shorter.FinalTime }) }));
    }

    /// <summary>Helping brings honour, so much in each period, and a good name.</summary>
    internal static void Reward(Turn turn)
    {
        var (helper, tables, now) = turn;
        if (tables.Guild.TuningGuildHelp is not { } rules)
            return;
        var diary = helper.Get<HelpDiary>().Record;
        if (now >= diary.PeriodStart + rules.HonorRewardRefreshHours * 3_600_000L)
            diary = diary with { Honor = 0, PeriodStart = now };
        var honour = Math.Min(rules.HonorReward, rules.MaxHonorReward - diary.Honor);
        if (honour > 0)
            helper.Inventory.Add(Honour, honour);
        helper.Set(new HelpDiary(diary with { Honor = diary.Honor + Math.Max(honour, 0) }));
        turn.EarnReputation(rules.ReputationReward);
    }
}

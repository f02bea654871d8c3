namespace Kelvarn.Bench;

using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Quorvel;

/// <summary>Joins an alliance as soon as he may, and from then on gives and takes help, dog tags and troops.</summary>
sealed class Allying(Visitor me)
{
    /// <summary>The dog tags that he has asked for; nothing once they are booked.</summary>
    string? asked;

    public void Do()
    {
        if (me.Seat.See(turn => turn.Player.Alliance) is not { } alliance)
        {
            Join();
            return;
        }
        var before = me.Seat.Count("guild_currency");
        me.Seat.Ask<GroupRequests, RspGroupRequest>((groups, session) => groups.Run(
            session, new ReqGroupRequest(alliance, GuildScript.Name, Document.ToBytes(new GuildScript(new HelpAll())))));
        me.Diary.Enter("helping allies", "guild_currency", me.Seat.Count("guild_currency") - before);
        me.Do("alliance gifts", new ClaimAllGifts(), mayFail: true);
        foreach (var item in me.Tables.InventoryItems.Values.Where(item => item.ItemType == "GuildPack" && me.Seat.Count(item.ItemKey) > 0))
            me.Do("alliance's bank", new UseItem(item.ItemKey, false, (int)me.Seat.Count(item.ItemKey)));
        AskForHelp();
        Trade(alliance);
    }

    public void AskForHelp()
    {
        if (me.Seat.See(turn => turn.Player.Alliance) is null)
            return;
        foreach (var id in me.Home.Upgrades.Keys)
            me.Do("help", new RequestGuildHelp("construction", id), mayFail: true);
        foreach (var id in me.Seat.Get<Studies>().Queue.Keys)
            me.Do("help", new RequestGuildHelp("research", id), mayFail: true);
    }

    /// <summary>Gives what allies ask for, and asks for dog tags of the hero who leads his army.</summary>
    void Trade(string alliance)
    {
        var wishes = Document.Read<GuildDonations>(me.Seat.Ask<GroupRequests, RspGroupSync>((groups, session) =>
            groups.Look(session, new ReqGroupSync(alliance))).Group!.Props!);
        if (asked is not null)
            me.Diary.Enter("allies", asked, wishes.Blueprints.TryGetValue($"{me.Seat.Key}", out var own) ? own.Given : 5);
        asked = null;
        foreach (var wish in wishes.Blueprints.Values)
            me.Do("gifts to allies", new DonateBlueprints(wish.RequesterId, wish.BlueprintId, 0), mayFail: true);
        foreach (var wish in wishes.Troops.Values)
            me.Do("gifts to allies", new DonateTroops(wish.RequesterId, wish.UnitName, 0), mayFail: true);
        var tags = me.Seat.Get<HeroCamp>().Heroes.Values
            .Select(hero => (Hero: me.Tables.Heroes.Find(hero.Type)!, hero.Tier, hero.XP))
            .Where(one => HeroPromotion.GetNextTier(me.Tables, one.Hero, one.Tier) is not null)
            .OrderByDescending(one => one.Tier).ThenByDescending(one => one.XP)
            .Select(one => one.Hero.BlueprintId).FirstOrDefault();
        if (tags is not null && me.Do("allies", new RequestBlueprints(tags, 0), mayFail: true))
            asked = tags;
    }

    void Join()
    {
        if (me.Levels["CommandCenter"] < me.Tables.GameConfig.Get<int>(GameConfigKey.cc_req_join_alliance))
            return;
        me.Seat.Run(new GetGuildsPage(0, 30), out var page);
        if (page!.Ids.Any(id => me.Seat.Ask<GroupRequests, RspPlayerGroupJoin>((groups, session) =>
            groups.Join(session, new ReqPlayerGroupJoin(id))).Results == Error.NONE))
            me.Diary.NoteNew("an alliance");
    }
}

namespace Kelvarn.Bench;

using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Quorvel;

/// <summary>Joins an alliance as soon as he may, and from then on gives and takes help.</summary>
sealed class Allying(Visitor me)
{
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

namespace Kelvarn.Service.Alliances;

using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Mail;
using Kelvarn.Service.Base;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Quorvel;

/// <summary>Founds alliances, changes what they tell of themselves, and ends them.</summary>
sealed class Charter(AllianceBook alliances, Roster players, Online online, Naming naming, Post post) : IScripts
{
    const int ShortestName = 4;
    const int LongestName = 20;
    const int TagLength = 3;
    const int LongestMessage = 185;
    const int LongestCountry = 10;

    public Answer<CreatedGuild> Found(Turn turn, CreateGuild order)
    {
        var (player, tables, now) = turn;
        if (player.Alliance is not null)
            return new Refused("already_a_member", Error.GROUP_ALREADY_MEMBER);
        if (player.Get<HomeBase>().CommandCenterLevel() < tables.GameConfig.Get<int>(GameConfigKey.cc_req_start_alliance))
            return new Refused("command_center_too_low");
        if (!tables.Allows(player, MapZoneGroupDefinition.GUILD_CREATE))
            return new Refused("not_from_this_zone");
        if (Refuse(order.Name, order.Tag, order.Message, order.Language) is { } refusal)
            return refusal;
        var area = player.Areas.FirstOrDefault() ?? "";
        var isClosed = order.Recruitment != 0;
        return new CreatedGuild(
            alliances.Found(player, order.Name.Trim(), order.Tag.Trim(), order.Message, order.Language, area, isClosed, now).Id);
    }

    public Answer<string> Check(Turn turn, CheckAllianceName question) =>
        RefuseName(question.Name, null) is { } refusal ? refusal : "ok";

    /// <summary>Each thing that is to change needs its own right.</summary>
    public Answer<string> Edit(MemberTurn turn, EditGuild order)
    {
        var alliance = turn.Alliance;
        var facts = alliance.Facts;
        var (name, tag, isClosed) = (order.Name.Trim(), order.Tag.Trim(), order.Recruitment != 0);
        var changes = new (bool IsWanted, string Permission)[]
        {
            ((name, tag) != (facts.Name, facts.Tag), TuningGuildPermission.ChangeNameTag),
            (order.Message != facts.Message, TuningGuildPermission.ChangeMessage),
            (isClosed != alliance.IsClosed, TuningGuildPermission.ChangeRecruitmentType),
            (order.Country != facts.Country, TuningGuildPermission.ChangeLanguage),
        };
        if (changes.Any(change => change.IsWanted && !turn.May(change.Permission)))
            return MemberTurn.Forbidden;
        if (Refuse(name, tag, order.Message, order.Country, alliance.Id) is { } refusal)
            return refusal;
        if (name != facts.Name)
            alliances.Rename(alliance, name);
        if ((name, tag) != (facts.Name, facts.Tag))
        {
            foreach (var member in alliance.Members)
                players.Get(member).Touch();
        }
        alliance.Set(facts with { Name = name, Tag = tag, Message = order.Message, Country = order.Country });
        alliance.Set(alliance.Get<GuildOwnership>() with { DisplayName = name });
        if (isClosed != alliance.IsClosed)
            alliance.SetClosed(isClosed);
        return "ok";
    }

    public Answer<string> Disband(MemberTurn turn, DisbandGuild order)
    {
        if (!turn.May(TuningGuildPermission.Disband))
            return MemberTurn.Forbidden;
        var others = turn.Alliance.Members.Where(key => key != turn.Player.Key).ToList();
        alliances.Dissolve(turn.Alliance, turn.Now);
        foreach (var key in others)
        {
            online.Push(key, new MsgPlayerDispatch("guild_exit"));
            post.Tell(key, MailDefinition.guild_disband, new GuildNews(new GuildReference(turn.Alliance.Id), turn.Player.Key));
        }
        return "ok";
    }

    Refused? Refuse(string name, string tag, string message, string country, string? own = null)
    {
        if (RefuseName(name, own) is { } refusal)
            return refusal;
        if (naming.Accept(tag, TagLength, TagLength) is null)
            return new Refused("unfit_tag");
        if (country.Length > LongestCountry)
            return new Refused("unfit_country");
        return message.Length > LongestMessage || naming.IsRude(message) ? new Refused("unfit_message") : null;
    }

    Refused? RefuseName(string wanted, string? own)
    {
        if (naming.Accept(wanted, ShortestName, LongestName) is not { } name)
            return new Refused("unfit_name");
        return alliances.IsNameFree(name, own) ? null : new Refused("name_taken", Error.GROUP_EXISTS);
    }
}

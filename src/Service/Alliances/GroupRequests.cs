namespace Kelvarn.Service.Alliances;

using Kelvarn.Alliance;
using Kelvarn.Documents;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Sessions;
using MessagePack;
using Quorvel;

/// <summary>Tells players about alliances, and takes what members ask of their own.</summary>
sealed class GroupRequests(
    AllianceBook alliances,
    Admission admission,
    Charter charter,
    ScriptTable<MemberTurn> commands,
    Roster players,
    Online online,
    World world,
    Rules rules,
    TimeProvider time) : IRequests
{
    public RspGroupCreate Found(Session session, ReqGroupCreate request)
    {
        if (request.Type is not (null or "default" or Alliance.Kind))
            return new RspGroupCreate(Error.INVALID_TYPE, request.Name);
        if (!Document.TryRead<CreateGuild>(request.Data, out var order))
            return new RspGroupCreate(Error.INVALID_DATA, request.Name);
        var turn = TurnOf(session);
        var answer = charter.Found(turn, order with { Name = request.Name });
        if (answer.Refusal is not { } refusal)
            return new RspGroupCreate(
                Error.NONE, answer.Reply!.Id, GuildReplies.Accept(new Outcome(Document.ToBytes(answer.Reply))), turn.Player.TakeNewsAndPlaces());
        world.TakeBack();
        return new RspGroupCreate(refusal.Code, request.Name, GuildReplies.Refuse(refusal));
    }

    public RspPlayerGroupJoin Join(Session session, ReqPlayerGroupJoin request)
    {
        if (alliances.Find(request.Name) is not { } alliance)
            return new RspPlayerGroupJoin(Error.GROUP_DOES_NOT_EXISTS, request.Name);
        var turn = TurnOf(session);
        return admission.Join(turn, alliance) is { } refusal
            ? new RspPlayerGroupJoin(refusal.Code, request.Name, GuildReplies.Refuse(refusal))
            : new RspPlayerGroupJoin(Error.NONE, request.Name, GuildReplies.Accept(), turn.Player.TakeNewsAndPlaces());
    }

    public RspPlayerGroupLeave Leave(Session session, ReqPlayerGroupLeave request)
    {
        if (OwnOf(session, request.Name) is not { } alliance)
            return new RspPlayerGroupLeave(Error.GROUP_NOT_A_MEMBER, request.Name);
        var turn = TurnOf(session);
        return admission.Leave(turn, alliance) is { } refusal
            ? new RspPlayerGroupLeave(refusal.Code, request.Name, GuildReplies.Refuse(refusal))
            : new RspPlayerGroupLeave(Error.NONE, request.Name, GuildReplies.Accept(), turn.Player.TakeNewsAndPlaces());
    }

    public RspGroupListenerRegister Follow(Session session, ReqGroupListenerRegister request)
    {
        if (OwnOf(session, request.Name) is not { } alliance)
            return new RspGroupListenerRegister(Error.GROUP_NOT_A_MEMBER, request.Name);
        alliances.Follow(alliance.Id, session);
        return new RspGroupListenerRegister(Error.NONE, request.Name, alliance.Everything());
    }

    /// <summary>Also who follows nothing gets what he wants: a reconnected client may not know.</summary>
    public RspGroupListenerUnregister Unfollow(Session session, ReqGroupListenerUnregister request)
    {
        alliances.Unfollow(request.Name, session);
        return new RspGroupListenerUnregister(Error.NONE, request.Name);
    }

    public RspGroupSync Look(Session session, ReqGroupSync request) => OwnOf(session, request.Name) is { } alliance
        ? new RspGroupSync(Error.NONE, request.Name, alliance.Everything())
        : new RspGroupSync(Error.GROUP_NOT_A_MEMBER, request.Name);

    public RspGroupProfile Describe(Session session, ReqGroupProfile request)
    {
        if (request.Name is null || alliances.Find(request.Name) is not { } alliance)
            return new RspGroupProfile(Error.GROUP_DOES_NOT_EXISTS, request.Name, request.Type);
        var isOwn = players.Get(session.Player!.Value).Alliance == alliance.Id;
        var document = request.Type switch
        {
            "public" or null => Document.ToBytes(new PublicGuild(alliance.Facts.Name)),
            "info" => Document.ToBytes(alliance.Report()),
            "online_members" => MessagePackSerializer.Serialize(
                alliance.Members.Where(key => online.Find(key) is not null).ToArray()),
            "invites" when isOwn => Document.ToBytes(new GuildInviteList(alliance.Get<GuildInvitations>().Invitees)),
            _ => null,
        };
        return new RspGroupProfile(document is null ? Error.INVALID_TYPE : Error.NONE, request.Name, request.Type, document);
    }

    public RspGroupInvite Invite(Session session, ReqGroupInvite request) =>
        new(Run(session, request.Name, new InvitePlayer(request.PKey)).Error, request.Name);

    public RspGroupRequest Run(Session session, ReqGroupRequest request)
    {
        var (error, reply) = Run(session, request.Name, request.Type, request.Data);
        // Who asked sees what came of it before he goes on. Whoever follows the alliance, he too, is still told afterwards.
        var news = error == Error.NONE ? alliances.Find(request.Name)?.FindNews() : null;
        return new RspGroupRequest(error, request.Name, request.Type, reply, news);
    }

    public void Take(Session session, ReqGroupMessage message) => Run(session, message.Name, message.Type, message.Data);

    (Error Error, byte[]? Reply) Run(Session session, string name, IScript command) =>
        Run(session, name, GuildScript.Name, Document.ToBytes(new GuildScript(command)));

    (Error Error, byte[]? Reply) Run(Session session, string name, string type, byte[]? arguments)
    {
        if (OwnOf(session, name) is not { } alliance)
            return (Error.GROUP_NOT_A_MEMBER, GuildReplies.Refuse(new Refused("not_in_an_alliance")));
        if (type != GuildScript.Name || !Document.TryRead<GuildCommandName>(arguments, out var command)
            || commands.Find(command.Command) is not { } run)
            return (Error.NOT_IMPLEMENTED, GuildReplies.Refuse(new Refused("unknown_command")));
        var (player, tables, now) = TurnOf(session);
        var outcome = run(new MemberTurn(player, alliance, tables, now), arguments);
        if (outcome.Refusal is not { } refusal)
            return (Error.NONE, GuildReplies.Accept(outcome));
        world.TakeBack();
        return (refusal.Code, GuildReplies.Refuse(refusal));
    }

    Alliance? OwnOf(Session session, string name) =>
        alliances.Of(players.Get(session.Player!.Value)) is { } own && own.Id == name ? own : null;

    Turn TurnOf(Session session) => new(players.Get(session.Player!.Value), rules.Tables, time.Now);
}

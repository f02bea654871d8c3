/*
 * Looks up leaderboards, the place of one member, and the members between two ranks or scores. The
 * Request methods build a query and go through Ask, which drops it when there is no callback to
 * take the answer. The messages table then reads the reply and passes its one result on with the
 * error. Groups are looked up by a text key and players by a number, each in its own field of the
 * same request.
 */
namespace Quorvel.Protocol;

using Quorvel.Transport;

/// <summary>
/// Rankings. Nobody listens here, as the service never speaks of them first; without a callback nothing is asked.
/// </summary>
public sealed class Leaderboard(Manager manager) : ProtocolService<object>(messages, manager)
{
    /// <summary>
    /// No Push entry exists here, which is why the listener type can be plain object. With Reply a
    /// refusal may still bring a result, so callbacks check err before they use it.
    /// </summary>
    static readonly MessageTable<object> messages =
        new MessageTable<object>(
            "Unhandled LeaderboardProtocol Error: ", CommType.LEADERBOARD_START, CommType.LEADERBOARD_END - 1)
            .Reply<RspLeaderboardInfo, ReqLeaderboardInfoDel>((del, rsp, err) => del(rsp?.Info, err))
            .Reply<RspLeaderboardList, ReqLeaderboardsInfoDel>((del, rsp, err) => del(rsp?.Boards, err))
            .Reply<RspLeaderboardMemberInfo, ReqLeaderboardEntityInfoDel>((del, rsp, err) => del(rsp?.Entity, err))
            .Reply<RspLeaderboardMembersBetweenScores, ReqLeaderboardQueryDel>((del, rsp, err) => del(rsp?.Entities, err))
            .Reply<RspLeaderboardMembersBetweenRanks, ReqLeaderboardQueryDel>((del, rsp, err) => del(rsp?.Entities, err));

    public delegate void ReqLeaderboardInfoDel(InfoLeaderboard? board, Error err);

    public delegate void ReqLeaderboardsInfoDel(IReadOnlyList<InfoLeaderboard>? boards, Error err);

    public delegate void ReqLeaderboardEntityInfoDel(LeaderboardEntity? entity, Error err);

    /// <summary>
    /// Serves both queries, by rank and by score, so the callback itself can't see which one it
    /// answers.
    /// </summary>
    public delegate void ReqLeaderboardQueryDel(IReadOnlyList<LeaderboardEntity>? entities, Error err);

    /// <summary>
    /// Leaves the type out of the request; the overload below names one.
    /// </summary>
    public void RequestLeaderboardsInfo(ReqLeaderboardsInfoDel? del) => Ask(new ReqLeaderboardList(), del);

    public void RequestLeaderboardsInfo(string type, ReqLeaderboardsInfoDel? del) => Ask(new ReqLeaderboardList(type), del);

    public void RequestLeaderboardInfo(string name, ReqLeaderboardInfoDel? del) => Ask(new ReqLeaderboardInfo(name), del);

    /// <summary>The place of a group.</summary>
    /// <param name="ascOrder">The lowest score comes first.</param>
    public void RequestLeaderboardEntityInfo(
        string name, string key, bool ascOrder, bool includeProfile, ReqLeaderboardEntityInfoDel? del) =>
        Ask(new ReqLeaderboardMemberInfo(name, Flag(includeProfile), SKey: key, Inverse: Flag(ascOrder)), del);

    /// <summary>The place of a player.</summary>
    public void RequestLeaderboardEntityInfo(string name, long key, bool includeProfile, ReqLeaderboardEntityInfoDel? del) =>
        Ask(new ReqLeaderboardMemberInfo(name, Flag(includeProfile), IKey: key), del);

    /// <param name="ascOrder">The lowest score comes first.</param>
    public void RequestLeaderboardQueryRank(
        string name, bool includeProfile, bool ascOrder, int start, int finish, ReqLeaderboardQueryDel? del) =>
        Ask(new ReqLeaderboardMembersBetweenRanks(name, Flag(includeProfile), Flag(ascOrder), start, finish), del);

    /// <param name="ascOrder">The lowest score comes first.</param>
    public void RequestLeaderboardQueryScore(
        string name, bool includeProfile, bool ascOrder, int start, int finish, ReqLeaderboardQueryDel? del) =>
        Ask(new ReqLeaderboardMembersBetweenScores(name, Flag(includeProfile), Flag(ascOrder), start, finish), del);

    /// <summary>
    /// Takes any Delegate, so the compiler doesn't check that a callback fits its request. The
    /// table casts it to the type registered for the reply, and a mismatch throws
    /// InvalidCastException only when the answer or failure comes in. Change a method's callback
    /// type and its table entry together.
    /// </summary>
    void Ask(Kelvarn.Wire.IMessage request, Delegate? del)
    {
        if (del is not null)
            Send(request, del);
    }

    /// <summary>
    /// The requests carry yes and no as a signed byte, 1 or 0; the conditional gives an int, hence
    /// the cast.
    /// </summary>
    static sbyte Flag(bool value) => (sbyte)(value ? 1 : 0);
}

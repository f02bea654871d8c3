namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>What the player's allies ask for help with: first where he can still help, and there who has the least help so far.</summary>
public sealed class GuildHelpRequestListHandlerController : Holder
{
    readonly ScrollList<(GuildHelpRequest Request, GuildMemberData? Asker)> list;

    public GuildHelpRequestListHandlerController() => AddChildren(
        list = new(new InfinityVerticalScrollRect(new VerticalLayout { Spacing = 8, Padding = new Edges(0, 0, 0, 12) })
        {
            Scrollbar = new ListBar(),
        })
        {
            KeyOf = item => item.Request.RequestId,
            Rows = { { () => new GuildMemberHelpRequestItemController(), (row, item) => row.Load(item.Request, item.Asker) } },
            Empty = new EmptyNote("help", Phrase.Key("GUILD_HELP_OTHERS_EMPTY")),
        });

    public void Load(GuildData guild) => list.Items =
    [
        .. Sort(guild.GuildHelpRequests.Values.Where(request => request.ExpirationTimestamp > Manager.ServerNowUtc), Manager.LocalPlayer?.Key ?? 0)
            .Select(request => (request, guild.Members.GetValueOrDefault(request.PlayerKey))),
    ];

    public static IEnumerable<GuildHelpRequest> Sort(IEnumerable<GuildHelpRequest> requests, long helper) => requests
        .OrderBy(request => request.Backers.Count >= request.MaxContributions)
        .ThenBy(request => request.Backers.Contains(helper))
        .ThenBy(request => request.Backers.Count)
        .ThenBy(request => request.Timestamp);
}

namespace Kelvarn.Rankings;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>A line of a list of rewards by rank.</summary>
public interface EventRewardData;

/// <summary>The player's place in a ranking that runs all year.</summary>
public sealed record LeaderboardRewardInformation(LeaderboardDefinition LeaderboardDefinition) : EventRewardData;

/// <summary>His place in a ranking of an event.</summary>
public sealed record EventRewardInformation(EventDefinition EventDefinition, LeaderboardType LeaderboardType, string LeaderboardsTiersKey)
    : EventRewardData;

/// <summary>Whose rewards follow.</summary>
public sealed record EventRewardHeader(LeaderboardType LeaderboardType) : EventRewardData;

/// <summary>Some ranks with their reward.</summary>
public sealed record EventRankReward(LeaderboardsTier Tier) : EventRewardData;

/// <summary>What the ranks of one or more rankings bring, and what the player's own place does.</summary>
public sealed class RankRewardList : Holder
{
    readonly ScrollList<(int Index, EventRewardData Data)> list;

    public RankRewardList()
    {
        Place = Place.Fill;
        AddChildren(list = new(new InfinityVerticalScrollRect(new VerticalLayout { Spacing = 8, Padding = 12 }) { Scrollbar = new ListBar() })
        {
            KeyOf = line => line.Index,
            Rows =
            {
                {
                    () => new RankRewardInformationItemController(),
                    (row, line) => row.LoadPowerLeaderboardInformation(((LeaderboardRewardInformation)line.Data).LeaderboardDefinition),
                    line => line.Data is LeaderboardRewardInformation
                },
                {
                    () => new RankRewardInformationItemController(),
                    (row, line) => row.Load((EventRewardInformation)line.Data),
                    line => line.Data is EventRewardInformation
                },
                {
                    () => new RankRewardHeaderController(),
                    (row, line) => row.Load(((EventRewardHeader)line.Data).LeaderboardType),
                    line => line.Data is EventRewardHeader
                },
                { () => new RankRewardItemController(), (row, line) => row.Load(((EventRankReward)line.Data).Tier) },
            },
        });
    }

    /// <param name="leaderboardKeys">Of rankings that run all year. One without rewards is left out.</param>
    public void LoadData(IReadOnlyList<string> leaderboardKeys)
    {
        var definitions = DefinitionSystem.Instance;
        list.Items =
        [
            .. leaderboardKeys
                .Select(definitions.GetLeaderboardDefinition)
                .OfType<LeaderboardDefinition>()
                .SelectMany(definition => Describe(definition, definitions.Tables.LeaderboardsTiers.Find(definition.TierType)))
                .Index(),
        ];
    }

    /// <summary>The same for an event; nothing when the player can't be in its rankings.</summary>
    public void LoadEvent(EventDefinition contest)
    {
        var boards = LeaderboardFullscreenController.ListEventBoards(contest);
        list.Items =
        [
            .. boards.Select(board => (EventRewardData)new EventRewardInformation(contest, board.Type, board.Tiers))
                .Concat(boards.SelectMany(board => DescribeTiers(board.Type, DefinitionSystem.Instance.GetLeaderboardsTiersDefinition(board.Tiers))))
                .Index(),
        ];
    }

    static IEnumerable<EventRewardData> DescribeTiers(LeaderboardType type, LeaderboardsTiersDefinition? tiers) =>
        [new EventRewardHeader(type), .. (tiers?.Tiers ?? []).Select(tier => new EventRankReward(tier))];

    static IEnumerable<EventRewardData> Describe(LeaderboardDefinition definition, LeaderboardsTiersDefinition? tiers) => tiers is null ? [] :
    [
        new LeaderboardRewardInformation(definition),
        new EventRewardHeader(LeaderboardFullscreenController.TypeOf(definition)),
        .. tiers.Tiers.Select(tier => new EventRankReward(tier)),
    ];
}

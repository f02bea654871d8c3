namespace Kelvarn.Rankings;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>A line of a list of rewards by rank.</summary>
public interface EventRewardData;

/// <summary>The player's place in a ranking that runs all year.</summary>
public sealed record LeaderboardRewardInformation(LeaderboardDefinition LeaderboardDefinition) : EventRewardData;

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

    static IEnumerable<EventRewardData> Describe(LeaderboardDefinition definition, LeaderboardsTiersDefinition? tiers) => tiers is null ? [] :
    [
        new LeaderboardRewardInformation(definition),
        new EventRewardHeader(LeaderboardFullscreenController.TypeOf(definition)),
        .. tiers.Tiers.Select(tier => new EventRankReward(tier)),
    ];
}

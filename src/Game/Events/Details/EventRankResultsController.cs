namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Rankings;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel;

/// <summary>How the rankings of an event have ended for the player, and what his places bring.</summary>
public sealed class EventRankResultsController : Content<string>
{
    readonly ScrollList<EventRewardInformation> eventRewardData;

    public EventRankResultsController() => AddChildren(eventRewardData = new(new VerticalLayout { Spacing = 8, Padding = 12 })
    {
        KeyOf = board => board.LeaderboardType,
        Rows =
        {
            {
                () => new FinalRankingItemController(),
                (row, board) => row.Load(board.EventDefinition, board.LeaderboardsTiersKey, board.LeaderboardType)
            },
        },
    });

    public override void Load(string eventKey) => eventRewardData.Items = DefinitionSystem.Instance.GetEventDefinition(eventKey) is { } contest
        ? [.. LeaderboardFullscreenController.ListEventBoards(contest).Select(board => new EventRewardInformation(contest, board.Type, board.Tiers))]
        : [];
}

/// <summary>A place in a ranking that is over, with the best of what it brings.</summary>
public sealed class FinalRankingItemController : Element
{
    const int MostRewards = 3;

    readonly Label titleText, rankText, noRankRewardsContent;
    readonly RewardTiles rewardsContent;
    string leaderboardsTiersKey = "";

    // Answers about what the row showed before are void.
    int loads;

    public FinalRankingItemController()
    {
        Height = 164;
        Object.Add(new Image(Plates.Card) { TakesPointer = false });
        AddChildren(
            titleText = new Label { Place = Place.FillTop, Position = new(0, -12), Size = new(-40, 30) },
            rankText = new Label
            {
                Place = Place.BottomLeft, Position = new(16, 22), Size = new(130, 90), Align = Anchor.Center, FontSize = 60, Colour = Palette.Amber,
            },
            noRankRewardsContent = new Paragraph(Phrase.Key("FINAL_RANK_NONE"), TextKind.Value)
            {
                Place = Place.FillBottom, Position = new(72, 24), Size = new(-176, 84),
            },
            rewardsContent = new RewardTiles { Place = Place.FillBottom, Position = new(72, 24), Size = new(-176, 92) });
    }

    public void Load(EventDefinition contest, string tiersKey, LeaderboardType type)
    {
        Begin(tiersKey, type);
        var asked = loads;
        LeaderboardFullscreenController.GetLeaderboardEventEntityInfo(type, contest, (entity, error) =>
        {
            if (IsAlive && asked == loads)
                LeaderboardEntity(entity, error);
        });
    }

    /// <summary>The player's place has come, or that he has none.</summary>
    public void LeaderboardEntity(LeaderboardEntity? entity, Error error)
    {
        var isRanked = error == Error.NONE && entity is not null;
        noRankRewardsContent.Active = !isRanked;
        var rank = isRanked ? entity!.Rank ?? 0 : 0;
        rankText.Value = isRanked ? $"{rank}" : "000";
        if (DefinitionSystem.Instance.Tables.LeaderboardsTiers.Find(leaderboardsTiersKey)?.Find(rank) is { } tier)
            rewardsContent.LoadRank(tier.Reward, MostRewards);
    }

    /// <summary>Shows a ranking of which nothing is known yet.</summary>
    public void Begin(string tiersKey, LeaderboardType type)
    {
        loads++;
        leaderboardsTiersKey = tiersKey;
        noRankRewardsContent.Active = false;
        rewardsContent.Clear();
        rankText.Value = "000";
        titleText.Phrase = Phrase.Key(type switch
        {
            LeaderboardType.Guild => "YOUR_GUILD_RANK_REWARDS_TEXT",
            LeaderboardType.Ally => "YOUR_GUILD_ALLY_RANK_REWARDS_TEXT",
            _ => "YOUR_RANK_REWARDS_TEXT",
        });
    }
}

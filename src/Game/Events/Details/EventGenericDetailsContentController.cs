namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Rankings;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>What waits in an event in which the player can't take part yet, and what it takes.</summary>
public sealed class EventGenericDetailsContentController : Content<string>
{
    readonly EventPage page;
    readonly VerticalLayout rewardsContainer;

    public EventGenericDetailsContentController() => AddChildren(page = new EventPage
    {
        Children = [new SectionTitle(Phrase.Key("EVENTS_TOP_REWARDS")), rewardsContainer = new VerticalLayout { Spacing = 8 }],
    });

    public override void Load(string eventKey)
    {
        if (DefinitionSystem.Instance.GetEventDefinition(eventKey) is not { } contest)
            return;
        page.Load(contest);
        foreach (var old in rewardsContainer.Object.Children.ToArray())
            old.Destroy();
        LoadLastMilestoneReward(eventKey);
        LoadLeaderboardTopReward(contest);
    }

    void LoadLastMilestoneReward(string eventKey)
    {
        if (DefinitionSystem.Instance.GetEventMilestoneDefinitionByType(eventKey).LastOrDefault() is not { } last)
            return;
        var item = new EventTopMilestoneRewardItemController();
        rewardsContainer.AddChildren(item);
        item.Load(last);
    }

    void LoadLeaderboardTopReward(EventDefinition contest)
    {
        foreach (var (type, tiers) in LeaderboardFullscreenController.ListEventBoards(contest))
        {
            if (DefinitionSystem.Instance.Tables.LeaderboardsTiers.Find(tiers)?.Tiers.MinBy(tier => tier.RankMin) is not { } best)
                continue;
            var (header, item) = (new RankRewardHeaderController(), new RankRewardItemController());
            rewardsContainer.AddChildren(header, item);
            header.Load(type);
            item.Load(best);
        }
    }
}

/// <summary>The last milestone of an event with its reward.</summary>
public sealed class EventTopMilestoneRewardItemController : ReadingLine
{
    readonly EventMilestoneIndicatorController rankImage;
    readonly RewardLine rewards;

    public EventTopMilestoneRewardItemController()
    {
        (Height, Padding, Spacing) = (128, new Edges(20, 0), 20);
        Object.Add(new Image(Plates.Card) { TakesPointer = false });
        AddChildren(rankImage = new EventMilestoneIndicatorController(84), rewards = new RewardLine { TileSize = 96, Height = 96 });
    }

    public void Load(EventMilestoneDefinition milestone)
    {
        rankImage.Load(milestone.Milestone, achieved: true);
        rewards.Load(milestone.ActivityReward, times: PlayerSystem.Instance.PlayerPower.RewardScaling);
    }
}

namespace Kelvarn.Missions;

using Kelvarn.Rankings;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Where the player stands in the rankings of an event, and what their ranks bring.</summary>
public sealed class EventRankRewardsContentController : Content<string>
{
    readonly RankRewardList list = new();

    public EventRankRewardsContentController() => AddChildren(list);

    public override void Load(string eventKey)
    {
        if (DefinitionSystem.Instance.GetEventDefinition(eventKey) is { } contest)
            list.LoadEvent(contest);
    }
}

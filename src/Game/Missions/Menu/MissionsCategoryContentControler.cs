namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The player's goals as three plain tiles, each with what waits in it.</summary>
public sealed class MissionsCategoryContentControler : Content
{
    readonly VerticalLayout categoryContainer;

    public MissionsCategoryContentControler() =>
        AddChildren(categoryContainer = new VerticalLayout { Place = Place.FillTop, Padding = 12, Spacing = 10 });

    public required MissionsFullscreenController Host { get; init; }

    public override void Load()
    {
        foreach (var tile in categoryContainer.Object.Children.ToArray())
            tile.Destroy();
        var player = PlayerSystem.Instance;
        Add("MISSIONS_DAILY_OBJECTIVES_LABEL", player.PlayerDailyMissions.UncollectedMissionCount, Host.ShowDailyMissions);
        Add("CAMPAIGNS_LABEL", player.PlayerCampaigns.TotalUnclaimed, Host.ShowCampaigns);
        Add("MISSIONS_OBJECTIVES_LABEL", player.PlayerObjectives.UncollectedObjectiveCount, Host.ShowObjectives);
    }

    void Add(string title, int waiting, Action clicked)
    {
        var tile = new ActionButton(Tone.Grey) { Name = title, Height = 76, Label = Phrase.Key(title), Clicked = clicked };
        tile.Object.Add(new BadgeController()).SetCount(waiting);
        categoryContainer.AddChildren(tile);
    }
}

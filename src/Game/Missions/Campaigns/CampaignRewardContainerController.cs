namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>What a campaign or a mission brings, as a row of tiles. One that is too long for its place is scrolled.</summary>
public sealed class CampaignRewardContainerController : Holder
{
    const float LeastSize = 54, Gap = 8;

    readonly HorizontalLayout rewards = new() { Spacing = Gap, Align = Anchor.Left };
    readonly float tileSize;
    RecipeDefinition? shown;

    public CampaignRewardContainerController(float tileSize = 92)
    {
        Height = this.tileSize = tileSize;
        AddChildren(new ScrollForMoreArrowController(
            new ScrollView { Place = Place.Fill, IsVertical = false, IsHorizontal = true, Children = [rewards] }) { Place = Place.Fill });
    }

    /// <summary>Where little is free, many tiles are smaller rather than cut off.</summary>
    public float Room { private get; init; } = float.PositiveInfinity;

    public void Load(RecipeDefinition? recipe)
    {
        if (shown == recipe)
            return;
        shown = recipe;
        foreach (var old in rewards.Object.Children.ToArray())
            old.Destroy();
        var count = recipe?.Output.Count ?? 0;
        var size = Math.Clamp((Room + Gap) / Math.Max(count, 1) - Gap, LeastSize, tileSize);
        foreach (var component in recipe?.Output ?? [])
        {
            var tile = new RewardItemUI { Size = new(size), CountSize = 20 };
            rewards.AddChildren(tile);
            tile.Load(component);
        }
    }
}

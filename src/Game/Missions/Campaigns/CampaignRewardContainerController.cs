namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>What a campaign or a mission brings, as a row of tiles. One that is too long for its place is scrolled.</summary>
public sealed class CampaignRewardContainerController : Holder
{
    const float TileSize = 92;

    readonly HorizontalLayout rewards = new() { Spacing = 8, Align = Anchor.Left };
    RecipeDefinition? shown;

    public CampaignRewardContainerController()
    {
        Height = TileSize;
        AddChildren(new ScrollForMoreArrowController(
            new ScrollView { Place = Place.Fill, IsVertical = false, IsHorizontal = true, Children = [rewards] }) { Place = Place.Fill });
    }

    public void Load(RecipeDefinition? recipe)
    {
        if (shown == recipe)
            return;
        shown = recipe;
        foreach (var old in rewards.Object.Children.ToArray())
            old.Destroy();
        foreach (var component in recipe?.Output ?? [])
        {
            var tile = new RewardItemUI { Size = new(TileSize), CountSize = 20 };
            rewards.AddChildren(tile);
            tile.Load(component);
        }
    }
}

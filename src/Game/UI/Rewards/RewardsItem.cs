namespace Kelvarn.UI;

using Kelvarn.Crates.Serialization;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>Something won: a large tile, with how near a hero has come when it is a blueprint of his.</summary>
public sealed class RewardsItem : Element
{
    const float ShowAnimationTime = 0.3f;

    readonly Group container;
    readonly RewardItemUI itemUI;
    readonly Image factionStripe;
    readonly BlueprintBar blueprints;
    CrateRewardItem? shown;

    public RewardsItem()
    {
        container = Object.Add(new Group());
        AddChildren(
            itemUI = new RewardItemUI { Inset = 0, HasName = true },
            factionStripe = new Image { Place = Place.FillTop, Height = 6, Cut = new(6, 0), TakesPointer = false, Active = false },
            blueprints = new BlueprintBar { Place = Place.FillTop, Position = new(0, -10), Size = new(-16, 22), Active = false });
    }

    /// <summary>Its place in the list.</summary>
    public int Index { get; set; }

    public void Load(CrateRewardItem reward)
    {
        Name = reward.RewardItem;
        shown = reward;
        itemUI.Load(reward);
        var hero = reward.RewardType == CrateRewardItem.InventoryType
            ? DefinitionSystem.Instance.Tables.Heroes.ByBlueprint.Find(reward.RewardItem)
            : null;
        blueprints.Active = factionStripe.Active = hero is not null;
        if (hero is null)
            return;
        blueprints.Load(hero);
        factionStripe.Colour = Colour.Hex(
            DefinitionSystem.Instance.GetFactionDefinition(hero.Faction)?.Color.TrimStart('#') ?? "B9B4A4");
    }

    /// <summary>It comes in, and its number counts up.</summary>
    public void ShowAnimation(Action? onComplete)
    {
        itemUI.ShowItemFX();
        itemUI.CountUp(shown?.Quantity ?? 0, ShowAnimationTime * 2);
        Tweens.Value(this, 0, 1, ShowAnimationTime, opacity => container.Opacity = opacity).Completed = onComplete;
    }

    /// <summary>It comes in, and is heard, when the player gets to see it.</summary>
    public void RevealWhenSeen() => Object.Add(new RewardAnimationController
    {
        Hide = Hide,
        Reveal = () =>
        {
            shown?.PlaySound();
            ShowAnimation(null);
        },
    });

    public void SetVisible() => container.Opacity = 1;

    public void Hide() => container.Opacity = 0;
}

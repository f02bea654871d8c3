namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Store;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// A tile that shows what the player gets or has: its picture and how many, and its name where there is room for one. A tap on a
/// reward tells more about it.
/// <code>
/// new RewardItemUI { Size = new(132), HasName = true }.Load(recipe.Output[0], 1);
/// </code>
/// </summary>
public sealed class RewardItemUI : Button
{
    const float NameHeight = 30;

    readonly Image plate;
    readonly InventoryItemImageController picture;
    readonly Image glow;
    readonly Photo factionIcon;
    readonly Label count;
    readonly Label name;
    string id = "";

    /// <summary>What a single one holds, such as "5K" or "15m"; empty for what is counted itself.</summary>
    string worth = "";

    public RewardItemUI()
    {
        Size = new(116);
        plate = Object.Add(new Image(Plates.Stage));
        Object.Add(new ButtonSFXController());
        AddChildren(
            glow = new Image(Glow.White) { Inset = 4, Active = false, TakesPointer = false },
            picture = new InventoryItemImageController { Inset = 4 },
            factionIcon = new Photo { Place = Place.TopLeft, Position = new(7, -7), Size = new(22), Active = false, TakesPointer = false },
            count = new Label
            {
                Name = "Count",
                Place = Place.FillBottom,
                Position = new(0, 2),
                Size = new(-16, 30),
                Align = Anchor.Right,
                FontSize = 24,
                Colour = Colour.White,
                HasEdge = true,
            },
            name = new Label("", TextKind.Caption)
            {
                Name = "Name",
                Place = Place.FillBottom,
                Position = new(0, 2),
                Size = new(-10, NameHeight - 4),
                Align = Anchor.Center,
                HasEdge = true,
                Active = false,
            });
        Clicked = OnClick;
    }

    /// <summary>Its name stands at its foot.</summary>
    public bool HasName
    {
        init
        {
            name.Active = value;
            picture.Inset = new Edges(4, 4, 4, value ? NameHeight : 4);
            count.Position = new(0, value ? NameHeight - 2 : 2);
        }
    }

    /// <summary>The picture stands on something of its own.</summary>
    public bool IsBare
    {
        private get;
        init
        {
            field = value;
            plate.Sprite = null;
            plate.Colour = value ? Colour.Clear : Colour.White;
        }
    }

    /// <summary>Whether a number stands beside a single thing.</summary>
    public bool CountsOne { private get; init; } = true;

    public float CountSize
    {
        set => (count.FontSize, count.Height) = (value, value * 1.3f);
    }

    /// <summary>What a tap tells about; nothing where the screen around it has its own answer.</summary>
    public RewardItemInspectorPopupData? Inspected { get; private set; }

    /// <summary>The key of what something is called.</summary>
    public static string GetDisplayInfo(string id, string type) => RewardLooks.NameOf(id, type);

    public void Load(RecipeComponent recipeComponent, long multiplier = 1)
    {
        var reward = recipeComponent with { Count = recipeComponent.Count * multiplier };
        Fill(reward.Id, reward.Type, reward.Count);
        Inspected = new(reward);
    }

    public void Load(CrateRewardItem crateRewardItem)
    {
        Fill(crateRewardItem.RewardItem, crateRewardItem.RewardType, crateRewardItem.Quantity);
        Inspected = new(crateRewardItem);
    }

    public void Load(InventoryItemInfo inventoryItemInfo)
    {
        Inspected = null;
        Fill(inventoryItemInfo.ItemDefinition?.ItemKey ?? "", RecipeComponent.Key_type_item, inventoryItemInfo.Item?.Count);
    }

    /// <summary>With how many of it the player has.</summary>
    public void LoadHeroPart(HeroPartDefinition partDefinition) => Fill(
        partDefinition.Key,
        RecipeComponent.Key_type_hero_part,
        PlayerSystem.Instance.PlayerHeroParts.GetAvailableHeroPartsCount(partDefinition.Key));

    /// <summary>Tells more about what the player has tapped.</summary>
    public static void Inspect(RewardItemInspectorPopupData data, SceneObject tapped)
    {
        if (DefinitionSystem.Instance.Tables.HeroParts.Find(data.CrateRewardItem?.RewardItem ?? data.Recipe?.Id ?? "") is { } part)
            PopupSystem.Instance.ShowCustomPopup(new PartInspectorTooltipController(), part);
        else
            PopupSystem.Instance.ShowCustomPopup(
                new RewardItemInspectorPopupController(), data with { ArrowPosition = new(tapped.Position.X, tapped.Position.Y) });
    }

    public void SetCount(long amount) => count.Value = Amount(worth, amount);

    /// <summary>Its number grows until it is all there. Nobody wins nothing, so it begins with one.</summary>
    public void CountUp(long amount, float time) => Tweens.Value(this, Math.Min(1, amount), amount, time, shown => SetCount((long)shown));

    /// <summary>Its number isn't told yet.</summary>
    public void HideCount() => count.Value = "";

    /// <summary>How many there are, and before that what each one holds.</summary>
    public static string Amount(string worth, long amount)
    {
        var number = $"x<color=#{UserInterfaceUtility.Color32ToHex(Palette.Amber)}>{StringUtility.FancyFormatCompact(amount)}</color>";
        return worth.Length == 0 ? number : amount == 1 ? worth : $"{worth} {number}";
    }

    /// <summary>What one of a thing holds: how much oil, how much time. Empty when it is only itself.</summary>
    public static string Worth(string item, string type) =>
        type == RecipeComponent.Key_type_item && DefinitionSystem.Instance.Tables.InventoryItems.Find(item) is { Value: > 1 } holder
            ? holder.GetValueText()
            : "";

    public void SetGlowColor(Colour colour) => (glow.Colour, glow.Active) = (colour, true);

    /// <summary>Lets the eye fall on it.</summary>
    public void ShowItemFX()
    {
        Tweens.Cancel(picture);
        Tweens.Value(picture, 1.35f, 1, 0.35f, scale => picture.Scale = new(scale));
        picture.ShowDogtagFX();
    }

    public void Show(bool value) => Active = value;

    /// <summary>Leaves the tile empty.</summary>
    public void Clear()
    {
        (id, Inspected, picture.Active, factionIcon.Active) = ("", null, false, false);
        if (!IsBare)
            plate.Sprite = Plates.Stage;
        count.Value = name.Value = "";
    }

    void Fill(string item, string type, long? amount)
    {
        (id, Name, picture.Active) = (item, item, item.Length > 0);
        worth = Worth(item, type);
        if (item.Length > 0)
        {
            picture.Load(item, type);
            if (!IsBare)
                plate.Sprite = RewardLooks.GroundOf(item, type);
            name.Phrase = Phrase.Key(RewardLooks.NameOf(item, type));
        }
        ShowFaction(type == RecipeComponent.Key_type_hero_part ? DefinitionSystem.Instance.Tables.HeroParts.Find(item)?.Faction : null);
        if (amount is { } shown && (CountsOne || shown != 1 || worth.Length > 0))
            SetCount(shown);
        else
            count.Value = "";
    }

    /// <summary>The heroes of each faction have parts of their own, which are called and look alike.</summary>
    void ShowFaction(string? key)
    {
        var faction = DefinitionSystem.Instance.Tables.Factions.Find(key ?? "");
        factionIcon.Active = faction is not null;
        if (faction is not null)
            factionIcon.Load(AssetLoadMethod.AsyncLoad, (place, show) => Faction.GetSprite(faction.Icon, place, tinteable: true, show));
    }

    new void OnClick()
    {
        if (Inspected is { } data)
            Inspect(data, Object);
    }
}

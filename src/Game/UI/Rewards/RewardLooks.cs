namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>What players can win, by its kind: what it is called, what it looks like, what there is to say about it.</summary>
static class RewardLooks
{
    static readonly Plate
        gold = Ground("8E6C36", "4A3618"), green = Ground("5B8048", "2C4324"), violet = Ground("7B62A6", "3C2F58"), blue = Ground("4E7CA8", "263F58");

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    /// <summary>The key of its name; its own id when nobody knows it.</summary>
    public static string NameOf(string id, string type) => type switch
    {
        RecipeComponent.Key_type_item => Definitions.GetInventoryItemDefinition(id)?.LocalizationKey,
        RecipeComponent.Key_type_hero_part => Definitions.GetHeroPartsDefinition(id)?.LocalizationKey,
        RecipeComponent.Key_type_troop => TroopOf(id)?.LocalizedName,
        CrateRewardItem.HeroType => Definitions.GetHeroDefinition(id)?.LocalizationKey,
        _ when IsCrate(type) => Definitions.GetRewardBundleDefinition(id)?.LocalizationKey,
        _ => Unknown<string>(type),
    } ?? id;

    /// <summary>The key of what is said about it; nothing when nothing is.</summary>
    public static string? DescriptionOf(string id, string type) => type switch
    {
        RecipeComponent.Key_type_item => Definitions.GetInventoryItemDefinition(id)?.DescriptionLocalizationKey,
        InventoryItemDefinition.SpeedUp => "SPEEDUP_TOOLTIP_TEXT",
        RecipeComponent.Key_type_hero_part => Definitions.GetHeroPartsDefinition(id)?.RarityLocalizationString,
        RecipeComponent.Key_type_troop => TroopOf(id)?.DescriptionLocalizationKey,
        CrateRewardItem.HeroType => Definitions.GetHeroDefinition(id)?.TargetingTypeLocalizationKey,
        _ when IsCrate(type) => Definitions.GetRewardBundleDefinition(id)?.LocalizationKey,
        _ => Unknown<string>(type),
    };

    /// <summary>
    /// On what it lies: from afar one tells gold, time and dog tags by their colour, and how rare a part of heroes is. Common goods lie
    /// on steel.
    /// </summary>
    public static Plate GroundOf(string id, string type) => type switch
    {
        RecipeComponent.Key_type_item => Definitions.Tables.InventoryItems.Find(id)?.ItemType switch
        {
            InventoryItemDefinition.TuningTypeHardCurrency => gold,
            InventoryItemDefinition.SpeedUp => green,
            InventoryItemDefinition.Blueprint or InventoryItemDefinition.VIPActivationTime or InventoryItemDefinition.VIPPointPack => violet,
            InventoryItemDefinition.XPBoost or InventoryItemDefinition.Shield => blue,
            _ => Plates.Stage,
        },
        RecipeComponent.Key_type_hero_part when Definitions.GetHeroPartsDefinition(id) is { } part =>
            EquipmentPartController.PlateOf(part.Rarity),
        _ when IsCrate(type) => gold,
        _ => Plates.Stage,
    };

    /// <summary>Shows it; what nobody knows leaves the picture as it is.</summary>
    public static void ShowReward(this Image picture, string id, string type)
    {
        Func<int, Action<Sprite?>, AssetId>? ask = type switch
        {
            RecipeComponent.Key_type_item when Definitions.GetInventoryItemDefinition(id) is { } item =>
                (place, show) => InventoryAsset.GetInventoryItemSprite(item.IconId, place, show),
            RecipeComponent.Key_type_hero_part when Definitions.GetHeroPartsDefinition(id) is { } part =>
                (place, show) => HeroAsset.GetHeroPartSprite(part.AssetName, place, show),
            RecipeComponent.Key_type_troop when TroopOf(id) is { } troop =>
                (place, show) => UnitAsset.GetTroopVehicleSprite(troop.TroopAsset, place, show),
            CrateRewardItem.HeroType when Definitions.GetHeroDefinition(id) is { } hero =>
                (place, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, place, show),
            _ when IsCrate(type) && Definitions.GetRewardBundleDefinition(id) is { } crate =>
                (place, show) => CrateAsset.GetCrateSprite(crate.CratePrefab, place, show),
            _ => null,
        };
        if (ask is not null)
            picture.Load(AssetLoadMethod.Preload, ask);
    }

    static Plate Ground(string top, string bottom) => new() { Top = Colour.Hex(top), Bottom = Colour.Hex(bottom), Edge = Palette.Edge };

    public static bool IsCrate(string type) => type is RecipeComponent.Key_type_crate or RecipeComponent.Key_type_open_crate
        or RecipeComponent.Key_guild_gift;

    static T? Unknown<T>(string type) where T : class
    {
        Log.Error($"component type: {type} not handled");
        return null;
    }

    /// <summary>A contract is named by troop, level and tier, parted by "_".</summary>
    static TroopDefinition? TroopOf(string contract) =>
        Definitions.GetTroopDefinition(contract.Split('_') is [var troop, _, _] ? troop : "");
}

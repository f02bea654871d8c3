namespace Kelvarn.Troops;

using System.Globalization;
using Kelvarn.Battle;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>
/// Fills in what there is to say about a troop. Whoever shows one makes the parts that he has room for and hands them over:
/// <code>
/// troopDetails = Object.Add(new TroopDetailsHelperController { NameText = name, HealthText = health });
/// ...
/// troopDetails.Load("Guardian", level: 8, tier: 2);
/// </code>
/// </summary>
public sealed class TroopDetailsHelperController : Component
{
    readonly List<RPSIconController> rpsIconControllers = [];

    public Image? TroopImage { get; init; }

    public Image? VehicleImage { get; init; }

    /// <summary>Where it is narrow, whoever fights on foot is seen without his comrades, and so larger.</summary>
    public bool IsNarrow { get; set; }

    public Label? TroopLevelText { get; init; }

    public Label? NameText { get; init; }

    public Label? DescriptionText { get; init; }

    /// <summary>Where it stands in a line-up.</summary>
    public Label? TypeText { get; init; }

    /// <summary>Whom it shoots at first.</summary>
    public Label? TargetingText { get; init; }

    public Label? HealthText { get; init; }

    public Label? DamageText { get; init; }

    public Label? DPSText { get; init; }

    public Label? CritValueText { get; init; }

    public Label? CritChanceText { get; init; }

    public Label? AttackSpeedText { get; init; }

    /// <summary>What it is good for, as a sign.</summary>
    public RPSIconController? ClassIcon { get; init; }

    /// <summary>A row for the signs of all that it counts as.</summary>
    public Element? RpsTagsContent { get; init; }

    /// <summary>Whether the screen waits for the pictures, or opens without.</summary>
    public AssetLoadMethod LoadMethod { get; init; } = AssetLoadMethod.AsyncLoad;

    /// <summary>The troop fights against the player.</summary>
    public bool IsEnemy { get; set; }

    public string TroopKey { get; private set; } = "";

    public int Level { get; private set; }

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    public void Load(string troopKey, int levelParameter, int tierParameter)
    {
        (TroopKey, Level) = (troopKey, levelParameter);
        if (Definitions.GetTroopDefinition(troopKey) is not { } troop)
            return;
        NameText?.Phrase = Phrase.Key(troop.LocalizedName);
        DescriptionText?.Phrase = Phrase.Key(troop.DescriptionLocalizationKey);
        TroopLevelText?.Value = StringUtility.FancyFormat(levelParameter);
        TypeText?.Phrase = Phrase.Key($"SLOT_TYPE_{troop.BattleSlotType.ToUpperInvariant()}");
        TargetingText?.Phrase = Phrase.Key($"TARGETING_{troop.TargetingType.ToUpperInvariant()}");
        if (HealthText is not null || DamageText is not null || DPSText is not null || AttackSpeedText is not null
            || CritValueText is not null || CritChanceText is not null)
            ShowStats(TroopStats.GetTroopStats(troop, levelParameter, tierParameter));
        Show(TroopImage, (id, show) => UnitAsset.GetUnitThumbnail(troop.TroopAsset, id, show));
        Show(VehicleImage, (id, show) =>
        {
            Action<Sprite?> paint = picture => show(IsEnemy ? EnemyPaint.On(picture) : picture);
            return IsNarrow
                ? UnitAsset.GetSingleTroopSprite(troop.TroopAsset, id, paint)
                : UnitAsset.GetTroopVehicleSprite(troop.TroopAsset, id, paint);
        });
        if (Definitions.GetRPSTypeDefinition(troop.ClassInternal) is { } type)
            ClassIcon?.Load(type, ClassIcon.Height, unlocked: true, active: true);
        if (RpsTagsContent is { } row)
            ShowTags(row, troop.RPSTags);
    }

    /// <summary>Explains who is strong against whom.</summary>
    public void OnRPSInfoClick() => PopupSystem.Instance.ShowCustomPopup(new RPSInfoPopup());

    void ShowStats(TroopStats stats)
    {
        HealthText?.Value = Write(stats.TroopHitPoints);
        DamageText?.Value = Write(stats.Damage);
        DPSText?.Value = Write(stats.TroopDPS);
        CritValueText?.Value = $"{Write((stats.CriticalDamageModifier - 1) * 100)}%";
        CritChanceText?.Value = $"{Write(stats.CriticalChance * 100)}%";
        AttackSpeedText?.Value = Write(stats.TroopFireRate);
    }

    // Tenths of thousandths are the computer's, not the troop's.
    static string Write(float number) => Math.Round(number, 2).ToString("#,0.##", CultureInfo.CurrentCulture);

    void Show(Image? image, Func<int, Action<Sprite?>, AssetId> ask) => image?.Load(LoadMethod, ask);

    void ShowTags(Element row, IReadOnlyList<string> tags)
    {
        var types = tags.Select(tag => Definitions.GetRPSTypeDefinition(tag)).OfType<RPSTypeDefinition>().ToList();
        RPSIcons.Show(row, rpsIconControllers, types.Select(type => (type, true, true)));
    }
}

/// <summary>A row of signs that is filled again and again.</summary>
static class RPSIcons
{
    const float Margin = 6;

    /// <param name="icons">Those that there are already. They stay for the next time, hidden where there are fewer.</param>
    /// <returns>How many are shown.</returns>
    public static int Show(
        Element row, List<RPSIconController> icons, IEnumerable<(RPSTypeDefinition Type, bool Unlocked, bool Active)> types)
    {
        var count = 0;
        foreach (var (type, unlocked, active) in types)
        {
            if (count == icons.Count)
            {
                icons.Add(new RPSIconController());
                row.AddChildren(icons[count]);
            }
            icons[count].Active = true;
            icons[count++].Load(type, row.Height - Margin, unlocked, active);
        }
        foreach (var icon in icons.Skip(count))
            icon.Active = false;
        return count;
    }
}

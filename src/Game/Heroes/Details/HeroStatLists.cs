namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A number of a hero and what it means.</summary>
public sealed record HeroStatItem(string Icon, Phrase Name, string AmountText, Phrase Description)
{
    public static IReadOnlyList<HeroStatItem> Of(HeroStats stats)
    {
        var (damage, spread) = (stats.BonusDamage + stats.BaseDamage, stats.BaseDamage * stats.DamageSpread);
        return
        [
            Item("health", "STAT_HEALTH", Whole(stats.MaxHeroHitPoints)),
            Item("damage", "STAT_DAMAGE", $"{Whole(Math.Max(0, damage - spread))} - {Whole(damage + spread)}"),
            Item("explosion", "STAT_DPS", Whole(stats.Damage * stats.HeroFireRate)),
            Item("speed", "STAT_ATTACK_SPEED", Fine(stats.HeroFireRate)),
            Item("target", "STAT_CRIT_CHANCE", Fine(stats.CriticalChance * 100) + "%"),
            Item("attack", "STAT_CRIT_DAMAGE", Fine((stats.CriticalDamageModifier - 1) * 100) + "%"),
        ];

        static HeroStatItem Item(string icon, string key, string amount) =>
            new(icon, Phrase.Key(key), amount, Phrase.Key($"{key}_DESCRIPTION"));

        static string Whole(float value) => MathF.Round(value).ToString("#,0");

        static string Fine(float value) => Math.Round((double)value, 2).ToString("0.##");
    }
}

/// <summary>Something that a hero can do.</summary>
public sealed record HeroSkillItem(string Icon, Phrase Name, Phrase Description)
{
    public static IReadOnlyList<HeroSkillItem> Of(HeroOverview hero)
    {
        List<HeroSkillItem> skills =
        [
            new("target", Phrase.Key("STAT_TARGETING_TYPE"), Phrase.Key(hero.Hero.TargetingTypeLocalizationKey)),
            new("bullet", Phrase.Key("STAT_DAMAGE_TYPE"), Phrase.Key(hero.Hero.DamageTypeLocalizationKey)),
        ];
        if (hero.Ability is { } ability)
        {
            skills.Add(new(
                HeroAbilityRow.SignOf(ability), Phrase.Key(ability.LocalizationKey), AbilitySentence.Of(ability, hero.Stats)));
            var effects = ability.EffectLocalizationKeys.Select(key => Localization.Get(key));
            skills.Add(new("star", Phrase.Key("STAT_ABILITY_TYPE"), string.Join(", ", effects)));
        }
        return skills;
    }
}

/// <summary>One of the rows that explain a hero. Every second one is darker.</summary>
sealed class HeroExplanationRow : ReadingLine
{
    public HeroExplanationRow(int index, string icon, Phrase name, string amount, Phrase description)
    {
        (Padding, Spacing) = (new Edges(16, 12), 14);
        Object.Add(new Image { Colour = Palette.Shade(index % 2 == 1 ? 28 : 0), TakesPointer = false });
        AddChildren(
            new Sign(icon, 34),
            new VerticalLayout
            {
                Grow = new(1, 0),
                Spacing = 2,
                Children = [new Label(name, TextKind.Button), new Paragraph(description) { IsQuiet = true }],
            },
            new Label(amount, TextKind.Title) { Colour = Palette.Amber, Align = Anchor.Right, Active = amount.Length > 0 });
    }
}

/// <summary>A page of such rows, made once.</summary>
public abstract class HeroExplanations : Content<string>
{
    readonly VerticalLayout rows;

    protected HeroExplanations() => AddChildren(new ScrollView { Place = Place.Fill, Children = [rows = new VerticalLayout()] });

    public override void Load(string payload)
    {
        if (rows.Object.Children.Count > 0 || HeroOverview.Of(payload) is not { } hero)
            return;
        foreach (var (index, (icon, name, amount, description)) in Explain(hero).Index())
            rows.AddChildren(new HeroExplanationRow(index, icon, name, amount, description));
    }

    protected abstract IEnumerable<(string Icon, Phrase Name, string Amount, Phrase Description)> Explain(HeroOverview hero);
}

public sealed class HeroStatListController : HeroExplanations
{
    protected override IEnumerable<(string Icon, Phrase Name, string Amount, Phrase Description)> Explain(HeroOverview hero) =>
        HeroStatItem.Of(hero.Owned is null ? BeforeHeComes(hero) : hero.Stats)
            .Select(stat => (stat.Icon, stat.Name, stat.AmountText, stat.Description));

    /// <summary>He comes with a tier, and until then he stands one below it, if there is one.</summary>
    static HeroStats BeforeHeComes(HeroOverview shown)
    {
        var (tables, hero) = (DefinitionSystem.Instance.Tables, shown.Hero);
        return tables.HeroTiers.Find($"{hero.TierType}_{hero.TierStart - 1}") is { } tier
            ? HeroStats.GetHeroStats(
                tables, 1, hero, tables.HeroLevels.Get($"{hero.Key}_1")!, tier,
                tables.HeroCollections.Get($"{hero.CollectionType}_1")!, null, new Dictionary<string, float>())
            : shown.Stats;
    }
}

public sealed class HeroSkillsListController : HeroExplanations
{
    protected override IEnumerable<(string Icon, Phrase Name, string Amount, Phrase Description)> Explain(HeroOverview hero) =>
        HeroSkillItem.Of(hero).Select(skill => (skill.Icon, skill.Name, "", skill.Description));
}

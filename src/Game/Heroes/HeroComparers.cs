namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Systems;

// The orders in which screens list heroes, by the keys of their definitions. Whoever the player has comes before those whom he
// lacks, and whoever can't fight after those who can.

/// <summary>The strongest first.</summary>
/// <param name="favorIdleHeroes">Those who have time go before the others.</param>
public sealed class HeroPowerComparer(bool favorIdleHeroes) : IComparer<string>
{
    // Power takes long to compute, and a sort asks for it again and again.
    readonly Dictionary<string, int> powers = [];

    public int Compare(string? x, string? y) =>
        HeroOrder.OwnedThen(x, y, favorIdleHeroes, (a, b) => GetPower(b).CompareTo(GetPower(a)));

    int GetPower(PlayerHeroData hero)
    {
        if (!powers.TryGetValue(hero.InstanceId, out var power))
            powers.Add(hero.InstanceId, power = HeroStats.GetHeroStats(hero).HeroPower);
        return power;
    }
}

/// <summary>The highest level first.</summary>
public sealed class HeroLevelComparer(bool favorIdleHeroes) : IComparer<string>
{
    public int Compare(string? x, string? y) =>
        HeroOrder.OwnedThen(x, y, favorIdleHeroes, (a, b) => b.Level.CompareTo(a.Level));
}

/// <summary>The highest tier first; of those whom the player lacks, the one that they begin with.</summary>
public sealed class HeroTierComparer(bool favorIdleHeroes) : IComparer<string>
{
    public int Compare(string? x, string? y) => HeroOrder.Find(x) is null && HeroOrder.Find(y) is null
        ? (HeroOrder.Define(y)?.TierStart ?? 0).CompareTo(HeroOrder.Define(x)?.TierStart ?? 0)
        : HeroOrder.OwnedThen(x, y, favorIdleHeroes, (a, b) => b.Tier.CompareTo(a.Tier));
}

/// <summary>The healthiest first, those under repair last.</summary>
public sealed class HeroHealthComparer(bool favorIdleHeroes) : IComparer<string>
{
    public int Compare(string? x, string? y)
    {
        if (HeroOrder.Find(x) is not { } a || HeroOrder.Find(y) is not { } b)
            return HeroOrder.OwnedFirst(x, y);
        return HeroOrder.First(favorIdleHeroes ? HeroOrder.IdleFirst(a, b) : 0, GetHealth(b).CompareTo(GetHealth(a)));
    }

    static float GetHealth(PlayerHeroData hero) => hero.NormalizedHP - (hero.State == HeroState.Repairing ? 1 : 0);
}

/// <summary>Those whom the player lacks first, beginning with those for whom he has gathered most.</summary>
public sealed class HeroBlueprintComparer : IComparer<string>
{
    public int Compare(string? x, string? y) => HeroOrder.Find(x) is null && HeroOrder.Find(y) is null
        ? GetShare(y).CompareTo(GetShare(x))
        : -HeroOrder.OwnedFirst(x, y);

    static float GetShare(string? key) => HeroOrder.Define(key) is { } hero
        ? HeroOrder.CountBlueprints(hero) / (float)HeroPromotion.GetBlueprintsNeeded(HeroOrder.Tables, hero, 0)
        : 0;
}

/// <summary>Those who can be called first, then those who can be promoted, then the others that the player has.</summary>
public sealed class HeroUpgradeComparer : IComparer<string>
{
    public int Compare(string? x, string? y) =>
        HeroOrder.First(GetRank(y).CompareTo(GetRank(x)), HeroOrder.OwnedFirst(x, y));

    static int GetRank(string? key)
    {
        var tier = HeroOrder.Find(key)?.Tier;
        return HeroOrder.Define(key) is { } hero
            && HeroPromotion.IsReady(HeroOrder.Tables, hero, tier ?? 0, HeroOrder.CountBlueprints(hero))
            ? tier is null ? 2 : 1
            : 0;
    }
}

/// <summary>As the tables want it.</summary>
public sealed class HeroSortOrderComparer : IComparer<string>
{
    public int Compare(string? x, string? y) =>
        (HeroOrder.Define(x)?.SortOrder ?? int.MinValue).CompareTo(HeroOrder.Define(y)?.SortOrder ?? int.MinValue);
}

public sealed class HeroLevelBlueprintTierComparer : IComparer<string>
{
    readonly HeroLevelComparer level = new(favorIdleHeroes: false);
    readonly HeroBlueprintComparer blueprints = new();
    readonly HeroTierComparer tier = new(favorIdleHeroes: false);
    readonly HeroSortOrderComparer order = new();

    public int Compare(string? x, string? y) => HeroOrder.First(
        level.Compare(x, y), blueprints.Compare(x, y), tier.Compare(x, y), order.Compare(x, y));
}

public sealed class HeroTierBlueprintLevelComparer : IComparer<string>
{
    readonly HeroTierComparer tier = new(favorIdleHeroes: false);
    readonly HeroBlueprintComparer blueprints = new();
    readonly HeroLevelComparer level = new(favorIdleHeroes: false);

    public int Compare(string? x, string? y) =>
        HeroOrder.First(tier.Compare(x, y), blueprints.Compare(x, y), level.Compare(x, y));
}

/// <summary>As lessons want it.</summary>
public sealed class TutorialHeroComparer : IComparer<string>
{
    public int Compare(string? x, string? y) => HeroOrder.Find(x) is null || HeroOrder.Find(y) is null
        ? HeroOrder.OwnedFirst(x, y)
        : (HeroOrder.Define(y)?.TutorialSortOrder ?? 0).CompareTo(HeroOrder.Define(x)?.TutorialSortOrder ?? 0);
}

/// <summary>The same for heroes that are at hand.</summary>
public sealed class HeroTutorialStateComparer : IComparer<PlayerHeroData>
{
    readonly TutorialHeroComparer order = new();

    public int Compare(PlayerHeroData? x, PlayerHeroData? y) => order.Compare(x?.DefinitionKey, y?.DefinitionKey);
}

/// <summary>Who needs repair most comes first, who gets it already after them, and the healthy last.</summary>
public sealed class RepairHeroHealthComparer : IComparer<PlayerHeroData>
{
    public int Compare(PlayerHeroData? x, PlayerHeroData? y)
    {
        if (x is null || y is null)
            return (x is null).CompareTo(y is null);
        var group = GetGroup(x);
        return HeroOrder.First(
            group.CompareTo(GetGroup(y)),
            group == 1 ? y.NormalizedHP.CompareTo(x.NormalizedHP) : x.NormalizedHP.CompareTo(y.NormalizedHP),
            (x.State == HeroState.Repairing).CompareTo(y.State == HeroState.Repairing));
    }

    static int GetGroup(PlayerHeroData hero) =>
        HeroOrder.GetDamageState(hero) == HeroDamageStateDefinition.Healthy ? 2 : hero.State == HeroState.Repairing ? 1 : 0;
}

/// <summary>What brings most experience comes first.</summary>
public sealed class HeroBoostComparer : IComparer<InventoryItem>
{
    public int Compare(InventoryItem? x, InventoryItem? y) => GetValue(y).CompareTo(GetValue(x));

    static int GetValue(InventoryItem? item) => item?.GetDefinition()?.Value ?? int.MaxValue;
}

/// <summary>The rules that the orders are made of. Below 0 the first one goes first.</summary>
static class HeroOrder
{
    public static Tables Tables => DefinitionSystem.Instance.Tables;

    static PlayerSystem Player => PlayerSystem.Instance;

    public static PlayerHeroData? Find(string? key) => Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(key ?? "");

    public static HeroDefinition? Define(string? key) => Tables.Heroes.Find(key ?? "");

    public static long CountBlueprints(HeroDefinition hero) => Player.PlayerInventory.GetItemCount(hero.BlueprintId);

    public static string? GetDamageState(PlayerHeroData hero) =>
        HeroDamageStateDefinition.GetByPercent(Tables, hero.NormalizedHP)?.StateName;

    public static int First(params ReadOnlySpan<int> rules)
    {
        foreach (var rule in rules)
        {
            if (rule != 0)
                return rule;
        }
        return 0;
    }

    public static int OwnedFirst(string? x, string? y) => (Find(x) is null).CompareTo(Find(y) is null);

    public static int IdleFirst(PlayerHeroData a, PlayerHeroData b) =>
        (a.State != HeroState.Idle).CompareTo(b.State != HeroState.Idle);

    public static int OwnedThen(string? x, string? y, bool favorIdle, Comparison<PlayerHeroData> compare) =>
        Find(x) is { } a && Find(y) is { } b
            ? First(IsIncapacitated(a).CompareTo(IsIncapacitated(b)), favorIdle ? IdleFirst(a, b) : 0, compare(a, b))
            : OwnedFirst(x, y);

    static bool IsIncapacitated(PlayerHeroData hero) => GetDamageState(hero) == HeroDamageStateDefinition.Incapacitated;
}

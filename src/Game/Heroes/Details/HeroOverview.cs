namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>What the pages of a hero tell about him, whether the player has him already or could have him.</summary>
/// <param name="Owned">None while he is still to be won.</param>
public sealed record HeroOverview(HeroDefinition Hero, PlayerHeroData? Owned)
{
    HeroStats? stats;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    static PlayerSystem Player => PlayerSystem.Instance;

    public HeroStats Stats => stats ??= Owned is null ? HeroStats.GetStartingStats(Hero) : HeroStats.GetHeroStats(Owned);

    public int Level => Owned?.Level ?? 1;

    public static int HighestLevel => HeroTraining.GetHighestLevel(Tables);

    /// <summary>The stars that he wears. The last of those he begins with comes with him.</summary>
    public int Stars => Owned?.Tier ?? Hero.TierStart - 1;

    /// <summary>The experience gathered since the last level, and all that leads to the next.</summary>
    public (int Gathered, int Needed) Experience
    {
        get
        {
            var begin = EndOf(Level - 1);
            return ((Owned?.XP ?? 0) - begin, EndOf(Level) - begin);
        }
    }

    /// <summary>His set of parts.</summary>
    public HeroCollectionsDefinition? Collection => Tables.HeroCollections.Find($"{Hero.CollectionType}_{CollectionLevel}");

    public HeroCollectionsDefinition? NextCollection =>
        Tables.HeroCollections.Find($"{Hero.CollectionType}_{CollectionLevel + 1}");

    public int CollectionLevel => Owned?.Collection.Level ?? 1;

    /// <summary>Dog tags that the player has for him, and those that the next star takes, or he himself.</summary>
    public (long Owned, int Needed) Blueprints => (
        Player.PlayerInventory.GetItemCount(Hero.BlueprintId), HeroPromotion.GetBlueprintsNeeded(Tables, Hero, Owned?.Tier ?? 0));

    /// <summary>The dog tags suffice for another star, or for himself.</summary>
    public bool IsPromotable => HeroPromotion.IsReady(Tables, Hero, Owned?.Tier ?? 0, Blueprints.Owned);

    public bool HasHighestTier => HeroPromotion.GetNextTier(Tables, Hero, Owned?.Tier ?? 0) is null;

    public HeroRepair? Repair =>
        Owned is null ? null : Player.PlayerRepairQueue.RepairBaysByHeroId.GetValueOrDefault(Owned.InstanceId);

    public SpecialAbilityDefinition? Ability => Tables.SpecialAbilities.Find(Hero.SpecialAbility);

    /// <summary>Nothing when the tables have no such hero.</summary>
    public static HeroOverview? Of(string heroKey) => DefinitionSystem.Instance.GetHeroDefinition(heroKey) is { } hero
        ? new(hero, Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(heroKey))
        : null;

    static int EndOf(int level) => Tables.ExperienceLevels.Find($"{ExperienceLevelDefinition.Hero}{level}")?.XP ?? 0;
}

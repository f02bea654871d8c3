/*
 * Computes a hero's battle numbers from its hero, level, tier and collection rows, the parts in
 * its filled slots and its owner's bonuses. The overload with keys looks the rows up and hands
 * them to the other, which combines each stat across the rows, adds the parts and then applies the
 * bonuses. WithPower comes last, because damage per second and power are worked out from the
 * finished stats.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Battle;
using Kelvarn.Definitions;

/// <summary>How the numbers of a hero come about.</summary>
public sealed partial record HeroStats
{
    /// <summary>The numbers of a hero that the tables know, at a level, tier and collection that they know, too.</summary>
    public static HeroStats GetHeroStats(
        Tables tables,
        string heroKey,
        int level,
        int tier,
        int collection,
        IReadOnlyList<bool>? partList,
        float healthPercent,
        IReadOnlyDictionary<string, float> bonusData)
    {
        // Level rows are keyed by the hero, but tier and collection rows by the hero's types, so
        // heroes of one type share them: level 5 of hero "A" is row "A_5". The null-forgiving
        // marks check nothing, so callers must pass keys that exist.
        var hero = tables.Heroes.Get(heroKey)!;
        return GetHeroStats(
            tables,
            healthPercent,
            hero,
            tables.HeroLevels.Get($"{heroKey}_{level}")!,
            tables.HeroTiers.Get($"{hero.TierType}_{tier}")!,
            tables.HeroCollections.Get($"{hero.CollectionType}_{collection}")!,
            partList,
            bonusData);
    }

    /// <param name="healthPercent">The health that it has left, 0 to 1.</param>
    /// <param name="partList">Which slots of the collection are filled; nothing for none.</param>
    /// <param name="bonusData">The bonuses of the hero's owner.</param>
    public static HeroStats GetHeroStats(
        Tables tables,
        float healthPercent,
        HeroDefinition defHero,
        HeroLevelDefinition defHeroLevel,
        HeroTierDefinition defTier,
        HeroCollectionsDefinition defCollection,
        IReadOnlyList<bool>? partList,
        IReadOnlyDictionary<string, float> bonusData)
    {
        var bonuses = BattleBonuses.Find(tables, "Hero", defHero.Properties, bonusData);
        var parts = FindParts(tables, defCollection, partList ?? []);

        // Damage stays without bonuses here because Damage, BaseDamage and CriticalDamage each
        // apply their own later; applying one now would count it twice. With a hero value of 100,
        // factors of 1.2, 1 and 1.5 and parts worth 20, damage is 200 and the share without parts
        // 180.
        var damage = Raise(stat => stat.Damage);
        var partsDamage = Sum(stat => stat.Damage);
        var criticalDamageModifier = CalculateCriticalDamageModifier(
            defHero.CriticalDamage,
            defHeroLevel.CriticalDamage,
            defCollection.CriticalDamage,
            defTier.CriticalDamage,
            Sum(stat => stat.CriticalDamage));
        // The bonus has to be in before the fire rates are derived, or it would not speed up the
        // shots.
        var attackSpeed = bonuses.Apply(Raise(stat => stat.AttackSpeed), "Attack_Speed");
        // Attack speed counts in thousandths on top of the row's rate: 250 gives a factor of 1.25
        // and turns 2 shots a second into 2.5, while 0 leaves the rate as it is.
        var fireRateFactor = attackSpeed / 1000 + 1;
        var (fireRateMin, fireRateMax) = (defHero.FireRateMin * fireRateFactor, defHero.FireRateMax * fireRateFactor);
        var hitPoints = bonuses.Apply(Raise(stat => stat.HitPoints), "Health");

        // The charge values skip level, tier, collection and parts and take only bonuses. Both
        // caps use the bonus name of the value they limit, so the two are raised under the same
        // name. Starting hit points are a share of the maximum: 1000 at 0.4 gives 400.
        var stats = new HeroStats
        {
            HeroKey = defHero.Key,
            HeroLevel = defHeroLevel.HeroLevel,
            HeroTier = defTier.TierLevel,
            HeroCollectionLevel = defCollection.CollectionLevel,
            HeroParts = partList ?? [],
            RawDamage = defHero.Damage,
            Damage = bonuses.Apply(damage, "Damage"),
            BaseDamage = bonuses.Apply(damage - partsDamage, "Damage"),
            BonusDamage = partsDamage,
            DamageSpread = defHero.DamageSpread,
            HitPoints = hitPoints,
            AttackSpeed = attackSpeed,
            Speed = bonuses.Apply(Raise(stat => stat.Speed), "Speed"),
            TurnSpeed = bonuses.Apply(Raise(stat => stat.TurnSpeed), "Turn_Speed"),
            CriticalChance = bonuses.Apply(
                CalculateCriticalChance(
                    defHero.CriticalChance,
                    defHeroLevel.CriticalChance,
                    defCollection.CriticalChance,
                    defTier.CriticalChance,
                    Sum(stat => stat.CriticalChance)),
                "Critical_Chance"),
            CriticalDamageModifier = criticalDamageModifier,
            CriticalDamage = bonuses.Apply(damage * criticalDamageModifier, "Critical_Damage"),
            ChargeRequired = bonuses.Apply(defHero.ChargeRequired, "Charge_Required"),
            InitialCharge = bonuses.Apply(defHero.InitialCharge, "Initial_Charge"),
            ChargePerSec = bonuses.Apply(defHero.ChargePerSec, "Charge_Per_Sec"),
            ChargePerDamage = bonuses.Apply(defHero.ChargePerDamage, "Charge_Per_Damage"),
            ChargePerDamageMax = bonuses.Apply(HeroDefinition.ChargePerDamageMax, "Charge_Per_Damage"),
            ChargePerDamageTaken = bonuses.Apply(defHero.ChargePerDamageTaken, "Charge_Per_Damage_Taken"),
            ChargePerDamageTakenMax = bonuses.Apply(HeroDefinition.ChargePerDamageTakenMax, "Charge_Per_Damage_Taken"),
            MaxHeroHitPoints = hitPoints,
            HeroHealthPercent = healthPercent,
            HeroHitPoints = hitPoints * healthPercent,
            HeroFireRateMin = fireRateMin,
            HeroFireRateMax = fireRateMax,
            HeroFireRate = (fireRateMin + fireRateMax) * 0.5f,
        };
        return stats.WithPower(tables.GameConfig, defHero);

        float Sum(Func<UnitStrength, float> stat) => parts.Aggregate(0f, (sum, part) => sum + stat(part));

        // One selector serves all rows and parts, as they share UnitStrength; with no parts the
        // sum is 0.
        float Raise(Func<UnitStrength, float> stat) => CalculateHeroStat(
            stat(defHero), stat(defHeroLevel), stat(defCollection), stat(defTier), Sum(stat));
    }

    /// <summary>
    /// Level, collection and tier are factors, so 1 is neutral and 0 leaves only the parts. Parts
    /// are added last and are not multiplied: 50 * 2 * 1.1 * 1 + 5 = 115.
    /// </summary>
    public static float CalculateHeroStat(
        float heroValue, float heroLevelValue, float heroCollectionValue, float heroTierValue, float heroPartValue) =>
        heroValue * heroLevelValue * heroCollectionValue * heroTierValue + heroPartValue;

    /// <summary>
    /// Chances are added, not multiplied, so here 0 is the neutral value for a row.
    /// </summary>
    public static float CalculateCriticalChance(
        float heroChance, float heroLevelChance, float heroCollectionChance, float heroTierChance, float heroPartChance) =>
        heroChance + heroLevelChance + heroCollectionChance + heroTierChance + heroPartChance;

    /// <summary>
    /// The result multiplies normal damage, hence the final 1. A base of 0.5 with modifiers that
    /// sum to 0.4 gives 1.4 * 0.5 + 1 = 1.7; a base of 0 gives 1, a critical hit no stronger than a
    /// normal one.
    /// </summary>
    public static float CalculateCriticalDamageModifier(
        float criticalBaseMod, float heroLevelMod, float heroCollectionMod, float heroTierMod, float heroPartMod) =>
        (heroLevelMod + heroCollectionMod + heroTierMod + heroPartMod + 1) * criticalBaseMod + 1;

    static List<HeroPartDefinition> FindParts(Tables tables, HeroCollectionsDefinition collection, IReadOnlyList<bool> filled)
    {
        List<HeroPartDefinition> parts = [];
        // The shorter list sets the end, so surplus flags or slots are ignored.
        for (var slot = 0; slot < Math.Min(filled.Count, collection.Parts.Count); slot++)
        {
            // A filled slot whose part the table lacks adds nothing.
            if (filled[slot] && tables.HeroParts.Get(collection.Parts[slot]) is { } part)
                parts.Add(part);
        }
        return parts;
    }

    /// <summary>How often the ability is ready counts too: by the row's own charge, without bonuses.</summary>
    HeroStats WithPower(GameConfigDefinition config, HeroDefinition hero)
    {
        var dps = BattlePower.DamagePerSecond(this, HeroFireRate);
        // Estimates the charge gained from damage dealt, from time and from damage taken, where
        // hit points stand in for the damage taken.
        var charge = Scalar(GameConfigKey.charge_damage_dealt_scalar) * (hero.ChargePerDamage * dps)
            + Scalar(GameConfigKey.charge_rate_scalar) * hero.ChargePerSec
            + Scalar(GameConfigKey.charge_damage_taken_scalar) * (hero.ChargePerDamageTaken * HitPoints);
        // A hero whose ability needs no charge gets 0, which avoids the division and makes the
        // power factor below exactly 1.
        var chargePower = hero.ChargeRequired > 0 ? BattlePower.Round(charge / hero.ChargeRequired) : 0;
        return this with
        {
            HeroDPS = dps,
            HeroChargePowerMod = chargePower,
            HeroPower = BattlePower.Of(config, dps, HitPoints, Scalar(GameConfigKey.charge_scalar) * chargePower + 1),
        };

        float Scalar(GameConfigKey key) => config.Get<float>(key);
    }
}

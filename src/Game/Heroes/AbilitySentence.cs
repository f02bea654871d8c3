/*
 * Turns the row of an ability and the stats of its owner into a localized sentence. Of gives an
 * empty phrase when the ability has no data. Otherwise it wraps the owner in Might, lets ValuesOf
 * choose the numbers by the type of the data, and passes them to the key that the row names. The
 * small helpers further down turn targets, shares, seconds and amounts into words and digits.
 * Nothing is kept between calls, so the sentence has to be asked for again when the owner's stats
 * change.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// What a hero's ability does, in one plain sentence with the numbers of its row: "Freezes the strongest enemy for 4 s". Each
/// kind of ability has its own sentence, which the row names, and here the numbers that stand in it.
/// </summary>
public static class AbilitySentence
{
    /// <param name="owner">Its level, damage and health decide how much the ability does.</param>
    public static Phrase Of(SpecialAbilityDefinition ability, HeroStats owner) =>
        ability.Data is { } data
            ? Phrase.Key(ability.DescriptionLocalizationKey, [.. ValuesOf(data, new Might(owner))])
            : "";

    /// <summary>
    /// The values are handed over by position, so changing the order in an array means changing the
    /// text of that ability too. Levels count in two ways: Steps adds whole numbers, as for shots
    /// and ticks, while might.Level times a scaling adds fractions, as for shares and many
    /// durations. At level 10, 5 shots with a scaling of 0.25 become 5 + 2 = 7, and 3 s with a
    /// scaling of 0.1 become 4 s. SlowPercent is turned round, so 0.7 is told as 30. A kind without
    /// a case here gets no values.
    /// </summary>
    static object[] ValuesOf(ISpecialAbilityData data, Might might) => data switch
    {
        SingleAttackSpecialAbilityData d => [Enemy(d.Targeting), might.Hit(d.DamageMultiplier)],
        PrecisionStrikesSpecialAbilityData d =>
            [Enemy(d.TargetingType), might.Hit(d.DamageMultiplier), Percent(d.InterruptChance)],
        SneakAttackAbilityData d => [Number(d.ShieldDuration), Enemy(d.TargetingType), might.Hit(d.DamageMultiplier)],
        DeathBlowSpecialAbilityData d => [might.Hit(d.DamageMultiplier), Percent(d.KillPercent)],
        ScrapHeapSpecialAbilityData d => [might.Hit(d.DamageMultiplier), Percent(d.BonusDamageMultiplier)],
        BerserkerSpecialAbilityData d => [might.Hit(d.DamageMultiplier), might.Hit(d.DamageMultiplier * (1 + d.BonusDamage))],
        OverloadSpecialAbilityData d =>
        [
            Enemy(d.TargetingType), might.Hit(d.DamageMultiplier), d.SecondaryTargets, might.Hit(d.SecondaryDamageMultiplier),
        ],
        ReflectorAbilityData d =>
        [
            Number(d.AbsortionDuration), might.Hit(d.BaseDamageMultiplier),
            Amount(might.Growth * d.MaxDeltaDamage * d.MaxDeltaDamageMultiplier),
        ],

        DeadEyeSpecialAbilityData d =>
        [
            d.DamageNumbers + might.Steps(d.LevelScaling), might.Hit(d.DamageMultiplier * d.CriticalDamageMultiplier),
        ],
        LaserFocusSpecialAbilityData d =>
            [d.DamageNumber + might.Steps(d.LevelScaling), Enemy(d.TargetingType), might.Hit(d.DamageMultiplier)],
        ScatterSpecialAbilityData d => [d.DamageNumbers + might.Steps(d.LevelScaling), might.Hit(d.DamageMultiplier)],
        StrafingSpecialAbilityData d =>
            [d.Hits + might.Steps(d.LevelScaling), Enemies(d.TargetingType, d.Targets), might.Hit(d.DamageMultiplier)],
        OverkillAbilityData d =>
            [d.Duration + might.Steps(d.DurationMultiplier), might.Hit(d.DamageMultiplier * d.FireRate)],

        BombingSpecialAbilityData d => [Enemies(d.TargetingType, d.Targets), might.Hit(d.DamageMultiplier)],
        AreaOfEffectDamageAbilityData d =>
        [
            // The one in the middle is hit for both.
            Enemy(d.TargetingType), might.Hit(d.DamageTicks * (d.DamageMultiplier + d.SecondaryDamageMultiplier)),
            might.Hit(d.DamageTicks * d.SecondaryDamageMultiplier),
        ],
        RectagleDamageAbilityData d => [might.Hit(d.DamageTicks * d.DamageMultiplier), Number(d.DamageDuration)],
        DamageWaveAbilityData d => [might.Hit(d.DamageMultiplier)],
        CounterProtectionAbilityData d => [might.Hit(d.DamageMultiplier), Percent(d.FailChance)],
        ChargedDamageAbilityData d => [might.Hit(1), Number(d.MaxChargeDuration)],
        ArcticBlastSpecialAbilityData d => [might.Hit(d.DamageMultiplier), Number(d.Duration)],
        ThunderStormSpecialAbilityData d =>
        [
            might.Hit(d.Ticks * d.DamageMultiplier), Percent(d.BaseStunChance + might.Level * d.StunLevelScale),
            Number(d.StunSeconds),
        ],
        TrapSpecialAbilityData d => [d.HorizontalPositions.Count, might.Hit(d.DamageMultiplier)],

        DamageOverTimeAbilityData d =>
        [
            d.TargetCount, might.Hit(CountIn(d.Duration, d.DamageInterval) * d.DamageMultiplier), Number(d.Duration),
        ],
        FlameDropAbilityData d =>
        [
            Enemy(d.Targeting), might.Hit(CountIn(d.DamageDuration, d.DamageInterval) * d.DamageMultiplier),
            Number(d.DamageDuration),
        ],
        PoisonSpecialAbilityData d =>
        [
            might.Hit((d.Ticks + might.Steps(d.LevelScaling)) * d.DamagePerTickMultiplier),
            Number(d.TickTime + might.Level * d.LevelScaling),
        ],
        ExterminateSpecialAbilityData d =>
        [
            might.Hit(d.DamageMultiplier), might.Hit((d.Ticks + might.Steps(d.LevelScaling)) * d.DamagePerTickMultiplier),
            Number(d.TickTime + might.Level * d.LevelScaling),
        ],
        ScumSlingerAbilityData d =>
        [
            d.TargetCount, might.Hit(CountIn(d.Duration - d.DamageDelay, d.TickInterval) * d.DamageMultiplier),
            Number(d.Duration),
        ],
        ChokingFogSpecialAbilityData d => [Enemies(d.Targeting, d.TargetNum), Percent(d.DamagePercent)],

        FrostMissileAbilityData d =>
            // It hurts when it comes and when it breaks.
            [Enemy(d.TargetingType), Number(d.Duration), might.Hit(2 * d.DamageMultiplier)],
        SmokeAbilityData d =>
            [Enemy(d.TargetingType), Number(d.Duration + might.Level * d.DurationLevelScaling), might.Hit(d.DamageMultiplier)],
        CrowdControlSpecialAbilityData d =>
        [
            Enemies(d.TargetingType, d.Targets), might.Hit(d.DamageMultiplier),
            Percent(d.BaseStun + might.Level * d.StunLevelScale),
            Number(d.StunSeconds + might.Level * d.StunSecondsLevelScale),
        ],
        AttackSpeedDebuffSpecialAbilityData d => [Percent(1 - d.SlowPercent), Number(d.SlowDuration)],
        LockdownSpecialAbilityData d => [Number(d.Duration)],
        DrainChargeAbilityData d =>
        [
            Enemies(d.TargetingType, d.TargetCount), Number(d.DrainAmount + might.Level * d.DrainAmountLevelStep),
            Amount(d.DamageMultiplier * (d.DrainAmount + might.Level * d.DrainAmountLevelStep)),
        ],

        ShieldSpecialAbilityData d =>
        [
            d.Self ? Phrase.Key("AIM_HERO_AND", Allies(d.TargetingType, d.AllyNum)) : Allies(d.TargetingType, d.AllyNum),
            Percent(d.BasePercent + might.Level * d.LevelScaling), Number(d.Duration),
        ],
        DefenderAbilityData d =>
            [Allies(d.TargetingType, 1), Percent(d.BlockedDamagePercent), Number(d.MaximumDuration)],
        PhalanxAbilityData d =>
        [
            Percent(d.BasePercent + might.Level * d.BasePercentLevelScaling),
            Number(d.ShieldDuration + might.Level * d.ShieldDurationLevelScaling),
            d.DamageNumber, Enemy(d.TargetingType), might.Hit(d.DamageMultiplier),
        ],
        DesertGuardianSpecialAbilityData d =>
            [Number(d.Phase1Duration + d.Phase2Duration), Percent(d.Phase1Shield), Percent(d.Phase2Shield)],
        InfernoAbilityData d =>
        [
            Percent(d.BasePercent + might.Level * d.BasePercentLevelScaling),
            Number(d.ShieldDuration + might.Level * d.ShieldDurationLevelScaling),
            Percent(d.BuffValue), Number(d.BuffDuration + might.Level * d.BuffDurationLevelScaling),
        ],
        DeathDoorSpecialAbilityData d =>
            [Allies(d.TargetingType, d.NumTarget), Number(d.Duration + might.Level * d.DurationLevelScaling)],

        HealSpecialAbilityData d => [might.Heal(d.HealMultiplier)],
        WolfPackSpecialAbilityData d => [might.Heal(d.HealMultiplier), Number(d.TickTime + might.Level * d.LevelScaling)],
        TargetingHealAbilityData d => TargetingHeal(d, might),
        TroopSpawnSpecialAbilityData d =>
        [
            d.TroopAmount, Phrase.Key(DefinitionSystem.Instance.GetTroopDefinition(d.TroopKey)?.LocalizedName ?? ""),
            Number(d.MaxTime),
        ],
        DamageBuffSpecialAbilityData d =>
            [Percent(d.DamageMultiplier + might.Level * d.DamageLevelScaling), Number(d.Duration)],
        CriticalChanceBuffSpecialAbilityData d =>
            [Amount(1 + d.CriticalChanceMultiplier + might.Level * d.CriticalChanceLevelScaling), Number(d.Duration)],
        RelentlessSpecialAbilityData d =>
        [
            Percent(d.DamageMultiplier + might.Level * d.DamageLevelScaling),
            Number(d.Duration + might.Level * d.DurationLevelScaling),
        ],
        AmmoDumpSpecialAbilityData d => [Percent(d.DamageMultiplier), Number(d.Duration), Number(d.DamageInterval)],
        _ => [],
    };

    /// <summary>
    /// Tells the healing over the whole duration, not that of one tick. Time and healing both grow
    /// with the level before the ticks are counted, so a longer duration can also add ticks. At
    /// level 4, a time of 4 s with a scaling of 0.25 gives 5 s, and 100 health with a scaling of 10
    /// gives 140; at an interval of 0.5 s that makes 10 ticks and 1400 health.
    /// </summary>
    static object[] TargetingHeal(TargetingHealAbilityData data, Might might)
    {
        var seconds = data.Time + might.Level * data.TimeLevelScaling;
        // These are points of health, not a share of the owner's health as in Might.Heal.
        var heal = data.HealAmount + might.Level * data.HealScaling;
        return [Allies(data.TargetingType, 1), Amount(CountIn(seconds, data.HealInterval) * heal), Number(seconds)];
    }

    static Phrase Enemy(string targeting) => Enemies(targeting, 1);

    /// <summary>
    /// The targeting becomes part of the key: "weakest" with a count of 3 asks for
    /// AIM_ENEMIES_WEAKEST and passes the 3, while a count of 1 asks for AIM_ENEMY_WEAKEST and
    /// passes no number. A new targeting therefore needs texts under both keys. The upper case is
    /// invariant, so the key doesn't depend on the player's language.
    /// </summary>
    static Phrase Enemies(string targeting, int count) => Chosen("AIM_ENEMY", "AIM_ENEMIES", targeting, count);

    /// <summary>
    /// Works like Enemies, but with keys of its own, so every targeting used for allies needs its
    /// texts there as well.
    /// </summary>
    static Phrase Allies(string targeting, int count) => Chosen("AIM_ALLY", "AIM_ALLIES", targeting, count);

    /// <summary>Whom an ability picks: "the weakest ally", "the 3 strongest enemies".</summary>
    static Phrase Chosen(string one, string several, string targeting, int count) => count == 1
        ? Phrase.Key($"{one}_{targeting.ToUpperInvariant()}")
        : Phrase.Key($"{several}_{targeting.ToUpperInvariant()}", count);

    /// <summary>
    /// Counts only full intervals: 5 s at an interval of 2 s give 2 ticks, and no extra one is
    /// added for the start. An interval of zero or less gives 0 instead of a division by zero, and
    /// the total damage or healing built on it is then 0 too.
    /// </summary>
    static int CountIn(float seconds, float interval) => interval > 0 ? (int)(seconds / interval) : 0;

    /// <summary>
    /// Gives the bare number, so a percent sign has to come from the text. Halves go to the even
    /// neighbour: 0.125 becomes 12.5 and is shown as 12.
    /// </summary>
    static string Percent(float share) => MathF.Round(share * 100).ToString("0");

    /// <summary>
    /// At most one decimal, and none when it would be zero: 2.54 gives 2.5 and 3 gives 3. The
    /// decimal separator is that of the current culture.
    /// </summary>
    static string Number(float number) => number.ToString("0.#");

    /// <summary>
    /// Rounds to a whole number first, as a plain cast to long would cut the fraction off and turn
    /// 99.9 into 99.
    /// </summary>
    static string Amount(float amount) => StringUtility.FancyFormat((long)MathF.Round(amount));

    /// <summary>What the owner puts into it.</summary>
    readonly record struct Might(HeroStats Owner)
    {
        /// <summary>
        /// Used unreduced, so a hero of level 1 already gets one full share of each scaling, and
        /// the base values of a row are those of level 0. Steps rounds down: with 0.25 per level it
        /// gives 0 at level 3 and 1 at level 4. Hit multiplies the sum of base and bonus damage, so
        /// 1.5 shots of a hero with 100 and 20 are worth 180. Growth falls back to 1 when the raw
        /// damage isn't positive, which avoids a division by zero and leaves the values of the row
        /// as they are.
        /// </summary>
        public int Level => Owner.HeroLevel;

        /// <summary>How far the hero's damage has grown beyond that of its row.</summary>
        public float Growth => Owner.RawDamage > 0 ? Owner.Damage / Owner.RawDamage : 1;

        /// <param name="shots">How many usual hits of the hero it is worth.</param>
        public string Hit(float shots) => Amount(shots * (Owner.BaseDamage + Owner.BonusDamage));

        /// <param name="share">Of the hero's own full health.</param>
        public string Heal(float share) => Amount(share * Owner.MaxHeroHitPoints);

        /// <summary>What comes with the levels in whole steps.</summary>
        public int Steps(float perLevel) => (int)MathF.Floor(perLevel * Level);
    }
}

namespace Kelvarn.Bench;

using Kelvarn.Definitions;
using static Report;

/// <summary>
/// What each hero's ability is worth: its army fights equals once with it and once without. It should win clearly more often
/// with it, and nobody's should decide a battle alone.
/// </summary>
static class AbilityWorth
{
    sealed record Worth(string Hero, string Kind, double With, double Without)
    {
        public double Gain => With - Without;
    }

    /// <param name="battles">How many for each hero.</param>
    public static void Show(Field field, int battles)
    {
        var heroes = field.Tables.Heroes.Collectible
            .Select(hero => Measure(field, hero.Key, hero.Value, battles))
            .OrderByDescending(worth => worth.With)
            .ToList();
        Write($"\nAbility                                     wins  without it");
        foreach (var (hero, kind, with, without) in heroes)
            Write($"{hero,-20}{kind,-24}{with,3:0}%  {without,3:0}%  {with - without,3:+0;-0}");
        // So much is hardly chance.
        var noise = 100 * Math.Sqrt(0.5 / battles);
        var worthy = heroes.Count(hero => hero.Gain > noise);
        Write($"{worthy} of {heroes.Count} abilities win more than {noise:0} battles in a hundred; "
            + $"the best of all wins {heroes[0].With:0}%, the least {heroes[^1].With:0}%");
    }

    static Worth Measure(Field field, string key, HeroDefinition hero, int battles)
    {
        var wins = Enumerable.Range(0, battles).AsParallel().Select(seed =>
        {
            var random = new Random(seed);
            var army = Army.Draw(field.Tables, random, Balance.Level, tier: 1).With(key, place: seed % 2);
            var (attacker, defender) = (
                field.Attacker(army), field.Defender(Army.Draw(field.Tables, random, Balance.Level, tier: 1)));
            return (
                With: field.Fight(attacker, defender, seed).AttackerWins,
                Without: field.Fight(attacker, defender, seed, idle: key).AttackerWins);
        }).ToList();
        return new Worth(
            key,
            field.Tables.SpecialAbilities.Get(hero.SpecialAbility)!.Type,
            Share(wins, win => win.With),
            Share(wins, win => win.Without));
    }
}

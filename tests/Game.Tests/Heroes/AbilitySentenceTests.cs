namespace Kelvarn.Tests;

using System.Text.RegularExpressions;
using Kelvarn.Content;
using Kelvarn.Debug;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;

public sealed partial class AbilitySentenceTests : GameFixture
{
    [GeneratedRegex(@"[\[\]{}]|(?<![\d.,\u00A0])0(?![\d.,])")]
    private static partial Regex Gap { get; }

    Tables Tables => DefinitionSystem.Instance.Tables;

    public AbilitySentenceTests()
    {
        Game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        Stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
        var isLoaded = false;
        Stage.Instantiate(() => new SampleBase(() => isLoaded = true));
        Until(() => isLoaded);
    }

    [Theory]
    [InlineData("en-US")]
    [InlineData("es-ES")]
    [InlineData("ru-RU")]
    [InlineData("ar-SA")]
    public void Every_ability_is_told_in_every_language_and_with_all_its_numbers(string language)
    {
        LocalizationSystem.Instance.Speak(language);
        var sentences = Tables.Heroes.Values.Select(hero => (hero.Key, Sentence: Tell(hero.Key, 1))).ToList();
        Assert.NotEmpty(sentences);
        Assert.All(sentences, told => Assert.True(
            told.Sentence.Any(char.IsAsciiDigit) && !Gap.IsMatch(told.Sentence), $"{told.Key}: {told.Sentence}"));
    }

    [Theory]
    [InlineData("Hero-Winter", 1, "Freezes the strongest enemy and everybody around for 4 s and deals ")]
    [InlineData("Hero-Gavel", 1, "Strikes the 3 strongest enemies for ")]
    [InlineData("Hero-Anvil", 1, "Protects the hero and the 2 weakest allies for 5 s: 50% less damage.")]
    [InlineData("Hero-Anvil", 50, "Protects the hero and the 2 weakest allies for 5 s: 70% less damage.")]
    public void A_sentence_names_whom_it_meets_and_grows_with_the_hero(string hero, int level, string begin) =>
        Assert.StartsWith(begin, Tell(hero, level), StringComparison.Ordinal);

    string Tell(string key, int level)
    {
        var hero = Tables.Heroes.Get(key)!;
        var stats = HeroStats.GetHeroStats(
            Tables, 1, hero, Tables.HeroLevels.Get($"{key}_{level}")!, Tables.HeroTiers.Get("Generic_1")!,
            Tables.HeroCollections.Values[0], [], new Dictionary<string, float>());
        return AbilitySentence.Of(Tables.SpecialAbilities.Get(hero.SpecialAbility)!, stats).ToString();
    }
}

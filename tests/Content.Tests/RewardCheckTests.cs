namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Content.Checks;

public sealed class RewardCheckTests : IDisposable
{
    const string Gifts = """
        sealed class ItemGift : IGift { public string Type => "item"; }
        sealed class PartGift : IGift { public string Type => RecipeComponent.Key_type_hero_part; }
        sealed class AllianceGift : IGift { public string Type => "guild_gift"; }
        sealed class TroopGift : IGift { public string Type => RecipeComponent.Key_type_troop; }
        """;

    const string Looks = """
        static class RewardLooks
        {
            RecipeComponent.Key_type_item, RecipeComponent.Key_type_hero_part, RecipeComponent.Key_type_troop,
            RecipeComponent.Key_type_crate, RecipeComponent.Key_type_open_crate, RecipeComponent.Key_guild_gift,
        }
        """;

    readonly string folder = Directory.CreateTempSubdirectory("rewards").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("", null)]
    [InlineData("class TroopGift : IGift { public string Type => RecipeComponent.Key_type_troop; }", "no IGift of the service gives a \"troop_contract\"")]
    [InlineData("RecipeComponent.Key_type_open_crate,", "RewardLooks doesn't show a \"open_crate\"")]
    public void A_kind_of_reward_that_nobody_gives_or_shows_is_an_error(string missing, string? mistake)
    {
        Write("Gifts.cs", Gifts);
        Write("Looks.cs", Looks);
        var error = Record.Exception(() => RewardCheck.Run(new GameSources([folder])));
        Assert.Equal(mistake, (error as AggregateException)?.InnerExceptions.Single().Message);

        void Write(string file, string code) =>
            File.WriteAllText(Path.Combine(folder, file), missing.Length > 0 ? code.Replace(missing, "") : code);
    }
}

/*
 * Runs RewardCheck over two tiny source files written into a temporary folder, one that gives the
 * kinds of reward and one that shows them. A case can leave one kind out of one of the files, and
 * then exactly one error about it is expected. A null mistake stands for a run that throws no such
 * error.
 */
namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Content.Checks;
using Kelvarn.Definitions;

public sealed class RewardCheckTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("rewards").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("", "", null)]
    [InlineData("Gifts.cs", RecipeComponent.Key_type_troop, "no IGift of the service gives a \"troop_contract\"")]
    [InlineData("Looks.cs", RecipeComponent.Key_type_open_crate, "RewardLooks doesn't show a \"open_crate\"")]
    public void A_kind_of_reward_that_nobody_gives_or_shows_is_an_error(string incomplete, string missing, string? mistake)
    {
        // Gifts name their kind or spell it.
        Write("Gifts.cs", "IGift", (name, type) => $"Type => {(type == RecipeComponent.Key_type_item ? $"\"{type}\"" : name)};");
        Write("Looks.cs", "static class RewardLooks", (name, _) => $"{name},");
        var error = Record.Exception(() => RewardCheck.Run(new GameSources([folder])));
        // Single fails unless exactly one mistake was gathered, so a second error can't hide
        // behind the expected one.
        Assert.Equal(mistake, (error as AggregateException)?.InnerExceptions.Single().Message);

        void Write(string file, string start, Func<string, string, string> line) => File.WriteAllLines(
            Path.Combine(folder, file),
            [
                start,
                .. from kind in RewardCheck.Kinds
                   where file != incomplete || kind.Type != missing
                   select line($"RecipeComponent.{kind.Name}", kind.Type),
            ]);
    }
}

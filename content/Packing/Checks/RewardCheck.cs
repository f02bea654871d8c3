namespace Kelvarn.Content.Checks;

using System.Reflection;
using System.Text.RegularExpressions;
using Kelvarn.Definitions;

/// <summary>Finds kinds of rewards that tables may name, and that players would never get or never see.</summary>
static class RewardCheck
{
    /// <summary>All that there are, by the constants that name them.</summary>
    public static IEnumerable<(string Name, string Type)> Kinds => typeof(RecipeComponent)
        .GetFields(BindingFlags.Public | BindingFlags.Static).Where(constant => constant.IsLiteral)
        .Select(constant => (constant.Name, (string)constant.GetRawConstantValue()!));

    /// <param name="game">The sources of the service, which gives rewards, and of the client, which shows them.</param>
    public static void Run(GameSources game)
    {
        var (gifts, looks) = (Join(game, @"\bIGift\b"), Join(game, @"\bstatic class RewardLooks\b"));
        var errors = Kinds.SelectMany(kind => FindMistakes(kind.Name, kind.Type, gifts, looks)).ToList();
        if (errors.Count > 0)
            throw new AggregateException(errors);
    }

    static IEnumerable<SourceException> FindMistakes(string name, string type, string gifts, string looks)
    {
        var kind = $"RecipeComponent.{name}";
        // A crate is opened, and what is in it is given.
        if (!new RecipeComponent("", type, 1).IsCrate && !Regex.IsMatch(gifts, $"\\bType => ({Regex.Escape(kind)}|\"{type}\");"))
            yield return new SourceException(kind, 0, $"no IGift of the service gives a \"{type}\"");
        if (!Regex.IsMatch(looks, $@"{Regex.Escape(kind)}\b"))
            yield return new SourceException(kind, 0, $"RewardLooks doesn't show a \"{type}\"");
    }

    static string Join(GameSources game, string about) =>
        string.Join('\n', game.All.Select(source => source.Code).Where(code => Regex.IsMatch(code, about)));
}

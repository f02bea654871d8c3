namespace Kelvarn.Content.Checks;

using Kelvarn.Content.Rules;
using Kelvarn.Definitions;

/// <summary>Finds steps of lessons that nobody could follow.</summary>
static class LessonCheck
{
    /// <summary>As the game calls them.</summary>
    static readonly string[] scenes = ["StartupScene", "LOD1Scene", "LOD2Scene", "Battle_B", "Battle_Test"];

    /// <summary>Fields that name a part of the interface.</summary>
    static readonly string[] partFields = ["Tag", "ContentTag", "CanvasElement", "TagElement", "ScrollTag"];

    /// <summary>Lessons, steps and scenes that the game doesn't know.</summary>
    public static IEnumerable<string> FindMistakes(Tables tables) =>
        Lessons.Unlisted.Select(lesson => $"{lesson}: the lesson is missing in TutorialIds.Assets").Concat(
        from lesson in tables.Tutorials.All
        from step in lesson.Steps.Index()
        let scene = step.Item.Args.SceneName
        where step.Item.ActionName == TutorialStepType.None || (scene is not null && !scenes.Contains(scene))
        select $"{lesson.Name}, step {step.Index + 1}: the game knows no \"{(scene is null ? step.Item.StepDescription : scene)}\"");

    /// <summary>An error for a part at which a lesson points and that no screen has, by its tag, its name or its type.</summary>
    /// <param name="game">The sources of the game.</param>
    public static void FindParts(GameSources game)
    {
        foreach (var (asset, make) in Lessons.All)
        {
            foreach (var part in TextsOf(make(), partFields).Distinct().Where(part => !IsThere(part)))
                throw new SourceException(asset, 0, $"it points at \"{part}\", which no screen has");
        }

        // The cards of heroes are called by their keys.
        bool IsThere(string part) => Heroes.All.Any(hero => hero.Key == part)
            || game.All.Any(source => source.Code.Contains($"\"{part}\"") || source.Code.Contains($"class {part}"));
    }

    /// <summary>An error for a question to which the game would always say no.</summary>
    /// <param name="game">The sources of the game.</param>
    public static void FindQuestions(GameSources game)
    {
        foreach (var (asset, make) in Lessons.All)
        {
            foreach (var question in TextsOf(make(), ["MethodNames"]).Distinct())
            {
                if (!game.All.Any(source => source.Code.Contains($"customRequirements[\"{question}\"]")))
                    throw new SourceException(asset, 0, $"it asks \"{question}\", which TutorialSystem.Requirements.cs doesn't answer");
            }
        }
    }

    static IEnumerable<string> TextsOf(object? value, string[] fields) => value switch
    {
        Rows rows => rows.SelectMany(field => !fields.Contains(field.Key) ? TextsOf(field.Value, fields) : field.Value switch
        {
            string text => [text],
            IEnumerable<string> texts => texts,
            _ => TextsOf(field.Value, fields),
        }),
        System.Collections.ICollection list => list.Cast<object?>().SelectMany(item => TextsOf(item, fields)),
        _ => [],
    };
}

/*
 * Writes scraps of source code into a temporary folder and runs the checks for icons, requests and
 * lessons over them. The scraps are only read as text and never compiled. A test has to write its
 * files before it runs the check. IconCheck and RequestCheck gather their mistakes in an
 * AggregateException, from which MistakeOf takes the message, or null if nothing was thrown.
 */
namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Content.Checks;

/// <summary>What the game's sources name and nobody has.</summary>
public sealed class NameCheckTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("names").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// icons.tsv has only "mail". The missing icon must be found as an argument, in a branch of a
    /// conditional, after a new without a type and in the arm of a switch. "balloon" is only a
    /// pattern there and must not be reported, and the text of a Letter is no icon.
    /// </summary>
    [Theory]
    [InlineData("""missions = new SquareButton("mail", Phrase.Key("HUD_MAIL")) { Clicked = Open };""", null)]
    [InlineData("""missions = new SquareButton("airship", Phrase.Key("HUD_MAIL")) { Clicked = Open };""", "airship")]
    [InlineData("""new HeroRow(Phrase.Key("NAME", hero.Name), wins ? "mail" : "airship", 3)""", "airship")]
    [InlineData("""readonly Sign outcome = new("airship", 46);""", "airship")]
    [InlineData("""new(Phrase.Key("BUILDING_INTERACTION_FLY"), "airship", Fly)""", "airship")]
    [InlineData("""string SignOf(string type) => type switch { "balloon" => "mail", _ => "airship" };""", "airship")]
    [InlineData("""Show(new Letter("airship"));""", null)]
    public void An_icon_that_nobody_drew_is_an_error(string code, string? icon)
    {
        var icons = Write("icons.tsv", "name\toutline\nmail\tEmail\n");
        // These declarations show where the icon stands: first in SquareButton, second in HeroRow.
        // None is written for Letter.
        Write("Kit.cs", """
            class SquareButton { public SquareButton(string icon, Phrase caption) { } }
            record HeroRow(Phrase Name, string Icon, int Level);
            """);
        Write("Screen.cs", code);
        Assert.Equal(
            icon is null ? null : $"it asks for the icon \"{icon}\", which icons.tsv lacks",
            MistakeOf(() => IconCheck.Run(icons, new GameSources([folder]))));
    }

    /// <summary>Older services know requests that no screen makes any more.</summary>
    [Theory]
    [InlineData("Start = army => new AttackCamp(army),", "", "AttackCamp")]
    [InlineData("Start = army => new AttackCamp(army),", "public Answer<StartedBattle> Start(Turn turn, AttackCamp order)", null)]
    [InlineData("Start = army => new AttackCamp(army),", "Answer<StartedBattle> Start(Turn turn, AttackCamp order)", "AttackCamp")]
    [InlineData("Clicked = () => requests.Salvage(tank),", "", "SalvageTank")]
    [InlineData("Clicked = () => Salvage(tank),", "", "SalvageTank")]
    [InlineData("Clicked = () => SalvageAll(tank),", "", null)]
    public void A_request_that_is_sent_and_that_nobody_answers_is_an_error(string screen, string answer, string? request)
    {
        // The folders must exist before Write is called, since File.WriteAllText makes none. They
        // are apart so that each side can be given to RequestCheck as its own sources.
        var service = Directory.CreateDirectory(Path.Combine(folder, "service")).FullName;
        var game = Directory.CreateDirectory(Path.Combine(folder, "game")).FullName;
        Write("service/Battles.cs", answer);
        Write("game/Screen.cs", screen);
        // SalvageTank counts as sent only if a screen calls Salvage, with or without "requests."
        // before it. SalvageAll is another name, so that case expects no mistake. For AttackCamp,
        // which the screen creates itself, the service's method must be public to count as an
        // answer.
        Write("game/Requests.cs", """
            partial class RequestSystem
            {
                public void Salvage(string tank) =>
                    SendRequest(new SalvageTank(tank));
            }
            """);
        Assert.Equal(
            request is null ? null : $"it sends {request}, which no IScripts of the service answers",
            MistakeOf(() => RequestCheck.Run(new GameSources([game]), new GameSources([service]))));
    }

    /// <summary>
    /// The folder is empty, so no question finds its answer there. This check throws a
    /// SourceException itself, not wrapped in an AggregateException.
    /// </summary>
    [Fact]
    public void A_question_of_a_lesson_that_the_game_does_not_answer_is_an_error() => Assert.Contains(
        "which TutorialSystem.Requirements.cs doesn't answer",
        Assert.Throws<SourceException>(() => LessonCheck.FindQuestions(new GameSources([folder]))).Message);

    /// <summary>
    /// Single also demands that there is exactly one mistake; a second one fails the test.
    /// </summary>
    static string? MistakeOf(Action check) => (Record.Exception(check) as AggregateException)?.InnerExceptions.Single().Message;

    /// <summary>
    /// Gives back the full path, which IconCheck needs for its list. The name may lead into a
    /// subfolder that already exists.
    /// </summary>
    string Write(string name, string text)
    {
        var file = Path.Combine(folder, name);
        File.WriteAllText(file, text);
        return file;
    }
}

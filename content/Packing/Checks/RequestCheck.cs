/*
 * Compares source text with compiled types. Run collects the second parameter type of each answer
 * in the service, takes those away from the IScript classes of the assembly, and searches the
 * game's sources for a "new" of what is left. IsSent then leaves out those in methods of
 * RequestSystem that nothing calls. All findings are thrown together as one AggregateException.
 */
namespace Kelvarn.Content.Checks;

using System.Text.RegularExpressions;
using Kelvarn.Documents;

/// <summary>Finds requests that the game sends and that no part of the service answers.</summary>
static partial class RequestCheck
{
    public static void Run(GameSources game, GameSources service)
    {
        var answered = service.All.SelectMany(source => Answer.Matches(source.Code)).Select(answer => answer.Groups[1].Value).ToHashSet();
        var others = typeof(IScript).Assembly.GetTypes()
            .Where(type => type.IsClass && type.IsAssignableTo(typeof(IScript)) && !answered.Contains(type.Name)).ToList();
        // With no names to join, the pattern would be "new" before an empty group, which matches
        // the creation of any type.
        if (others.Count == 0)
            return;
        var sending = new Regex($@"\bnew ({string.Join('|', others.Select(type => type.Name))})\b");
        var errors = (
            from source in game.All
            from request in sending.Matches(source.Code)
            where IsSent(source.Code, request.Index, game)
            select new SourceException(
                source.File, 0, $"it sends {request.Groups[1].Value}, which no IScripts of the service answers")).ToList();
        if (errors.Count > 0)
            throw new AggregateException(errors);
    }

    /// <summary>What only a method of RequestSystem would send counts when somebody calls that: older services know more requests.</summary>
    static bool IsSent(string code, int place, GameSources game)
    {
        if (!code.Contains("partial class RequestSystem"))
            return true;
        // The nearest method head above the request counts as the method that sends it.
        var method = Method.Matches(code).Last(each => each.Index < place).Groups[1].Value;
        // Matches ".Send" even without brackets, as when a method is passed on, but not "void
        // Send(".
        var call = new Regex($@"\.{method}\b|(?<!\b(?:new|void) )\b{method}\(");
        return game.All.Any(source => source.Code.Contains(method) && call.IsMatch(source.Code));
    }

    /// <summary>As <c>IScripts</c> has it.</summary>
    [GeneratedRegex(@"\bpublic Answer<[^(]+\(\w*Turn \w+,\s+(\w+) \w+\)")]
    private static partial Regex Answer { get; }

    [GeneratedRegex(@"\n    \w[^\n(=]*?(\w+)(?:<\w+>)?\(")]
    private static partial Regex Method { get; }
}

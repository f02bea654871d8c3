/*
 * Builds a table from script names to delegates by looking through the methods of all subjects
 * once, when it is constructed. Add checks a method's return type and has Make bind it to its
 * script and reply types; afterwards Find is a plain lookup. Each delegate reads the arguments,
 * calls the subject and turns its answer into an Outcome.
 */
namespace Kelvarn.Service.Scripts;

using System.Reflection;
using Kelvarn.Documents;
using Quorvel;

/// <summary>Who answers which script.</summary>
/// <typeparam name="TTurn">What those scripts get to know about who asks.</typeparam>
sealed class ScriptTable<TTurn> : IPart
{
    /// <summary>
    /// DeclaredOnly leaves out inherited methods, so a script answered in a base class isn't found.
    /// </summary>
    const BindingFlags Answering = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    readonly Dictionary<string, Run> scripts = [];

    public ScriptTable(IEnumerable<IScripts> subjects)
    {
        foreach (var subject in subjects)
        {
            foreach (var method in subject.GetType().GetMethods(Answering))
            {
                // DailyReward.Claim(Turn, ClaimDailyLogin) fits, while its Begin(Turn) has one
                // parameter and is passed over.
                if (method.GetParameters() is [var turn, var script] && turn.ParameterType == typeof(TTurn))
                    Add(subject, method, script.ParameterType);
            }
        }
    }

    public delegate Outcome Run(TTurn turn, byte[]? arguments);

    public Run? Find(string name) => scripts.GetValueOrDefault(name);

    void Add(IScripts subject, MethodInfo method, Type script)
    {
        // Answer<string> gives string; a method that returns void or bool gives null and stops the
        // construction with an exception.
        var reply = method.ReturnType.GenericTypeArguments.SingleOrDefault();
        if (reply is null || method.ReturnType != typeof(Answer<>).MakeGenericType(reply))
            throw new InvalidOperationException($"{subject.GetType().Name}.{method.Name} returns no answer.");
        var make = typeof(ScriptTable<TTurn>).GetMethod(nameof(Make), BindingFlags.NonPublic | BindingFlags.Static)!;
        var (name, run) = ((string, Run))make.MakeGenericMethod(script, reply).Invoke(null, [subject, method])!;
        // Add throws on a name that is already there, so two methods can't answer the same script.
        scripts.Add(name, run);
    }

    static (string, Run) Make<TScript, TReply>(IScripts subject, MethodInfo method)
        where TScript : class, IDocument<TScript>, IScript<TReply>
    {
        var answer = method.CreateDelegate<Func<TTurn, TScript, Answer<TReply>>>(subject);
        return (TScript.Name, Reply);

        Outcome Reply(TTurn turn, byte[]? arguments)
        {
            // Arguments that can't be read are refused before the subject is called.
            if (!Document.TryRead<TScript>(arguments, out var script))
                return new Outcome(new Refused("invalid_arguments", Error.INVALID_DATA));
            var given = answer(turn, script);
            return given.Refusal is { } refusal ? new Outcome(refusal) : new Outcome(Document.ToBytes(script, given.Reply!));
        }
    }
}

/// <summary>What a script answered, as the bare value, or why it won't.</summary>
readonly record struct Outcome
{
    public Outcome(byte[] response) => Response = response;

    public Outcome(Refused refusal) => Refusal = refusal;

    /// <summary>
    /// Null when the script refused. Each constructor sets one of the two properties, so look at
    /// Refusal first.
    /// </summary>
    public byte[]? Response { get; }

    public Refused? Refusal { get; }
}

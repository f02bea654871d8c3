namespace Kelvarn.Service.Scripts;

using System.Reflection;
using Kelvarn.Documents;

/// <summary>Who answers which script.</summary>
sealed class ScriptTable : IPart
{
    const BindingFlags Answering = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    readonly Dictionary<string, Run> scripts = [];

    public ScriptTable(IEnumerable<IScripts> subjects)
    {
        foreach (var subject in subjects)
        {
            foreach (var method in subject.GetType().GetMethods(Answering))
            {
                if (method.GetParameters() is [var turn, var script] && turn.ParameterType == typeof(Turn))
                    Add(subject, method, script.ParameterType);
            }
        }
    }

    /// <summary>Runs a script and gives the document that answers it.</summary>
    public delegate (byte[] Reply, bool IsRefused) Run(Turn turn, byte[]? arguments);

    public Run? Find(string name) => scripts.GetValueOrDefault(name);

    void Add(IScripts subject, MethodInfo method, Type script)
    {
        var reply = method.ReturnType.GenericTypeArguments.SingleOrDefault();
        if (reply is null || method.ReturnType != typeof(Answer<>).MakeGenericType(reply))
            throw new InvalidOperationException($"{subject.GetType().Name}.{method.Name} returns no answer.");
        var make = typeof(ScriptTable).GetMethod(nameof(Make), BindingFlags.NonPublic | BindingFlags.Static)!;
        var (name, run) = ((string, Run))make.MakeGenericMethod(script, reply).Invoke(null, [subject, method])!;
        scripts.Add(name, run);
    }

    static (string, Run) Make<TScript, TReply>(IScripts subject, MethodInfo method)
        where TScript : class, IDocument<TScript>, IScript<TReply>
    {
        var answer = method.CreateDelegate<Func<Turn, TScript, Answer<TReply>>>(subject);
        return (TScript.Name, (turn, arguments) =>
        {
            if (!Document.TryRead<TScript>(arguments, out var script))
                return (Document.Refuse("invalid_arguments"), true);
            var given = answer(turn, script);
            return given.Refusal is { } reason
                ? (Document.Refuse(reason), true)
                : (Document.Accept(script, given.Reply!), false);
        });
    }
}

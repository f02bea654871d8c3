/*
 * Builds by reflection the table that leads from a message's CommType to the method that handles
 * it. The constructor scans the subjects' public methods, and Add binds a fitting one through
 * Answer or Take, which wrap it in a Run that parses the body first. Find is then a plain lookup.
 */
namespace Kelvarn.Service.Sessions;

using System.Reflection;
using Kelvarn.Wire;
using Quorvel;

/// <summary>Who answers which request.</summary>
sealed class RequestTable : IPart
{
    const BindingFlags Answering = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
    const BindingFlags Own = BindingFlags.NonPublic | BindingFlags.Static;

    readonly Dictionary<CommType, Handler> handlers = [];

    public RequestTable(IEnumerable<IRequests> subjects)
    {
        foreach (var subject in subjects)
        {
            foreach (var method in subject.GetType().GetMethods(Answering))
            {
                // A method of another shape is skipped without an error, so a handler must have
                // exactly two parameters, the Session first.
                if (method.GetParameters() is [var session, var request] && session.ParameterType == typeof(Session))
                    Add(subject, method, request.ParameterType);
            }
        }
    }

    /// <summary>
    /// Null for a type that nobody handles.
    /// </summary>
    public Handler? Find(CommType type) => handlers.GetValueOrDefault(type);

    void Add(IRequests subject, MethodInfo method, Type request)
    {
        var isAnswered = method.ReturnType != typeof(void);
        var make = isAnswered
            ? typeof(RequestTable).GetMethod(nameof(Answer), Own)!.MakeGenericMethod(request, method.ReturnType)
            : typeof(RequestTable).GetMethod(nameof(Take), Own)!.MakeGenericMethod(request);
        var (type, run) = ((CommType, Run))make.Invoke(null, [subject, method])!;
        // Add throws for a type already present, so two methods can't handle the same request.
        handlers.Add(type, new Handler(run, method.IsDefined(typeof(OpenToAllAttribute))));
    }

    static (CommType, Run) Answer<TRequest, TReply>(IRequests subject, MethodInfo method)
        where TRequest : IMessage<TRequest>
        where TReply : IMessage<TReply>
    {
        // A reply's number must be one above its request's: 11 answers 10, while 12 stops the
        // table from being built.
        if (TReply.CommType != TRequest.CommType + 1)
            throw new InvalidOperationException($"{typeof(TReply).Name} is no reply to {typeof(TRequest).Name}.");
        var answer = method.CreateDelegate<Func<Session, TRequest, TReply>>(subject);
        return (TRequest.CommType, (session, body) => answer(session, Message.Read<TRequest>(body)));
    }

    static (CommType, Run) Take<TMessage>(IRequests subject, MethodInfo method) where TMessage : IMessage<TMessage>
    {
        var take = method.CreateDelegate<Action<Session, TMessage>>(subject);
        return (TMessage.CommType, Answer);

        // The null tells the caller that there is no reply to send.
        IMessage? Answer(Session session, ReadOnlySpan<byte> body)
        {
            take(session, Message.Read<TMessage>(body));
            return null;
        }
    }

    /// <summary>Reads a request and answers it.</summary>
    public delegate IMessage? Run(Session session, ReadOnlySpan<byte> body);

    public sealed record Handler(Run Run, bool IsOpenToAll);
}

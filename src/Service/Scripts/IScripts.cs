namespace Kelvarn.Service.Scripts;

using Kelvarn.Definitions;
using Kelvarn.Service.Players;
using Quorvel;

/// <summary>
/// Does what players ask for within one subject. Each public method takes the turn and the record of a script, and returns an
/// <see cref="Answer{T}"/> with what that script answers; it is found by these types, and nothing else needs to know it.
/// </summary>
/// <example>
/// <code>
/// sealed class Garage : IScripts
/// {
///     public Answer&lt;string&gt; Paint(Turn turn, PaintTank order)
///     {
///         var garage = turn.Player.Get&lt;GarageProperties&gt;();
///         if (!garage.Colours.Contains(order.Colour))
///             return new Refused("unfit_item");
///         turn.Player.Set(garage with { Colour = order.Colour });
///         return "ok";
///     }
/// }
/// </code>
/// The properties are saved and reach the player's client by themselves. A script that refuses has changed nothing, whatever it
/// did before. What takes time is kept as the moment of its end and looked at when somebody asks.
/// </example>
public interface IScripts : IPart;

/// <summary>One request of a player for a script.</summary>
/// <param name="Now">The world's clock, in milliseconds since 1970.</param>
public sealed record Turn(Player Player, Tables Tables, long Now);

/// <summary>What a script answers, or why it won't.</summary>
public readonly struct Answer<T>
{
    Answer(T? reply, Refused? refusal) => (Reply, Refusal) = (reply, refusal);

    public T? Reply { get; }

    public Refused? Refusal { get; }

    public static implicit operator Answer<T>(T reply) => new(reply, null);

    public static implicit operator Answer<T>(Refused refused) => new(default, refused);
}

/// <param name="Reason">Words for the player's client, such as "queue_full".</param>
/// <param name="Code">The same for requests whose clients hear only a code.</param>
/// <param name="Keeps">Whether what was done before it came to this stands. Otherwise a refused request changes nothing.</param>
public readonly record struct Refused(string Reason, Error Code = Error.REJECTED, bool Keeps = false);

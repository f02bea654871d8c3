/*
 * Sets a hero's health and gas points, or adds a hero part that costs nothing. Both methods ask
 * IsOpen before anything else, and while it is false they answer with the same refusal, whatever
 * the order holds.
 */
namespace Kelvarn.Service.Heroes;

using Kelvarn.Heroes;
using Kelvarn.Service.Scripts;

/// <summary>Puts heroes into any state, for tests. Where the clock of the machine counts nobody can.</summary>
sealed class ProvingGround(TimeProvider time) : IScripts
{
    static readonly Refused closed = new("unknown_script");

    /// <summary>
    /// False just for a WorldTime that isn't driven. Any other TimeProvider opens it.
    /// </summary>
    bool IsOpen => time is not WorldTime { IsDriven: false };

    public Answer<string> Hurt(Turn turn, SetHeroHealth order)
    {
        if (!IsOpen)
            return closed;
        if (turn.Player.FindHero(order.HeroId) is not { } hero)
            return new Refused("unknown_hero");
        // Health is kept between 0 and 1: an order of 5 becomes 1, and one of -3 becomes 0.
        turn.Player.Keep(hero with { Health = Math.Clamp(order.Health, 0, 1), GasPoints = order.GasPoints });
        return "ok";
    }

    public Answer<string> Supply(Turn turn, AddHeroPart order)
    {
        if (!IsOpen)
            return closed;
        if (!turn.Tables.HeroParts.ContainsKey(order.PartKey))
            return new Refused("unfit_part");
        turn.Player.AddParts(order.PartKey, 1);
        return "ok";
    }
}

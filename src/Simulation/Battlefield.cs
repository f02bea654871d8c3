namespace Kelvarn.AI;

using Kelvarn.AI.Events;
using Miravoll.Utility;

/// <summary>
/// What exists once in a battle and every object in it shares: the ids, the random source, the events and the size of the map.
/// Nothing in a battle is static, so any number of battles run side by side, each on its own thread.
/// <para>
/// The owner of a battle queues commands at <c>Battle</c>, steps it with <c>Update</c> and then drains the events.
/// <c>Battle</c> runs the commands in order and steps <c>BattleSim</c>, which owns everything else and steps it in this order:
/// buffs, area buffs, path searches, missiles, special attacks, hero abilities, special entities; and, unless the fire is
/// ceased, the heroes' charge, the buildings and the battalion of platoons. A platoon steps its state machine, whose attack
/// state steps the platoon's weapon and moves it along its path. Collections step their members in the order they came in and
/// remove the dead after the pass.
/// </para>
/// <para>
/// Each object gets what it needs when it is made: this battlefield, and where it needs them the target locator, the missiles
/// or the path searches. It raises events by adding them to <see cref="Events"/>. The order of updates and of random draws
/// decides the course of a battle: the same data, commands and seed give the same events, always and on every machine.
/// <see cref="AIMath.Vector3Utility"/> tells which operations of the platform would spoil that.
/// </para>
/// </summary>
public sealed class Battlefield(int width, int length, int seed)
{
    int nextId;

    /// <summary>Cells from side to side (x).</summary>
    public int Width { get; } = width;

    /// <summary>Cells from the attacker's end to the defender's (z).</summary>
    public int Length { get; } = length;

    /// <summary>The diagonal of the map, by which the nearness of a target is measured.</summary>
    public float MaxDistance { get; } = (float)Math.Sqrt(width * width + length * length);

    /// <summary>The one source of chance in the battle.</summary>
    public QVRandom Random { get; } = new(seed);

    /// <summary>What happened and was not yet delivered, oldest first.</summary>
    public Queue<AIEvent> Events { get; } = new();

    /// <summary>A new id, for whatever enters the battle. Ids are never used again.</summary>
    public AIGuid NextId() => new(nextId++);
}

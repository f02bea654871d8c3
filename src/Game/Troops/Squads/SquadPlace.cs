namespace Kelvarn.Troops;

using System.Numerics;
using Kelvarn.Definitions;

/// <summary>Where somebody stands on the field before a battle, in metres: x to the right, y towards the enemy.</summary>
readonly record struct SquadPlace(string Slot, bool IsEnemy, bool IsHero, Vector2 At)
{
    const float Apart = 0.83f, Row = 1.75f;

    /// <summary>The foremost rows of the player's squad and of the enemy's.</summary>
    const float Own = 8.2f, Enemies = 20.1f;

    /// <summary>From the middle of its plate to an edge.</summary>
    public float Half => IsHero ? 2.9f : 2.5f;

    /// <summary>Where somebody there looks: towards the middle of the others, in radians.</summary>
    public float Turn => IsEnemy
        ? MathF.PI + (At.X == 0 ? -0.5f : MathF.Sign(At.X) * 0.42f)
        : At.X * -0.026f;

    /// <summary>All places of one side, as they will be in the battle.</summary>
    public static IReadOnlyList<SquadPlace> Find(BattleArenaDefinition arena, bool isEnemy)
    {
        var slots = (isEnemy ? arena.DefenseSlots : arena.OffenseSlots).Values.ToList();
        if (slots.Count == 0)
            return [];
        var middle = (slots.Min(slot => slot.PosX) + slots.Max(slot => slot.PosX)) / 2;
        var front = isEnemy ? slots.Min(slot => slot.PosY) : slots.Max(slot => slot.PosY);
        return
        [
            .. slots.Select(slot => new SquadPlace(
                slot.Slot, isEnemy, slot.Type == PlatoonSlotType.Hero,
                new((slot.PosX - middle) * Apart, (isEnemy ? Enemies : Own) + (slot.PosY - front) * Row))),
        ];
    }
}

/*
 * Keeps units and their platoons in step with the costs and clearances that searches read. Adding,
 * moving and removing a unit go through Mark and Unmark, which change the unit's cells, its
 * platoon's list and the grid together. Unmark undoes what Mark did only while the unit's position
 * is still the same.
 */
namespace Kelvarn.AI.Nav;

using System.Diagnostics.CodeAnalysis;
using Kelvarn.AI.Platoons;

// Units that others would have to walk around. Today's battles register none: platoons pass through one another.
public sealed partial class CostMap
{
    const int UnitCost = 50;

    readonly Dictionary<int, Blockers.Unit> units = [];
    readonly Dictionary<int, Blockers.Platoon> platoons = [];

    public void AddUnit(int platoonId, int unitId, int x, int z, int width, BlockerType type, BattleRole role)
    {
        var unit = units[unitId] = new Blockers.Unit(platoonId, new Blockers.Anchor(x, z), width, type, role);
        // The first unit sets the platoon's role and type; later ones leave them as they are.
        if (!platoons.TryGetValue(platoonId, out var platoon))
            platoon = platoons[platoonId] = new Blockers.Platoon(role, type);
        Mark(unit, platoon);
    }

    public void UpdateUnitPosition(int unitId, Blockers.Anchor newPosition)
    {
        if (!units.TryGetValue(unitId, out var unit) || !platoons.TryGetValue(unit.PlatoonId, out var platoon)
            || newPosition == unit.Position)
            return;
        // This reads the old position, so it must run before the new one is set, or the cost would
        // come off the wrong cells.
        Unmark(unit, platoon);
        unit.Position = newPosition;
        Mark(unit, platoon);
    }

    public void RemoveUnit(int unitId)
    {
        if (!units.Remove(unitId, out var unit))
            return;
        platoons.TryGetValue(unit.PlatoonId, out var platoon);
        Unmark(unit, platoon);
        if (platoon is { Occupancy.Count: 0 })
            platoons.Remove(unit.PlatoonId);
    }

    public bool LookUpUnit(int id, [MaybeNullWhen(false)] out Blockers.Unit unit) => units.TryGetValue(id, out unit);

    public bool LookUpPlatoon(int id, [MaybeNullWhen(false)] out Blockers.Platoon platoon) =>
        platoons.TryGetValue(id, out platoon);

    /// <summary>The cells that a platoon's own units mark, which are no obstacle to it; none when it has no units here.</summary>
    public IReadOnlySet<Tile>? FindOwnTiles(int platoonId) =>
        LookUpPlatoon(platoonId, out var platoon) ? platoon.Occupancy.Select(cell => new Tile(cell.X, cell.Z)).ToHashSet() : null;

    void Mark(Blockers.Unit unit, Blockers.Platoon platoon)
    {
        // Halving drops the remainder: width 3 marks 3 by 3 cells, width 4 marks 5 by 5.
        var ((x, z), half) = (unit.Position, unit.Width / 2);
        for (var dx = -half; dx <= half; dx++)
        {
            for (var dz = -half; dz <= half; dz++)
            {
                if (Contains(x + dx, z + dz))
                    unit.Occupancy.Add(new Blockers.Anchor(x + dx, z + dz));
            }
        }
        platoon.Occupancy.AddRange(unit.Occupancy);
        AddCost(unit, UnitCost);
    }

    void Unmark(Blockers.Unit unit, Blockers.Platoon? platoon)
    {
        // Takes out one entry per cell, so a cell shared with another unit of the platoon stays
        // listed.
        foreach (var cell in unit.Occupancy)
            platoon?.Occupancy.Remove(cell);
        unit.Occupancy.Clear();
        AddCost(unit, -UnitCost);
    }

    void AddCost(Blockers.Unit unit, int cost)
    {
        var ((x, z), half) = (unit.Position, unit.Width / 2);
        AddCost(x - half, z - half, x + half, z + half, unit.Type, unit.Role, cost);
        // Comes after the costs, because clearance is measured from them, up to 3 cells away. At x
        // = 10 and width 3, costs change from 9 to 11, clearances from 6 to 14.
        UpdateClearance(x - half - 3, z - half - 3, x + half + 3, z + half + 3);
    }
}

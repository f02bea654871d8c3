namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>What a field of battle has besides armies.</summary>
public static class Fortifications
{
    /// <param name="corner">The lowest one of its ground.</param>
    public static SpawnBuilding Raise(AIGuid id, Vector3 corner, int layer, TuningBuilding building, TuningBattleBuilding strength) =>
        new(id, (int)MathF.Round(corner.X), (int)MathF.Round(corner.Z), strength.Width, strength.Length)
        {
            Layer = layer,
            Health = strength.HitPoints,
            Category = building.Category,
            ArmorType = strength.ArmorType,
            TargetCategory = strength.TargetCategory,
            Role = BattleRole.Defender,
        };

    /// <summary>All buildings of a defence that the tables know.</summary>
    /// <param name="defence">By their places.</param>
    public static IReadOnlyList<SpawnBuilding> RaiseAll(
        Tables tables, BattleArenaDefinition arena, IReadOnlyDictionary<string, BattleArenaSlot> defence, Func<AIGuid> nextId) =>
    [
        .. from place in arena.DefenseBuildingSlots.Values
           let stands = defence.GetValueOrDefault(place.Slot)
           where stands is not null
           let found = tables.Lod1.FindBattleBuilding(stands.Type, stands.Level)
           where found is not null
           select Raise(nextId(), new(place.PosX, 0, place.PosY), place.Layer, found.Value.Building, found.Value.Strength),
    ];

    /// <summary>Where nobody can go on any land.</summary>
    public static Blockers.Anchor[] GetObstacles(Tables tables) =>
    [
        .. from row in tables.BattleGround.Values
           from x in row.BlockedCells
           orderby x, row.Z
           select new Blockers.Anchor(x, row.Z),
    ];
}

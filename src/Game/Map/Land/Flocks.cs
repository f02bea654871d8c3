namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;

/// <summary>Birds over the land around the player, always over the same tiles. There are none where he sees only fog.</summary>
sealed class Flocks : Component
{
    /// <summary>Of a hundred tiles as many have birds.</summary>
    const int BirdDensity = 2;

    /// <summary>Tiles from the middle of the player's view.</summary>
    const int Sight = 9;

    const float Height = 10, Size = 0.75f;

    readonly Dictionary<Coord, Birds> flocks = [];
    Coord? middle;

    public void Show(Coord seen)
    {
        if (middle == seen)
            return;
        middle = seen;
        foreach (var gone in flocks.Keys.Where(tile => !IsNear(tile)).ToList())
        {
            flocks[gone].Object.Destroy();
            flocks.Remove(gone);
        }
        for (var y = seen.Y - Sight; y <= seen.Y + Sight; y++)
        {
            for (var x = seen.X - Sight; x <= seen.X + Sight; x++)
                Settle(new Coord(x, y));
        }

        bool IsNear(Coord tile) => Math.Abs(tile.X - seen.X) <= Sight && Math.Abs(tile.Y - seen.Y) <= Sight;
    }

    void Settle(Coord tile)
    {
        var seed = (uint)((tile.X * 73856093) ^ (tile.Y * 19349663)) >> 4;
        if (seed % 100 >= BirdDensity || flocks.ContainsKey(tile)
            || !(FogSwitch.IsOff || PlayerSystem.Instance.PlayerMapRegion.IsGameCoordUncovered(tile)))
            return;
        var birds = new Birds(new(18, 14), start: seed % 1000);
        birds.Object.LocalPosition = LOD2Map.Space.GameCoordToWorldCoord(tile) + new Vector3(0, Height, 0);
        birds.Object.LocalScale = new(Size);
        flocks.Add(tile, birds);
        AddChildren(birds);
    }
}

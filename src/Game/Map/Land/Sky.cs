namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;

/// <summary>Birds and small clouds over the land around the player, always over the same tiles. There are none where he sees only fog.</summary>
sealed class Sky(MapDecorations decorations) : Component
{
    /// <summary>Tiles from the middle of the player's view.</summary>
    const int Sight = 9;

    const float BirdHeight = 10, BirdSize = 0.75f;

    readonly Dictionary<Coord, Component> flown = [];
    Coord? middle;

    public void Show(Coord seen)
    {
        if (middle == seen)
            return;
        middle = seen;
        foreach (var gone in flown.Keys.Where(tile => !IsNear(tile)).ToList())
        {
            flown[gone].Object.Destroy();
            flown.Remove(gone);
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
        var chance = seed % 100;
        if ((chance >= decorations.BirdDensity && chance < 100 - decorations.CloudDensity) || flown.ContainsKey(tile)
            || !(FogSwitch.IsOff || PlayerSystem.Instance.PlayerMapRegion.IsGameCoordUncovered(tile)))
            return;
        var isBirds = chance < decorations.BirdDensity;
        Component thing = isBirds ? new Birds(new(18, 14), start: seed % 1000) : new Cloud(seed);
        thing.Object.LocalPosition = LOD2Map.Space.GameCoordToWorldCoord(tile) + new Vector3(0, isBirds ? BirdHeight : decorations.CloudHeight, 0);
        if (isBirds)
            thing.Object.LocalScale = new(BirdSize);
        flown.Add(tile, thing);
        AddChildren(thing);
    }

    /// <param name="seed">What makes it look different from others.</param>
    sealed class Cloud(uint seed) : Component
    {
        protected override void Started() => Assets.Current.Load<Template>("Models/cloud", template =>
        {
            if (!IsAlive || template?.Make() is not ModelView cloud)
                return;
            // Soft where a stone would have edges.
            (cloud.Tint, cloud.Glow) = (Colour.Hex("9EABB4"), Colour.White.Fade(0.1f));
            cloud.Object.LocalScale = new(0.6f + (seed % 7 * 0.06f));
            cloud.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, seed % 13);
            AddChildren(cloud);
        });
    }
}

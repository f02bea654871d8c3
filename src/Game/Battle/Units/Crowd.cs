namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Draws figures a little apart that would stand inside each other or in a wreck.</summary>
public sealed class Crowd : Component, IUpdated
{
    /// <summary>How eagerly they give way, and how soon they come back.</summary>
    const float Push = 16, Pull = 0.8f;

    const float Furthest = 5;

    /// <summary>Metres around a low wall that belong to the ground it blocks.</summary>
    const float FreeGround = 0.8f;

    readonly List<Troop> standing = [];
    readonly List<Troop> wrecks = [];

    public IReadOnlyList<Troop> Standing => standing;

    /// <summary>Machines that have burnt out.</summary>
    public IReadOnlyList<Troop> Wrecks => wrecks;

    public void Add(Troop troop) => standing.Add(troop);

    public void Fall(Troop troop)
    {
        standing.Remove(troop);
        if (troop is { IsOnFoot: false, IsFlying: false })
            wrecks.Add(troop);
    }

    public void Update()
    {
        var time = MathF.Min(Stage.Current.Time.Delta, 0.05f);
        for (var i = 0; i < standing.Count; i++)
        {
            var one = standing[i];
            var push = Vector3.Zero;
            for (var j = 0; j < standing.Count; j++)
            {
                if (j != i)
                    push += Between(one, standing[j], i - j) * 0.5f;
            }
            if (!one.IsFlying)
            {
                foreach (var wreck in wrecks)
                    push += Between(one, wreck, 1) * 0.7f;
            }
            push += FromWalls(one);
            var aside = one.Aside + push * (Push * time) - one.Aside * (Pull * time);
            one.Aside = aside.Length() > Furthest ? Vector3.Normalize(aside) * Furthest : aside;
        }
    }

    /// <summary>Machines are drawn larger than the ground is that they take, and walls stay where they are.</summary>
    static Vector3 FromWalls(Troop one)
    {
        var push = Vector2.Zero;
        if (one.IsFlying || LaneSystem.Existing is not { } lanes)
            return default;
        for (var i = 0; i < lanes.Obstacles.Count; i++)
            push += lanes.Obstacles[i].WayOut(new(one.Object.LocalPosition.X, one.Object.LocalPosition.Z), one.Reach - FreeGround);
        return new(push.X, 0, push.Y);
    }

    /// <summary>How far the first stands in the other, away from it.</summary>
    /// <param name="order">Tells them apart when both stand on one spot.</param>
    static Vector3 Between(Troop one, Troop other, int order)
    {
        var way = one.Object.LocalPosition - other.Object.LocalPosition;
        way.Y = 0;
        var (distance, wanted) = (way.Length(), one.Reach + other.Reach);
        if (distance >= wanted)
            return Vector3.Zero;
        return (distance > 0.01f ? way / distance : new Vector3(MathF.Sign(order), 0, 0)) * (wanted - distance);
    }
}

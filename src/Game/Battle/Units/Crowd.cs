namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Draws figures a little apart that would stand inside each other or in a wreck, and those of a small fight together, so that one
/// sees them large.
/// </summary>
public sealed class Crowd : Component, IUpdated
{
    /// <summary>How eagerly they give way, and how soon they come back.</summary>
    const float Push = 16, Pull = 0.8f;

    const float Furthest = 5, TankReach = 2.3f;

    /// <summary>Metres around a low wall that belong to the ground it blocks.</summary>
    const float FreeGround = 0.8f;

    /// <summary>Metres that the outer ones of a squad walk beside it.</summary>
    const float Spread = 0.7f;

    /// <summary>Across the field: where its middle is, and the share of the way there that the smallest fights are drawn inwards.</summary>
    const float Middle = 25, Closest = 0.42f;

    /// <summary>Up to how many fight closest, and from how many on each stands in his place.</summary>
    const int Few = 10, Many = 18;

    readonly List<Troop> standing = [];
    readonly List<Troop> wrecks = [];
    int most;
    float closeness = -1;

    public IReadOnlyList<Troop> Standing => standing;

    /// <summary>Machines that have burnt out.</summary>
    public IReadOnlyList<Troop> Wrecks => wrecks;

    /// <summary>Buildings don't move, and whoever fights for those at the sides stands at them.</summary>
    public bool StaysApart { get; set; }

    /// <summary>One that burns since before the fight; far away where there is none.</summary>
    public Vector3 OldWreck { get; set; } = new(0, 0, -1000);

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
        DrawTogether(time);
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
                push += Between(one, OldWreck, TankReach, 1) * 0.7f;
            }
            push += FromWalls(one);
            var aside = one.Yielded + push * (Push * time) - one.Yielded * (Pull * time);
            one.Yielded = aside.Length() > Furthest ? Vector3.Normalize(aside) * Furthest : aside;
        }
    }

    /// <summary>Where something of the battle is seen, like those who stand there.</summary>
    public Vector3 Show(Vector3 place) => place with { X = place.X + (Middle - place.X) * MathF.Max(0, closeness) };

    /// <summary>Whether it is too far from the middle of the field for a small fight.</summary>
    public static bool IsAside(Vector3 place) => MathF.Abs(place.X - Middle) > 8;

    void DrawTogether(float time)
    {
        most = Math.Max(most, standing.Count);
        var wanted = StaysApart ? 0 : Closest * Math.Clamp((Many - most) / (float)(Many - Few), 0, 1);
        // Whoever comes later makes room without a jump.
        closeness = closeness < 0 ? wanted : MathF.Max(wanted, closeness - 0.1f * time);
        for (var i = 0; i < standing.Count; i++)
        {
            var one = standing[i];
            var place = one.Object.LocalPosition - one.Aside;
            one.Inward = Show(place) - place;
        }
    }

    /// <summary>Machines are drawn larger than the ground is that they take, and walls stay where they are.</summary>
    static Vector3 FromWalls(Troop one)
    {
        var push = Vector2.Zero;
        if (one.IsFlying || LaneSystem.Existing is not { } lanes)
            return default;
        var reach = one.IsSquad ? one.Reach + Spread : one.Reach - FreeGround;
        for (var i = 0; i < lanes.Obstacles.Count; i++)
            push += lanes.Obstacles[i].WayOut(new(one.Object.LocalPosition.X, one.Object.LocalPosition.Z), reach);
        return new(push.X, 0, push.Y);
    }

    /// <summary>How far the first stands in the other, away from it.</summary>
    /// <param name="order">Tells them apart when both stand on one spot.</param>
    static Vector3 Between(Troop one, Troop other, int order) => Between(one, other.Object.LocalPosition, other.Reach, order);

    static Vector3 Between(Troop one, Vector3 other, float reach, int order)
    {
        var way = one.Object.LocalPosition - other;
        way.Y = 0;
        var (distance, wanted) = (way.Length(), one.Reach + reach);
        if (distance >= wanted)
            return Vector3.Zero;
        return (distance > 0.01f ? way / distance : new Vector3(MathF.Sign(order), 0, 0)) * (wanted - distance);
    }
}

namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.Engine;

/// <summary>Shows the shots of a battle in flight. Each lands when the battle's own does.</summary>
public sealed class MissilePool : Component, IUpdated
{
    /// <summary>One sees whose shots they are.</summary>
    static readonly Colour hostile = Colour.Hex("FF8468");

    readonly SmokeTrail[] trails = [.. Enumerable.Range(0, 24).Select(static _ => new SmokeTrail())];
    readonly Flight[] flights = new Flight[160];
    readonly Random random = new();
    int count;

    public MissilePool() => Children = trails;

    public required Blasts Blasts { get; init; }

    /// <summary>What they look like.</summary>
    public required Shots Shots { get; init; }

    public required Func<int> Speed { get; init; }

    /// <summary>Told what has landed where, once for each missile.</summary>
    public required Action<IMissile, Vector3> Landed { get; init; }

    /// <param name="reach">The share of its time after which it strikes.</param>
    /// <param name="counts">Otherwise it is only seen, beside one that counts.</param>
    public void CreateMissile(IMissile missile, Vector3 from, Vector3 to, float reach = 1, bool counts = true)
    {
        var style = FlightStyle.Of(missile.MissileAmmo);
        var number = style.Volley;
        for (var i = 0; i < number && count < flights.Length; i++)
        {
            var side = (i + random.Next(2)) % 2 == 0 ? 1 : -1;
            var way = new Curve(
                from,
                to,
                Between(style.Rise.Least, style.Rise.Most) * (style.HasTrail ? 1 + Vector3.Distance(from, to) * 0.1f : 1),
                style.IsRocket ? new Vector3(side * Between(0.8f, 2), 0, 0) : default);
            var trail = style.HasTrail ? FreeTrail() : null;
            trail?.Begin(way, style.IsRocket ? 0.5f : 0.34f);
            flights[count++] = new Flight
            {
                Missile = missile, Style = style, Way = way, Place = from, Trail = trail, Reach = reach, Late = i * style.Gap,
                IsLast = counts && i == number - 1,
            };
        }
    }

    /// <summary>One that ends before its time bursts where it is.</summary>
    public void DestroyMissile(AIGuid id)
    {
        for (var i = count - 1; i >= 0; i--)
        {
            if (flights[i].Missile.MissileId != id)
                continue;
            Blasts.Burst(flights[i].Place, 0.45f);
            flights[i] = flights[--count];
            flights[count] = default;
        }
    }

    /// <summary>Where a shot from afar meets the box around what it is aimed at; its middle when it passes beside it.</summary>
    public static Vector3 GetClosesPoint(Vector3 target, float radius, Vector3 origin, Vector3 direction)
    {
        const float share = 1.9f / 2;
        var (near, far) = (float.NegativeInfinity, float.PositiveInfinity);
        for (var axis = 0; axis < 3; axis++)
        {
            // Along a side that it runs beside, it is inside for ever or never.
            var (one, other) = ((target[axis] - radius * share - origin[axis]) / direction[axis],
                (target[axis] + radius * share - origin[axis]) / direction[axis]);
            (near, far) = (MathF.Max(near, MathF.Min(one, other)), MathF.Min(far, MathF.Max(one, other)));
        }
        return near <= far && far >= 0 ? origin + direction * MathF.Max(near, 0) : target;
    }

    public void Update()
    {
        // The picture lies between the last two steps of the battle, and so do its shots.
        var behind = (1 - Stage.Current.Time.StepFraction) * GameTime.FixedStep * Speed();
        for (var i = 0; i < count;)
        {
            ref var flight = ref flights[i];
            var missile = flight.Missile;
            var whole = missile.TotalTimeToImpact;
            var gone = whole > 0 ? (1 - Math.Min(missile.LifeTime + behind, whole) / whole) / flight.Reach : 1;
            var room = 1 - flight.Style.Gap * (flight.Style.Volley - 1);
            var share = missile.LifeTime <= 0 ? 1 : Math.Clamp((gone - flight.Late) / room, 0, 1);
            if (share >= 1)
            {
                var (landed, place, isLast, style) = (missile, flight.Way.To, flight.IsLast, flight.Style);
                flight = flights[--count];
                flights[count] = default;
                if (isLast)
                    Landed(landed, place);
                else if (style.IsRocket)
                    Blasts.Burst(place + new Vector3(Between(-1.2f, 1.2f), 0, Between(-1.2f, 1.2f)), 0.45f);
                continue;
            }
            if (share > 0)
                Show(ref flight, share);
            i++;
        }
    }

    void Show(ref Flight flight, float share)
    {
        var (place, style) = (flight.Way.At(share), flight.Style);
        var way = flight.Way.At(MathF.Min(1, share + 0.02f)) - flight.Way.At(MathF.Max(0, share - 0.02f));
        if (way.LengthSquared() < 1e-6f)
            return;
        flight.Place = place;
        flight.Trail?.Follow(share);
        if (style.IsFlame)
        {
            Blasts.Flame(place, 0.3f + share * 0.5f, share < 0.4f ? Colour.Hex("FFC24A") : Colour.Hex("FF7E1E"), 0.25f);
            return;
        }
        Shots.Show(flight.Missile.MissileAmmo, place, Blasts.Ahead(way), flight.Missile.Target?.Role == BattleRole.Attacker ? hostile : Colour.White);
    }

    SmokeTrail? FreeTrail()
    {
        foreach (var trail in trails)
        {
            if (trail.IsFree)
                return trail;
        }
        return null;
    }

    float Between(float least, float most) => least + (most - least) * random.NextSingle();

    struct Flight
    {
        public IMissile Missile;
        public FlightStyle Style;
        public Curve Way;
        public Vector3 Place;
        public SmokeTrail? Trail;
        public float Reach;
        public float Late;
        public bool IsLast;
    }
}

/// <summary>How what a weapon fires flies.</summary>
sealed record FlightStyle
{
    static readonly FlightStyle straight = new();

    static readonly FlightStyle flame = new() { IsFlame = true };

    static readonly Dictionary<string, FlightStyle> styles = new()
    {
        ["Assault"] = new() { Volley = 2, Gap = 0.3f },
        ["GatlingCycle"] = new() { Volley = 3, Gap = 0.2f, Rise = (0.15f, 0.5f) },
        ["APC"] = new() { Rise = (0.25f, 0.25f) },
        ["Drone"] = new() { Rise = (0.12f, 0.12f) },
        ["RocketJeep"] = new() { IsRocket = true, Volley = 3, Gap = 0.12f, HasTrail = true, Rise = (1, 1.6f) },
        ["MortarJeep"] = new() { HasTrail = true, Rise = (1.5f, 1.9f) },
    };

    public bool IsRocket { get; init; }

    /// <summary>How many are seen of one shot; the last of them is the one that counts.</summary>
    public int Volley { get; init; } = 1;

    /// <summary>The share of their flight that lies between two of them.</summary>
    public float Gap { get; init; }

    public bool IsFlame { get; init; }

    /// <summary>One sees by its smoke where it comes from.</summary>
    public bool HasTrail { get; init; }

    /// <summary>Metres that its curve rises above the straight line.</summary>
    public (float Least, float Most) Rise { get; init; }

    public static FlightStyle Of(string missile) =>
        missile.StartsWith("Flame", StringComparison.Ordinal) ? flame : styles.GetValueOrDefault(missile, straight);
}

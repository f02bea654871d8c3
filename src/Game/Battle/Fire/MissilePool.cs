namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Projectiles;
using Kelvarn.Engine;

/// <summary>Shows the shots of a battle in flight. Each lands when the battle's own does.</summary>
public sealed class MissilePool : Component, IUpdated
{
    /// <summary>Rockets leave as a volley; the last one is the one that counts.</summary>
    const int Volley = 3;
    const float VolleyGap = 0.12f;

    readonly SmokeTrail[] trails = [.. Enumerable.Range(0, 24).Select(static _ => new SmokeTrail())];
    readonly Flight[] flights = new Flight[160];
    readonly Random random = new();
    int count;

    public MissilePool() => Children = trails;

    public required Blasts Blasts { get; init; }

    public required Func<int> Speed { get; init; }

    /// <summary>Told what has landed where, once for each missile.</summary>
    public required Action<IMissile, Vector3> Landed { get; init; }

    /// <param name="counts">Otherwise it is only seen, beside one that counts.</param>
    public void CreateMissile(IMissile missile, Vector3 from, Vector3 to, bool counts = true)
    {
        var style = FlightStyle.Of(missile.MissileAmmo);
        var number = style.IsRocket ? Volley : 1;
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
                Missile = missile, Style = style, Way = way, Trail = trail, Late = i * VolleyGap, IsLast = counts && i == number - 1,
            };
        }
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
            var gone = whole > 0 ? 1 - Math.Min(missile.LifeTime + behind, whole) / whole : 1;
            var room = flight.Style.IsRocket ? 1 - VolleyGap * (Volley - 1) : 1;
            var share = missile.LifeTime <= 0 ? 1 : Math.Clamp((gone - flight.Late) / room, 0, 1);
            if (share >= 1)
            {
                var (landed, place, isLast) = (missile, flight.Way.To, flight.IsLast);
                flight = flights[--count];
                flights[count] = default;
                if (isLast)
                    Landed(landed, place);
                else if (FlightStyle.Of(landed.MissileAmmo).IsRocket)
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
        flight.Trail?.Follow(share);
        var turn = Blasts.Upright(way);
        if (style.IsFlame)
        {
            Blasts.Flame(place, 0.3f + share * 0.5f, share < 0.4f ? Colour.Hex("FFC24A") : Colour.Hex("FF7E1E"), 0.25f);
            return;
        }
        if (!style.IsRocket)
        {
            // In pairs: a single line of light looks like a fault of the picture.
            var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way)) * 0.16f;
            var size = new Vector3(style.Width, style.Length, style.Width);
            Bolt(place + side, size, turn, style.Colour);
            if (style.IsPair)
                Bolt(place - side - Vector3.Normalize(way) * style.Length * 0.6f, size, turn, style.Colour);
            return;
        }
        var rocket = Matrix4x4.CreateScale(0.8f) * Matrix4x4.CreateFromQuaternion(turn);
        rocket.Translation = place;
        Blasts.Place(Blasts.Shapes.Rocket, Blasts.Shapes.Matter, rocket, Colour.White);
        var tail = place - Vector3.Normalize(way) * 0.8f;
        Bolt(tail - Vector3.Normalize(way) * 0.35f, new(0.45f, 1.3f, 0.45f), turn, Colour.Hex("FFB52E"));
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

    void Bolt(Vector3 at, Vector3 size, Quaternion turn, Colour colour)
    {
        var world = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(turn);
        world.Translation = at;
        Blasts.Place(Blasts.Shapes.Bolt, Blasts.Shapes.Light, world, colour);
    }

    float Between(float least, float most) => least + (most - least) * random.NextSingle();

    struct Flight
    {
        public IMissile Missile;
        public FlightStyle Style;
        public Curve Way;
        public SmokeTrail? Trail;
        public float Late;
        public bool IsLast;
    }
}

/// <summary>How what a weapon fires looks and flies.</summary>
sealed record FlightStyle(float Width, float Length, Colour Colour)
{
    static readonly Colour light = Colour.Hex("FFE9A0"), hot = Colour.Hex("FFC24A");

    static readonly FlightStyle other = new(0.16f, 1.2f, hot);

    static readonly Dictionary<string, FlightStyle> styles = new()
    {
        ["Assault"] = new(0.17f, 2.4f, light) { IsPair = true },
        ["GatlingCycle"] = new(0.17f, 2, hot) { IsPair = true, Rise = (0.15f, 0.5f) },
        ["Cruiser"] = new(0.15f, 4.2f, light),
        ["Destroyer"] = new(0.36f, 2.4f, hot),
        ["APC"] = new(0.32f, 2, hot) { Rise = (0.25f, 0.25f) },
        ["Drone"] = new(0.2f, 2.2f, hot) { Rise = (0.12f, 0.12f), IsPair = true },
        ["RocketJeep"] = new(0, 0, light) { IsRocket = true, HasTrail = true, Rise = (1, 1.6f) },
        ["MortarJeep"] = new(0.55f, 1.1f, Colour.Hex("FFD98A")) { HasTrail = true, Rise = (1.5f, 1.9f) },
    };

    static readonly FlightStyle flame = new(0, 0, hot) { IsFlame = true };

    public bool IsPair { get; init; }

    public bool IsRocket { get; init; }

    public bool IsFlame { get; init; }

    /// <summary>One sees by its smoke where it comes from.</summary>
    public bool HasTrail { get; init; }

    /// <summary>Metres that its curve rises above the straight line.</summary>
    public (float Least, float Most) Rise { get; init; }

    public static FlightStyle Of(string missile) =>
        missile.StartsWith("Flame", StringComparison.Ordinal) ? flame : styles.GetValueOrDefault(missile, other);
}

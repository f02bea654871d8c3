namespace Kelvarn.Map;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.UI;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>
/// A scout's plane: from the player's base to its region, in circles over that with its time below it, and away when the scout has
/// been heard.
/// </summary>
sealed class ScoutFlight(FogScout scout, Vector3 home, Vector3 goal) : Component, IUpdated
{
    const float Height = 17;
    const float Circle = 15;

    /// <summary>Metres in which it has climbed, and metres a second.</summary>
    const float Climb = 40, Usual = 13;

    /// <summary>Seconds for which one still sees it leave.</summary>
    const float Farewell = 3;

    readonly AssetIdUtility loadedAssets = new();
    readonly Polyline[] trails = [Trail(), Trail()];
    Vector3 ahead;
    Vector3 side;
    float length;
    float speed;
    float flown;
    float heading;
    float tilt;
    bool isCircling;
    float leaving = -1;
    WorldMarker? sign;
    bool isBack;

    /// <summary>The way to its region, as long as it is there.</summary>
    public required ConvoyLineController Line { get; init; }

    /// <summary>Its time, or that there is something to hear.</summary>
    public void ShowState()
    {
        if (sign is not null && isBack == scout.IsBack)
        {
            // Somebody may have hastened it.
            if (sign is MapTimer timer)
                timer.Timer = scout.State;
            return;
        }
        sign?.Object.Destroy();
        isBack = scout.IsBack;
        sign = isBack
            ? new MapSign("eye", Tone.Green) { Name = "ScoutBack", Clicked = () => PlayerScout.Report(scout) }
            : new MapTimer("scout", Palette.DarkBlue) { Timer = scout.State, Offset = -0.036f };
        sign.Target = goal with { Y = Height };
        sign.Attach(this);
    }

    public void Leave()
    {
        leaving = 0;
        Line.Object.Destroy();
        sign?.Object.Destroy();
        sign = null;
    }

    public void Update()
    {
        var passed = Stage.Current.Time.Delta;
        if (leaving < 0)
        {
            flown += speed * passed;
            Follow(passed);
            return;
        }
        leaving += passed;
        if (leaving > Farewell)
        {
            Object.Destroy();
            return;
        }
        var way = new Vector3(MathF.Sin(heading), 0.25f, MathF.Cos(heading));
        Object.LocalPosition += way * (speed * (1 + leaving * 2) * passed);
        tilt *= MathF.Max(0, 1 - passed * 3);
        Turn();
    }

    protected override void Started()
    {
        var way = goal - home;
        length = way.Length();
        ahead = length > 0.1f ? way / length : Vector3.UnitZ;
        side = new Vector3(ahead.Z, 0, -ahead.X);
        // However far it is, half of the time is left to look around.
        speed = MathF.Max(Usual, length / Math.Max(scout.State.Duration / 2000f, 1));
        flown = speed * Math.Max(0, Manager.ServerNowUtc - scout.State.InitialTime) / 1000f;
        heading = MathF.Atan2(ahead.X, ahead.Z);
        AddChildren(trails);
        Bend(0);
        Follow(passed: 10);
        ShowState();
        if (flown < speed * 3)
            AudioSystem.Existing?.PlaySFX("LOD2_Airplane_Scouting");
        loadedAssets.Add(AssetKinds.Aircraft.Load("Scouting", (_, template) =>
        {
            if (!IsAlive || template?.Make() is not ModelView plane)
                return;
            (plane.Paint, plane.Glow) = (Palette.DarkBlue, Colour.White.Fade(0.12f));
            AddChildren(plane);
        }));
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void Follow(float passed)
    {
        var angle = (flown - length) / Circle;
        if (angle < 0)
        {
            var way = goal + side * Circle - home;
            Object.LocalPosition = home + way * (flown / length) + new Vector3(0, Height * Noise.Smooth(flown / Climb), 0);
            Lean(MathF.Atan2(way.X, way.Z), 0, passed);
        }
        else
        {
            if (!isCircling)
                Bend(1 / Circle);
            isCircling = true;
            var (sin, cos) = MathF.SinCos(angle % MathF.Tau);
            Object.LocalPosition = goal + (side * cos + ahead * sin) * Circle + new Vector3(0, Height, 0);
            var way = ahead * cos - side * sin;
            Lean(MathF.Atan2(way.X, way.Z), 0.38f, passed);
        }
        Turn();
    }

    void Lean(float newHeading, float newTilt, float passed)
    {
        var share = MathF.Min(1, passed * 5);
        heading += MathF.IEEERemainder(newHeading - heading, MathF.Tau) * share;
        tilt += (newTilt - tilt) * share;
    }

    void Turn() => Object.LocalRotation = Quaternion.CreateFromYawPitchRoll(heading, 0, tilt);

    /// <summary>The trails lie where the wings have been.</summary>
    /// <param name="curve">One through the radius.</param>
    void Bend(float curve)
    {
        Span<Vector3> way = stackalloc Vector3[5];
        for (var wing = 0; wing < 2; wing++)
        {
            for (var i = 0; i < way.Length; i++)
            {
                var back = 2 + i * 3f;
                var aside = curve * back * back / 2;
                way[i] = new Vector3((wing == 0 ? -2.6f : 2.6f) - aside, 1, -back);
            }
            trails[wing].Set(way);
        }
    }

    static Polyline Trail() => new() { Width = 0.3f, Start = Colour.White.Fade(0.75f), End = Colour.White.Fade(0) };
}

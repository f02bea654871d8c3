namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.UI;
using Miravoll.Utility;
using SkiaSharp;

/// <summary>A pin on the overview. Its colour and its sign say what waits where its foot stands.</summary>
public sealed class PointOfInterestController : WorldMarker
{
    const float ChosenScale = 1.7f;

    static readonly Place hanging = Place.Center with { Pivot = new(0.5f, 1) };

    /// <summary>How much of its way to a better place is left after a second.</summary>
    const float Rest = 1e-5f;

    readonly Group look;
    readonly Button pin;
    readonly Holder needle;
    readonly Image stalk, drop;
    readonly Photo sign;
    readonly float usual, signSize;
    Vector2? way;

    /// <param name="tuningKey">Its kind.</param>
    /// <param name="icon">Another sign than that of its kind.</param>
    public PointOfInterestController(Coord location, string tuningKey, Action onClick, string icon = "")
    {
        var (colour, size, sized) = PinLook.Of(tuningKey);
        (Name, Location, Offset, Reach) = ($"Pin_{tuningKey}", location, 0, 0);
        (usual, signSize) = (size, sized);
        look = Object.Add(new Group());
        AddChildren(pin = new Button
        {
            Place = Place.Center,
            Clicked = () =>
            {
                LOD3Controller.PlayPick();
                onClick();
            },
            Children =
            [
                needle = new Holder
                {
                    Place = Place.Center,
                    Children =
                    [
                        stalk = new Image(StalkShape.Instance) { Place = hanging, Size = StalkShape.Usual, TakesPointer = false },
                        drop = new Image(new PinShape(colour)) { Place = hanging },
                    ],
                },
                sign = new Photo { Place = Place.Center },
            ],
        });
        Fit(size);
        sign.Load(AssetLoadMethod.AsyncLoad, (id, show) =>
            PointOfInterestAsset.GetPointOfInterestSprite(icon.Length > 0 ? icon : tuningKey, id, show));
    }

    public Coord Location { get; set; }

    /// <summary>Of its round head.</summary>
    internal float Radius => pin.Size.X / 2;

    /// <summary>From the middle of its head to its point.</summary>
    internal float High => pin.Size.X * (PinShape.Length - 0.5f);

    /// <summary>Around the middle of its head, with whatever it points at.</summary>
    internal float Room => 2 * High;

    internal bool TakesRoom => look.Opacity > 0;

    public float PointOfInterestSpriteAlpha
    {
        get => look.Opacity;
        set => look.Opacity = value;
    }

    public override void LateUpdate()
    {
        base.LateUpdate();
        if (!IsAlive || PinRoom.Current.Find(this) is not { } found)
            return;
        way = way is { } last && Vector2.Distance(last, found.Way) > 0.2f
            ? Vector2.Lerp(found.Way, last, MathF.Pow(Rest, Stage.Current.Time.RealDelta))
            : found.Way;
        Position = found.Foot + way.Value;
        Point(way.Value);
    }

    /// <summary>Whether it answers a tap; a pin that doesn't lets it through.</summary>
    public void EnableInteractability(bool isOn) => drop.TakesPointer = isOn;

    /// <summary>What is chosen is larger, and stands on the same point.</summary>
    public void Choose(bool isChosen) => Fit(usual * (isChosen ? ChosenScale : 1));

    /// <summary>As if the player had tapped it.</summary>
    public void OnClick() => pin.Click();

    protected override void Activated()
    {
        base.Activated();
        PinRoom.Current.Add(this);
    }

    protected override void Deactivated()
    {
        PinRoom.Current.Remove(this);
        base.Deactivated();
    }

    void Fit(float width)
    {
        Size = pin.Size = new(width);
        (drop.Position, drop.Size) = (new(0, width / 2), new(width, width * PinShape.Length));
        sign.Size = new(width * signSize);
    }

    /// <summary>However far it had to make way, it points to its place.</summary>
    void Point(Vector2 from)
    {
        needle.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-from.X, from.Y));
        var length = from.Length();
        // Its picture is stretched: another for every length would have to be drawn anew in each frame of a zoom.
        (stalk.Active, stalk.Scale) = (length > High + 1, new(1, length / StalkShape.Usual.Y));
    }
}

/// <summary>The colours and sizes of the kinds of pins; what one has to go to is larger.</summary>
/// <param name="Sign">The size of what it shows, as a share of its own.</param>
public sealed record PinLook(Colour Colour, float Size, float Sign = 0.62f)
{
    static readonly Dictionary<string, PinLook> all = new()
    {
        ["base_player"] = new(Palette.DarkBlue, 44),
        ["base_guild"] = new(Palette.DarkGreen, 36),
        ["campaign_generic"] = new(Palette.DarkAmber, 50, 0.8f),
        ["capital"] = new(Colour.Hex("8A8F94"), 36),
        ["war_depot"] = new(Colour.Hex("7A52C4"), 50, 1.04f),
    };

    /// <summary>The player's own on their way are blue.</summary>
    static readonly PinLook underway = new(Palette.DarkBlue, 40);

    public static PinLook Of(string kind) => all.GetValueOrDefault(kind, underway);
}

/// <summary>From a pin that had to make way to the place that it marks.</summary>
public sealed class StalkShape : DrawnSprite
{
    public static readonly StalkShape Instance = new();

    public static readonly Vector2 Usual = new(9, 32);

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var (share, fill) in new[] { (0.72f, Palette.Night), (0.34f, Colour.White) })
        {
            paint.Color = new SKColor(fill.R, fill.G, fill.B);
            canvas.DrawRect(size.X * (1 - share) / 2, 0, size.X * share, size.Y - 1, paint);
        }
    }
}

/// <summary>A drop that stands on its point.</summary>
public sealed class PinShape(Colour colour) : DrawnSprite, IEquatable<PinShape>
{
    /// <summary>Its height for each unit of its width.</summary>
    public const float Length = 1.36f;

    const float Edge = 2.4f;

    readonly Colour colour = colour;

    public bool Equals(PinShape? other) => other is not null && other.colour == colour;

    public override bool Equals(object? other) => Equals(other as PinShape);

    public override int GetHashCode() => colour.GetHashCode();

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        var radius = size.X / 2;
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var (inner, fill) in new[] { (0f, Palette.Night), (Edge, Colour.White), (2 * Edge, colour) })
        {
            paint.Color = new SKColor(fill.R, fill.G, fill.B);
            var wide = radius - inner;
            if (inner == 2 * Edge)
            {
                var light = Colour.Mix(colour, Colour.White, 0.28f);
                paint.Shader = SKShader.CreateLinearGradient(
                    new(0, 0), new(0, size.X), [new(light.R, light.G, light.B), paint.Color], SKShaderTileMode.Clamp);
            }
            using var builder = new SKPathBuilder();
            builder.MoveTo(radius - wide * 0.72f, radius + wide * 0.69f);
            builder.LineTo(radius, size.Y - inner * 1.5f);
            builder.LineTo(radius + wide * 0.72f, radius + wide * 0.69f);
            builder.Close();
            using var point = builder.Detach();
            canvas.DrawPath(point, paint);
            canvas.DrawCircle(radius, radius, wide, paint);
        }
        paint.Shader?.Dispose();
    }
}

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

    readonly Group look;
    readonly Button pin;
    readonly Photo sign;
    readonly float usual;

    /// <param name="tuningKey">Its kind.</param>
    /// <param name="icon">Another sign than that of its kind.</param>
    public PointOfInterestController(Coord location, string tuningKey, Action onClick, string icon = "")
    {
        var (colour, size) = PinLook.Of(tuningKey);
        (Name, Location, Offset, Reach) = ($"Pin_{tuningKey}", location, 0, 0);
        usual = size;
        look = Object.Add(new Group());
        AddChildren(pin = new Button
        {
            Place = Place.Top,
            Clicked = () =>
            {
                LOD3Controller.PlayPick();
                onClick();
            },
        });
        pin.Object.Add(new Image(new PinShape(colour)));
        pin.AddChildren(sign = new Photo { Place = Place.Top });
        Fit(size);
        sign.Load(AssetLoadMethod.AsyncLoad, (id, show) =>
            PointOfInterestAsset.GetPointOfInterestSprite(icon.Length > 0 ? icon : tuningKey, id, show));
    }

    public Coord Location { get; set; }

    public float PointOfInterestSpriteAlpha
    {
        get => look.Opacity;
        set => look.Opacity = value;
    }

    public override void LateUpdate()
    {
        base.LateUpdate();
        if (IsAlive && Scale != Vector2.Zero && look.Opacity > 0)
            Position = PinRoom.Current.Find(Position, pin.Size.Y - pin.Size.X / 2, pin.Size.X / 2);
    }

    /// <summary>Whether it answers a tap; a pin that doesn't lets it through.</summary>
    public void EnableInteractability(bool isOn) => pin.Object.Find<Image>()!.TakesPointer = isOn;

    /// <summary>What is chosen is larger, and stands on the same point.</summary>
    public void Choose(bool isChosen) => Fit(usual * (isChosen ? ChosenScale : 1));

    /// <summary>As if the player had tapped it.</summary>
    public void OnClick() => pin.Click();

    void Fit(float width)
    {
        // The middle of the whole is the point that it marks: the pin fills the upper half.
        Size = new Vector2(width, width * PinShape.Length * 2);
        pin.Size = new Vector2(width, width * PinShape.Length);
        (sign.Position, sign.Size) = (new(0, -width * 0.19f), new(width * 0.62f));
    }
}

/// <summary>The colours and sizes of the kinds of pins; what one has to go to is larger.</summary>
public sealed record PinLook(Colour Colour, float Size)
{
    static readonly Dictionary<string, PinLook> all = new()
    {
        ["base_player"] = new(Palette.DarkBlue, 44),
        ["base_guild"] = new(Palette.DarkGreen, 36),
        ["campaign_generic"] = new(Palette.DarkAmber, 50),
        ["capital"] = new(Colour.Hex("8A8F94"), 36),
        ["war_depot"] = new(Colour.Hex("7A52C4"), 38),
    };

    /// <summary>The player's own on their way are blue.</summary>
    static readonly PinLook underway = new(Palette.DarkBlue, 40);

    public static PinLook Of(string kind) => all.GetValueOrDefault(kind, underway);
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

namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Assets;

/// <summary>The sign below something on the map: how strong it is or what kind, then its name.</summary>
public sealed class MapLabel : WorldMarker
{
    const float PlateHeight = 26;

    readonly ReadingLine chip;

    /// <param name="side">The colour of whose it is: behind its level, or that of a name without one.</param>
    /// <param name="level">Nothing for what has none.</param>
    /// <param name="icon">What stands there instead of a level.</param>
    /// <param name="emblem">Asks for the sign of those to whom it belongs; it stands in place of an icon.</param>
    public MapLabel(
        Phrase name, Colour side, int? level = null, string tag = "", string icon = "", Colour? iconColour = null,
        Func<int, Action<Sprite?>, AssetId>? emblem = null)
    {
        (Offset, Height, Width) = (0, 28, 220);
        // A name far from its site would name another.
        Reach = 45;
        Others = Game.Current.GetOrCreate<MarkerRoom>();
        Layout = new HorizontalLayout { Align = Anchor.Center };
        chip = new ReadingLine { Padding = new Edges(0, 0, 9, 0), Spacing = 7, Align = Anchor.Left, Height = PlateHeight };
        chip.Object.Add(new Image(Plates.Chip) { TakesPointer = false });
        if (level is { } number)
        {
            chip.AddChildren(new Holder
            {
                Size = new(30, PlateHeight),
                Children =
                [
                    new Image(new Plate { Top = Colour.Mix(side, Colour.White, 0.15f), Bottom = side, Radius = 3 }) { Place = Place.Fill },
                    new Label($"{number}", TextKind.Value) { Place = Place.Fill, Align = Anchor.Center, Colour = side.ToInk() },
                ],
            });
        }
        if (emblem is not null)
        {
            var picture = new Photo { Place = Place.Fill, Colour = iconColour ?? Colour.White };
            chip.AddChildren(new Holder { Size = new(PlateHeight, PlateHeight), Children = [picture] });
            picture.Load(AssetLoadMethod.AsyncLoad, emblem);
        }
        else if (level is null)
        {
            chip.AddChildren(new Holder
            {
                Size = new(PlateHeight, PlateHeight), Children = [new Sign(icon, 18) { Colour = iconColour ?? Palette.Text }],
            });
        }
        chip.AddChildren(new Label(name, TextKind.Caption) { Colour = level is null ? side : Palette.Text });
        if (tag.Length > 0)
            chip.AddChildren(new Label($"[{tag}]", TextKind.Caption) { IsQuiet = true });
        AddChildren(chip);
    }

    /// <summary>Metres from the middle of what it names to its foot.</summary>
    public float Front { get; init; } = 4.4f;

    /// <summary>The player has asked for it: however long it is, it finds a place, over the names of others if need be.</summary>
    public bool IsAnswer
    {
        init => (Reach, Others) = value ? (float.PositiveInfinity, null) : (Reach, Others);
    }

    /// <summary>Whose it is, part by part: a colour for each, and none for what is free.</summary>
    public IReadOnlyList<Colour?> Dots
    {
        init => chip.AddChildren([.. value.Select(side => new Holder
        {
            Size = new(10, PlateHeight),
            Children =
            [
                new Image(new Plate { Top = side ?? Palette.Night, Bottom = side ?? Palette.Night, Radius = 5 })
                {
                    Place = Place.Center, Size = new(10), TakesPointer = false,
                },
            ],
        })]);
    }

    /// <param name="point">In points of the window, from the lower left.</param>
    public bool Covers(Vector2 point)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        chip.Box.GetCorners(corners);
        return point.X >= corners[0].X && point.Y >= corners[0].Y && point.X <= corners[2].X && point.Y <= corners[2].Y;
    }

    protected override Vector2 Extent => chip.Box.ActualSize;
}

namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>
/// The large picture of a thing on rays of light, with its name or level below it. What it brings can stand beside it, over the
/// same light.
/// </summary>
/// <remarks>A tall one has that below the picture, which then is as large as there is room.</remarks>
public sealed class Showcase : Element
{
    const float Below = 40;

    readonly Image ground;
    readonly Label caption;
    readonly VerticalLayout beside;

    readonly bool isTall;

    public Showcase(bool isTall = false)
    {
        this.isTall = isTall;
        Height = 288;
        Object.Add<LineLayout>(isTall ? new VerticalLayout { Padding = new Edges(12, 0, 12, 12) } : new ReadingLine { Padding = new Edges(0, 0, 12, 0) });
        AddChildren(
            ground = new Image { Inset = 0, IsFree = true, Cut = new(13), TakesPointer = false },
            new Image(Plates.Frame) { Inset = 0, IsFree = true, TakesPointer = false },
            new Holder
            {
                Grow = isTall ? new(0, 1) : new(1, 0),
                Children =
                [
                    new Mask
                    {
                        // It may reach below what stands beside it, but not over the edge.
                        Inset = new(2, 2, -Below, 2),
                        // Pictures have some air around their thing.
                        Children = [Picture = new Photo { Inset = new(-26, -8, Below - 24, 8) }],
                    },
                    caption = new Label("", TextKind.Title)
                    {
                        Place = Place.FillBottom,
                        Position = new(0, 6),
                        Size = new(-16, 50),
                        Align = Anchor.Center,
                        FontSize = 38,
                        Colour = Colour.White,
                        HasEdge = true,
                        InCapitals = true,
                    },
                ],
            },
            beside = new VerticalLayout { Name = "Beside", Spacing = 8, Align = Anchor.Left, Active = false });
        if (!isTall)
            beside.Width = 258;
    }

    public Photo Picture { get; }

    /// <summary>The thing itself fills the picture; its ground is cut off at the edges.</summary>
    public bool IsNear
    {
        init
        {
            if (value)
                Picture.Inset = new(-46, -28, Below - 108, -40);
        }
    }

    public Rays Light
    {
        get;
        set
        {
            field = value;
            ShowLight();
        }
    } = Rays.Blue;

    public Phrase Caption
    {
        get => caption.Phrase;
        set => caption.Phrase = value;
    }

    /// <summary>What is new, what grows: <see cref="NewThing"/>, <see cref="Growth"/>.</summary>
    public IReadOnlyList<Element> Beside
    {
        set
        {
            foreach (var old in beside.Object.Children.ToArray())
                old.Destroy();
            beside.AddChildren([.. value]);
            beside.Active = value.Count > 0;
            ShowLight();
        }
    }

    /// <summary>The light comes from behind the picture.</summary>
    void ShowLight()
    {
        var x = beside.Active && !isTall ? 0.27f : 0.5f;
        ground.Sprite = Light.At(x, 0.5f);
    }

    protected override void Created() => ShowLight();
}

namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Server;
using Lingrel;

/// <summary>A thing of a tree: its picture, its name and how far it has come; or what it needs, in the dark.</summary>
public class TreeCell : Button
{
    /// <summary>What stands below the picture takes so much.</summary>
    const float FootHeight = 68;

    static readonly Plate darkPlate = new()
    {
        Top = Colour.Hex("20282D"),
        Bottom = Colour.Hex("191F22"),
        Cut = 12,
        Edge = Colour.Hex("3A454B"),
    };

    readonly Image plate;
    readonly Holder active;
    readonly Holder locked;
    readonly Label name;
    readonly Label lockedName;
    readonly Label need;
    readonly Label level;
    readonly Steps steps;
    readonly Sign done;
    readonly Holder next;
    readonly WaitBar wait;

    /// <param name="art">Made for its place in the card, with the upper left corner cut by 11.</param>
    protected TreeCell(Element art)
    {
        plate = Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        art.Inset = 0;
        var light = new Image { Inset = 0, Colour = Colour.White.Fade(0.1f), TakesPointer = false, Active = false };
        AddChildren(
            active = new Holder
            {
                Inset = 0,
                Children =
                [
                    new Holder
                    {
                        Inset = new(2, 2, 2, FootHeight),
                        Children =
                        [
                            art,
                            next = new Holder
                            {
                                Place = Place.TopRight,
                                Position = new(-6, -6),
                                Size = new(28),
                                Children = [new Image(Plates.Chip) { Inset = 0, TakesPointer = false }, new Sign("up", 24) { Colour = Palette.Amber }],
                            },
                            wait = new WaitBar { Place = Place.FillBottom, Height = 26, Active = false },
                        ],
                    },
                    name = new Label { Place = Place.FillBottom, Position = new(0, 37), Size = new(-24, 28) },
                    new ReadingLine
                    {
                        Place = Place.FillBottom,
                        Position = new(0, 5),
                        Size = new(-22, 24),
                        Spacing = 8,
                        Children =
                        [
                            steps = new Steps { Grow = new(1, 0) },
                            level = new Label("", TextKind.Caption) { Align = Anchor.Right },
                            done = new Sign("check", 24) { Colour = Palette.Green },
                        ],
                    },
                ],
            },
            locked = new Holder
            {
                Inset = 0,
                Children =
                [
                    new Sign("lock", 44) { Place = Place.Top, Position = new(0, -34), Colour = Colour.Hex("5E6C74") },
                    lockedName = new Label
                    {
                        Place = Place.FillTop, Position = new(0, -90), Size = new(-16, 28), Align = Anchor.Center,
                        Colour = Palette.Quiet,
                    },
                    need = new Label("", TextKind.Caption)
                    {
                        Place = Place.FillTop,
                        Position = new(0, -118),
                        Size = new(-16, 46),
                        Align = Anchor.Top,
                        Wraps = true,
                        Colour = Colour.Hex("8F979A"),
                    },
                ],
            },
            light,
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false });
        StateChanged = state => light.Active = state == ControlState.Pressed;
    }

    /// <summary>What it waits for while it grows; none when it doesn't.</summary>
    protected ITimer? Timer
    {
        set
        {
            wait.Timer = value;
            wait.Active = value is not null;
        }
    }

    /// <param name="isNext">The player can have its next level now.</param>
    protected void ShowLevel(Phrase title, int reached, int highest, bool isNext)
    {
        (active.Active, locked.Active, plate.Sprite) = (true, false, Plates.Card);
        name.Phrase = title;
        steps.Show(reached, highest);
        level.Value = $"{reached}<color=#B9B4A4>/{highest}</color>";
        (level.Active, done.Active, next.Active) = (reached < highest, reached >= highest, isNext);
    }

    protected void ShowLocked(Phrase title, Phrase needed)
    {
        (active.Active, locked.Active, plate.Sprite) = (false, true, darkPlate);
        (lockedName.Phrase, need.Phrase) = (title, needed);
    }
}

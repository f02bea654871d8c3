namespace Kelvarn.Shell;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The lower part of the screen while heroes talk: who is there, who speaks, and what.</summary>
sealed class DialogBox : Component
{
    const float BoxHeight = 254;
    const float NameHeight = 52;

    /// <summary>The heroes come up from behind the box, where their pictures end in nothing.</summary>
    const float Floor = BoxHeight - 84;

    /// <summary>So far they reach beyond the edge: who speaks takes more than half of the screen.</summary>
    const float Aside = 130;
    const float BlinkTime = 0.5f;
    const float BlinkPause = 0.6f;
    const float ScrollTime = 0.3f;

    readonly Canvas dialogCanvas;
    readonly NamePlate leftName;
    readonly NamePlate rightName;
    readonly Paragraph text;
    readonly ScrollView scroll;
    readonly Sign arrow;
    bool isBlinking;

    public DialogBox()
    {
        Name = "Dialog";
        Children =
        [
            dialogCanvas = new Canvas
            {
                Name = "Dialog",
                SortOrder = 20_000,
                Enabled = false,
                Children =
                [
                    new Image { Place = Place.Fill, Colour = Palette.Shade(35) },
                    new Column
                    {
                        Children =
                        [
                            Left = new Character { Place = Place.BottomLeft, Position = new(-Aside, Floor) },
                            Center = new Character { Place = Place.Bottom, Position = new(0, Floor) },
                            Right = new Character { Place = Place.BottomRight, Position = new(Aside, Floor) },
                            new Image(Plates.Screen) { Place = Place.FillBottom, Size = new(0, BoxHeight), TakesPointer = false },
                            new Image
                            {
                                Place = Place.FillBottom,
                                Position = new(0, BoxHeight - 3),
                                Size = new(0, 3),
                                Colour = Palette.Amber,
                                TakesPointer = false,
                            },
                            scroll = new ScrollView
                            {
                                Place = Place.FillBottom,
                                Position = new(0, 22),
                                Size = new(-56, BoxHeight - 56),
                                Children = [text = new Paragraph { FontSize = 40 }],
                            },
                            leftName = new NamePlate(Place.BottomLeft, Anchor.Left),
                            rightName = new NamePlate(Place.BottomRight, Anchor.Right),
                        ],
                    },
                    // Over all of it: players tap what they read.
                    new Button
                    {
                        Name = "Listen",
                        Place = Place.Fill,
                        Clicked = () => Tapped?.Invoke(),
                        Children =
                        [
                            new Image { Place = Place.Fill, Colour = Colour.Clear },
                            new Column
                            {
                                Children =
                                [
                                    arrow = new Sign("down", 30)
                                    {
                                        Place = Place.BottomRight, Position = new(-24, 20), Colour = Palette.Amber.Fade(0),
                                    },
                                ],
                            },
                        ],
                    },
                ],
            },
        ];
    }

    public bool IsOpen
    {
        set => dialogCanvas.Enabled = value;
    }

    public Character Left { get; }

    public Character Center { get; }

    public Character Right { get; }

    public Action? Tapped { get; set; }

    public string Text
    {
        set => text.Value = value;
    }

    public void ShowLeftName(string name) => ShowName(name, isLeft: true);

    public void ShowRightName(string name) => ShowName(name, isLeft: false);

    /// <summary>A text that has grown over the edge is followed to its end.</summary>
    public void FollowText()
    {
        if (scroll.Content.Height <= scroll.Box.ActualSize.Y || scroll.Share.Y > 0.999f || Tweens.IsMoving(scroll))
            return;
        Tweens.Value(scroll, scroll.Share.Y, 1, ScrollTime, share => scroll.Share = new(0, share));
    }

    /// <summary>The arrow says that it goes on with a tap.</summary>
    public void ActivateArrow()
    {
        isBlinking = true;
        StartRoutine(Blink());
    }

    public void DeactivateArrow()
    {
        isBlinking = false;
        Tweens.Cancel(arrow);
        arrow.Colour = Palette.Amber.Fade(0);
    }

    void ShowName(string name, bool isLeft)
    {
        var (shown, hidden) = isLeft ? (leftName, rightName) : (rightName, leftName);
        shown.Show(name);
        hidden.Active = false;
    }

    IEnumerator<Wait> Blink()
    {
        while (isBlinking)
        {
            Fade(0, 1);
            yield return Wait.For(BlinkPause);
            if (!isBlinking)
                break;
            Fade(1, 0);
            yield return Wait.For(BlinkPause);
        }

        void Fade(float from, float to) =>
            Tweens.Value(arrow, from, to, BlinkTime, opacity => arrow.Colour = Palette.Amber.Fade(opacity));
    }

    /// <summary>Tells who speaks, on his side of the box.</summary>
    sealed class NamePlate : Image
    {
        readonly Label name;

        public NamePlate(Place corner, Anchor side) : base(new NameRibbon(isLeft: side == Anchor.Left))
        {
            (Place, Position, Size) = (corner, new(0, BoxHeight), new(330, NameHeight));
            (TakesPointer, Active) = (false, false);
            AddChildren(name = new Label("", TextKind.Button)
            {
                Inset = new(26, 0, 26, 0),
                Align = side,
                FontSize = 32,
                InCapitals = true,
                Colour = Palette.Ink,
            });
        }

        public void Show(string key)
        {
            name.Phrase = Phrase.Key(key);
            Active = key.Length > 0;
        }
    }
}

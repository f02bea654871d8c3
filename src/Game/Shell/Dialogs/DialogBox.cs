namespace Kelvarn.Shell;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The lower part of the screen while heroes talk: who is there, who speaks, and what.</summary>
sealed class DialogBox : Component
{
    const float BoxHeight = 212;

    /// <summary>What the heroes stand on.</summary>
    const float Floor = BoxHeight + 26;
    const float BlinkTime = 0.5f;
    const float BlinkPause = 0.6f;
    const float ScrollTime = 0.3f;

    readonly Canvas dialogCanvas;
    readonly Label leftName;
    readonly Label rightName;
    readonly Image gradient;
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
                    new Button
                    {
                        Name = "Listen",
                        Place = Place.Fill,
                        Clicked = () => Tapped?.Invoke(),
                        Children = [new Image { Place = Place.Fill, Colour = Palette.Shade(35) }],
                    },
                    new Column
                    {
                        Children =
                        [
                            Left = new Character { Place = Place.BottomLeft, Position = new(26, Floor) },
                            Center = new Character { Place = Place.Bottom, Position = new(0, Floor) },
                            Right = new Character { Place = Place.BottomRight, Position = new(-26, Floor) },
                            new Image(Plates.Panel)
                            {
                                Place = Place.FillBottom,
                                Position = new(0, 12),
                                Size = new(-24, BoxHeight),
                                TakesPointer = false,
                            },
                            scroll = new ScrollView
                            {
                                Place = Place.FillBottom,
                                Position = new(0, 30),
                                Size = new(-76, BoxHeight - 56),
                                Children = [text = new Paragraph()],
                            },
                            gradient = new Image(new Plate { Top = Palette.Amber, Bottom = Palette.DarkAmber, Cut = 10 })
                            {
                                Size = new(290, 38),
                                TakesPointer = false,
                                Active = false,
                            },
                            leftName = NamePlate(Anchor.Left),
                            rightName = NamePlate(Anchor.Right),
                            arrow = new Sign("down", 30)
                            {
                                Place = Place.BottomRight,
                                Position = new(-24, 20),
                                Colour = Palette.Amber.Fade(0),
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

    static Label NamePlate(Anchor side) => new("", TextKind.Button)
    {
        Place = Place.FillBottom,
        Position = new(0, BoxHeight - 8),
        Size = new(-108, 38),
        Align = side,
        Colour = Palette.Ink,
        Active = false,
    };

    void ShowName(string name, bool isLeft)
    {
        gradient.Active = name.Length > 0;
        gradient.Place = isLeft ? Place.BottomLeft : Place.BottomRight;
        gradient.Position = new(isLeft ? 36 : -36, BoxHeight - 8);
        var (shown, hidden) = isLeft ? (leftName, rightName) : (rightName, leftName);
        shown.Phrase = Phrase.Key(name);
        (shown.Active, hidden.Active) = (true, false);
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
}

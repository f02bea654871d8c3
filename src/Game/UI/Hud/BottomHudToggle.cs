/*
 * Draws a switch whose amber slider stands on the left for the map or on the right for the base.
 * ChooseMap and ChooseBase both go through Choose, which notes the direction, sends the slider
 * across and has both ends change their size and colour. CurrentState therefore names the
 * direction during a movement and the place after it. Nothing here loads a scene: the owner calls
 * the Choose methods to show where the player is.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>Leads from the home base to the world and back. The lit side is where the player is.</summary>
public sealed class BottomHudToggle : Button
{
    /// <summary>
    /// Left comes first and is thus the default of CurrentState, which has to match the slider and
    /// the lit end that the constructor sets up.
    /// </summary>
    public enum ToggleState
    {
        Left,
        AnimatingToLeft,
        Right,
        AnimatingToRight,
    }

    const float TravelDuration = 0.175f;
    /// <summary>
    /// From the middle of one end to that of the other: they lie at -54 and 54, and with a width of
    /// 106 each there is 2 between them.
    /// </summary>
    const int ToggleTravel = 108;
    const float BackIconScale = 0.85f;

    /// <summary>How far a picture draws back before it takes its new place.</summary>
    const float IconTravel = 10;

    static readonly Plate track = new() { Top = Palette.Shade(45), Bottom = Palette.Shade(30), Cut = 10, Edge = Palette.Edge };

    readonly Image toggleSlider;
    readonly End left;
    readonly End right;

    public BottomHudToggle()
    {
        Object.Add(new Image(track));
        AddChildren(
            toggleSlider = new Image(Plates.Button(Tone.Amber))
            {
                Place = Place.Center,
                Size = new(ToggleTravel - 2, 82),
                TakesPointer = false,
            },
            left = new End("map", Phrase.Key("HUD_MAP"), -ToggleTravel / 2f),
            right = new End("base", Phrase.Key("HUD_BASE"), ToggleTravel / 2f));
        toggleSlider.Position = new(-ToggleTravel / 2f, 0);
        left.Show(isFront: true);
        right.Show(isFront: false);
    }

    public ToggleState CurrentState { get; private set; }

    public void ChooseMap() => Choose(left, right, ToggleState.AnimatingToLeft, ToggleState.Left);

    public void ChooseBase() => Choose(right, left, ToggleState.AnimatingToRight, ToggleState.Right);

    public void Toggle()
    {
        // A movement counts as if it had arrived, so toggling during one turns it back.
        if (CurrentState is ToggleState.Left or ToggleState.AnimatingToLeft)
            ChooseBase();
        else
            ChooseMap();
    }

    /// <summary>From wherever the last movement has come to.</summary>
    void Choose(End front, End back, ToggleState onTheWay, ToggleState there)
    {
        // A repeated choice must not start the movement over. The opposite choice passes, even
        // halfway.
        if (CurrentState == onTheWay || CurrentState == there)
            return;
        CurrentState = onTheWay;
        // The old movement has to stop first, or both would write the position. Turned back at X
        // 20, the slider goes from 20 to -54.
        Tweens.Cancel(toggleSlider);
        var slide = Tweens.Value(
            toggleSlider, toggleSlider.Position.X, front.Home, TravelDuration, x => toggleSlider.Position = new(x, 0));
        slide.Ease = Eases.OutCubic;
        slide.Completed = () => CurrentState = there;
        front.Move(isFront: true);
        back.Move(isFront: false);
        front.Object.SiblingIndex = int.MaxValue;
    }

    /// <summary>One of the two places: its picture and its name.</summary>
    sealed class End : Holder
    {
        readonly Sign icon;
        readonly Label label;

        public End(string sign, Phrase name, float home)
        {
            Home = home;
            (Position, Size) = (new(home, 0), new(ToggleTravel - 2, 82));
            AddChildren(
                icon = new Sign(sign, 44) { Place = Place.Top, Position = new(0, -1) },
                label = new Label(name, TextKind.Value)
                {
                    FontSize = 18,
                    Place = Place.FillBottom,
                    Position = new(0, 11),
                    Size = new(-8, 26),
                    Align = Anchor.Center,
                });
        }

        public float Home { get; }

        public void Show(bool isFront)
        {
            icon.Scale = new(isFront ? 1 : BackIconScale);
            Paint(isFront);
        }

        void Paint(bool isFront) => icon.Colour = label.Colour = isFront ? Palette.Ink : Palette.Text;

        /// <summary>The picture gives way to the slider that passes, and comes back in its new size.</summary>
        public void Move(bool isFront)
        {
            // Stops the scaling, the way out and the way back alike, since all three belong to
            // this end.
            Tweens.Cancel(this);
            var (from, to) = (icon.Scale.X, isFront ? 1 : BackIconScale);
            Tweens.Value(this, from, to, TravelDuration, scale => icon.Scale = new(scale)).Ease = Eases.InOut;
            // Away from the middle, by the sign of Home: from -54 to -64, or from 54 to 64. The
            // way out takes 0.07 seconds and the way back 0.0875, so the end is home shortly
            // before the slider stops at 0.175.
            var away = Home + MathF.CopySign(IconTravel, Home);
            var aside = Tweens.Value(this, Position.X, away, 0.4f * TravelDuration, x => Position = new(x, 0));
            aside.Ease = Eases.OutSine;
            aside.Completed = () =>
            {
                // The colour changes at the outermost point, not at the start.
                Paint(isFront);
                Tweens.Value(this, away, Home, 0.5f * TravelDuration, x => Position = new(x, 0)).Ease = Eases.InOutSine;
            };
        }
    }
}

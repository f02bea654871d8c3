namespace Kelvarn.UI;

using Kelvarn.Engine;
using Sonnvik;

/// <summary>
/// Darkens what lies behind a screen and keeps the player's fingers off it. A tap on the dark is a tap beside the screen. When
/// that takes long to load, it shows a spinner.
/// </summary>
public sealed class ScreenDimmerController : Component
{
    const float SpinnerDelay = 0.8f;

    /// <summary>Units over which the dark begins beside a lit strip.</summary>
    const float Softness = 90;

    static readonly Plate fallingDark = new() { Top = Colour.Clear, Bottom = Colour.Black };
    static readonly Plate risingDark = new() { Top = Colour.Black, Bottom = Colour.Clear };

    readonly Canvas canvas;
    readonly Button button;
    readonly Image top;
    readonly Image bottom;
    readonly Image topEdge;
    readonly Image bottomEdge;
    readonly Image spot;
    readonly LoadingSpinner spinner;
    Tween? fade;
    SRId spinnerRoutine;
    float shade;

    public ScreenDimmerController() => Children =
    [
        canvas = new Canvas
        {
            Name = "Dimmer",
            Enabled = false,
            Children =
            [
                button = new Button
                {
                    Place = Place.Fill,
                    IgnoresRepeats = true,
                    Clicked = () => Tapped?.Invoke(),
                    Children =
                    [
                        top = new Image { Place = new(new(0, 0.5f), new(1, 1), new(0.5f, 0)) },
                        bottom = new Image { Place = new(new(0, 0), new(1, 0.5f), new(0.5f, 1)) },
                        topEdge = new Image(fallingDark) { Place = Place.FillTop, Height = Softness },
                        bottomEdge = new Image(risingDark) { Place = Place.FillBottom, Height = Softness },
                        spot = new Image(Spotlight.Make()) { Place = Place.Fill },
                    ],
                },
                spinner = new LoadingSpinner { Active = false },
            ],
        },
    ];

    public int SortOrder
    {
        set => canvas.SortOrder = value;
    }

    /// <summary>The player has tapped beside the screen.</summary>
    public Action? Tapped { get; init; }

    /// <summary>How dark it becomes.</summary>
    public float DimmerAlpha { get; init; } = 0.6f;

    /// <summary>Seconds that takes.</summary>
    public float DimmerTime { get; init; } = 0.3f;

    /// <summary>Leaves strips at the lower and the upper end of the window lit, and open to the pointer.</summary>
    /// <param name="hasSpot">What stands in the upper half of the window stays lit as well.</param>
    public void DimScreen(int cutDown, int cutUp, bool hasSpot = false)
    {
        (topEdge.Active, bottomEdge.Active, spot.Active) = (cutUp > 0 && !hasSpot, cutDown > 0 && !hasSpot, hasSpot);
        top.Active = bottom.Active = !hasSpot;
        (top.Height, bottom.Height) = (-cutUp - (cutUp > 0 ? Softness : 0), -cutDown - (cutDown > 0 ? Softness : 0));
        (topEdge.Position, bottomEdge.Position) = (new(0, -cutUp), new(0, cutDown));
        spot.Inset = new(0, cutUp, 0, cutDown);
        Show(shade);
        canvas.TakesPointer = true;
        Fade(DimmerAlpha, null);
    }

    /// <summary>What lies behind can be tapped at once.</summary>
    public void UnDimScreen()
    {
        canvas.TakesPointer = false;
        Fade(0, () => canvas.Enabled = false);
    }

    /// <summary>Something loads. Until <see cref="HideSpinner"/> a tap beside it does nothing.</summary>
    public void ShowSpinner()
    {
        button.IsInteractable = false;
        SonnRoutine.StopRoutine(spinnerRoutine);
        spinnerRoutine = SonnRoutine.StartRoutine(Object, ShowSpinnerLater());
    }

    public void HideSpinner()
    {
        button.IsInteractable = true;
        SonnRoutine.StopRoutine(spinnerRoutine);
        spinner.Active = false;
    }

    IEnumerator<Wait> ShowSpinnerLater()
    {
        yield return Wait.For(SpinnerDelay);
        spinner.Active = true;
    }

    /// <summary>From wherever the last one has come to.</summary>
    void Fade(float to, Action? completed)
    {
        fade?.Cancel();
        canvas.Enabled = true;
        fade = Tweens.Value(this, shade, to, DimmerTime, Show);
        fade.Completed = completed;
    }

    void Show(float value)
    {
        shade = value;
        top.Colour = bottom.Colour = Colour.Black.Fade(value);
        topEdge.Colour = bottomEdge.Colour = spot.Colour = Colour.White.Fade(value);
    }
}

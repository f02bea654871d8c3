namespace Kelvarn.Shell;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// The curtain between two scenes: two steel doors that close and open again. It also holds the veil that keeps the player's
/// fingers off the screen while an answer is on its way.
/// </summary>
public abstract class Curtain : Component
{
    const float VeilOpacity = 0.2f;

    /// <summary>Where the doors meet, both have this colour.</summary>
    static readonly Colour middle = Colour.Mix(Palette.DarkSteel, Palette.Night, 0.5f);
    static readonly Plate upperDoor = new() { Top = Palette.DarkSteel, Bottom = middle };
    static readonly Plate lowerDoor = new() { Top = middle, Bottom = Palette.Night };

    readonly Canvas canvas;
    readonly Canvas veilCanvas;
    readonly Image veil;
    readonly Image topDoor;
    readonly Image bottomDoor;
    readonly Label title;
    readonly LoadingSpinner spinner;
    int blockingCount;

    /// <param name="name">Stands on the closed doors.</param>
    /// <param name="parts">What else stands there.</param>
    protected Curtain(string name, params IReadOnlyList<Component> parts) => Children =
    [
        veilCanvas = new Canvas
        {
            Name = "Veil",
            SortOrder = 29_500,
            Enabled = false,
            TakesPointer = false,
            Children =
            [
                veil = new Image { Place = Place.Fill, Colour = Colour.Black.Fade(VeilOpacity), Active = false },
                new LoadingSpinner { Diameter = 120 },
            ],
        },
        canvas = new Canvas
        {
            Name = "Loading",
            SortOrder = 29_800,
            Enabled = false,
            Children =
            [
                new Group
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new Image { Place = Place.Fill, Colour = Colour.Clear },
                        topDoor = new Image(upperDoor) { Place = new(new(0, 0.5f), new(1, 1), new(0.5f, 0)) },
                        bottomDoor = new Image(lowerDoor) { Place = new(new(0, 0), new(1, 0.5f), new(0.5f, 1)) },
                        title = new Label(name, TextKind.Title) { Position = new(0, 150), FontSize = 72, Active = false },
                        spinner = new LoadingSpinner { Diameter = 120, Active = false },
                        .. parts,
                    ],
                },
            ],
        },
    ];

    /// <summary>Seconds in which the doors close, and in which they open.</summary>
    public float TransitionAnimationTime { get; init; } = 0.2f;

    public void StartAnimation(Action startedCallback) => StartAnimation(startedCallback, atOnce: false);

    /// <param name="atOnce">The doors are closed from the beginning: there is nothing yet that they could hide.</param>
    public void StartAnimation(Action startedCallback, bool atOnce)
    {
        canvas.Enabled = true;
        MoveDoors(atOnce ? 0 : 1, 0, atOnce ? 0 : TransitionAnimationTime, () =>
        {
            spinner.Active = title.Active = true;
            Closed();
            startedCallback();
        });
    }

    public void StopAnimation(Action animationEndedCallback)
    {
        spinner.Active = title.Active = false;
        Opening();
        // Nothing of it is left in sight then, so the player can go on at once.
        MoveDoors(0, 1, TransitionAnimationTime, () =>
        {
            canvas.Enabled = false;
            animationEndedCallback();
        });
    }

    /// <summary>Each request has to be released again.</summary>
    public void ShowScreenBlocker()
    {
        blockingCount++;
        veilCanvas.Enabled = veilCanvas.TakesPointer = veil.Active = true;
    }

    public void HideScreenBlocker()
    {
        blockingCount = Math.Max(0, blockingCount - 1);
        veilCanvas.Enabled = veilCanvas.TakesPointer = veil.Active = blockingCount > 0;
    }

    /// <summary>Something is under way, and the player may go on meanwhile.</summary>
    public void ShowActivityIndicator() => veilCanvas.Enabled = true;

    public void HideActivityIndicator() => veilCanvas.Enabled = blockingCount > 0;

    protected virtual void Closed() { }

    protected virtual void Opening() { }

    /// <param name="from">How far the doors stand open at first: 1 is out of the window.</param>
    void MoveDoors(float from, float to, float seconds, Action moved) => Tweens.Value(this, from, to, seconds, open =>
    {
        var way = canvas.Height / 2 * open;
        (topDoor.Position, bottomDoor.Position) = (new(0, way), new(0, -way));
    }).Completed = moved;
}

namespace Kelvarn.Shell;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// The curtain between two scenes: two steel doors that close and open again, sometimes with a hint to read. It also holds the
/// veil that keeps the player's fingers off the screen while an answer is on its way.
/// </summary>
public sealed class LoadingController : Component
{
    const float DoorTime = 0.3f;
    const float FadeTime = 0.4f;
    const float VeilOpacity = 0.2f;

    /// <summary>Where the doors meet, both have this colour.</summary>
    static readonly Colour middle = Colour.Mix(Palette.DarkSteel, Palette.Night, 0.5f);
    static readonly Plate upperDoor = new() { Top = Palette.DarkSteel, Bottom = middle };
    static readonly Plate lowerDoor = new() { Top = middle, Bottom = Palette.Night };

    readonly AssetIdUtility loadedAssets = new();
    readonly Canvas canvas;
    readonly Canvas veilCanvas;
    readonly Image veil;
    readonly Group curtain;
    readonly Image topDoor;
    readonly Image bottomDoor;
    readonly Label title;
    readonly Image hintImage;
    readonly Label hintTitle;
    readonly Label hintBody;
    readonly LoadingSpinner spinner;
    int blockingCount;
    (Sprite Picture, string Title, string Body)? storedHint;

    public LoadingController() => Children =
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
                curtain = new Group
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new Image { Place = Place.Fill, Colour = Colour.Clear },
                        topDoor = new Image(upperDoor) { Place = new(new(0, 0.5f), new(1, 1), new(0.5f, 0)) },
                        bottomDoor = new Image(lowerDoor) { Place = new(new(0, 0), new(1, 0.5f), new(0.5f, 1)) },
                        title = new Label("KELVARN", TextKind.Title) { Position = new(0, 150), FontSize = 72, Active = false },
                        spinner = new LoadingSpinner { Diameter = 120, Active = false },
                        hintImage = new Image
                        {
                            Place = Place.Bottom,
                            Position = new(0, 330),
                            Size = new(96),
                            KeepsProportions = true,
                            Active = false,
                        },
                        hintTitle = new Label("", TextKind.Value)
                        {
                            Place = Place.FillBottom,
                            Position = new(0, 292),
                            Size = new(-100, 30),
                            Align = Anchor.Center,
                            Colour = Palette.Amber,
                        },
                        hintBody = new Label
                        {
                            Name = "hint",
                            Place = Place.FillBottom,
                            Position = new(0, 196),
                            Size = new(-100, 90),
                            Wraps = true,
                            Align = Anchor.Top,
                            IsQuiet = true,
                        },
                    ],
                },
            ],
        },
    ];

    /// <summary>Whether the next curtain may show a hint.</summary>
    public bool ShouldShowHint { get; set; } = true;

    public void StartAnimation(Action startedCallback)
    {
        canvas.Enabled = true;
        curtain.Opacity = 1;
        MoveDoors(1, 0, () =>
        {
            spinner.Active = title.Active = true;
            ShowHint();
            startedCallback();
        });
    }

    public void StopAnimation(Action animationEndedCallback)
    {
        spinner.Active = title.Active = false;
        HideHint();
        MoveDoors(0, 1, () => Tweens.Value(this, 1, 0, FadeTime, opacity => curtain.Opacity = opacity).Completed = () =>
        {
            canvas.Enabled = false;
            animationEndedCallback();
        });
    }

    /// <summary>Each hint is read once. The first curtain has none, as nobody has chosen one yet.</summary>
    void ShowHint()
    {
        if (!ShouldShowHint || storedHint is not { } hint)
            return;
        (hintImage.Sprite, hintTitle.Value, hintBody.Value) = hint;
        hintImage.Active = true;
        storedHint = null;
    }

    void HideHint()
    {
        hintTitle.Value = hintBody.Value = "";
        hintImage.Active = false;
        loadedAssets.UnLoadAssets();
        storedHint = null;
        PreloadHint();
    }

    void PreloadHint()
    {
        if (DefinitionSystem.GetRandomHintDefinition() is not { } hint)
            return;
        loadedAssets.Add(HintAsset.GetHintSprite(hint.Asset, hintImage.Object.Id, picture =>
        {
            if (picture is not null)
                storedHint = (picture, TextOf(hint.TitleLocalizationKey), TextOf(hint.BodyLocalizationKey));
        }));

        static string TextOf(string key) => key.Length == 0 ? "" : Localization.Get(key);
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

    protected override void Destroyed()
    {
        loadedAssets.UnLoadAssets();
        base.Destroyed();
    }

    /// <param name="from">How far the doors stand open at first: 1 is out of the window.</param>
    void MoveDoors(float from, float to, Action moved) => Tweens.Value(this, from, to, DoorTime, open =>
    {
        var way = canvas.Height / 2 * open;
        (topDoor.Position, bottomDoor.Position) = (new(0, way), new(0, -way));
    }).Completed = moved;
}

namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>
/// A bar that floats over a building: what happens there, how far it is, how long it still takes, and beside it the one thing
/// that the player can do about it.
/// </summary>
public abstract class BuildingBar : Component, IBaseSign
{
    /// <summary>Metres for each unit of the interface.</summary>
    const float Scale = 0.05f;

    readonly Canvas progressTransform;
    readonly Bar progressImage;
    readonly Label remainingTimeText;
    readonly Sign picture;
    readonly bool showsPicture;
    readonly AssetIdUtility loadedAssets = new();
    readonly Button speedUpButton;
    readonly Button helpButton;
    readonly Button completeButton;
    Activity activity = null!;

    /// <param name="icon">What kind of work it is.</param>
    /// <param name="showsPicture">What is being worked on takes the place of the icon.</param>
    protected BuildingBar(Tone tone, string icon, bool showsPicture = false)
    {
        this.showsPicture = showsPicture;
        Children =
        [
            progressTransform = new Canvas
            {
                InWorld = true,
                Size = new(200, 52),
                Children =
                [
                    new Image(Plates.Chip) { Inset = new(0, 0, 56, 0), TakesPointer = false },
                    picture = new Sign(icon, 34) { Place = Place.Left, Position = new(8, 0) },
                    remainingTimeText = new Label("", TextKind.Value)
                    {
                        Place = Place.TopLeft,
                        Position = new(48, -4),
                        Size = new(88, 24),
                        Align = Anchor.Left,
                        IgnoreLocalizationAligment = true,
                    },
                    progressImage = new Bar(tone) { Place = Place.BottomLeft, Position = new(48, 8), Size = new(88, 14) },
                ],
            },
        ];
        progressTransform.Object.LocalScale = new(Scale);
        progressTransform.Object.Add(new InWorldUIController());
        speedUpButton = AddButton("SpeedUp", "speed_up", Tone.Amber, OnSpeedUpClick);
        helpButton = AddButton("Help", "help", Tone.Blue, OnHelpClick);
        completeButton = AddButton("Complete", "check", Tone.Green, OnCompleteForFreeClick);
    }

    public enum QuickButtons
    {
        Speedup,

        /// <summary>Asks the alliance.</summary>
        Help,

        /// <summary>So little is left that it costs nothing to finish it.</summary>
        Complete,
    }

    public SignRank Rank => SignRank.Bar;

    public (Vector3 Middle, Vector2 Size) Room =>
        (progressTransform.Object.Position, progressTransform.Object.IsActive ? progressTransform.Size * Scale : Vector2.Zero);

    float IBaseSign.Raised { get; set; }

    bool IBaseSign.IsFree { set => progressTransform.Enabled = value; }

    /// <param name="height">Lifts it over the roof.</param>
    public void Load(Activity shown, float height)
    {
        progressTransform.Object.LocalPosition += new Vector3(0, height, 0);
        if (showsPicture && shown.Picture is { } load)
            loadedAssets.Add(load(picture.Object.Id, ShowPicture));
        Follow(shown);
    }

    /// <summary>Shows how far it is by now.</summary>
    public void Follow(Activity shown)
    {
        activity = shown;
        progressImage.Amount = Math.Clamp(shown.Timer.Progress(), 0, 1);
        remainingTimeText.Value = TimeUtility.TimeToDisplayStringConverter(shown.Timer.GetRemainingTime(), false);
        UpdateButtons(
            shown.CanFinishForFree ? QuickButtons.Complete
            : shown.CanAskForHelp ? QuickButtons.Help
            : QuickButtons.Speedup);
    }

    public void OnSpeedUpClick() => activity.OpenSpeedUp();

    public void OnHelpClick() => activity.AskForHelp();

    public void OnCompleteForFreeClick() => activity.FinishForFree?.Invoke();

    protected override void Started() => Object.FindAbove<SignRoom>()?.Add(this);

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void UpdateButtons(QuickButtons button)
    {
        speedUpButton.Active = button == QuickButtons.Speedup;
        helpButton.Active = button == QuickButtons.Help;
        completeButton.Active = button == QuickButtons.Complete;
    }

    void ShowPicture(Sprite? sprite)
    {
        if (sprite is not null && picture.IsAlive)
            (picture.Sprite, picture.Colour) = (sprite, Colour.White);
    }

    Button AddButton(string name, string icon, Tone tone, Action clicked)
    {
        var button = new Button { Name = name, Place = Place.Right, Size = new(50), Clicked = clicked, Active = false };
        var plate = button.Object.Add(new Image(Plates.Button(tone)));
        button.AddChildren(new Sign(icon, 32) { Colour = tone.Ink() });
        button.StateChanged = state => plate.Colour = state == ControlState.Pressed ? Palette.Pressed : Colour.White;
        progressTransform.AddChildren(button);
        return button;
    }
}

namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// A bar that floats over a building: what happens there, how far it is, how long it still takes, and beside it the one thing
/// that the player can do about it. Whoever makes one feeds it and takes it away.
/// </summary>
public abstract class BuildingBar : Component, IBaseSign
{
    /// <summary>Metres for each unit of the interface.</summary>
    const float Scale = 0.05f;

    readonly Canvas progressTransform;
    readonly Bar progressImage;
    readonly Label remainingTimeText;

    protected BuildingBar(Tone tone, string icon)
    {
        Children =
        [
            progressTransform = new Canvas
            {
                InWorld = true,
                Size = new(200, 52),
                Children =
                [
                    new Image(Plates.Chip) { Inset = new(0, 0, 56, 0), TakesPointer = false },
                    Picture = new Sign(icon, 34) { Place = Place.Left, Position = new(8, 0) },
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
    }

    /// <summary>From 0 to 1.</summary>
    public float CurrentPercentage
    {
        set => progressImage.Amount = Math.Clamp(value, 0, 1);
    }

    /// <summary>In milliseconds.</summary>
    public double RemainingTime
    {
        get;
        set
        {
            field = value;
            remainingTimeText.Value = TimeUtility.TimeToDisplayStringConverter(value, false);
        }
    }

    public SignRank Rank => SignRank.Bar;

    public (Vector3 Middle, Vector2 Size) Room =>
        (progressTransform.Object.Position, progressTransform.Object.IsActive ? progressTransform.Size * Scale : Vector2.Zero);

    float IBaseSign.Raised { get; set; }

    /// <summary>What is being worked on.</summary>
    protected Sign Picture { get; }

    protected override void Started() => Object.FindAbove<SignRoom>()?.Add(this);

    /// <summary>Takes the place of the icon once it has come.</summary>
    protected void ShowPicture(Sprite? picture)
    {
        if (picture is not null && Picture.IsAlive)
            (Picture.Sprite, Picture.Colour) = (picture, Colour.White);
    }

    /// <summary>Lifts it over the roof.</summary>
    protected void Raise(float height) => progressTransform.Object.LocalPosition += new Vector3(0, height, 0);

    /// <summary>One of the things that the player can do, of which one is shown at a time.</summary>
    protected Button AddButton(string name, string icon, Tone tone, Action clicked)
    {
        var button = new Button { Name = name, Place = Place.Right, Size = new(50), Clicked = clicked, Active = false };
        var plate = button.Object.Add(new Image(Plates.Button(tone)));
        button.AddChildren(new Sign(icon, 32) { Colour = tone.Ink() });
        button.StateChanged = state => plate.Colour = state == ControlState.Pressed ? Colour.Hex("C4C4C4") : Colour.White;
        progressTransform.AddChildren(button);
        return button;
    }
}

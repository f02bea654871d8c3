namespace Kelvarn.Troops;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>How far a building is with all that it trains, and how long that still takes.</summary>
public sealed class FactionBuildingProgressBarController : ReadingLine
{
    readonly Bar mainProgressBarImage;
    readonly Label mainProgressText;

    public FactionBuildingProgressBarController()
    {
        (Height, Spacing) = (28, 14);
        AddChildren(
            new SectionTitle(Phrase.Key("TRAINING_QUEUE").InCapitals),
            mainProgressBarImage = new Bar { Height = 16, Grow = new(1, 0) },
            mainProgressText = new Label { Align = Anchor.Right });
    }

    public Action? OnSpeedUpClicked { get; set; }

    /// <summary>Both in milliseconds.</summary>
    public void Load(long remainingTime, long totalDuration)
    {
        mainProgressBarImage.Amount = 1 - (float)remainingTime / totalDuration;
        mainProgressText.Value = TimeUtility.TimeToDisplayFullFormatStringConverter(remainingTime);
    }

    public void UseSpeedUps() => OnSpeedUpClicked?.Invoke();
}

namespace Kelvarn.Debug;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Tells developers, on the curtain between two scenes, how far the next one is loaded.</summary>
public sealed class DebugDownloadProgressController : VerticalLayout
{
    readonly Bar progressBarImage = new() { Height = 10 };
    readonly Label progressText = new("", TextKind.Caption), debugText = new("", TextKind.Caption) { IsQuiet = true };

    public DebugDownloadProgressController()
    {
        (Name, Spacing) = ("Downloads", 4);
        AddChildren(progressBarImage, progressText, debugText);
        Reset();
    }

    public void Reset() => (progressBarImage.Amount, progressText.Value, debugText.Value) = (0, "0/0", "");

    /// <param name="data">What is still missing.</param>
    public void UpdateProgress(int current, int total, string data) =>
        (progressBarImage.Amount, progressText.Value, debugText.Value) =
            (total > 0 ? (float)current / total : 0, $"{current}/{total}", data);
}

/*
 * Shows a smoothed frame time and rate on a canvas of its own, which starts disabled. ToggleFPS
 * stores the wish in the preferences and Started reads it back, while ShowFPS and HideFPS change
 * the display alone. Update measures and writes only while the canvas is enabled.
 */
namespace Kelvarn.Debug;

using System.Globalization;
using System.Text;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Counts frames in a corner of the window, when somebody wants to know.</summary>
public sealed class FPSSystem : SystemComponent<FPSSystem>, IUpdated
{
    const string fpsPref = "ShowFPS";

    readonly StringBuilder text = new(32);
    readonly Canvas fpsCanvas;
    readonly Label fpsText;
    /// <summary>
    /// A running average in which each frame counts for a tenth. From 0, frames of 0.02 s give
    /// 0.002, then 0.0038, and so on towards 0.02. It stands still while the display is hidden.
    /// </summary>
    float deltaTime;

    public FPSSystem() => Children =
    [
        fpsCanvas = new Canvas
        {
            Name = "FPS",
            SortOrder = 30_000,
            Enabled = false,
            TakesPointer = false,
            Children = [fpsText = new Label("", TextKind.Caption) { Place = Place.TopLeft, Position = new(8, -4), HasShadow = true }],
        },
    ];

    public void ShowFPS() => fpsCanvas.Enabled = true;

    public void HideFPS() => fpsCanvas.Enabled = false;

    public void ToggleFPS()
    {
        // The stored wish decides, not what is on screen: after ShowFPS with 0 stored, a toggle
        // stores 1 and the display stays.
        var isWanted = Preferences.Current.GetInt(fpsPref) < 1;
        Preferences.Current.SetInt(fpsPref, isWanted ? 1 : 0);
        fpsCanvas.Enabled = isWanted;
    }

    public void Update()
    {
        if (!fpsCanvas.Enabled)
            return;
        // Real time: a game that is slowed or stopped still draws as many frames.
        deltaTime += (Stage.Current.Time.RealDelta - deltaTime) * 0.1f;
        text.Clear();
        text.Append(CultureInfo.CurrentCulture, $"{MathF.Round(deltaTime * 1000, 1)} ms (");
        // A rate of 0 stands in as long as no time has been gathered, which avoids a division by
        // zero.
        text.Append(CultureInfo.CurrentCulture, $"{(deltaTime > 0 ? MathF.Round(1 / deltaTime) : 0)} FPS)");
        fpsText.Value = text.ToString();
    }

    protected override void Started()
    {
        if (Preferences.Current.GetInt(fpsPref) > 0)
            ShowFPS();
    }
}

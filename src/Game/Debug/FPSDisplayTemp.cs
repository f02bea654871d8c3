namespace Kelvarn.Debug;

using System.Globalization;
using Kelvarn.Engine;

/// <summary>
/// A plainer count of frames for scenes without the game's systems. It is there when "FPSON" stands above 0 in the preferences.
/// </summary>
public sealed class FPSDisplayTemp : Component, IUpdated
{
    readonly Text text = new() { Place = Place.TopLeft, Position = new(4, -2), TakesPointer = false };
    float deltaTime;

    public FPSDisplayTemp() => Children = [new Canvas { SortOrder = 30_000, TakesPointer = false, Children = [text] }];

    public void Update()
    {
        deltaTime += (Stage.Current.Time.RealDelta - deltaTime) * 0.1f;
        var rate = deltaTime > 0 ? 1 / deltaTime : 0;
        text.Value = string.Create(CultureInfo.CurrentCulture, $"{deltaTime * 1000:0.0} ms ({rate:0.} FPS)");
    }

    protected override void Started()
    {
        Active = Preferences.Current.GetInt("FPSON") > 0;
        text.FontSize = Canvas.Reference.Y * 2 / 100;
    }
}

namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A bar with what is done of what is to be done written in it.</summary>
sealed class ProgressLine : Element
{
    /// <summary>Of a step that has begun, something is always to be seen.</summary>
    const float Least = 0.06f;

    readonly Bar bar;
    readonly Label text;

    public ProgressLine()
    {
        Height = 28;
        AddChildren(
            bar = new Bar { Inset = 0 },
            text = new Label("", TextKind.Value) { Inset = new(8, 0), Align = Anchor.Center, Colour = Colour.White, HasEdge = true });
    }

    /// <summary>Of nothing, nothing is done.</summary>
    public void Show(int done, int total)
    {
        bar.Amount = done > 0 && total > 0 ? Math.Clamp((float)done / total, Least, 1) : 0;
        text.Value = Write(done, total);
    }

    public static string Write(int done, int total) => $"{Math.Min(done, total):N0}<color=#B9B4A4>/{total:N0}</color>";
}

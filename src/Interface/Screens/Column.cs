namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>
/// Where screens, popups and bars stand: the middle of the canvas, never wider than three quarters of its height. Markers,
/// dimmers and blockers lie on the canvas itself. In Arabic all in it begins at the right.
/// </summary>
public sealed class Column : Element, ILocalize
{
    public const float WidestShare = 0.75f;

    public Column()
    {
        Place = Place.Fill;
        Box.WidestShare = WidestShare;
        OnLocalize();
    }

    public void OnLocalize() => Box.Side = Localization.ReadsFromTheRight ? ReadingSide.Right : ReadingSide.AsAround;
}

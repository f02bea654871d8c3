namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>Parts side by side in the order in which they are read: Arabic begins on the right.</summary>
public class ReadingLine : HorizontalLayout, ILocalize
{
    public ReadingLine() => Align = Anchor.Left;

    public void OnLocalize() => IsMirrored = Localization.ReadsFromTheRight;

    protected override void Created() => OnLocalize();
}

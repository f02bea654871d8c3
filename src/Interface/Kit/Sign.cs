namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Lingrel;

/// <summary>An icon by its name in the icon set. Arrows follow the direction of reading.</summary>
public sealed class Sign : Image, ILocalize
{
    static readonly HashSet<string> arrows = ["back", "forward", "left", "right", "undo", "reply", "send", "share", "log_in", "log_out", "exit"];

    string name = "";

    public Sign(string name, float size = 26)
    {
        Icon = name;
        Size = new(size);
        Colour = Palette.Text;
        TakesPointer = false;
    }

    public string Icon
    {
        get => name;
        set
        {
            if (name == value)
                return;
            name = value;
            Sprite = Find(value);
            OnLocalize();
        }
    }

    /// <summary>In a screen it is turned over with all the rest.</summary>
    public void OnLocalize()
    {
        IsPointing = arrows.Contains(name);
        Scale = new(IsPointing && Localization.ReadsFromTheRight && !Box.BeginsRight ? -1 : 1, 1);
    }

    protected override void Created() => OnLocalize();

    public static Icon? Find(string name) => name.Length == 0 ? null : Assets.Current.Get<Icon>(AssetKinds.Icons.PathOf(name));
}

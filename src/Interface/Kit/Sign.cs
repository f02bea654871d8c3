namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Lingrel;

/// <summary>An icon by its name in the icon set. The arrow ahead points to where reading goes on.</summary>
public sealed class Sign : Image, ILocalize
{
    const string Ahead = "forward";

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

    public void OnLocalize() => Scale = new(name == Ahead && Localization.ReadsFromTheRight ? -1 : 1, 1);

    protected override void Created() => OnLocalize();

    public static Icon? Find(string name) => name.Length == 0 ? null : Assets.Current.Get<Icon>(AssetKinds.Icons.PathOf(name));
}

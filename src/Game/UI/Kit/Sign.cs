/*
 * Keeps a sprite in step with a name: setting Icon stores the name and loads the sprite through
 * Find, which gives null for a name without letters.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>An icon by its name in the icon set.</summary>
public sealed class Sign : Image
{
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
        }
    }

    public static Icon? Find(string name) => name.Length == 0 ? null : Assets.Current.Get<Icon>($"Icons/{name}");
}

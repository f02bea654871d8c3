/*
 * Turns text definitions into paragraphs, either single ones or a list in which each stands beside
 * a dot. The list makes an InformationTextController for every entry and lets its Load do the
 * styling.
 */
namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Lingrel;

/// <summary>A paragraph of a help page or a letter.</summary>
public class InformationTextController : Paragraph
{
    public Colour DefaultColor { get; init; } = Palette.Text;

    public void Load(InformationText? text)
    {
        if (text is null)
            return;
        Phrase = Phrase.Key(text.Text);
        // The number is cast unchecked, so the definition has to use the values of Anchor.
        Align = (Anchor)text.Alignment;
        FontSize = text.Size;
        // A colour that can't be read gives null, and DefaultColor steps in.
        Colour = Markup.ReadColour(text.Color) ?? DefaultColor;
    }
}

/// <summary>Paragraphs with a dot before each.</summary>
public sealed class InformationBulletListController : VerticalLayout
{
    public InformationBulletListController() => Spacing = 6;

    public void Load(InformationBullets? bullets)
    {
        foreach (var text in bullets?.TextList ?? [])
        {
            var entry = new InformationTextController { Grow = new(1, 0) };
            entry.Load(text);
            var dot = new Sign("dot", 16) { Colour = Palette.Amber };
            AddChildren(new HorizontalLayout
            {
                Spacing = 10,
                Children = [dot, entry],
            });
        }
    }
}

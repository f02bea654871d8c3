/*
 * Dresses a DropDown in the colours of the game. The constructor builds the closed field and hands
 * the base class its caption label and two functions, Frame and Row, that make the panel and the
 * entries of the list.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>One of several words, chosen from a list that opens over the screen.</summary>
public class Choice : DropDown
{
    /// <summary>
    /// One plate is shared by all closed fields, so a change to it shows on each.
    /// </summary>
    static readonly Plate closed = new() { Top = Palette.LightSteel, Bottom = Palette.Steel, Cut = 8, Edge = Palette.Edge };

    public Choice()
    {
        Height = 56;
        Object.Add(new Image(closed));
        Object.Add(new HorizontalLayout { Padding = new Edges(16, 0, 12, 0), Spacing = 8, Align = Anchor.Left });
        var caption = new Label { Grow = new(1, 0) };
        AddChildren(caption, new Sign("drop_down", 26) { Colour = Palette.Amber });
        Caption = caption;
        Frame = () => new Image(Plates.Panel);
        Row = (text, isChosen) => new ChoiceRow(text, isChosen);
    }

    sealed class ChoiceRow : Button
    {
        public ChoiceRow(string text, bool isChosen)
        {
            Height = 56;
            // The chosen entry is marked twice, by this shade and by the amber text.
            Object.Add(new Image { Colour = isChosen ? Palette.Shade(30) : Colour.Clear });
            AddChildren(new Label(text) { Inset = new(18, 0), Colour = isChosen ? Palette.Amber : Palette.Text });
        }
    }
}

namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>One of several words, chosen from a list that opens over the screen.</summary>
public class Choice : DropDown, ILocalize
{
    const float PictureSize = 36;

    static readonly Plate closed = new() { Top = Palette.LightSteel, Bottom = Palette.Steel, Cut = 8, Edge = Palette.Edge };

    readonly Photo picture;

    public Choice()
    {
        Height = 56;
        Object.Add(new Image(closed));
        Object.Add(new ReadingLine { Padding = new Edges(16, 0, 12, 0), Spacing = 8 });
        var caption = new Label { Grow = new(1, 0) };
        AddChildren(picture = new Photo { Size = new(PictureSize), Active = false }, caption, new Sign("drop_down", 26) { Colour = Palette.Amber });
        Caption = caption;
        Frame = () => new Image(Plates.Panel);
    }

    /// <summary>The options, where they are to follow the player's language.</summary>
    public IReadOnlyList<Phrase> Words
    {
        get;
        set
        {
            field = value;
            OnLocalize();
        }
    } = [];

    /// <summary>What stands before the words, where they have pictures.</summary>
    public IReadOnlyList<Sprite?> Pictures
    {
        get;
        set
        {
            field = value;
            ShowValue();
        }
    } = [];

    public void OnLocalize()
    {
        if (Words.Count > 0)
            Options = [.. Words.Select(word => word.ToString())];
    }

    protected override Button MakeRow(int index) => new ChoiceRow(Options[index], Pictures.ElementAtOrDefault(index), index == Value);

    protected override void ShowValue()
    {
        base.ShowValue();
        picture.Sprite = Pictures.ElementAtOrDefault(Value);
        picture.Active = picture.Sprite is not null;
    }

    sealed class ChoiceRow : Button
    {
        public ChoiceRow(string text, Sprite? picture, bool isChosen)
        {
            Height = 56;
            Object.Add(new Image { Colour = isChosen ? Palette.Shade(30) : Colour.Clear });
            Object.Add(new ReadingLine { Padding = new Edges(18, 0), Spacing = 10 });
            if (picture is not null)
                AddChildren(new Photo { Size = new(PictureSize), Sprite = picture });
            AddChildren(new Label(text) { Grow = new(1, 0), Colour = isChosen ? Palette.Amber : Palette.Text });
        }
    }
}

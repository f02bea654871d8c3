namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>A line of a list: picture, name, value and one action, as far as it has them.</summary>
public class Row : Element
{
    readonly Sign sign;
    readonly Label name;
    readonly Label value;

    public Row()
    {
        Height = 52;
        Object.Add(new Image(Plates.Row));
        Object.Add(new ReadingLine { Padding = new Edges(14, 0), Spacing = 14 });
        AddChildren(
            sign = new Sign("", 28) { Active = false },
            name = new Label { Grow = new(1, 0) },
            value = new Label { Align = Anchor.Right, Active = false });
    }

    public string Icon
    {
        get => sign.Icon;
        set
        {
            sign.Icon = value;
            sign.Active = value.Length > 0;
        }
    }

    public Colour IconColour
    {
        set => sign.Colour = value;
    }

    /// <summary>As markup.</summary>
    public Phrase Text
    {
        get => name.Phrase;
        set => name.Phrase = value;
    }

    public bool IsQuiet
    {
        init => name.Colour = value ? Palette.Quiet : Palette.Text;
    }

    /// <summary>On the right, so that numbers can grow to the left.</summary>
    public Phrase Value
    {
        get => value.Phrase;
        set
        {
            this.value.Phrase = value;
            this.value.Active = !value.IsEmpty;
        }
    }

    public Colour ValueColour
    {
        set => this.value.Colour = value;
    }
}

/// <summary>A number, and what it becomes.</summary>
public sealed class NumberRow : Row
{
    public NumberRow()
    {
        Height = 40;
        IsQuiet = true;
    }

    public NumberRow(Phrase name, string now, string? next = null) : this() => Load(name, now, next);

    public void Load(Phrase name, string now, string? next)
    {
        Text = name;
        // Without a word among them they stand as written.
        Value = next is null ? now
            : Localization.ReadsFromTheRight ? $"<color=#8CC63F>{next} <size=15>{Localization.Onward}</size></color> {now}"
            : $"{now} <color=#8CC63F><size=15>{Localization.Onward}</size> {next}</color>";
    }
}

/// <summary>Something that must be there first: a green tick when it is, a red cross when it is missing.</summary>
public class NeedRow : Row
{
    readonly Sign mark;

    public NeedRow(string icon, Phrase text, bool isMet)
    {
        (Icon, Text) = (icon, text);
        AddChildren(mark = new Sign("check", 24));
        IsMet = isMet;
    }

    public bool IsMet
    {
        set
        {
            mark.Icon = value ? "check" : "close";
            mark.Colour = value ? Palette.Green : Palette.Red;
        }
    }
}

/// <summary>A small amber heading over the rows that follow.</summary>
public sealed class SectionTitle : Label
{
    public SectionTitle(Phrase text) : base(text, TextKind.Value) => Colour = Palette.Amber;
}

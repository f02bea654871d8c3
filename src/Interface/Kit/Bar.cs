namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>How far something is.</summary>
public sealed class Bar : Element
{
    static readonly Plate[] plates =
        [.. Enum.GetValues<Tone>().Select(tone => new Plate { Top = tone.Light(), Bottom = tone.Dark() })];

    readonly Image done;

    public Bar(Tone tone = Tone.Blue)
    {
        Height = 14;
        Object.Add(new Image { Colour = Palette.Edge, TakesPointer = false });
        AddChildren(done = new Image(plates[(int)tone])
        {
            Inset = 2,
            Fill = Fill.FromLeft,
            Amount = 0,
            TakesPointer = false,
        });
    }

    /// <summary>0 to 1.</summary>
    public float Amount
    {
        get => done.Amount;
        set => done.Amount = value;
    }

    public Tone Tone
    {
        set => done.Sprite = plates[(int)value];
    }
}

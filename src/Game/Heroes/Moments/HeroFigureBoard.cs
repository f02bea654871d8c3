namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>What a hero can do in six numbers, which count up from what he could before.</summary>
public sealed class HeroFigureBoard : Holder
{
    const float CountTime = 0.9f;

    readonly List<(FigureCell Cell, HeroFigure Figure, double Before)> cells = [];

    public HeroFigureBoard() => Object.Add(new GridLayout { Columns = 2, Cell = new(0, 58), Spacing = 6 });

    /// <param name="before">None for a hero who is new.</param>
    public void Load(HeroFigures? before, HeroFigures now)
    {
        foreach (var (cell, _, _) in cells)
            cell.Object.Destroy();
        cells.Clear();
        foreach (var (place, figure) in now.All.Index())
        {
            var was = before?.All[place];
            var cell = new FigureCell(figure, was);
            cells.Add((cell, figure, was?.Value ?? 0));
            AddChildren(cell);
        }
    }

    public void CountUp() => Tweens.Run(this, CountTime, share =>
    {
        foreach (var (cell, figure, before) in cells)
            cell.Value = figure.Write(before + (figure.Value - before) * share);
    });
}

/// <summary>One of the numbers: what it was, and in green what it has become.</summary>
sealed class FigureCell : ReadingLine
{
    readonly Label value;

    public FigureCell(HeroFigure figure, HeroFigure? before)
    {
        (Name, Padding, Spacing) = (figure.NameKey, new Edges(10, 0, 12, 0), 8);
        Object.Add(new Image(Plates.Tray) { TakesPointer = false });
        var grows = before is not null && before.ToString() != figure.ToString();
        AddChildren(
            new Sign(figure.Icon, 28),
            new VerticalLayout
            {
                Grow = new(1, 0),
                Align = Anchor.Left,
                Children =
                [
                    new Label(Phrase.Key(figure.NameKey), TextKind.Caption) { IsQuiet = true, Height = 22 },
                    new Label(before?.ToString() ?? "") { Height = 26, Active = grows },
                ],
            },
            new Sign("forward", 20) { Colour = Palette.Green, Active = grows },
            value = new Label((before ?? figure).ToString(), TextKind.Title)
            {
                FontSize = 28,
                Colour = grows ? Palette.Green : Palette.Text,
                Align = Anchor.Right,
            });
    }

    public string Value
    {
        set => this.value.Value = value;
    }
}

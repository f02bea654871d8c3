namespace Kelvarn.Map;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>One of several squads that defend something: whose it is and how strong. One of them can be chosen.</summary>
public sealed class Defender : Button
{
    readonly Image selectedOutline;
    Action? actionClicked;

    public Defender()
    {
        (Height, Clicked) = (56, OnActionClicked);
        Object.Add(new Image(Plates.Row));
        Object.Add(new ButtonSFXController());
        AddChildren(
            new ReadingLine
            {
                Place = Place.Fill,
                Padding = new Edges(14, 0),
                Spacing = 10,
                Children = [Level, Name, new Sign("power", 22) { Colour = Palette.Amber }, Power],
            },
            selectedOutline = new Image(Plates.Chosen) { Place = Place.Fill, TakesPointer = false, Active = false });
    }

    public new Label Name { get; } = new() { Grow = new(1, 0) };

    public Label Power { get; } = new("", TextKind.Value);

    public Label Level { get; } = new("", TextKind.Value) { Colour = Palette.Amber };

    public void SetAction(Action? action)
    {
        SetSelected(false);
        actionClicked = action;
    }

    public void SetSelected(bool isSelected) => selectedOutline.Active = isSelected;

    public void OnActionClicked() => actionClicked?.Invoke();
}

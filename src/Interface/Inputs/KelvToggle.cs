namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>A line with a name and a switch; a tap anywhere on it turns that.</summary>
public class KelvToggle : Toggle
{
    readonly Switch handle = new() { Name = "Switch" };

    public KelvToggle(Phrase text = default)
    {
        Height = 56;
        Object.Add(new Image(Plates.Row));
        Object.Add(new HorizontalLayout { Padding = new Edges(14, 0), Spacing = 12, Align = Anchor.Left });
        AddChildren(ToggleText = new Label(text) { Grow = new(1, 0) }, handle);
        handle.Switched = on => IsOn = on;
        StateChanged = state =>
        {
            handle.IsInteractable = state != ControlState.Off;
            ToggleText.Colour = handle.IsInteractable ? Palette.Text : Palette.DarkGrey;
        };
    }

    public LocalizedText ToggleText { get; }

    protected override void OnSwitched() => handle.Show(IsOn);
}

namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;

/// <summary>
/// Tabs side by side, often more than fit: they can be dragged, and an arrow at each end leads to the neighbour of the open one.
/// </summary>
public class TabStrip : ReadingLine
{
    const float SlideTime = 0.2f;

    readonly List<Toggle> tabs = [];
    readonly ScrollView view;
    readonly ReadingLine line;
    readonly StepButton previous, next;

    /// <param name="height">Of the tabs.</param>
    public TabStrip(float height)
    {
        Height = height;
        AddChildren(
            previous = new StepButton("left", height) { Name = "PreviousTab", Clicked = Previous },
            view = new ScrollView
            {
                Grow = new(1, 0),
                Height = height,
                IsHorizontal = true,
                IsVertical = false,
                Children = [line = new ReadingLine { Height = height }],
            },
            next = new StepButton("right", height) { Name = "NextTab", Clicked = Next });
    }

    /// <summary>Only one of them is open. Whoever makes a tab gives it this.</summary>
    protected ToggleGroup Group { get; } = new();

    /// <summary>Between two tabs.</summary>
    protected float Gap
    {
        init => line.Spacing = value;
    }

    public void Next() => Step(1);

    public void Previous() => Step(-1);

    protected void Clear()
    {
        tabs.ForEach(tab => tab.Object.Destroy());
        tabs.Clear();
    }

    protected void Add(Toggle tab, Action opened)
    {
        tabs.Add(tab);
        tab.Switched = isOn =>
        {
            if (!isOn)
                return;
            (previous.IsInteractable, next.IsInteractable) = (tab != tabs[0], tab != tabs[^1]);
            opened();
            CenterContentPosition(tab);
        };
        line.AddChildren(tab);
        previous.Active = next.Active = tabs.Count > 1;
    }

    void Step(int by)
    {
        if (tabs.ElementAtOrDefault(tabs.FindIndex(tab => tab.IsOn) + by) is { } neighbour)
            neighbour.IsOn = true;
    }

    /// <summary>Slides a tab to the middle, or as near to it as the ends of the line allow.</summary>
    void CenterContentPosition(Toggle tab)
    {
        // At first it has no size yet, and shows the first of them.
        var seen = view.Box.ActualSize.X;
        if (seen <= 0)
            return;
        line.Box.Rebuild();
        var hidden = line.Box.ActualSize.X - seen;
        if (hidden <= 0)
            return;
        var before = tabs.TakeWhile(each => each != tab).Sum(each => each.Box.ActualSize.X + line.Spacing);
        var share = Math.Clamp((before + (tab.Box.ActualSize.X - seen) / 2) / hidden, 0, 1);
        Tweens.Cancel(view);
        Tweens.Value(view, view.Share.X, share, SlideTime, now => view.Share = new(now, 0));
    }

    /// <summary>To the tab beside the open one.</summary>
    sealed class StepButton : Button
    {
        public StepButton(string icon, float height)
        {
            (Width, Height) = (28, height);
            // Without it the pointer would pass between its lines.
            Object.Add(new Image { Colour = Colour.Clear });
            Object.Add(new ButtonSFXController());
            var sign = new Sign(icon, 24) { Place = Place.Center };
            AddChildren(sign);
            StateChanged = state => sign.Colour = state == ControlState.Off ? Palette.Rim : Palette.Text;
        }
    }
}

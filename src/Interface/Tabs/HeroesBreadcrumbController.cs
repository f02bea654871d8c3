namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;
using Lingrel;

/// <summary>
/// The trail of the pages that the player has entered, in a screen's header: <c>new ScreenFrame { Trail = ... }</c>. A tap on a
/// page leads back to it, the arrow before them to the last one.
/// </summary>
public sealed class HeroesBreadcrumbController : Element
{
    const float ScrollTime = 0.2f;

    readonly Stack<BreadcrumbSection> sections = [];
    readonly BreadcrumbSection first;
    readonly ReadingLine trail;
    readonly ScrollView scroll;
    readonly Sign sign;
    readonly SignButton backButton;

    /// <param name="icon">Stands where the arrow is on further pages.</param>
    /// <param name="title">The screen's first page.</param>
    public HeroesBreadcrumbController(string icon, Phrase title)
    {
        Grow = new(1, 0);
        Object.Add(new ReadingLine { Spacing = 6 });
        AddChildren(
            new Holder
            {
                Width = 44,
                Children =
                [
                    sign = new Sign(icon, 34) { Colour = Palette.Amber },
                    backButton = new SignButton("back") { Name = "Back", Width = 56, Clicked = OnBackClicked, Active = false },
                ],
            },
            // The sign before the first name in sight tells already that others stand before it.
            scroll = new ScrollView
            {
                Grow = new(1, 0),
                Height = 68,
                IsHorizontal = true,
                IsVertical = false,
                Children = [trail = new ReadingLine { Spacing = 4 }],
            });
        trail.AddChildren(first = new BreadcrumbSection(title, -1, null) { Clicked = () => GoBackTo(-1), IsLast = true });
    }

    public Phrase Title
    {
        get => first.Text;
        set => first.Text = value;
    }

    /// <summary>How many pages lie behind the first one.</summary>
    public int Depth => sections.Count;

    /// <summary>Leads to where the whole screen was opened from, in place of the last page.</summary>
    public Action? Leave
    {
        get;
        init
        {
            field = value;
            ShowWayBack();
        }
    }

    BreadcrumbSection Last => sections.TryPeek(out var top) ? top : first;

    /// <summary>A page was entered.</summary>
    /// <param name="exitAction">Shows the page before it again.</param>
    public void PushSection(Phrase description, Action? exitAction)
    {
        Last.IsLast = false;
        var index = sections.Count;
        var section = new BreadcrumbSection(description, index, exitAction) { Clicked = () => GoBackTo(index), IsLast = true };
        trail.AddChildren(section);
        sections.Push(section);
        ShowWayBack();
        StartRoutine(ShowEnd());
    }

    public void PopSection()
    {
        if (sections.TryPop(out var left))
        {
            left.Object.Destroy();
            left.SectionAction?.Invoke();
            StartRoutine(ShowEnd());
        }
        Last.IsLast = true;
        ShowWayBack();
    }

    /// <summary>Leaves all pages behind one; -1 is the first.</summary>
    public void GoBackTo(int sectionIndex)
    {
        while (sections.TryPeek(out var top) && top.Index > sectionIndex)
            PopSection();
    }

    /// <summary>Forgets the pages without leaving them.</summary>
    public void Reset()
    {
        foreach (var section in sections)
            section.Object.Destroy();
        sections.Clear();
        trail.Padding = 0;
        first.IsLast = true;
        ShowWayBack();
    }

    public void OnBackClicked() => (Leave ?? PopSection)();

    public void SetBackButtonActive(bool active) => (backButton.Active, sign.Active) = (active, !active);

    void ShowWayBack() => SetBackButtonActive(sections.Count > 0 || Leave is not null);

    /// <summary>
    /// The last page is in sight, however long the way to it, and no name before it is cut. Its own has a size in the next frame.
    /// </summary>
    IEnumerator<Wait> ShowEnd()
    {
        yield return Wait.Frame;
        var passed = PassWholeNames();
        Tweens.Cancel(scroll);
        Tweens.Value(scroll, scroll.Share.X, passed, ScrollTime, share => scroll.Share = new(share, 0));
    }

    /// <summary>Leaves as much room behind the last page as it takes for the trail's end to begin with a whole name.</summary>
    /// <returns>The share of the trail's way that leads to that name.</returns>
    float PassWholeNames()
    {
        var names = sections.Reverse().Prepend(first).Select(section => section.Box.ActualSize.X + trail.Spacing).ToList();
        var hidden = names.Sum() - trail.Spacing - scroll.Box.ActualSize.X;
        var passed = 0f;
        foreach (var width in names.SkipLast(1).TakeWhile(_ => passed < hidden))
            passed += width;
        trail.Padding = new(0, 0, Math.Max(passed - hidden, 0), 0);
        return hidden > 0 ? passed / Math.Max(passed, hidden) : 0;
    }
}

/// <summary>A page of the trail. The one that is shown stands out.</summary>
public sealed class BreadcrumbSection : Button
{
    readonly Label text;

    /// <param name="index">-1 is the first page, which nothing stands before.</param>
    /// <param name="sectionAction">Leads back to the page before.</param>
    public BreadcrumbSection(Phrase description, int index, Action? sectionAction)
    {
        (Index, SectionAction, Height) = (index, sectionAction, 68);
        Object.Add(new ReadingLine());
        Object.Add(new Image { Colour = Colour.Clear });
        Object.Add(new ButtonSFXController());
        AddChildren(
            new Holder { Width = 26, Active = index >= 0, Children = [new Sign("right", 30) { Colour = Palette.Quiet }] },
            text = new Label(description, TextKind.Title) { InCapitals = true });
    }

    public int Index { get; }

    public Action? SectionAction { get; }

    public Phrase Text
    {
        get => text.Phrase;
        set => text.Phrase = value;
    }

    public bool IsLast
    {
        set => (text.Colour, IsInteractable) = (value ? Palette.Text : Palette.Quiet, !value);
    }
}

/*
 * Hides and fades the content on which it stands, in step with the UICollapsible that Load is
 * given. While that opens, the content is first active but transparent, so that its height can be
 * measured, then inactive while the room grows, and at the end it comes back with a fade. The
 * field expanded keeps the last direction from one event to the next.
 */
namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Engine;

/// <summary>Keeps a part of a section hidden while that is folded or still moves, and fades it in afterwards.</summary>
public sealed class CollapsibleFadeController : Component
{
    const float FadeTime = 0.5f;

    readonly Group canvasGroup = new();
    bool expanded;

    public void Load(UICollapsible? parent)
    {
        expanded = parent?.CurrentState == UICollapsible.TransitionState.Expanded;
        Active = expanded;
        if (parent is null)
            return;
        parent.CollapseEvent.Subscribe(this, _ => Show(false));
        parent.ExpandEvent.Subscribe(this, _ =>
        {
            canvasGroup.Opacity = 0;
            Show(true);
        });
        parent.HideExpandEvent.Subscribe(this, _ => Active = false);
        parent.EndTransitionEvent.Subscribe(this, _ =>
        {
            // Folding away ends with this event too; without the check the content would come back
            // just after it was hidden.
            if (!expanded)
                return;
            Active = true;
            FadeIn();
        });
    }

    public void FadeIn() => Fade(0, 1);

    public void FadeOut() => Fade(1, 0);

    protected override void Created() => Object.Add(canvasGroup);

    void Show(bool shown) => Active = expanded = shown;

    void Fade(float from, float to)
    {
        // A fade that still runs would go on writing the same opacity.
        Tweens.Cancel(this);
        Tweens.Value(this, from, to, FadeTime, value => canvasGroup.Opacity = value);
    }
}

/// <summary>A table inside a section that can be folded.</summary>
public sealed class CollapsibleInformationTableController : InformationTableController
{
    readonly CollapsibleFadeController fade = new();

    public CollapsibleInformationTableController() => Object.Add(fade);

    public void Load(UICollapsible? parent, InformationTable? table)
    {
        Load(table);
        fade.Load(parent);
    }
}

namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// The button in the corner of a screen with pages inside pages: a cross on the first, an arrow back further in.
/// </summary>
public sealed class GenericBreadcrumbController : Button
{
    readonly Stack<Action> actions = [];
    readonly Sign closeImage;
    readonly Sign backImage;

    public GenericBreadcrumbController()
    {
        Size = new(66, 62);
        AddChildren(
            new Image { Place = Place.Fill, Colour = Colour.Clear },
            closeImage = new Sign("close", 30),
            backImage = new Sign("back", 30) { Active = false });
    }

    /// <summary>A page was opened; <paramref name="back"/> leaves it.</summary>
    public void PushBreadcrumb(Action back)
    {
        actions.Push(back);
        Show();
    }

    public void PopBreadcrumb()
    {
        if (!actions.TryPop(out var back))
        {
            Log.Error($"[GenericBreadcrumbController] Actions stack is empty for: {Name}");
            return;
        }
        Show();
        back();
    }

    protected override void OnClick() => PopBreadcrumb();

    void Show()
    {
        closeImage.Active = actions.Count <= 1;
        backImage.Active = !closeImage.Active;
    }
}

namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Leads back through the pages of a screen, one at a time.</summary>
public sealed class BackButtonController : Component
{
    readonly Stack<Action> backActionStack = [];

    /// <summary>A page was opened; <paramref name="back"/> leaves it.</summary>
    public void PushAction(Action back) => backActionStack.Push(back);

    /// <summary>The way back from the current page, which is then forgotten; nothing on the first one.</summary>
    public Action? PopAction() => backActionStack.TryPop(out var back) ? back : null;

    public void Reset() => backActionStack.Clear();

    public void OnBackClicked() => PopAction()?.Invoke();
}

namespace Kelvarn.UI;

/// <summary>A tab of a <see cref="TabBarController"/> and the page behind it.</summary>
/// <param name="LabelLocKey">Key of the text on it.</param>
public sealed record TabDefinition(string LabelLocKey)
{
    /// <summary>What becomes of the page when another tab is chosen.</summary>
    public enum TabBehavior
    {
        Deactivate,
        Destroy,
    }

    /// <summary>It can't be chosen yet.</summary>
    public bool Locked { get; init; }

    /// <summary>Only its place is there.</summary>
    public bool Hidden { get; init; }

    /// <summary>A button to take in place of a new one.</summary>
    public TabController? TabControllerInstance { get; init; }

    public Func<TabContentController>? TabContentTemplate { get; init; }

    public TabBehavior DeselectBehavior { get; init; } = TabBehavior.Destroy;

    /// <summary>The page is made together with the bar, not when it is first chosen.</summary>
    public bool InstantiateContentOnWake { get; init; }
}

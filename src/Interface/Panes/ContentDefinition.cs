namespace Kelvarn.UI;

/// <summary>One of the panes that a <see cref="ContentDirector"/> can show.</summary>
public record ContentDefinition(string Id, Func<Content> ContentTemplate)
{
    /// <summary>What becomes of the pane when another is chosen.</summary>
    public enum ContentBehavior
    {
        /// <summary>It is kept, hidden, and shown again as it was.</summary>
        Deactivate,

        /// <summary>It is made anew each time.</summary>
        Destroy,
    }

    public ContentBehavior DeselectBehavior { get; init; } = ContentBehavior.Destroy;

    /// <summary>Made together with its director, not when it is first chosen.</summary>
    public bool InstantiateContentOnWake { get; init; }
}

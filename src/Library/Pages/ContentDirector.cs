namespace XKCore;

using Kelvarn.Engine;

/// <summary>One of the pages that a <see cref="ContentDirector"/> can show.</summary>
public sealed record ContentDefinition(string Id, Func<Content> ContentPrefab) : Kelvarn.UI.ContentDefinition(Id, ContentPrefab);

/// <summary>Shows one of several pages in its area, as the game does. A page that was kept comes back as it was left.</summary>
public sealed class ContentDirector : Kelvarn.UI.ContentDirector
{
    /// <summary>What turns there while a page waits for what it needs.</summary>
    public Func<Component>? spinnerPrefab
    {
        get;
        init
        {
            field = value;
            if (value is not null)
                SetDimmer(value());
        }
    }

    public override void LoadContent(string contentId, object? payload = null)
    {
        if (payload is null && IsLoaded(contentId))
            LoadContentLegacy<Content>(contentId);
        else
            base.LoadContent(contentId, payload);
    }
}

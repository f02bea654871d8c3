namespace XKCore;

/// <summary>One of the pages that a <see cref="ContentDirector"/> can show.</summary>
public sealed record ContentDefinition(string Id, Func<Content> ContentPrefab) : Kelvarn.UI.ContentDefinition(Id, ContentPrefab);

/// <summary>Shows one of several pages in its area, as the game does. A page that was kept comes back as it was left.</summary>
public sealed class ContentDirector : Kelvarn.UI.ContentDirector
{
    public override void LoadContent(string contentId, object? payload = null)
    {
        if (payload is null && IsLoaded(contentId))
            LoadContentLegacy<Content>(contentId);
        else
            base.LoadContent(contentId, payload);
    }
}

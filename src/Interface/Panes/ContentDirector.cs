namespace Kelvarn.UI;

using Kelvarn.Engine;
using Sonnvik;

/// <summary>
/// An area of a screen in which one of several panes is shown: the lists behind tabs, the details of what is chosen.
/// </summary>
public class ContentDirector : Element
{
    readonly Dictionary<string, ContentDefinition> definitions = [];
    readonly Dictionary<string, Content> panes = [];
    readonly Holder wrapper;
    Component dimmer;
    string currentSelectionId = "";
    int loadCount;

    public ContentDirector()
    {
        Place = Place.Fill;
        AddChildren(
            wrapper = new Holder { Place = Place.Fill, Name = "Pane" },
            dimmer = new ContentDimmer { Active = false });
    }

    public IReadOnlyList<ContentDefinition> Definitions
    {
        init
        {
            foreach (var definition in value)
                definitions[definition.Id] = definition;
        }
    }

    /// <summary>The pane that is chosen; empty when none is.</summary>
    public string CurrentSelectionId => currentSelectionId;

    /// <summary>Chooses a pane, and tells it what it is about.</summary>
    public virtual void LoadContent(string contentId, object? payload = null)
    {
        if (Select(contentId) is not { } pane)
            return;
        pane.Id = ++loadCount;
        pane.PreloadCompleted.Unsubscribe(this);
        pane.PreloadCompleted.Subscribe(this, _ => CompletePreload(pane));
        pane.Initialize(payload);
        pane.HideUnfinished();
        SonnRoutine.StartRoutine(Object, StartPreload(pane));
    }

    /// <summary>Chooses a pane and hands it out for the caller to fill; nothing when there is none of this name.</summary>
    public T? LoadContentLegacy<T>(string contentId) where T : class
    {
        if (Select(contentId) is not { } pane)
            return null;
        pane.Activate();
        return pane.Object.Find<T>();
    }

    /// <summary>Leaves the area empty.</summary>
    public void UnLoadContent()
    {
        dimmer.Active = false;
        if (!definitions.TryGetValue(currentSelectionId, out var definition)
            || !panes.TryGetValue(currentSelectionId, out var pane))
            return;
        if (definition.DeselectBehavior == ContentDefinition.ContentBehavior.Deactivate)
        {
            pane.Deactivate();
        }
        else
        {
            panes.Remove(currentSelectionId);
            pane.Complete();
        }
        currentSelectionId = "";
    }

    /// <summary>What is to be seen while a pane waits for what it needs, in place of the usual veil.</summary>
    protected void SetDimmer(Component other)
    {
        dimmer.Object.Destroy();
        dimmer = other;
        other.Active = false;
        AddChildren(other);
    }

    /// <summary>The pane is there, with all that it has waited for.</summary>
    protected bool IsLoaded(string contentId) =>
        panes.GetValueOrDefault(contentId) is { IsAlive: true, State: >= UILoadState.Preloaded };

    protected override void Created()
    {
        foreach (var definition in definitions.Values)
        {
            if (definition.InstantiateContentOnWake)
                Make(definition).Deactivate();
        }
    }

    Content? Select(string contentId)
    {
        if (contentId != currentSelectionId)
            UnLoadContent();
        if (!definitions.TryGetValue(contentId, out var definition))
        {
            Log.Warning($"[ContentDirector] \"{Object}\" has no pane \"{contentId}\"");
            return null;
        }
        currentSelectionId = contentId;
        return panes.TryGetValue(contentId, out var pane) && pane.IsAlive ? pane : Make(definition);
    }

    Content Make(ContentDefinition definition)
    {
        var pane = definition.ContentTemplate();
        pane.Name = definition.Id;
        panes[definition.Id] = pane;
        pane.Object.SetParent(wrapper.Object);
        return pane;
    }

    IEnumerator<Wait> StartPreload(Content pane)
    {
        // Its parts have started by now, and have asked for what they need.
        pane.HideUnfinished();
        yield return Wait.Frame;
        if (!pane.IsAlive || pane.Id != loadCount || panes.GetValueOrDefault(currentSelectionId) != pane)
            yield break;
        pane.StartPreload();
        dimmer.Active = pane.State == UILoadState.Preloading;
    }

    void CompletePreload(Content pane)
    {
        if (pane.Id == loadCount)
            dimmer.Active = false;
    }
}

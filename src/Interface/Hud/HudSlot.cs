namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>An edge of the window at which one bar stands at a time. The one before it goes out meanwhile.</summary>
/// <param name="place">What the bars stand in.</param>
public sealed class HudSlot<THud>(Element place) where THud : HudBar
{
    readonly Dictionary<string, THud> kept = [];
    THud? shown;

    public THud? Current => shown is { IsAlive: true } ? shown : null;

    /// <summary>What it is called; empty when there is none.</summary>
    public string CurrentName { get; private set; } = "";

    /// <summary>The bar that stands there already doesn't come in again.</summary>
    public THud Show(HudDefinition<THud> definition, bool skipAnimation)
    {
        if (Current is { } current && CurrentName == definition.Name)
            return current;
        var next = kept.GetValueOrDefault(definition.Name) is { IsAlive: true } old ? old : Make(definition);
        Hide(skipAnimation);
        next.Active = true;
        (shown, CurrentName) = (next, definition.Name);
        next.IsInteractable = false;
        next.AnimateIn(skipAnimation);
        return next;
    }

    public void Hide(bool skipAnimation)
    {
        var current = Current;
        (shown, CurrentName) = (null, "");
        current?.AnimateOut(skipAnimation);
    }

    THud Make(HudDefinition<THud> definition)
    {
        var hud = definition.Template();
        place.AddChildren(hud);
        hud.AnimateOut(true);
        if (definition.DeselectBehavior == HudBehavior.Deactivate)
            kept[definition.Name] = hud;
        hud.OnAnimateInComplete.Subscribe(this, arrived => arrived.IsInteractable = arrived == shown);
        hud.OnAnimateOutComplete.Subscribe(this, gone =>
        {
            if (gone == shown)
                return;
            if (definition.DeselectBehavior == HudBehavior.Destroy)
                gone.Object.Destroy();
            else
                gone.Active = false;
        });
        return hud;
    }
}

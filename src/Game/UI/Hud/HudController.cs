namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// The shortcuts at the sides of the window, over the home base and over the world map: what is under way, mail, chat, inventory, help for
/// allies. It stands on the scene's main canvas: <c>new UISystem { Children = [new LOD1HudController()] }</c>.
/// </summary>
public abstract class HudController : Element
{
    protected HudController() => Place = Place.Fill;

    public void OnTaskManagerTapped() { }

    public void OnBaseManagerTapped() { }

    public void OnSquadManagerTapped() { }

    public void OnExplorationManagerTapped() { }

    public void OnOstrennManagerTapped() { }

    public void UpdateChatBadges() { }

    public void GlintLod3Button() { }

    public void ActivateQueueManager() { }

    public void ToggleHudElements(bool active) { }

    public void Hide() { }

    public void Show() { }
}

/// <summary>The shortcuts over the home base.</summary>
public sealed class LOD1HudController : HudController
{
    /// <summary>Nothing in a scene without them.</summary>
    public static LOD1HudController? Instance => Game.Current.Find<LOD1HudController>();

    protected override void Created() => Game.Current.Set(this);

    protected override void Destroyed() => Game.Current.Remove(this);
}

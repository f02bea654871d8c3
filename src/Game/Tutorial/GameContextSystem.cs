namespace Kelvarn.Tutorial;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Kelvarn.MapTypes;
using Kelvarn.News;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>
/// Knows what the player is doing, for whoever wants to help him with it, and brings up by itself what he should see.
/// </summary>
public sealed partial class GameContextSystem : SystemComponent<GameContextSystem>
{
    /// <summary>Seconds between two looks at what could come up.</summary>
    const float CheckPopupsTime = 0.2f;

    /// <summary>Seconds for which a beginner looks round before anything comes up.</summary>
    const float AutomaticPopupsDelay = 2;

    /// <summary>Set while the player has chosen a building that produces goods.</summary>
    const string ResourceBuilding = "ResourceBuilding";

    readonly AutomaticPopups automaticPopups = new();
    NewItems newItems = new();
    NotificationScheduler notifications = new();
    ComponentRoutine? popups;
    long? owner;

    public Event<GameContextSystem> OnContextChanged { get; } = new();

    /// <summary>What lessons ask for before they begin.</summary>
    public GameContext Context { get; private set; } = new();

    /// <summary>The plot that the player has chosen in his base; empty when he has chosen none.</summary>
    public string BuildingSelectionContext => Context.BuildingSelectionContext;

    /// <summary>Items that the player has not looked at since he got them, by the category that shows them.</summary>
    public IReadOnlyDictionary<string, IReadOnlyList<string>> CachedInventoryCategoryViewStatuses => newItems.ByCategory;

    public Event<GameContextSystem> OnInventoryCacheChanged { get; } = new();

    /// <summary>The player looks at it.</summary>
    public void MarkItemAsSeen(string itemId)
    {
        if (newItems.MarkAsSeen(itemId))
            OnInventoryCacheChanged.Raise(this);
    }

    /// <summary>The player looks at all items of a kind.</summary>
    /// <returns>Those that were new.</returns>
    public IReadOnlyList<string> TakeNews(string category)
    {
        var news = CachedInventoryCategoryViewStatuses.GetValueOrDefault(category) ?? [];
        foreach (var item in news)
            MarkItemAsSeen(item);
        return news;
    }

    /// <param name="nameInternal">The plot; empty when none is chosen any more.</param>
    public void BuildingSelected(string nameInternal)
    {
        Context.BuildingSelectionContext = nameInternal;
        if (PlayerSystem.Existing?.PlayerHomebase.PlayerBuildingsByPlot.GetValueOrDefault(nameInternal)?.TuningBuilding is
            { Category: "Resource", IsCommandCenter: false })
            Context.Set(ResourceBuilding, true);
        else
            Context.Remove(ResourceBuilding);
        OnContextChanged.Raise(this);
    }

    public bool BuildingIsSelected(string key) => Context.BuildingSelectionContext == key;

    /// <summary>A hero wears a whole set of parts.</summary>
    public void HeroCanUpgrade(PlayerHeroData hero)
    {
        if (hero.Collection.IsComplete)
            Context.Set("hero_can_upgrade_parts", true);
    }

    /// <summary>A screen opens, or a button is pressed.</summary>
    public void UISelect(string id)
    {
        if (Context.GenericFlags.ContainsKey(id))
            return;
        Context.UISelectionContext = id;
        RequirementCompleted(id);
    }

    public void UIClosed(string id)
    {
        if (!Context.GenericFlags.ContainsKey(id))
            return;
        Context.UISelectionContext = "";
        UnRegisterUIReady(id);
    }

    /// <summary>Something on a screen can be worked with.</summary>
    public void RegisterUIReady(string id) => RequirementCompleted(id);

    public void UnRegisterUIReady(string id)
    {
        if (!Context.GenericFlags.ContainsKey(id))
            return;
        Context.Remove(id);
        OnContextChanged.Raise(this);
    }

    /// <summary>The player has done it for the first time.</summary>
    public void RequirementCompleted(string id)
    {
        if (Context.GenericFlags.ContainsKey(id))
            return;
        Context.Set(id, true);
        OnContextChanged.Raise(this);
    }

    public void ViewChanged(string id)
    {
        Context.ViewContext = id;
        OnContextChanged.Raise(this);
    }

    /// <param name="tile">What stands there and how the player is with its owner; empty when none is chosen any more.</param>
    public void TileSelected(string tile)
    {
        Context.TileSelectionContext = tile;
        OnContextChanged.Raise(this);
    }

    public void RegionSelected(Coord location)
    {
        Context.RegionSelectionContext = $"region_({location.X},{location.Y})";
        OnContextChanged.Raise(this);
    }

    /// <summary>The player looks at land under the fog.</summary>
    public void UnScoutedFogTile(Coord region)
    {
        if (PlayerSystem.Instance.PlayerScout.IsCoordScouted(region))
            return;
        Context.Set("unscouted_fog_tile", true);
        OnContextChanged.Raise(this);
    }

    /// <summary>The game begins anew.</summary>
    public void ResetContext() => (Context, newItems) = (new GameContext(), new NewItems());

    /// <summary>The player looks at his base or at the map, and nothing lies over it.</summary>
    public static bool CanShowFullscreen() =>
        CanUpdateMissions()
        && DialogSystem.Existing?.ActiveDialog != true
        && FullscreenSystem.Instance?.IsShowingFullscreen != true
        && !PopupSystem.Instance.IsShowingPopup(PopupType.Generic);

    /// <summary>The player is in his base or on the map.</summary>
    public static bool CanUpdateMissions() =>
        StateSystem.Existing is { Loading: false, CurrentSceneState: SceneState.LOD1 or SceneState.LOD2 };

    /// <summary>Lets popups come up by themselves when they have something to say.</summary>
    public void StartPopupsRoutine()
    {
        popups?.Stop();
        popups = StartRoutine(CheckAutomaticPopups());
    }

    public void StopPopupsRoutine() => popups?.Stop();

    /// <summary>Has the news of this version count as read. Somebody who begins with it knows nothing older.</summary>
    public void ClearPostUpdateAnnouncement(Action<string> success, Action<string> error) =>
        RequestSystem.Instance.AnnouncementTrack(DueNews.PostUpdateAnnouncement, success, error);

    /// <summary>Asks a player who has come some way, once, what he thinks of the game.</summary>
    public void ShowAppRating()
    {
        const string wasAsked = "app_rating";
        const int levelRequired = 6, heroesRequired = 5;
        var player = PlayerSystem.Instance;
        if (player.PlayerPower.PlayerLevel < levelRequired || player.PlayerHeroes.AllHeroes.Count < heroesRequired
            || Preferences.Current.Has(wasAsked))
            return;
        Unasked.Open(() => PopupSystem.Instance.ShowCustomPopup(new RateUsPopupController()));
        Preferences.Current.SetInt(wasAsked, 1);
        RequirementCompleted(wasAsked);
    }

    protected override void Started()
    {
        base.Started();
        StateSystem.Existing?.SceneStateChanged.Subscribe(this, OnSceneStateChanged);
        PlayerSystem.Existing?.PlayerChangedEvent.Subscribe(this, OnPlayerChanged);
        PlayerSystem.Existing?.AllianceChangedEvent.Subscribe(this, OnAllianceChanged);
        LocalizationSystem.Existing?.OnLanguageChange.Subscribe(this, _ => notifications.Translate());
        StartPopupsRoutine();
    }

    void OnSceneStateChanged(SceneState scene)
    {
        if (scene == SceneState.STARTUP)
            return;
        Context.SceneContext = StateSystem.Instance.CurrentSceneName;
        var visit = $"SceneChanged_{Context.SceneContext}";
        if (TutorialSystem.Existing?.IsActive != true)
            RequestSystem.Existing?.TrackPlayerEvent(new Dictionary<string, int> { [visit] = 1 });
        Context.Set(visit, PlayerSystem.Existing?.PlayerObjectives.GetObjectiveProgress(visit) ?? 0);
        OnContextChanged.Raise(this);
    }

    IEnumerator<Wait> CheckAutomaticPopups()
    {
        if (PlayerSystem.Existing?.PlayerTutorial.IsMainTutorialHandoffCompleted != true)
            yield return Wait.For(AutomaticPopupsDelay);
        while (true)
        {
            if (CanUpdateMissions() && Manager.LocalPlayer is not null)
            {
                automaticPopups.RefreshMissions();
                if (TutorialSystem.Existing?.IsActive != true)
                {
                    OnContextChanged.Raise(this);
                    if (TutorialSystem.Existing?.HasLesson != true && CanShowFullscreen())
                        automaticPopups.ShowNext(Context);
                }
            }
            yield return Wait.For(CheckPopupsTime);
        }
    }
}

namespace Kelvarn.Tutorial;

using Kelv.Systems;
using Kelvarn.DailyReward;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Kelvarn.MapTypes;
using Kelvarn.News;
using Kelvarn.Profile;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>Knows what the player is doing, for whoever wants to help him with it.</summary>
public sealed class GameContextSystem : SystemComponent<GameContextSystem>
{
    readonly HashSet<string> openScreens = [];
    readonly NewItems newItems = new();
    readonly DueNews news = new();
    ComponentRoutine? popups;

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

    public void BuildingSelected(string nameInternal)
    {
        Context.BuildingSelectionContext = nameInternal;
        OnContextChanged.Raise(this);
    }

    /// <summary>A hero wears a whole set of parts.</summary>
    public void HeroCanUpgrade(PlayerHeroData hero) { }

    /// <summary>A screen opens, or a button is pressed.</summary>
    public void UISelect(string id)
    {
        if (!openScreens.Add(id))
            return;
        (Context.UISelectionContext, Context.GenericFlags[id]) = (id, true);
        OnContextChanged.Raise(this);
    }

    public void UIClosed(string id)
    {
        if (!openScreens.Remove(id))
            return;
        Context.UISelectionContext = "";
        Context.GenericFlags.Remove(id);
        OnContextChanged.Raise(this);
    }

    /// <param name="tile">What stands there and how the player is with its owner.</param>
    public void TileSelected(string tile)
    {
        Context.TileSelectionContext = tile;
        OnContextChanged.Raise(this);
    }

    /// <summary>The player looks at land under the fog.</summary>
    public void UnScoutedFogTile(Coord region) { }

    /// <summary>The player has done something that lessons may wait for.</summary>
    public void RequirementCompleted(string id)
    {
        if (Context.GenericFlags.TryAdd(id, true))
            OnContextChanged.Raise(this);
    }

    /// <summary>The game begins anew.</summary>
    public void ResetContext()
    {
        Context = new GameContext();
        openScreens.Clear();
    }

    /// <summary>The player looks at his base or at the map, and nothing lies over it.</summary>
    public static bool CanShowFullscreen() =>
        StateSystem.Existing is { Loading: false, CurrentSceneState: SceneState.LOD1 or SceneState.LOD2 }
        && DialogSystem.Existing?.ActiveDialog != true
        && FullscreenSystem.Instance?.IsShowingFullscreen != true
        && !PopupSystem.Instance.IsShowingPopup(PopupType.Generic);

    /// <summary>Lets popups come up by themselves when they have something to say.</summary>
    public void StartPopupsRoutine()
    {
        popups?.Stop();
        popups = StartRoutine(ShowPopups());
    }

    public void StopPopupsRoutine() => popups?.Stop();

    /// <summary>Whoever comes back is greeted with what he gets for it, and then hears what is new, when nothing else wants his attention.</summary>
    IEnumerator<Wait> ShowPopups()
    {
        do
            yield return Wait.For(1);
        while (!IsPlayerFree());
        if (PlayerSystem.Instance.PlayerDailyReward is var daily && daily.IsRewardAvailable() && daily.CanShowReminder())
            DailyLoginPopupController.Open();
        while (true)
        {
            yield return Wait.For(1);
            if (IsPlayerFree())
                news.ShowNext();
        }
    }

    protected override void Started()
    {
        base.Started();
        StartRoutine(AwaitNewDay());
        StartRoutine(AwaitPlayer());
        StateSystem.Existing?.SceneStateChanged.Subscribe(this, _ =>
        {
            Context.SceneContext = StateSystem.Instance.CurrentSceneName;
            OnContextChanged.Raise(this);
        });
    }

    /// <summary>Follows the player as soon as there is one.</summary>
    IEnumerator<Wait> AwaitPlayer()
    {
        while (PlayerSystem.Existing is null)
            yield return Wait.For(1);
        var notifications = new NotificationScheduler();
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ =>
        {
            newItems.Update();
            OnInventoryCacheChanged.Raise(this);
            notifications.Update();
        });
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, Derive);
        PlayerSystem.Instance.AllianceChangedEvent.Subscribe(this, _ => notifications.UpdateGuild());
        (long? Key, int Level) known = (null, 0);
        while (true)
        {
            yield return Wait.For(1);
            var (key, level) = (Manager.LocalPlayer?.Key, PlayerSystem.Existing?.PlayerPower.PlayerLevel ?? 0);
            // Until he sees his base his level may not have been read.
            if (!IsPlayerFree())
                continue;
            if (key != known.Key)
                known = (key, level);
            if (level <= known.Level)
                continue;
            PopupSystem.Instance.ShowCustomPopup(new PlayerLevelUpPopupController(), level - known.Level);
            known = (key, level);
        }
    }

    /// <summary>Nothing else wants his attention.</summary>
    static bool IsPlayerFree() => CanShowFullscreen() && TutorialSystem.Existing?.IsActive != true;

    /// <summary>Brings the numbers and marks that lessons ask for up to date.</summary>
    void Derive(PlayerSystem player)
    {
        foreach (var (type, level) in player.PlayerHomebase.BuildingLevels)
            Context.GenericContext[type] = level;
        foreach (var (plot, building) in player.PlayerHomebase.PlayerBuildingsByPlot)
            Context.GenericFlags[$"{plot}_Upgrading"] = building.IsUpgrading() || building.UpgradeCompleted();
        foreach (var (name, lesson) in player.PlayerTutorial.PlayerTutorials)
            Context.GenericFlags[name] = lesson.Completed;
        foreach (var mission in DefinitionSystem.Instance.Tables.CampaignMissions.Keys)
        {
            Context.GenericFlags[mission] =
                player.PlayerCampaigns.IsMissionClaimed(mission) || player.PlayerCampaigns.IsCampaignMissionDone(mission);
        }
        OnContextChanged.Raise(this);
    }

    /// <summary>Asks for the missions of a new day as soon as that has begun.</summary>
    static IEnumerator<Wait> AwaitNewDay()
    {
        while (true)
        {
            yield return Wait.For(1);
            if (PlayerSystem.Existing?.PlayerDailyMissions is not { NextStartTime: > 0 } missions || Manager.ServerNowUtc < missions.NextStartTime)
                continue;
            RequestSystem.Instance.RefreshDailyMissions(() =>
            {
                missions.AreNewUnseenMissions = true;
                missions.UpdateDailyMissions();
            });
            // The answer may take a while.
            yield return Wait.For(10);
        }
    }

    /// <summary>Has the news of this version count as read. Somebody who begins with it knows nothing older.</summary>
    public void ClearPostUpdateAnnouncement(Action<string> success, Action<string> error)
    {
        RequestSystem.Instance.AnnouncementTrack(DueNews.PostUpdateAnnouncement, success, error);
    }

    /// <summary>Asks a player who has come some way, once, what he thinks of the game.</summary>
    public void ShowAppRating()
    {
        const string wasAsked = "app_rating";
        const int levelRequired = 6, heroesRequired = 5;
        var player = PlayerSystem.Instance;
        if (player.PlayerPower.PlayerLevel < levelRequired || player.PlayerHeroes.AllHeroes.Count < heroesRequired
            || Preferences.Current.Has(wasAsked))
            return;
        PopupSystem.Instance.ShowCustomPopup(new RateUsPopupController());
        Preferences.Current.SetInt(wasAsked, 1);
        OnContextChanged.Raise(this);
    }
}

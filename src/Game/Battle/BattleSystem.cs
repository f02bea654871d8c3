namespace Kelvarn.Systems;

using Kelv.Systems;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Mail;

public enum BattleType
{
    None,
    PVECampaign,
    PlayerBase,
    PVEGenericBattle,
    WarDepot,
}

/// <summary>Something in a battle that others wait for.</summary>
/// <param name="Target">Whom it concerns; often empty.</param>
public sealed record BattleMoment(string EventName, string Target);

/// <summary>Stands between the world map and the field of battle: begins battles, holds them, and brings them to an end.</summary>
public sealed partial class BattleSystem : SystemComponent<BattleSystem>
{
    const string BattleSpeedupKey = "BattleSpeedupKey";

    /// <summary>Only the first battle that begins on a visit to the map or to the base is fought.</summary>
    bool enabledBattle;

    bool isHeld;

    /// <summary>What is fought, or was fought last.</summary>
    public BattleData? CurrentBattleData { get; private set; }

    /// <summary>Nothing outside the field of battle.</summary>
    public BattleInstance? CurrentBattleInstance { get; set; }

    /// <summary>The player lets his heroes decide when to use their abilities.</summary>
    public bool AutoBattle { get; set; }

    public Event<BattleMoment> OnBattleEvent { get; } = new();

    public void TriggerEvent(string eventName, string target) => OnBattleEvent.Raise(new BattleMoment(eventName, target));

    /// <summary>The next battle may begin.</summary>
    public void EnableBattle() => enabledBattle = true;

    public void InitializeBattleData(string battleId, BattleData battleData)
    {
        battleData.BattleId = battleId;
        CurrentBattleData = battleData;
    }

    /// <summary>Nobody holds the battle.</summary>
    public bool IsSimulationEnabled() => !isHeld;

    public void PauseSimulation() => isHeld = true;

    public void TryResumeSimulation() => isHeld = false;

    /// <summary>Holds the battle that is being fought, if there is one, and the next until it is released.</summary>
    public void PauseCurrentBattle(Action? onComplete = null)
    {
        PauseSimulation();
        CurrentBattleInstance?.PauseBattle();
        onComplete?.Invoke();
    }

    public void ResumeCurrentBattle(Action? onComplete = null)
    {
        TryResumeSimulation();
        CurrentBattleInstance?.ResumeBattleSimulation();
        onComplete?.Invoke();
    }

    /// <summary>The speed that the player has chosen; the slowest when it isn't there any more.</summary>
    public BattleSpeedup GetCurrentSpeedup() => FindChosenSpeedup() ?? Speedups[0];

    /// <summary>The next faster one, and the slowest after the fastest.</summary>
    public BattleSpeedup SelectNextSpeed()
    {
        var chosen = FindChosenSpeedup() is { } current ? Speedups.Index().First(each => each.Item == current).Index : -1;
        return Choose(Speedups[(chosen + 1) % Speedups.Count]);
    }

    public void SetBattleSpeed(string battleSpeed)
    {
        if (DefinitionSystem.Instance.Tables.BattleSpeedups.Get(battleSpeed) is not { } speedup)
            return;
        Choose(speedup);
        CurrentBattleInstance?.SimulationSteps = (int)speedup.Multiplier;
        (BottomHudSystem.Existing?.CurrentHud as BattleBottomHudController)?.SetBattleSpeed(speedup);
    }

    public void GoToBattle() => StateSystem.Instance.LoadScene(SceneState.BATTLE);

    protected override void Started() => StateSystem.Existing?.SceneStateChanged.Subscribe(this, OnSceneChanged);

    static IReadOnlyList<BattleSpeedup> Speedups => DefinitionSystem.Instance.Tables.BattleSpeedups.Sorted;

    static BattleSpeedup? FindChosenSpeedup()
    {
        var key = Preferences.Current.GetString(BattleSpeedupKey, BattleSpeedup.DefaultSpeedup);
        return DefinitionSystem.Instance.Tables.BattleSpeedups.Get(key);
    }

    static BattleSpeedup Choose(BattleSpeedup speedup)
    {
        Preferences.Current.SetString(BattleSpeedupKey, speedup.Key);
        return speedup;
    }

    void OnSceneChanged(SceneState scene)
    {
        // Nothing slides over a fight.
        if (scene == SceneState.BATTLE)
            NotificationsSystem.Instance.Pause();
        else
            NotificationsSystem.Instance.ForceResume();
        if (scene is not (SceneState.LOD1 or SceneState.LOD2) || enabledBattle)
            return;
        enabledBattle = true;
        PauseSimulation();
        TrackCompletedCampaignMission();
    }

    /// <summary>Back on the map, somebody may have a word on the mission that was won.</summary>
    void TrackCompletedCampaignMission()
    {
        var campaigns = PlayerSystem.Instance.PlayerCampaigns;
        if (CurrentBattleData is { BattleType: BattleType.PVECampaign, BattleTuningName: var mission } && campaigns.IsCampaignMissionDone(mission))
            campaigns.ShowCampaignMissionDialog(mission, CampaignBookmarkType.MissionActivateAfter, static () => { });
    }
}

namespace Kelvarn.Tutorial;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Missions;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>
/// What the player has been taught. Which lessons he is through with only the service knows; when he reached their checkpoints is
/// noted on his own machine.
/// </summary>
public sealed class PlayerTutorial
{
    public const string playerKeyTutorialMain = "tutorial_main";
    public const string playerKeyTutorialMainHandoff = "contextual_tutorial_handoff";
    public const string playerKeyTutorialCollectCampaign_1_1 = "contextual_tutorial_collect_campaign_1_1";
    public const string playerKeyTutorialLOD3 = "contextual_tutorial_lod3";
    public const string playerKeyTutorialAttackCampaign_1_2 = "contextual_tutorial_attack_campaign_1_2";

    readonly Dictionary<string, TutorialProgressData> playerTutorial = [];
    readonly Dictionary<string, TutorialProgressData> persistedPlayerTutorials = [];
    long? owner;

    /// <summary>The lessons of which the service has heard.</summary>
    public IReadOnlyDictionary<string, TutorialProgressData> PlayerTutorials => persistedPlayerTutorials;

    /// <summary>Whether he has been led through the game.</summary>
    public bool IsMainTutorialCompleted => IsTutorialCompleted(playerKeyTutorialMain);

    /// <summary>When he was first led into the game, by the service's clock; 0 when that isn't known.</summary>
    public long Beginning => playerTutorial.GetValueOrDefault(playerKeyTutorialMain)?.Checkpoints.Values.DefaultIfEmpty().Min() ?? 0;

    /// <summary>Whether he has already played on his own.</summary>
    public bool IsMainTutorialHandoffCompleted => IsTutorialCompleted(playerKeyTutorialMainHandoff);

    public bool IsTutorialCollectCampaignCompleted => IsTutorialCompleted(playerKeyTutorialCollectCampaign_1_1);

    public bool IsTutorialLOD3Completed => IsTutorialCompleted(playerKeyTutorialLOD3);

    public bool IsTutorialAttackCampaign2Completed => IsTutorialCompleted(playerKeyTutorialAttackCampaign_1_2);

    public bool IsTutorialCompleted(string tutorialKey) => persistedPlayerTutorials.GetValueOrDefault(tutorialKey)?.Completed == true;

    public static IReadOnlyList<TuningCheckpoint> GetCheckpoints(TuningTutorial tutorial) =>
    [
        .. tutorial.Steps.Index()
            .Where(step => step.Item.ActionName == TutorialStepType.Checkpoint)
            .Select(step => new TuningCheckpoint(step.Item.Args.CheckpointId ?? "", step.Index, step.Item.Args.Track)),
    ];

    public void UpdateTutorials()
    {
        var player = Manager.LocalPlayer;
        if (player?.Key != owner)
        {
            // Whoever plays now hasn't learned anything from the one before him.
            playerTutorial.Clear();
            persistedPlayerTutorials.Clear();
            owner = player?.Key;
        }
        foreach (var tutorial in DefinitionSystem.Instance.GetTuningTutorials())
            UpdateProgress(tutorial);
        if (player.Read<HeardLessons>().All is not { } heard)
            return;
        persistedPlayerTutorials.Clear();
        foreach (var (name, lesson) in heard)
            persistedPlayerTutorials.Add(name, new TutorialProgressData(name, lesson.IsCompleted));
    }

    /// <summary>Notes that a checkpoint was reached now. Whoever reaches it again is there later.</summary>
    public void StoreProgress(string tutorialId, string checkpointId)
    {
        Preferences.Current.SetString(
            KeyOf(tutorialId, checkpointId), Manager.ServerNowUtc.ToString(CultureInfo.InvariantCulture));
        UpdateTutorials();
    }

    /// <summary>When a checkpoint was reached, by the service's clock; 0 when it never was.</summary>
    public long GetStoredTimestamp(string? tutorialKey, string? checkpointId)
    {
        if (string.IsNullOrEmpty(tutorialKey) || !playerTutorial.TryGetValue(tutorialKey, out var progress))
            return 0;
        if (!string.IsNullOrEmpty(checkpointId) && progress.Checkpoints.TryGetValue(checkpointId, out var time))
            return time;
        Log.Error($"[PlayerTutorial] - Unable to find stored timestamp for: {checkpointId} in {tutorialKey}");
        return 0;
    }

    static string KeyOf(string tutorialId, string checkpointId) => $"{Manager.LocalPlayer?.Key}_{tutorialId}_{checkpointId}";

    void UpdateProgress(TuningTutorial tutorial)
    {
        if (!playerTutorial.TryGetValue(tutorial.Name, out var progress))
            playerTutorial.Add(tutorial.Name, progress = new TutorialProgressData(tutorial.Name));
        var checkpoints = GetCheckpoints(tutorial);
        progress.Completed = checkpoints.Count > 0;
        foreach (var checkpoint in checkpoints)
        {
            var stored = Preferences.Current.GetString(KeyOf(tutorial.Name, checkpoint.CheckpointId));
            if (stored.Length == 0)
                progress.Completed = false;
            else
                progress.Reach(checkpoint.CheckpointId, long.TryParse(stored, CultureInfo.InvariantCulture, out var time) ? time : 0);
        }
    }
}

/// <summary>How far a player is in a lesson.</summary>
public sealed class TutorialProgressData(string tutorialId, bool completed = false)
{
    readonly Dictionary<string, long> checkpoints = [];

    public string TutorialId => tutorialId;

    public bool Completed { get; internal set; } = completed;

    /// <summary>When each was reached, by the service's clock.</summary>
    public IReadOnlyDictionary<string, long> Checkpoints => checkpoints;

    internal void Reach(string checkpoint, long time) => checkpoints[checkpoint] = time;
}

/// <summary>A place in a lesson that is worth noting.</summary>
/// <param name="StepIndex">Among the steps of the lesson.</param>
/// <param name="Track">Whether the statistics hear of it.</param>
public sealed record TuningCheckpoint(string CheckpointId, int StepIndex, bool Track);

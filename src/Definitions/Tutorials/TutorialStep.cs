namespace Kelvarn.Definitions;

/// <summary>What a step of a lesson does. Those that begin with Await, and most that go somewhere, take time.</summary>
public enum TutorialStepType
{
    None,
    GoToScene,
    ShowDialog,
    AwaitForInput,
    AwaitForSceneChange,
    AwaitForBattleEvent,
    AwaitForTutorialEvent,
    AutoSelectUI,
    BattleAction,
    Checkpoint,
    DeliverReward,
    GoToTile,
    GoToBuilding,
    CallAction,
    AwaitForTime,
    TriggerDataUpdate,
    ShowPopup,
    ShowFullscreen,
    CloseWindow,
    AwaitForExclusiveWindowMode,
    BlockUserInput,
    UnlockUserInput,
    BlockScroll,
    ShowContextualTutorialPopup,
    AttackCampaign,
    CompleteCampaign,
    PlaySFX,
    ActivateQueueManager,
    ModifyBattleSpeed,
    ShowTutorialHint,
    AutoFillSquad,
    LinkedTutorial,
    AwaitForUI,
    AwaitForScoutEvent,
}

/// <summary>What the arrow of a step points at.</summary>
public enum TutorialTargetType
{
    UI,
    UI3D,
    Building,
    Tile,
    Mine,
    Fog,
    FilterInput,
    UIContainer,
    DisableUIContainer,
    CampaignFog,
    BattleHero,
}

public enum TutorialPointerDirection
{
    Up,
    Down,
    Left,
    Right,
    Center,
}

public enum TutorialAvatarPosition
{
    Left,
    Right,
}

/// <summary>One step of a lesson.</summary>
public sealed class TutorialStep
{
    public const string OPEN_TYPE = "Open";
    public const string CLOSED_TYPE = "Closed";

    public TutorialStep(TutorialStepType actionName, TutorialStepArgs? args = null) =>
        (ActionName, Args, StepDescription) = (actionName, args ?? new(), actionName.ToString());

    public TutorialStep(Row row)
    {
        var name = row.Text("ActionName");
        ActionName = Exactly<TutorialStepType>(name);
        StepDescription = row.Has("StepDescription") ? row.Text("StepDescription") : name;
        Args = row.Find("Args") is { IsMap: true } args ? TutorialStepArgs.Read(args) : new TutorialStepArgs();
        Requirements = [.. row.Find("Requirements").ItemsOrNone.Select(requirement => new TutorialRequirement(requirement))];
    }

    public TutorialStepType ActionName { get; }

    public TutorialStepArgs Args { get; }

    /// <summary>For those who write lessons.</summary>
    public string StepDescription { get; }

    /// <summary>
    /// Whoever begins a lesson again has done a part of it already: a step is passed over unless all of these hold.
    /// </summary>
    public IReadOnlyList<TutorialRequirement> Requirements { get; } = [];

    /// <summary>The member of this very name; the first one for any other text.</summary>
    internal static T Exactly<T>(string name, T other = default) where T : struct, Enum =>
        Enum.GetNames<T>().Contains(name) ? Enum.Parse<T>(name) : other;
}

namespace Kelvarn.Definitions;

using System.Numerics;

/// <summary>All that steps may want to know; each kind reads only what concerns it. What isn't given is null or 0.</summary>
public sealed record TutorialStepArgs
{
    public string? SceneName { get; init; }

    /// <summary>The dialogue that is led.</summary>
    public string? DialogKey { get; init; }

    public string? InDialogKeys { get; init; }

    /// <summary>When nobody speaks any more, the arrow of the same step comes.</summary>
    public bool CombinesInput { get; init; }

    public TutorialAvatarPosition AvatarPosition { get; init; }

    public string? PointerName { get; init; }

    public int PointerWidth { get; init; }

    /// <summary>"Open" or "Closed".</summary>
    public string? PointerType { get; init; }

    public TutorialPointerDirection Direction { get; init; }

    public float AwaitTimeSeconds { get; init; }

    public TutorialTargetType TargetType { get; init; }

    /// <summary>The first of them that is there is meant.</summary>
    public IReadOnlyList<TargetElement> TargetElements { get; init; } = [];

    public string? EventName { get; init; }

    /// <summary>Whom the event has to concern; null for anybody.</summary>
    public string? EventTargetComponent { get; init; }

    public string? CrateId { get; init; }

    public string? HeroKey { get; init; }

    public int XCoord { get; init; }

    public int YCoord { get; init; }

    public string? TileName { get; init; }

    public string? CampaignKey { get; init; }

    public string? PlotId { get; init; }

    public Vector2 Offset { get; init; }

    public string? CheckpointId { get; init; }

    public bool Track { get; init; }

    public string? TrackTutorialKey { get; init; }

    public int TrackTutorialKeyOrder { get; init; }

    public string? TrackFromCheckpoint { get; init; }

    public string? Description { get; init; }

    /// <summary>What is called or done.</summary>
    public string? ActiontId { get; init; }

    // Tags of parts of the interface.
    public string? ContentTag { get; init; }

    public string? CanvasElement { get; init; }

    public string? TagElement { get; init; }

    public string? PopupName { get; init; }

    public string? FullscreenName { get; init; }

    public string? ActiveUI { get; init; }

    public string? WindowType { get; init; }

    public string? WindowName { get; init; }

    /// <summary>How many of the steps that can be passed over are, once the player has followed the arrow.</summary>
    public int SkipIfFound { get; init; }

    /// <summary>The same when there was nothing to point at.</summary>
    public int Skip { get; init; }

    public string? ScrollTag { get; init; }

    public string? LinkedTutorialName { get; init; }

    public LinkTutorial? LinkTutorial { get; init; }

    public string? PopupId { get; init; }

    public string? CampaignId { get; init; }

    public string? AudioAsset { get; init; }

    public string? PlayMode { get; init; }

    public string? BattleSpeed { get; init; }

    public IReadOnlyList<string> Squad { get; init; } = [];

    public string? TutorialHintKey { get; init; }

    public static TutorialStepArgs Read(Row args)
    {
        return new()
        {
            SceneName = Text("SceneName"),
            DialogKey = Link("Key", "dialogs"),
            InDialogKeys = Text("InDialogKeys"),
            CombinesInput = args.Flag("CombinesInput"),
            AvatarPosition = TutorialStep.Exactly(args.Text("AvatarPosition"), TutorialAvatarPosition.Left),
            PointerName = Text("PointerName"),
            PointerWidth = args.Int("PointerWidth", 256),
            PointerType = Text("PointerType") ?? TutorialStep.CLOSED_TYPE,
            Direction = Text("Direction") is { } direction ? TutorialStep.Exactly(direction, TutorialPointerDirection.Right) : default,
            AwaitTimeSeconds = args.Float("AwaitTimeSeconds"),
            TargetType = Text("TargetType") is { } target ? TutorialStep.Exactly(target, TutorialTargetType.Tile) : default,
            TargetElements = [.. args.Find("TargetElements").ItemsOrNone.Select(TargetElement.Read).Where(element => element.Tag.Length > 0)],
            EventName = Text("EventName"),
            EventTargetComponent = Text("EventTargetComponent"),
            CrateId = Text("CrateId"),
            HeroKey = Link("HeroKey", "heroes"),
            XCoord = args.Int("XCoord"),
            YCoord = args.Int("YCoord"),
            TileName = Link("TileName", "pve_campaigns"),
            CampaignKey = Link("CampaignKey", "pve_campaigns"),
            PlotId = Link("PlotId", "base_progression Plot_Id"),
            Offset = args.Find("Offset") is { IsMap: true } offset ? new(offset.Float("OffsetX"), offset.Float("OffsetY")) : default,
            CheckpointId = Text("CheckpointId"),
            Track = args.Flag("Track"),
            TrackTutorialKey = Text("TrackTutorialKey"),
            TrackTutorialKeyOrder = args.Int("TrackTutorialKeyOrder"),
            TrackFromCheckpoint = Text("TrackFromCheckpoint"),
            Description = Text("Description"),
            ActiontId = Text("ActiontId"),
            ContentTag = Text("ContentTag"),
            CanvasElement = Text("CanvasElement"),
            TagElement = Text("TagElement"),
            PopupName = Text("PopupName"),
            FullscreenName = Text("FullscreenName"),
            ActiveUI = Text("ActiveUI"),
            WindowType = Text("WindowType"),
            WindowName = Text("WindowName"),
            SkipIfFound = args.Int("SkipIfFound"),
            Skip = args.Int("Skip"),
            ScrollTag = Text("ScrollTag"),
            LinkedTutorialName = Link("LinkedTutorialName", TutorialIds.Names),
            LinkTutorial = args.Find("LinkTutorial") is { IsMap: true } link ? LinkTutorial.Read(link) : null,
            PopupId = Link("PopupId", "tutorial_popups"),
            CampaignId = Link("CampaignId", "pve_campaigns"),
            AudioAsset = args.Has("AudioAsset") ? args.Art("AudioAsset", AssetKinds.Sounds) : null,
            PlayMode = Text("PlayMode"),
            BattleSpeed = Link("BattleSpeed", "battle_speedup"),
            Squad = args.Texts("Squad"),
            TutorialHintKey = Link("TutorialHintKey", "tutorial_hints"),
        };

        // An empty text says something else than none.
        string? Text(string field) => args.Has(field) ? args.Text(field) : null;

        string? Link(string field, params ReadOnlySpan<string> tables) => args.Has(field) ? args.Link(field, tables) : null;
    }
}

/// <summary>A part of the interface that may be pointed at.</summary>
/// <param name="Index">Which of those that carry the tag.</param>
public sealed record TargetElement(string Tag, int Index = 0)
{
    public static TargetElement Read(Row row) => new(row.Text("Tag"), row.Int("Index"));
}

/// <summary>Which lesson follows when the service answers a request in a certain way.</summary>
/// <param name="RequestName">The script that is watched.</param>
/// <param name="LinkOnResult">Whether it has to succeed or to fail.</param>
/// <param name="RequestTimeout">Seconds for which the step waits for the answer, once its own work is done.</param>
public sealed record LinkTutorial(string RequestName, bool LinkOnResult, string LinkedTutorialName, float RequestTimeout)
{
    public static LinkTutorial Read(Row row) =>
        new(row.Text("RequestName"), row.Flag("LinkOnResult"), row.Link("LinkedTutorialName", TutorialIds.Names), row.Float("RequestTimeout"));
}

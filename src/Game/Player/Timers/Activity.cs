namespace Kelvarn.Server;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Store;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Assets;

public enum ActivityKind
{
    /// <summary>A building that is built or raised.</summary>
    Construction,
    HeroRepair,
    Research,

    /// <summary>Those who defend the base are being repaired.</summary>
    GateRepair,
    Training,

    /// <summary>A scout looks under the fog.</summary>
    Scouting,

    /// <summary>A truck or a squad on the map.</summary>
    Convoy,
}

/// <summary>
/// Something of the player's that takes time, with all that can be done about it. Whatever part of the player it belongs to
/// lists it; the bars over buildings, the lists of what is going on and the popup that makes it faster know only this.
/// </summary>
/// <param name="Id">
/// Whom it is about, among those of its kind: the id of the building, or of the hero who is repaired.
/// </param>
/// <example><c>PlayerSystem.Instance.FindActivity(ActivityKind.Research, buildingId)?.AskForHelp();</c></example>
public sealed record Activity(ActivityKind Kind, string Id, ITimer Timer)
{
    /// <summary>The building in which it goes on; empty for what happens elsewhere.</summary>
    public string BuildingId { get; init; } = "";

    /// <summary>What is being worked on, such as the name of a building.</summary>
    public Phrase Title { get; init; }

    /// <summary>What is being done.</summary>
    public Phrase Status { get; init; }

    /// <summary>The level that it has now, when it brings the next one.</summary>
    public int? Level { get; init; }

    /// <summary>Loads the picture of what is being worked on.</summary>
    public Func<int, Action<Sprite?>, AssetId>? Picture { get; init; }

    /// <summary>Makes a picture with a ground of its own, where there is room for that.</summary>
    public Func<Element>? Art { get; init; }

    /// <summary>None when allies can't make it faster.</summary>
    public HelpTopic? Help { get; init; }

    public SpeedUp? SpeedUp { get; init; }

    /// <summary>Ends it while so little time is left that this costs nothing; none when it always costs something.</summary>
    public Action? FinishForFree { get; init; }

    /// <summary>
    /// Takes what it brought, once its time is over. Until then it stays listed. None for what ends by itself.
    /// </summary>
    public Action? Complete { get; init; }

    public bool CanFinishForFree =>
        FinishForFree is not null
        && Timer.GetRemainingTime() < HomeRules.GetFreeCompletionSeconds(Tables, Bonuses) * 1000L;

    public bool CanAskForHelp =>
        Help is not null
        && Alliance.IsPlayerMemberGuild()
        && Timer.GetRemainingTime() >= HelpRules.GetLeastTime(Tables, Bonuses)
        && !Alliance.PlayerHelpRequestsByActionKey.ContainsKey(Help.ActionKey)
        && Alliance.GetAvailableHelpRequestSlot(Help.Type) >= 1;

    static PlayerAlliance Alliance => PlayerSystem.Instance.PlayerAlliance;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    static IReadOnlyDictionary<string, float> Bonuses => PlayerSystem.Instance.PlayerBonuses.Bonuses;

    public void AskForHelp()
    {
        if (Help is { Type: var type } help)
            RequestSystem.Instance.SendGuildHelpRequest(
                type, help.ActionId, _ => AnalyticsSystem.Existing?.GuildHelpRequested(type));
    }

    public void OpenSpeedUp() => SpeedupPopup.Open(this);
}

/// <summary>What allies are asked to make faster.</summary>
/// <param name="Type">Such as "construction".</param>
/// <param name="ActionId">Such as the building that is raised.</param>
/// <param name="ActionKey">What it is about, by which a request for it is found again: such as the level of the building.</param>
public sealed record HelpTopic(string Type, string ActionId, string ActionKey);

/// <summary>How items make an activity faster.</summary>
/// <param name="ItemType">The items that are made for it, such as "building". Those for "all" fit, too.</param>
/// <param name="ReportedAs">What the statistics call it.</param>
/// <param name="Use">Asks the service.</param>
public sealed record SpeedUp(string ItemType, string ReportedAs, SpeedUpRequest Use);

/// <param name="buy">Whether to pay for the items that the player lacks.</param>
public delegate void SpeedUpRequest(string itemKey, int count, bool buy, Action<string>? successCallback);

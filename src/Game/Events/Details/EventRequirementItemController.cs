namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using EventStatus = Kelvarn.Definitions.EventDefinition.EventStatus;

/// <summary>Something that an event asks of the player: green when he meets it.</summary>
public sealed class EventRequirementItemController : ReadingLine
{
    static readonly Plate met = new() { Top = Colour.Hex("3B5230"), Bottom = Colour.Hex("2B3D24"), Cut = 8, Edge = Palette.Edge };
    static readonly Plate missing = new() { Top = Colour.Hex("5C3029"), Bottom = Colour.Hex("40221E"), Cut = 8, Edge = Palette.Edge };

    public EventRequirementItemController(Phrase label, bool isMet)
    {
        (Height, Padding, Spacing) = (40, new Edges(10, 0, 16, 0), 8);
        Object.Add(new Image(isMet ? met : missing) { TakesPointer = false });
        AddChildren(
            new Sign(isMet ? "check" : "close", 24) { Colour = isMet ? Palette.Green : Palette.Red },
            new Label(label, TextKind.Value));
    }
}

/// <summary>All that an event asks and, when something is lacking, what that means.</summary>
sealed class EventRequirements : VerticalLayout
{
    readonly ReadingLine requirementsContainer;
    readonly Paragraph requirementsNotMetHelpText;

    public EventRequirements()
    {
        Spacing = 8;
        AddChildren(
            requirementsContainer = new ReadingLine { Height = 40, Spacing = 8 },
            requirementsNotMetHelpText = new Paragraph { Colour = Palette.Red, Active = false });
    }

    public void Load(EventDefinition contest)
    {
        foreach (var old in requirementsContainer.Object.Children.ToArray())
            old.Destroy();
        var guest = contest.GetGuest();
        Add("EVENTS_MIN_PLAYER_LEVEL", contest.PlayerLevelMin, guest.Level >= contest.PlayerLevelMin);
        if (contest.PlayerLevelMax > 0)
            Add("EVENTS_MAX_PLAYER_LEVEL", contest.PlayerLevelMax, guest.LevelAtStart <= contest.PlayerLevelMax);
        Add("EVENTS_MIN_CC_LEVEL", contest.CommandCenterLevelMin, guest.CommandCenterLevel >= contest.CommandCenterLevelMin);
        var isLargeEnough = guest.AllianceMembers >= contest.GuildMemberMin;
        if (!contest.IsSolo)
            Add("EVENTS_MIN_GUILD_MEMBER_COUNT", contest.GuildMemberMin, isLargeEnough);
        var fault = contest.GetEventStatus() switch
        {
            EventStatus.ActiveWithPendingRequirement when !contest.IsSolo && isLargeEnough =>
                "EVENT_TASKS_GUILD_ACTIVE_PLAYER_REQUIREMENTS_NOT_MET",
            EventStatus.PendingRequirementsMidEvent => "EVENT_TASKS_REQUIREMENTS_NOT_MET_DURING_EVENT",
            EventStatus.Upcoming => "UPCOMING_EVENT_TASKS_REQUIREMENTS_NOT_MET",
            _ => "EVENT_TASKS_REQUIREMENTS_NOT_MET",
        };
        requirementsNotMetHelpText.Active = !contest.HasAllRequirements();
        requirementsNotMetHelpText.Phrase = Phrase.Key(fault);

        void Add(string key, int value, bool isMet) =>
            requirementsContainer.AddChildren(new EventRequirementItemController(Phrase.Key(key, value), isMet));
    }
}

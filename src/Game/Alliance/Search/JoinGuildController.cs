namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// Tells a player without an alliance what one is good for and, if he has to build more first, from which level on he can join or found one.
/// </summary>
public sealed class JoinGuildController : VerticalLayout
{
    readonly ReadingLine need;
    readonly Label requiredLevel;

    public JoinGuildController()
    {
        (Padding, Spacing) = (new Edges(20, 0, 20, 10), 4);
        AddChildren(
            new Paragraph(Phrase.Key("GUILD_INVITATION_BODY_MESSAGE")),
            need = new ReadingLine
            {
                Spacing = 10,
                Children =
                [
                    new Sign("lock", 24) { Colour = Palette.Amber },
                    requiredLevel = new Label { Grow = new(1, 0), Height = 32 },
                ],
            });
    }

    /// <summary>The nearer of the two goals; none when both are reached.</summary>
    public static Phrase FindRequirement(int level, int toFound, int toJoin)
    {
        if (level >= toFound && level >= toJoin)
            return "";
        var isFounding = level >= toJoin || (level < toFound && toFound < toJoin);
        return isFounding
            ? Phrase.Key("GUILD_CREATE_COMMAND_CENTER_REQUIRED", toFound)
            : Phrase.Key("GUILD_JOIN_COMMAND_CENTER_REQUIRED", toJoin);
    }

    protected override void Created()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Load());
        Load();
    }

    void Load()
    {
        requiredLevel.Phrase = FindRequirement(
            PlayerSystem.Instance.PlayerHomebase.GetCommandCenterLevel(), GuildRules.LevelToFound, GuildRules.LevelToJoin);
        need.Active = !requiredLevel.Phrase.IsEmpty;
        Active = !PlayerSystem.Instance.PlayerAlliance.IsPlayerMemberGuild();
    }
}

/// <summary>Leads to where alliances are founded. As long as the player can't yet, it wears a lock.</summary>
sealed class FoundingButton : ActionButton
{
    public FoundingButton() : base(Tone.Grey)
    {
        Grow = new(1, 0);
        Label = Phrase.Key("GUILD_CREATE_LABEL");
    }

    protected override void Created()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Load());
        Load();
    }

    void Load() => Icon = PlayerSystem.Instance.PlayerHomebase.GetCommandCenterLevel() >= GuildRules.LevelToFound ? "flag" : "lock";
}

namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Tells a player who has to build more first from which level on he can join or found alliances.</summary>
public sealed class JoinGuildController : Holder
{
    readonly Label requiredLevel;

    public JoinGuildController()
    {
        Object.Add(new ReadingLine { Padding = new Edges(20, 0, 20, 10), Spacing = 10 });
        AddChildren(
            new Sign("lock", 24) { Colour = Palette.Amber },
            requiredLevel = new Label { Grow = new(1, 0), Height = 32 });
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
        Active = !requiredLevel.Phrase.IsEmpty;
    }
}

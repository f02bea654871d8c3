namespace Kelvarn.Map;

using Kelvarn.Alliance;
using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>What the squads of a depot are to the player.</summary>
static class DepotSides
{
    static readonly Colour sand = Colour.Hex("C8B288");

    /// <summary>The id of the player's alliance; empty without one.</summary>
    public static string OwnAlliance => PlayerSystem.Instance.PlayerAlliance.IsPlayerMemberGuild() ? Manager.LocalPlayer.Read<GuildTies>().GuildId ?? "" : "";

    public static bool IsOwn(this WarDepotOccupant squad) => squad.PlayerKey == Manager.LocalPlayer?.Key;

    public static Side GetSide(this WarDepotOccupant squad)
    {
        if (squad.IsOwn())
            return Side.Own;
        if (squad.PlayerGuildName.Length > 0 && squad.PlayerGuildName == OwnAlliance)
            return Side.Ally;
        return squad.OccupantType == DepotOccupant.Computer ? Side.Neutral : Side.Enemy;
    }

    /// <summary>The player himself, or somebody with his alliance before his name.</summary>
    public static Phrase GetName(this WarDepotOccupant squad) => squad switch
    {
        _ when squad.IsOwn() => Phrase.Key("WAR_DEPOT_YOU_LABEL"),
        { OccupantType: DepotOccupant.Computer } => People.TitleOfSquad(squad.PlayerName, squad.CommanderKey),
        _ => People.TitleOf(squad.PlayerName, squad.PlayerGuildTag),
    };

    /// <summary>The strongest hero stands for his squad; without heroes, the commander does.</summary>
    public static string GetFirstHero(this WarDepotOccupant squad) =>
        squad.DefenseHeroes.Values.Where(hero => hero.Stats.Power > 0).MaxBy(hero => hero.Stats.Power)?.Name ?? squad.CommanderKey;

    /// <summary>How a squad is shown: by the face of its first hero.</summary>
    public static Combatant ToCombatant(this WarDepotOccupant squad) => new(
        squad.GetName(),
        squad.PlayerLevel,
        Markup.Plain(squad.PlayerGuildTag),
        squad.GetSide(),
        new Portrait(squad.PlayerName, squad.GetSide()),
        DefinitionSystem.Instance.Tables.Heroes.Find(squad.GetFirstHero()) is { } hero
            ? (id, show) => HeroAsset.GetCommanderHeroAvatarSprite(hero.Thumbnail, id, show)
            : null);

    /// <summary>The player digs in one of the lanes.</summary>
    public static bool IsPlayerMining(this WarDepotData depot) =>
        Enumerable.Range(0, WarDepotData.WarDepotNodes).Any(lane => depot.TryGetOccupant(lane, 0, out var first) && first.IsOwn());

    /// <summary>The player has a squad there, at work or in line.</summary>
    public static bool HasOwnSquad(this WarDepotData depot) => Manager.LocalPlayer is { } own && depot.OccupantsByPlayerKey.Contains(own.Key);

    public static Colour ToColour(this Side side) => side switch
    {
        Side.Own => Palette.Blue,
        Side.Ally => Palette.Green,
        Side.Enemy => Palette.Red,
        _ => sand,
    };
}

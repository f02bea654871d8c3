/*
 * Shows the facts of one alliance on a line: size, rank, medals, flag and whether it recruits. The
 * constructor builds the labels once, and Load can then be called again for the same or another
 * alliance. Size, flag and recruitment are filled at once from the data, while rank and medals
 * wait for the leaderboard's answer.
 */
namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>How large an alliance is, how it stands among the others, and whether it is open.</summary>
sealed class GuildStanding : ReadingLine
{
    const string GUILD_LEADERBOARD_NAME = "leaderboard_1_guild";

    static readonly Plate plate = new() { Top = Palette.Shade(48), Bottom = Palette.Shade(48), Radius = 4 };

    readonly Label members, rank, medals, recruitment;
    readonly Photo flag;
    /// <summary>
    /// Id of the alliance that rank and medals belong to. Load resets both only when it changes.
    /// </summary>
    string shown = "";

    public GuildStanding()
    {
        (Height, Padding, Spacing) = (44, new Edges(14, 0), 8);
        Object.Add(new Image(plate) { TakesPointer = false });
        members = Add("people");
        rank = Add("ranking");
        medals = Add("medal");
        foreach (var text in new[] { rank, medals })
            (text.TakesPointer, text.Object.Add(new Button()).Clicked) = (true, Destinations.Leaderboards);
        AddChildren(flag = new Photo { Size = new(30) }, recruitment = new Label { Grow = new(1, 0), HasShadow = true });
    }

    public void Load(GuildData guild)
    {
        members.Value = GuildRules.SizeOf(guild.MemberCount);
        flag.Sprite = GuildRules.FlagOf(guild.Country);
        recruitment.Phrase = GuildRules.RecruitmentOf(guild.RecruitmentType);
        // What is known stays until there is something newer.
        if (shown != guild.Id)
            (shown, rank.Phrase, medals.Value) = (guild.Id, Phrase.Key("GUILD_UNRANKED_TEXT"), "0");
        if (!Manager.IsOnline)
            return;
        // The area is part of the board's name: area 7 gives "leaderboard_1_guild-7".
        var board = $"{GUILD_LEADERBOARD_NAME}-{guild.AreaId}";
        Leaderboard.GetEntityInfo(board, guild.Id, ascOrder: false, includeProfile: false, (entry, _) =>
        {
            // An answer without a rank, or one for an alliance no longer shown, changes nothing,
            // so the unranked text and "0" can stay.
            if (entry is { Rank: { } place } && IsAlive && shown == guild.Id)
            {
                rank.Phrase = Phrase.Key("GUILD_RANK_TEXT", place);
                medals.Value = StringUtility.FancyFormat(entry.BigScore ?? 0);
            }
        });
    }

    Label Add(string icon)
    {
        var text = new Label { Grow = new(1, 0), HasShadow = true };
        AddChildren(new Sign(icon, 26) { Colour = Palette.Amber }, text);
        return text;
    }
}

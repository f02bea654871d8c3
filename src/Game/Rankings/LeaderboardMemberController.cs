/*
 * Draws one row of a ranking, with place, picture, name, alliance and points. Whether it is the
 * player's own row is settled in the constructor, which picks sizes, colours and ground by it;
 * Load then only fills in an entry and, for other rows, the stripe.
 */
namespace Kelvarn.Rankings;

using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>A place in a ranking. The player's own is larger than the others.</summary>
public sealed class LeaderboardMemberController : Element
{
    const float Low = 84, High = 116;

    static readonly Plate odd = new() { Top = Palette.Shade(36), Bottom = Palette.Shade(36) };
    static readonly Plate even = new() { Top = Palette.Shade(18), Bottom = Palette.Shade(18) };

    /// <summary>
    /// The podium uses this plate, too, to mark the player's own block, so a change here shows in
    /// both.
    /// </summary>
    internal static readonly Plate Own = new()
    {
        Top = Colour.Hex("3F7FC8"), Bottom = Colour.Hex("1F4A86"), Cut = 12, Edge = Palette.Amber, EdgeWidth = 3,
    };

    readonly Image leaderboardColor;
    readonly Label rankText, nameText, guildText, pointsText;
    readonly Photo memberImage;

    public LeaderboardMemberController(bool isOwn)
    {
        // Fixed for the life of the row: an own entry needs a row built with true, because Load
        // doesn't look at the entry's IsOwn.
        Owner = isOwn;
        Height = isOwn ? High : Low;
        leaderboardColor = Object.Add(new Image(isOwn ? Own : odd) { TakesPointer = false });
        Object.Add(new ReadingLine { Padding = new Edges(8, 0, 18, 0), Spacing = 14 });
        AddChildren(
            rankText = new Label("", TextKind.Button)
            {
                Width = isOwn ? 72 : 58, Align = Anchor.Center, FontSize = isOwn ? 38 : 24, Colour = isOwn ? Palette.Amber : Palette.Quiet,
            },
            memberImage = new Photo { Size = new(isOwn ? High - 8 : Low - 2), Cut = new(8) },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Align = Anchor.Left,
                Children =
                [
                    nameText = new Label("", isOwn ? TextKind.Title : TextKind.Row) { Height = isOwn ? 40 : 30 },
                    guildText = new Label("", isOwn ? TextKind.Value : TextKind.Caption)
                    {
                        Height = 26, Colour = isOwn ? Colour.Hex("BFDDF7") : Palette.Quiet,
                    },
                ],
            },
            pointsText = new Label("", TextKind.Button) { FontSize = isOwn ? 34 : 24 });
    }

    /// <summary>It is the player's own place, or that of his alliance.</summary>
    public bool Owner { get; }

    public void Load(LeaderboardEntriesData entry)
    {
        rankText.Value = $"{entry.Rank}.";
        nameText.Phrase = RankedNames.TitleOf(entry);
        guildText.Phrase = Markup.Plain(entry.GuildName);
        // Entries of alliances come with an empty GuildName, as their own name is already in the
        // line above, so this line is hidden for them.
        guildText.Active = entry.GuildName.Length > 0;
        pointsText.Value = StringUtility.FancyFormat(entry.Score);
        memberImage.ShowFace(entry);
        // The stripe follows the rank, not the position in the list: rank 7 stays odd even when
        // more places are inserted above it. The own row keeps its special ground.
        if (!Owner)
            leaderboardColor.Sprite = entry.Rank % 2 == 1 ? odd : even;
    }
}

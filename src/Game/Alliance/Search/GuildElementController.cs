/*
 * Builds a row of an alliance list once and lets it be refilled with one alliance after another.
 * The constructor lays out the controls and gives the button a handler that reads the id and the
 * callback from fields, so Load only has to replace those two for the button to serve the new
 * alliance. Clear empties the row, and Load switches on again what Clear switched off.
 */
namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>An alliance in a list: its flag and name, how many are in it, and whether anybody can join.</summary>
public class GuildElementController : Element
{
    const string PUBLIC_LABEL = "GUILD_PUBLIC_COLON_LABEL";
    const string PRIVATE_LABEL = "GUILD_PRIVATE_COLON_LABEL";

    readonly Photo flag;
    readonly Label guildName, members, accessibility, note;
    readonly Sign dot;
    string guild = "";
    /// <summary>
    /// Null until Load and again after Clear; a click on the button then does nothing.
    /// </summary>
    Action<string>? onClick;

    public GuildElementController()
    {
        Height = 92;
        Object.Add(new Image(Plates.Card));
        Object.Add(new ReadingLine { Padding = new Edges(14, 10), Spacing = 14 });
        AddChildren(
            flag = new Photo { Size = new(48) },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Spacing = 2,
                Children =
                [
                    guildName = new Label("", TextKind.Button) { Height = 34 },
                    new ReadingLine
                    {
                        Height = 28,
                        Spacing = 8,
                        Children =
                        [
                            dot = new Sign("dot", 16),
                            accessibility = new Label("", TextKind.Value),
                            members = new Label("", TextKind.Value) { Grow = new(1, 0) },
                            note = new Label("", TextKind.Caption) { IsQuiet = true },
                        ],
                    },
                ],
            },
            new ActionButton(Tone.Grey)
            {
                Name = "Inspect",
                Width = 132,
                Height = 60,
                Label = Phrase.Key("GUILD_INSPECT_LABEL"),
                Clicked = () => onClick?.Invoke(guild),
            });
    }

    /// <param name="click">Told the id when the player wants to see more.</param>
    /// <param name="remark">What else there is to say about it.</param>
    public void Load(AllianceSummary summary, Action<string> click, Phrase remark = default)
    {
        // Clear hides the dot, so it has to be shown again here.
        dot.Active = true;
        // If no remark is given, the default phrase wipes what the note said of the alliance shown
        // before.
        note.Phrase = remark;
        (guild, onClick) = (summary.Id, click);
        flag.Sprite = GuildRules.FlagOf(summary.Country);
        // Tag ABC and name Wolves fill the pattern as [ABC] Wolves.
        guildName.Value = Markup.Plain(MixedLine.Join("[{0}] {1}", summary.Tag, summary.Name));
        // Only Open counts as public; every other recruitment type gets the private label and
        // amber.
        var isOpen = summary.Accessibility == RecruitmentType.Open;
        accessibility.Phrase = Phrase.Key(isOpen ? PUBLIC_LABEL : PRIVATE_LABEL);
        accessibility.Colour = dot.Colour = isOpen ? Palette.Green : Palette.Amber;
        members.Value = GuildRules.SizeOf(summary.MemberCount);
    }

    /// <summary>Nothing is known of it yet.</summary>
    protected void Clear()
    {
        (flag.Sprite, dot.Active, onClick) = (null, false, null);
        // The id keeps its old value, but with the callback gone no click passes it on.
        guildName.Phrase = accessibility.Phrase = members.Phrase = note.Phrase = default;
    }
}

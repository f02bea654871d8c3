namespace Kelvarn.Inbox;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Mail = Kelvarn.Player.Mail;

/// <summary>The report of a battle in its list: against whom or for what it was, who won, and when.</summary>
public sealed class InboxBattleLogListItemController : InboxMailListItemController
{
    static readonly Plate lostPlate = new()
    {
        Top = Colour.Hex("8E3A2E"),
        Bottom = Colour.Hex("4A1F1A"),
        Cut = 12,
        Edge = Palette.Edge,
        Rim = Colour.Hex("E08A78"),
    };

    readonly bool isUnread;
    readonly Image ground;
    readonly Image edge = new() { Width = 5, TakesPointer = false };
    readonly FoePicture enemy;
    readonly Sign outcome = new("trophy", 46);
    readonly Label titleText, bodyText, timeText, dateText;

    public InboxBattleLogListItemController(bool isUnread)
    {
        this.isUnread = isUnread;
        Height = isUnread ? 140 : 84;
        ground = Object.Add(new Image(Plates.Row));
        Object.Add(new ReadingLine { Padding = isUnread ? new Edges(2, 0, 8, 0) : new Edges(0, 0, 8, 0), Spacing = 12 });
        enemy = new FoePicture { Size = isUnread ? new(176, 136) : new(94, 84) };
        titleText = new Label("", isUnread ? TextKind.Title : TextKind.Row) { InCapitals = isUnread, IsQuiet = !isUnread };
        bodyText = new Label("", TextKind.Value) { IsQuiet = !isUnread, Overflow = Overflow.Cut };
        timeText = new Label("", TextKind.Value) { IsQuiet = true };
        dateText = new Label("", isUnread ? TextKind.Value : TextKind.Caption) { IsQuiet = true };
        if (isUnread)
            AddChildren(
                enemy,
                MakeWords(titleText, bodyText, new ReadingLine
                {
                    Spacing = 8,
                    Children = [new Sign("time", 20) { Colour = Palette.Quiet }, dateText, timeText],
                }),
                outcome,
                Toggle);
        else
            AddChildren(
                new HorizontalLayout { Spacing = 2, Children = [edge, enemy] },
                MakeWords(titleText, bodyText),
                new VerticalLayout { Align = Anchor.Right, Children = [dateText, timeText] },
                Toggle);
        edge.Height = Height;
    }

    protected override void Show(Mail mail, MailDefinition? definition)
    {
        // Who was driven out of a depot has lost, too.
        var wasLost = definition?.IsDefeatReport == true || mail.TuningKey == MailDefinition.WarDepotMiningFailure;
        var fighter = Fighter.Enemy(mail);
        enemy.Show(fighter);
        titleText.Phrase = TitleOf(mail, definition);
        bodyText.Phrase = fighter.Guild.Length > 0 ? MixedLine.Join("{0} - {1}", $"{fighter.Name}", Markup.Plain(fighter.Guild)) : fighter.Name;
        (timeText.Value, dateText.Value) = (TimeOf(mail.Recieved), DayOf(mail.Recieved));
        if (isUnread)
            ground.Sprite = wasLost ? lostPlate : UnreadPlate;
        edge.Colour = wasLost ? Palette.Red : Palette.Blue;
        (outcome.Icon, outcome.Colour) = wasLost ? ("skull", Colour.Hex("FFB8A8")) : ("trophy", Colour.Hex("BFE0FF"));
    }

    static VerticalLayout MakeWords(params Element[] lines) => new() { Grow = new(1, 0), Align = Anchor.Left, Spacing = 2, Children = lines };
}

namespace Kelvarn.Inbox;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// What all reports have around them: whom they are about, when and where above, who held a war depot before and after,
/// and the next report below.
/// </summary>
sealed class ReportPage : VerticalLayout
{
    readonly BattleLogHeaderController headerController = new();
    readonly DepotLanesPanel lanes = new() { Active = false };
    readonly MailFooter footer = new(Phrase.Key("INBOX_NEXT_REPORT"));

    /// <param name="pictures">They stand from edge to edge.</param>
    /// <param name="facts">They stand below each other.</param>
    public ReportPage(Element[] pictures, Element[] facts)
    {
        Place = Place.Fill;
        AddChildren(
            headerController,
            new Scroller
            {
                Grow = new(0, 1),
                Children =
                [
                    new VerticalLayout
                    {
                        Children = [.. pictures, new VerticalLayout { Padding = new Edges(10, 8), Spacing = 14, Children = [.. facts, lanes] }],
                    },
                ],
            },
            footer);
    }

    public void Load(MailDetailsPayload payload, ReportMailData data, Fighter subject)
    {
        headerController.Load(payload.Mail, data, subject);
        lanes.Load(payload.Data);
        footer.Load(payload);
    }
}

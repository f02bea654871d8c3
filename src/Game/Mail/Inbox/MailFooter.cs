namespace Kelvarn.Inbox;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Below an open mail: away with it, or on to another.</summary>
sealed class MailFooter : ReadingLine
{
    readonly ActionButton delete = new(Tone.Grey)
    {
        Name = "Delete", Icon = "delete", Height = 66, Sound = ButtonSFXController.SoundType.MailboxClear,
    };
    readonly ActionButton previous = new(Tone.Grey) { Name = "Previous", Icon = "back", Height = 66, Width = 150 };
    readonly ActionButton next;

    /// <param name="nextLabel">What the next one is called.</param>
    public MailFooter(Phrase nextLabel)
    {
        (Padding, Spacing) = (12, 12);
        Object.Add(new Image(Plates.Navigation) { TakesPointer = false });
        AddChildren(
            delete, previous, next = new ActionButton { Name = "Next", Icon = "forward", Height = 66, Grow = new(1, 0), Label = nextLabel });
    }

    public void Load(MailDetailsPayload payload)
    {
        delete.Clicked = () =>
        {
            delete.IsInteractable = false;
            payload.Inbox.AnalyticsInboxAction("Delete");
            RequestSystem.Instance.DeleteMail(payload.Mail, () => payload.Inbox.LeavePage(), error =>
            {
                delete.IsInteractable = true;
                Log.Error($"[MailFooter] {error}");
            });
        };
        Lead(previous, payload.Previous);
        Lead(next, payload.Next);

        void Lead(ActionButton button, Player.Mail? mail)
        {
            button.IsInteractable = mail is not null;
            button.Clicked = () => payload.Inbox.ShowDetails(mail!, payload.List);
        }
    }
}

namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public Table<UIAssetsDefinition> UIAssets { get; } = new("uiassets", "GetUIAssetsDefinition", row => new(row));

    public UIDescriptionTable UIDescriptions { get; } = new();

    public CountryTable Countries { get; } = new();

    public LanguageTable Languages { get; } = new();

    public BadWordTable BadWords { get; } = new();

    public Table<NotificationDefinition> Notifications { get; } =
        new("notifications_1", "GetNotificationDefinitionByKey", row => new(row), "notification definition");

    public Table<MailDefinition> Mails { get; } = new("mails_tuning", "GetMailDefinition", row => new(row));

    public Table<MailBoxRewardDefinition> MailboxRewards { get; } =
        new("mailbox_rewards", "GetMailBoxRewardDefinition", row => new(row));

    public Table<TutorialMailDefinition> TutorialMails { get; } = new("tutorial_mail", "GetTutorialMailDefinition", row => new(row));

    public Table<TipDefinition> Tips { get; } = new("tips", "GetTipDefinition", row => new(row));

    public Table<HintDefinition> Hints { get; } = new("hints", "GetHintDefinitionByKey", row => new(row), "hint definition");

    public Table<DialogsDefinition> Dialogs { get; } = new("dialogs", "GetDialogDefinition", row => new(row));

    public Table<InformationDefinition> Information { get; } = new("information", "GetInformationDefinition", row => new(row));
}

namespace Kelvarn.Systems;

using Kelvarn.Definitions;

public sealed partial class DefinitionSystem
{
    public UIAssetsDefinition? GetUIAssetsDefinition(string name) => Tables.UIAssets.Get(name);

    public UIDescriptionsDefinition? GetUIDescriptionDefinition(string name) => Tables.UIDescriptions.Get(name);

    public IReadOnlyDictionary<string, UIAssetsDefinition> GetAllUIAssetsDefinitions() => Tables.UIAssets;

    public IReadOnlyDictionary<string, UIDescriptionsDefinition> GetAllUIDescriptionDefinitions() => Tables.UIDescriptions;

    public GameConfigDefinition GetGameConfigDefinition() => Tables.GameConfig;

    public IReadOnlyDictionary<string, CountryDefinition> GetCountryDefinitions() => Tables.Countries;

    public CountryDefinition? GetCountryDefinitionByKey(string key) => Tables.Countries.Get(key);

    public IReadOnlyList<CountryDefinition> GetSortedCountryDefinitions() => Tables.Countries.Sorted;

    public LanguageDefinition? GetLanguageDefinition(string languageKey) => Tables.Languages.Get(languageKey);

    public IReadOnlyList<LanguageDefinition> GetLanguageDefinitions() => Tables.Languages.Sorted;

    public IReadOnlyList<string> GetBadWords() => Tables.BadWords.Words;

    public IReadOnlyDictionary<string, NotificationDefinition> GetNotificationDefinitions() => Tables.Notifications;

    public NotificationDefinition? GetNotificationDefinitionByKey(string key) => Tables.Notifications.Get(key);

    public IReadOnlyDictionary<string, MailDefinition> GetAllMailDefinitions() => Tables.Mails;

    public MailDefinition? GetMailDefinition(string key) => Tables.Mails.Get(key);

    public IReadOnlyDictionary<string, MailBoxRewardDefinition> GetAllMailBoxRewardDefinitions() => Tables.MailboxRewards;

    public MailBoxRewardDefinition? GetMailBoxRewardDefinition(string key) => Tables.MailboxRewards.Get(key);

    /// <param name="rank">Its place: 0 is the leader's.</param>
    public AlliancePermissionsDefinition? GetAlliancePermissionsDefinition(int rank) => Tables.AllianceRoles.ByPosition.Get(rank);

    public IReadOnlyDictionary<int, AlliancePermissionsDefinition> GetAllAlliancePermissionsDefinitions() => Tables.AllianceRoles.ByPosition.All;

    public IReadOnlyDictionary<string, TipDefinition> GetTipDefinitions() => Tables.Tips;

    public IReadOnlyList<TipDefinition> GetTipDefinitionList() => Tables.Tips.Values;

    public TipDefinition? GetTipDefinition(string key) => Tables.Tips.Get(key);

    public IReadOnlyDictionary<string, HintDefinition> GetHintDefinitions() => Tables.Hints;

    public HintDefinition? GetHintDefinitionByKey(string key) => Tables.Hints.Get(key);

    /// <summary>One that is worth telling this player now; nothing when there is none.</summary>
    public static HintDefinition? GetRandomHintDefinition() => PlayerSystem.Existing?.AvailableHints is { Count: > 0 } hints
        ? hints[Random.Shared.Next(hints.Count)]
        : null;

    public DialogsDefinition? GetDialogDefinition(string key) => Tables.Dialogs.Get(key);

    public IReadOnlyList<string> GetDialogDefinitionKeys() => Tables.Dialogs.Keys;

    public IReadOnlyDictionary<string, InformationDefinition> GetAllInformationDefinitions() => Tables.Information;

    public InformationDefinition? GetInformationDefinition(string key) => Tables.Information.Find(key);

    /// <summary>None for an unknown or empty name.</summary>
    public TuningTutorial? GetTuningTutorial(string? tutorialId) => Tables.Tutorials.Find(tutorialId);

    /// <summary>In the order in which they are offered.</summary>
    public IReadOnlyList<TuningTutorial> GetTuningTutorials() => Tables.Tutorials.All;

    public TutorialMapDefinition? GetTutorialMapDefinition() => Tables.TutorialMap.Definition;

    public TutorialHintDefinition? GetTutorialHintDefinition(string key) => Tables.TutorialHints.Get(key);

    public IReadOnlyDictionary<string, TutorialMailDefinition> GetAllTutorialMailDefinitions() => Tables.TutorialMails;

    public TutorialMailDefinition? GetTutorialMailDefinition(string key) => Tables.TutorialMails.Get(key);

    public IReadOnlyDictionary<string, TutorialPopupDefinition> GetAllTutorialPopupDefinitions() => Tables.TutorialPopups;

    public TutorialPopupDefinition? GetTutorialPopupDefinition(string key) => Tables.TutorialPopups.Get(key);
}

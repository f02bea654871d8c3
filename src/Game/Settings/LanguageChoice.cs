namespace Kelvarn.Settings;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel;

/// <summary>The languages of the game, each called as its speakers call it. The game speaks the chosen one as soon as its texts are here.</summary>
public sealed class LanguageChoice : Choice
{
    readonly IReadOnlyList<LanguageDefinition> languages = DefinitionSystem.Instance.Tables.Languages.Sorted;

    public LanguageChoice()
    {
        Name = "Language";
        Fill();
    }

    /// <summary>Nothing can be tapped until the texts are here, and he is told when they don't come.</summary>
    public bool HasPlayerWait { get; init; }

    public void OnLanguageChanged(int index)
    {
        if (languages.ElementAtOrDefault(index) is not { } language || language.LanguageCode == LocalizationSystem.Localization.SelectedLanguage)
            return;
        if (HasPlayerWait)
            StateSystem.Existing?.EnableInputBlockerScreen();
        LocalizationSystem.Instance.LoadLanguagePackage(language.LanguageCode, (_, _, error) =>
        {
            if (HasPlayerWait)
                StateSystem.Existing?.DisableInputBlockerScreen();
            if (error == Error.NONE)
            {
                SettingsSystem.Instance.SetSelectedLanguage(language);
                LocalizationSystem.UpdateSelectedLanguage(language.LanguageCode);
                return;
            }
            Log.Error($"[LanguageChoice] Failed to load language with code {language.LanguageCode}: {error.Name()}");
            if (IsAlive)
                Fill();
            if (HasPlayerWait)
                PopupSystem.Instance.ShowStandardPopupRaw(
                    Phrase.Key("STARTUP_CMS_LOAD"),
                    Phrase.Key("STARTUP_GAME_ERROR_CMS_LOAD_BODY", error.Name()),
                    dualAction: false,
                    Phrase.Key("GENERIC_OK_CAPS"));
        });
    }

    void Fill()
    {
        Chosen = null;
        Options = [.. languages.Select(language => language.DisplayText)];
        var selected = LocalizationSystem.Localization.SelectedLanguage;
        Value = Math.Max(0, languages.ToList().FindLastIndex(language => language.LanguageCode == selected));
        Chosen = OnLanguageChanged;
    }
}

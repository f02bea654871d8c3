/*
 * Shows and changes the volumes of music and effects, the language and the adviser, and offers the
 * developer menu. SettingsSystem holds the values; a bar shows its volume as a share of the range
 * from Quietest to the loudest of its kind. A tap on plus or minus goes from VolumeRow through
 * Stepped to StepMusic or StepEffects, which turn the stored volume into a share, move it and turn
 * it back. SetMusicState or SetSFXState then stores it, passes it to AudioSystem and calls
 * ShowState, which also runs at each SettingChangedEvent.
 */
namespace Kelvarn.Settings;

using Kelv.Systems;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>How loud the game is, which language it speaks, and whether the adviser stands over the base.</summary>
public sealed class SettingsMainTabController : VerticalLayout
{
    /// <summary>
    /// A fifth of the bar for each tap.
    /// </summary>
    const float fillPercentIncrement = 0.2f;

    readonly VolumeRow music, effects;
    readonly KelvToggle adviser;

    public SettingsMainTabController()
    {
        Spacing = 4;
        AddChildren(
            new SectionTitle(Phrase.Key("SETTINGS_SOUND")) { Height = 28 },
            music = new VolumeRow("music", "SETTINGS_MUSIC") { Name = "Music", Stepped = StepMusic },
            effects = new VolumeRow("sound", "SETTINGS_EFFECTS") { Name = "Effects", Stepped = StepEffects },
            new SectionTitle(Phrase.Key("SETTINGS_GAME")) { Height = 34 },
            new ReadingLine
            {
                Padding = new Edges(14, 0, 0, 0),
                Spacing = 14,
                Children =
                [
                    new Image(Plates.Row) { Inset = 0, IsFree = true, TakesPointer = false },
                    new Sign("language", 28),
                    new Label(Phrase.Key("SETTINGS_LANGUAGE")) { Grow = new(1, 0) },
                    new LanguageChoice { Width = 260, HasPlayerWait = true },
                ],
            },
            adviser = new KelvToggle(Phrase.Key("SETTINGS_ADVISER"))
            {
                Name = "Adviser",
                Switched = Settings.SetZidozeHUDVisibility,
            },
            new ActionButton(Tone.Grey)
            {
                Name = "DebugMenu", Icon = "code", Label = Phrase.Key("SETTINGS_DEVELOPER"),
                Active = DeveloperMenu.Instance.IsOffered, Clicked = OnDebugMenuClicked,
            });
        // Has to come last, since it writes to the two rows and the toggle that are created just
        // above.
        ShowState();
    }

    static SettingsSystem Settings => SettingsSystem.Instance;

    /// <summary>How full the bar of a volume is.</summary>
    /// <param name="value">In decibels.</param>
    public static float GetMusicPercent(float value) => ShareOf(value, SettingsSystem.LoudestMusic);

    public static float GetSFXPercent(float value) => ShareOf(value, SettingsSystem.LoudestEffects);

    /// <summary>
    /// Undoes GetMusicPercent: 0 gives Quietest and 1 gives LoudestMusic.
    /// </summary>
    public static float GetMusicValue(float percent) => VolumeAt(percent, SettingsSystem.LoudestMusic);

    public static float GetSFXValue(float percent) => VolumeAt(percent, SettingsSystem.LoudestEffects);

    public void SetMusicState(float value)
    {
        Settings.SetMusicVolume(value);
        // Read back from the settings, so that what plays is what they hold. Without an
        // AudioSystem the volume is still stored and shown.
        AudioSystem.Existing?.SetBGMVolume(Settings.GetMusicVolume());
        ShowState();
    }

    public void SetSFXState(float value)
    {
        Settings.SetFxVolume(value);
        AudioSystem.Existing?.SetSFXVolume(Settings.GetFxVolume());
        ShowState();
    }

    public static void OnDebugMenuClicked()
    {
        PopupSystem.Instance.DismissCurrentPopup(PopupType.Generic);
        DeveloperMenu.Open();
    }

    protected override void Started() => Settings.SettingChangedEvent.Subscribe(this, _ => ShowState());

    /// <summary>
    /// A straight line through the decibels: in a range from -40 to 0, say, -10 gives 30 / 40 =
    /// 0.75. Nothing is clamped, so a value outside the range gives a share below 0 or above 1. The
    /// two ends must differ, or this divides by zero.
    /// </summary>
    static float ShareOf(float value, float loudest) => (value - SettingsSystem.Quietest) / (loudest - SettingsSystem.Quietest);

    /// <summary>
    /// The inverse of ShareOf: 0.75 of a range from -40 to 0 gives -40 + 0.75 * 40 = -10.
    /// </summary>
    static float VolumeAt(float share, float loudest) =>
        SettingsSystem.Quietest + share * (loudest - SettingsSystem.Quietest);

    /// <summary>
    /// Stops at the ends: a step up from 0.9 would be 1.1 and becomes 1, a step down from 0.1
    /// becomes 0.
    /// </summary>
    static float Step(float share, int steps) => Math.Clamp(share + steps * fillPercentIncrement, 0, 1);

    void StepMusic(int steps) => SetMusicState(GetMusicValue(Step(GetMusicPercent(Settings.GetMusicVolume()), steps)));

    void StepEffects(int steps)
    {
        SetSFXState(GetSFXValue(Step(GetSFXPercent(Settings.GetFxVolume()), steps)));
        // Comes after the new volume is set, so that the click lets the player hear it.
        AudioSystem.Existing?.PlaySFXButtonClick();
    }

    void ShowState()
    {
        music.Show(GetMusicPercent(Settings.GetMusicVolume()));
        effects.Show(GetSFXPercent(Settings.GetFxVolume()));
        adviser.Show(Settings.GetZidozeHUDVisibility());
    }

    /// <summary>How loud something is, a step more or less at a time.</summary>
    sealed class VolumeRow : ReadingLine
    {
        readonly Bar bar;

        public VolumeRow(string icon, string name)
        {
            (Height, Padding, Spacing) = (62, new Edges(14, 0, 4, 0), 14);
            // The buttons look up Stepped when they are tapped. An init property gets its value
            // only after the constructor has run, so handing it over here would hand over null.
            AddChildren(
                new Image(Plates.Row) { Inset = 0, IsFree = true, TakesPointer = false },
                new Sign(icon, 28),
                new Label(Phrase.Key(name)) { Width = 160 },
                new SignButton("minus") { Name = "Quieter", Clicked = () => Stepped?.Invoke(-1) },
                bar = new Bar(Tone.Amber) { Grow = new(1, 0), Height = 18 },
                new SignButton("plus") { Name = "Louder", Clicked = () => Stepped?.Invoke(1) });
        }

        public Action<int>? Stepped { get; init; }

        public void Show(float share) => bar.Amount = share;
    }
}

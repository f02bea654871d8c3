/*
 * Checks the sound and notification pages against the settings behind them. Each test sets values
 * on SettingsSystem first, then creates the page so that it shows them, and clicks its controls.
 * Built-in texts are loaded beforehand.
 */
namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Settings;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>What players set on their machine.</summary>
public sealed class SettingsTests : HomeGame
{
    readonly SettingsSystem settings;

    public SettingsTests()
    {
        settings = Stage.Instantiate(() => new SettingsSystem());
        Stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
    }

    [Theory]
    [InlineData("Music", -6, "Quieter", -13.6)]
    [InlineData("Music", -6, "Louder", -6)]
    [InlineData("Music", -44, "Quieter", -44)]
    [InlineData("Effects", -44, "Louder", -35.2)]
    public void Each_press_is_a_fifth_of_the_way_and_nothing_goes_beyond_the_ends(string sound, float volume, string press, float result)
    {
        settings.SetMusicVolume(volume);
        settings.SetFxVolume(volume);
        var page = Stage.Instantiate(() => new SettingsMainTabController());
        Named<ReadingLine>(page, sound).Object.FindAll<SignButton>().Single(button => button.Name == press).Click();
        Assert.Equal(result, sound == "Music" ? settings.GetMusicVolume() : settings.GetFxVolume(), 2);
    }

    [Fact]
    public void Whoever_wants_no_notices_finds_his_choice_again_when_he_does()
    {
        settings.SetCityNotificationState(false);
        var page = Stage.Instantiate(() => new SettingsNotificationsTabController());
        var toggles = page.Object.FindAll<KelvToggle>().ToList();
        Assert.Equal([true, false, true, true, true, true, true], toggles.Select(toggle => toggle.IsOn));
        // The first toggle rules the others: switched off, it shows them all as off and locks
        // them.
        toggles[0].Click();
        Assert.All(toggles, toggle => Assert.False(toggle.IsOn));
        Assert.All(toggles.Skip(1), toggle => Assert.False(toggle.IsInteractable));
        toggles[0].Click();
        // The city notices come back as off, so the single choices were kept while everything was
        // off.
        Assert.Equal([true, false, true, true, true, true, true], toggles.Select(toggle => toggle.IsOn));
    }

    /// <summary>
    /// Fails if no part or more than one bears the name.
    /// </summary>
    static T Named<T>(Component page, string name) where T : Element => page.Object.FindAll<T>().Single(part => part.Name == name);
}

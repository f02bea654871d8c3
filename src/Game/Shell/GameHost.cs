namespace Kelvarn.Systems;

using Kelvarn.Battle;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Kelvarn.UI;

/// <summary>What the interface has to know of the game.</summary>
public sealed class GameHost : IHost
{
    /// <summary>A new game whose interface knows whom it serves.</summary>
    public static Game NewGame(TimeProvider clock)
    {
        var game = new Game(clock);
        game.Set<IHost>(new GameHost());
        return game;
    }

    public IEnumerable<string> BadWords => DefinitionSystem.Existing?.GetBadWords() ?? [];

    public float MusicVolume => SettingsSystem.Instance.GetMusicVolume();

    public float EffectVolume => SettingsSystem.Instance.GetFxVolume();

    public void RegisterTemplates()
    {
        HeroEffects.Register();
        BattleTemplates.Register();
        BoughtCrate.Register();
    }

    public void Cover(bool isCovered)
    {
        if (isCovered)
            NotificationsSystem.Instance.Pause();
        else
            NotificationsSystem.Instance.Resume();
    }
}

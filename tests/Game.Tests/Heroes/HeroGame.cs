namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Debug;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>A player with a grown base and half of all heroes, with the tables of the game and without a service.</summary>
public class HeroGame : ScreenFixture
{
    // How much he has of anything is known to the service alone, and each look for it says so.
    readonly Log.Captured log = Log.Capture();

    public HeroGame()
    {
        Game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        Stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
        Stage.Instantiate(() => new AssetSystem());
        var isHome = false;
        Stage.Instantiate(() => new SampleBase(() => isHome = true));
        Until(() => isHome);
    }

    protected static PlayerSystem Player => PlayerSystem.Instance;

    protected static Tables Tables => DefinitionSystem.Instance.Tables;

    public override void Dispose()
    {
        log.Dispose();
        base.Dispose();
    }

    protected IReadOnlyList<T> Find<T>() where T : Component =>
        [.. Stage.Roots.SelectMany(root => root.FindAll<T>()).Where(part => part.IsRunning)];

    /// <summary>Pictures load in real time, and a screen waits for them only so long by the game's clock.</summary>
    protected void Arrive(Overlay screen)
    {
        Until(() =>
        {
            if (screen.State > UILoadState.Preloading)
                Clock.Advance(0.05);
            return screen.State == UILoadState.Entered;
        });
        Wait(Arrival);
    }

    protected void Click(string button)
    {
        Find<Button>().Single(each => each.Name == button).Click();
        Wait(Arrival);
    }

    /// <summary>The player has these heroes now, and nobody else.</summary>
    protected static void Own(params OwnedHero[] heroes)
    {
        var camp = new HeroCamp(heroes.ToDictionary(hero => hero.InstanceId));
        Manager.LocalPlayer!.OnPlayerUpdate(null, Document.ToBytes(camp), null, null, null);
        Player.ReloadLocalData();
    }

    protected static OwnedHero Hero(string type, float health = 1, string state = HeroStates.Idle) =>
        new(type, type, health, 0, Tier: 1, XP: 0, HeroCollection.GetDefaultHeroCollection(1), state);
}

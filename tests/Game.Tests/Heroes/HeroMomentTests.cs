namespace Kelvarn.Tests;

using Kelvarn.Heroes;

public sealed class HeroMomentTests : HeroGame
{
    [Theory]
    [InlineData("its button")]
    [InlineData("a tap beside it")]
    [InlineData("the end of its scene")]
    public void What_follows_a_risen_hero_comes_once_however_the_popup_ends(string end)
    {
        var hero = Player.PlayerHeroes.AllHeroes[0];
        var followed = 0;
        var popup = new HeroLevelUpPopupController();
        Popups.ShowCustomPopup(popup, new HeroLevelUpData(hero, hero.Level - 1, () => followed++));
        Arrive(popup);
        Assert.Equal(0, followed);
        switch (end)
        {
            case "its button":
                Click("Continue");
                break;
            case "a tap beside it":
                Popups.OnTapOutsidePopup();
                break;
            default:
                popup.Object.Destroy();
                break;
        }
        Wait(1);
        Assert.Equal((1, false), (followed, popup.IsAlive));
    }

    [Fact]
    public void A_new_hero_is_celebrated_when_the_player_has_him_and_not_again()
    {
        HeroMoments.ShowUnlocked(Player.PlayerHeroes.GetLockedHeroes()[0]);
        Wait(1);
        Assert.Empty(Find<HeroUnlockedPopupController>());

        Player.ReloadLocalData();
        Player.ReloadLocalData();
        Wait(1);
        Assert.Single(Find<HeroUnlockedPopupController>());
    }

    [Fact]
    public void Figures_are_those_of_a_player_who_compares()
    {
        var stats = new HeroStats
        {
            MaxHeroHitPoints = 1234.5f,
            BaseDamage = 100,
            BonusDamage = 7,
            DamageSpread = 0.1f,
            Damage = 107,
            HeroFireRate = 0.5f,
            CriticalChance = 0.0525f,
            CriticalDamage = 160.5f,
        };
        Assert.Equal(["1,234", "117", "54", "0.5", "5.25%", "50%"], HeroFigures.Of(stats).All.Select(figure => figure.ToString()));
        // A critical hit takes nothing away, and nobody divides by no damage.
        Assert.Equal(0, HeroFigures.Of(stats with { CriticalDamage = 50 }).CriticalValue);
        Assert.Equal(0, HeroFigures.Of(stats with { Damage = 0 }).CriticalValue);
    }
}

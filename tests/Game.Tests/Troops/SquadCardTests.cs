namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Troops;
using Kelvarn.UI;

public sealed class SquadCardTests : HeroGame
{
    [Theory]
    [InlineData(HeroState.Idle, 1, 0, HeroCondition.Ready, true)]
    [InlineData(HeroState.Idle, 0.99f, 0, HeroCondition.Damaged, true)]
    [InlineData(HeroState.Idle, 0, 0, HeroCondition.OutOfAction, true)]
    [InlineData(HeroState.Reinforcing, 1, 0, HeroCondition.Defending, true)]
    [InlineData(HeroState.Repairing, 0.5f, 0, HeroCondition.Repairing, true)]
    [InlineData(HeroState.Idle, 0.5f, 9, HeroCondition.HighEnough, true)]
    [InlineData(HeroState.Idle, 1, 10, HeroCondition.TooLow, false)]
    [InlineData(HeroState.Traveling, 1, 10, HeroCondition.Traveling, false)]
    public void A_hero_of_level_9_shows_what_keeps_him_and_comes_where_he_may(
        HeroState state, float health, int levelRequired, HeroCondition sign, bool comes)
    {
        List<string> chosen = [];
        var card = new HeroSquadCard();
        Show(card);
        card.SetMinHeroLevel(levelRequired);
        card.Load(Player.PlayerHeroes.AllHeroes[0].DefinitionKey, 9, 2, 1, state, health, isOwned: true, chosen.Add);
        card.Click();
        var shown = card.Object.FindAll<HeroConditionSign>().SingleOrDefault()?.Condition ?? HeroCondition.Ready;
        Assert.Equal((sign, comes ? 1 : 0), (shown, chosen.Count));
    }

    [Fact]
    public void A_troop_card_calls_for_attention_once_and_tells_what_is_left()
    {
        var card = new TroopCardController();
        Show(card);
        card.Load("Guardian", 3, 2, callToActionSelection: true);
        card.Select();
        var first = Borders();
        card.UnSelect();
        Assert.Empty(Borders());
        card.Select();
        Assert.NotEqual(first, Borders());

        card.UpdateStock(0, showZero: true);
        Assert.Contains(Texts(), text => text.StartsWith("x", StringComparison.Ordinal));
        card.UpdateStock(0, showZero: false);
        Assert.DoesNotContain(Texts(), text => text.StartsWith("x", StringComparison.Ordinal));

        List<Image> Borders() => [.. card.Object.FindAll<Image>().Where(image =>
            image.IsRunning && image.Sprite is Plate { Top.A: 0, EdgeWidth: > 2 })];
        IEnumerable<string> Texts() => card.Object.FindAll<Label>().Where(label => label.IsRunning).Select(label => label.Value);
    }

    [Fact]
    public void Infantry_never_falls_below_none()
    {
        var card = new TroopSquadCard();
        Show(card);
        card.Load("Trooper", "soldier", 3, null);
        card.UpdateTroopCount(-5);
        Assert.Equal(0, card.Count);
    }
}

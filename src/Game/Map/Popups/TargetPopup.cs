namespace Kelvarn.Map;

using Kelv.Systems;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// Something that the player can attack: who defends it, how strong they are beside his own, and what he can win. From here he goes
/// to choose his squad.
/// </summary>
public abstract class TargetPopup : Popup<TileOptionPayload>
{
    readonly Panel panel;
    readonly HorizontalLayout defenders;
    readonly PowerBalance balance;
    readonly HorizontalLayout gains;

    protected TargetPopup()
    {
        (Frame.Align, Frame.Padding) = (Anchor.Bottom, new Edges(12, 130, 12, NavigationBar.Full + 12));
        Children =
        [
            panel = new Panel
            {
                Close = OnCloseClicked,
                Padding = 12,
                Spacing = 12,
                Children =
                [
                    defenders = new HorizontalLayout { Name = "Defenders", Spacing = 8, Align = Anchor.Center, Height = 140 },
                    balance = new PowerBalance(),
                    new Paragraph(Phrase.Key("TARGET_RISK")),
                    new SectionTitle(Phrase.Key("TARGET_GAINS").InCapitals),
                    gains = new HorizontalLayout { Name = "Gains", Spacing = 8, Height = 120 },
                    new ActionButton
                    {
                        Name = "Attack",
                        Height = 68,
                        Icon = "missions",
                        Label = Phrase.Key("MISSION_ATTACK").InCapitals,
                        Clicked = OnAttackClicked,
                    },
                ],
            },
        ];
    }

    public override bool ShowsWorld => true;

    protected Coord GameCoord => new((int)Data.Coord.X, (int)Data.Coord.Y);

    protected BattleData? Battle { get; private set; }

    public void OnCloseClicked() => Complete();

    public void OnAttackClicked()
    {
        if (Battle is not { } battle)
            return;
        Complete();
        if (PlayerSystem.Instance.PlayerBattles.HasActiveBattle)
            PopupSystem.Instance.ShowCustomPopup(new UnresolvedBattlePopup());
        else
            FullscreenSystem.Instance?.ShowFullscreen(new AttackSquadManagementFullscreenController(), battle);
    }

    protected override void Destroyed() => Data?.DeslectAction?.Invoke();

    /// <param name="reward">What a victory brings, as a crate or as a recipe whose output it is.</param>
    protected void Show(string nameKey, int level, BattleData battle, string reward)
    {
        Battle = battle;
        panel.Title = Phrase.Key("TARGET_TITLE", Phrase.Key(nameKey).InCapitals, level);
        foreach (var old in defenders.Object.Children.Concat(gains.Object.Children).ToArray())
            old.Destroy();
        defenders.AddChildren([.. DefenderCards.Of(battle)]);
        balance.Show(BestSquad.GetPower(), battle.DefensePower);
        var tables = DefinitionSystem.Instance.Tables;
        var recipe = tables.Recipes.Find(tables.RewardBundles.Find(reward)?.Contents ?? reward);
        foreach (var part in (recipe?.Output ?? []).Take(4))
        {
            var tile = new RewardItemUI { Grow = new(1, 0) };
            tile.Load(part);
            gains.AddChildren(tile);
        }
    }
}

/// <summary>The enemies in their places, as cards.</summary>
static class DefenderCards
{
    public static IEnumerable<Component> Of(BattleData battle)
    {
        foreach (var hero in battle.DefenseHeroes.Values.Select(platoon => platoon.Stats).OfType<HeroStats>())
        {
            var card = new HeroSquadCard();
            card.Load(
                hero.HeroKey, hero.HeroLevel, hero.HeroTier, hero.HeroCollectionLevel, HeroState.Idle, hero.HeroHealthPercent, isOwned: false);
            yield return card;
        }
        foreach (var troop in battle.DefensePlatoons.Values.Select(platoon => platoon.Stats).OfType<TroopStats>())
        {
            var card = new TroopCardController();
            card.Load(troop.TroopName, troop.TroopLevel, troop.TroopTier);
            yield return card;
        }
    }
}

/// <summary>Two armies as numbers and as shares of one bar.</summary>
public sealed class PowerBalance : VerticalLayout
{
    readonly Label own = new("", TextKind.Value) { Colour = Palette.Blue, Grow = new(1, 0) };
    readonly Label enemy = new("", TextKind.Value) { Colour = Palette.Red };
    readonly HorizontalLayout bar = new() { Height = 14 };

    public PowerBalance()
    {
        Spacing = 4;
        AddChildren(new ReadingLine { Children = [own, enemy] }, bar);
    }

    public void Show(float ownPower, float enemyPower)
    {
        own.Phrase = Phrase.Key("TARGET_OWN_POWER", StringUtility.FancyFormat((long)ownPower));
        enemy.Phrase = Phrase.Key("TARGET_ENEMY_POWER", StringUtility.FancyFormat((long)enemyPower));
        foreach (var old in bar.Object.Children.ToArray())
            old.Destroy();
        var share = ownPower + enemyPower > 0 ? ownPower / (ownPower + enemyPower) : 0.5f;
        bar.AddChildren(
            new Image { Colour = Palette.Blue, Grow = new(Math.Max(share, 0.02f), 1), TakesPointer = false },
            new Image { Colour = Palette.Red, Grow = new(Math.Max(1 - share, 0.02f), 1), TakesPointer = false });
    }
}

/// <summary>The strongest that the player could send now.</summary>
static class BestSquad
{
    public static float GetPower()
    {
        var player = PlayerSystem.Instance;
        var heroes = player.PlayerHeroes.AllHeroes.Where(hero => hero.State == HeroState.Idle && hero.NormalizedHP > 0)
            .Select(hero => (float)HeroStats.GetHeroStats(hero).HeroPower).OrderDescending().Take(2);
        var troops = player.PlayerTroopContracts.TroopContracts.Values
            .SelectMany(troop => DefinitionSystem.Instance.GetTroopDefinition(troop.TroopName) is { DefenseOnly: false } definition
                ? Enumerable.Repeat(
                    (definition.BattleSlotType, Power: (float)TroopStats.GetTroopStats(definition, troop.Level, troop.Tier).TroopPower),
                    Math.Min(troop.Count, 2))
                : [])
            .ToList();
        return heroes.Sum()
            + troops.Where(troop => troop.BattleSlotType == TroopDefinition.FrontTroop).Select(troop => troop.Power).OrderDescending().Take(2).Sum()
            + troops.Where(troop => troop.BattleSlotType != TroopDefinition.FrontTroop).Select(troop => troop.Power).OrderDescending().Take(1).Sum();
    }
}

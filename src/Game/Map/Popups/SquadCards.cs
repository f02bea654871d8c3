namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Troops;

/// <summary>Heroes and troops side by side, as cards of which a whole line-up fits into a popup.</summary>
public class SquadCards : HorizontalLayout
{
    /// <summary>A squad has so many places for troops; those that are free are shown, too.</summary>
    const int MAX_TROOP_COUNT = 3;

    Vector2 small = new(100, 140);

    public SquadCards() => (Name, Spacing, Align, Height) = ("Squad", 6, Anchor.Center, small.Y);

    /// <summary>Where there is room, who stands there is seen larger.</summary>
    public float CardHeight
    {
        init => Height = small.Y = value;
    }

    /// <summary>In place of those whom it showed before.</summary>
    public void Load(IEnumerable<BattleArenaSlot> heroes, IEnumerable<BattleArenaSlot> troops)
    {
        Clear();
        foreach (var hero in heroes)
            AddHero(hero.Type, hero.Level, hero.Tier, hero.CollectionLevel, hero.Health, isOwned: true);
        var count = 0;
        foreach (var troop in troops)
        {
            AddTroop(troop.Type, troop.Level, troop.Tier, isEnemy: false);
            count++;
        }
        for (; count < MAX_TROOP_COUNT; count++)
            AddEmpty();
    }

    protected void Clear()
    {
        foreach (var old in Object.Children.ToArray())
            old.Destroy();
    }

    protected void AddHero(string key, int level, int tier, int collectionLevel, float health, bool isOwned)
    {
        var card = new HeroSquadCard { Size = small, Grow = new(1, 0) };
        card.Load(key, level, tier, collectionLevel, HeroState.Idle, health, isOwned);
        AddChildren(card);
    }

    protected void AddTroop(string key, int level, int tier, bool isEnemy)
    {
        var card = new TroopCardController { Size = small, Grow = new(1, 0), IsEnemy = isEnemy, IsNarrow = true };
        card.Load(key, level, tier);
        AddChildren(card);
    }

    protected void AddEmpty() => AddChildren(new EmptyTroopSquadCard { Size = small, Grow = new(1, 0) });

    protected void AddGap() => AddChildren(new Holder { Size = small, Grow = new(1, 0) });
}

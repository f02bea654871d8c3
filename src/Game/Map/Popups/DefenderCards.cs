namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.Troops;

/// <summary>Those who defend something in their places, as cards. A place for troops that nobody takes shows that it is free.</summary>
public sealed class DefenderCards : HorizontalLayout
{
    // A whole line-up fits into a popup.
    static readonly Vector2 small = new(100, 140);

    public DefenderCards() => (Name, Spacing, Align, Height) = ("Defenders", 6, Anchor.Center, 140);

    public bool IsEnemy { get; init; } = true;

    /// <summary>In place of those whom it showed before.</summary>
    public void Load(BattleData battle)
    {
        foreach (var old in Object.Children.ToArray())
            old.Destroy();
        if (DefinitionSystem.Instance.GetBattleArenaDefinition(battle.ArenaId) is not { } arena)
            return;
        foreach (var (key, slot) in arena.DefenseSlots)
        {
            if (battle.DefenseHeroes.GetValueOrDefault(key)?.Stats is HeroStats hero)
            {
                var card = new HeroSquadCard { Size = small, Grow = new(1, 0) };
                card.Load(
                    hero.HeroKey, hero.HeroLevel, hero.HeroTier, hero.HeroCollectionLevel, HeroState.Idle, hero.HeroHealthPercent,
                    isOwned: false);
                AddChildren(card);
            }
            else if (battle.DefensePlatoons.GetValueOrDefault(key)?.Stats is TroopStats troop)
            {
                var card = new TroopCardController { Size = small, Grow = new(1, 0), IsEnemy = IsEnemy };
                card.Load(troop.TroopName, troop.TroopLevel, troop.TroopTier);
                AddChildren(card);
            }
            else if (slot.Type != PlatoonSlotType.Hero)
            {
                AddChildren(new EmptyTroopSquadCard { Size = small, Grow = new(1, 0) });
            }
        }
    }
}

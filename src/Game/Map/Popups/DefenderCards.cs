namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Systems;

/// <summary>Those who defend something in their places. A place for troops that nobody takes shows that it is free.</summary>
public sealed class DefenderCards : SquadCards
{
    public DefenderCards() => Name = "Defenders";

    public bool IsEnemy { get; init; } = true;

    /// <summary>From left to right, with gaps where nobody stands.</summary>
    public bool IsAsOnField { get; init; }

    /// <summary>In place of those whom it showed before.</summary>
    public void Load(BattleData battle)
    {
        Clear();
        if (DefinitionSystem.Instance.GetBattleArenaDefinition(battle.ArenaId) is not { } arena)
            return;
        foreach (var (key, slot) in IsAsOnField ? arena.DefenseSlots.OrderBy(slot => slot.Value.PosX) : arena.DefenseSlots.AsEnumerable())
        {
            if (battle.DefenseHeroes.GetValueOrDefault(key)?.Stats is HeroStats hero)
                AddHero(hero.HeroKey, hero.HeroLevel, hero.HeroTier, hero.HeroCollectionLevel, hero.HeroHealthPercent, isOwned: false);
            else if (battle.DefensePlatoons.GetValueOrDefault(key)?.Stats is TroopStats troop)
                AddTroop(troop.TroopName, troop.TroopLevel, troop.TroopTier, IsEnemy);
            else if (slot.Type != PlatoonSlotType.Hero)
                AddEmpty();
            else if (IsAsOnField)
                AddGap();
        }
    }
}

namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.UI;

/// <summary>Those whom the player would have to beat for a place in a depot.</summary>
public sealed class WarDepotEnemySquadContent : Content
{
    readonly DefenderCards cards = new() { Place = Engine.Place.FillTop, IsAsOnField = true };

    public WarDepotEnemySquadContent() => AddChildren(cards);

    /// <summary>The battle that would be.</summary>
    public BattleData? BattleData { get; set; }

    public override void Load()
    {
        if (BattleData is { } battle)
            cards.Load(battle);
    }
}

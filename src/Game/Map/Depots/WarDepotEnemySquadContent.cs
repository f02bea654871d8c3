namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.UI;

/// <summary>Those whom the player would have to beat for a place in a depot.</summary>
public sealed class WarDepotEnemySquadContent : Content
{
    const float CardHeight = 180;

    /// <summary>How much room it takes.</summary>
    public const float Tall = CardHeight + 14;

    readonly DefenderCards cards = new() { Place = Engine.Place.FillTop, IsAsOnField = true, CardHeight = CardHeight };

    public WarDepotEnemySquadContent() => AddChildren(cards);

    /// <summary>The battle that would be.</summary>
    public BattleData? BattleData { get; set; }

    public override void Load()
    {
        if (BattleData is { } battle)
            cards.Load(battle);
    }
}

namespace Kelvarn.Troops;

using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.UI;

/// <summary>An enemy and his squad, for screens that don't show the field.</summary>
public sealed class EnemySquadContent : Content
{
    readonly TargetHead head = new() { HasAlliance = true };
    readonly DefenderCards cards = new() { IsAsOnField = true };

    public EnemySquadContent() => AddChildren(new VerticalLayout { Place = Place.FillTop, Spacing = 12, Children = [head, cards] });

    /// <summary>The battle that would be.</summary>
    public BattleData? BattleData { get; set; }

    public override void Load()
    {
        if (BattleData is not { } battle)
            return;
        head.Load(battle);
        cards.Load(battle);
    }
}

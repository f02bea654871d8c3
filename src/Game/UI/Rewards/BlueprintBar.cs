namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>How many blueprints of a hero the player has, of those that his next tier takes.</summary>
public sealed class BlueprintBar : Element
{
    readonly Bar bar;
    readonly Label text;

    public BlueprintBar()
    {
        Height = 22;
        AddChildren(
            bar = new Bar { Place = Place.FillBottom, Height = 22 },
            text = new Label("", TextKind.Caption) { Inset = 0, Align = Anchor.Center, HasEdge = true });
    }

    public void Load(HeroDefinition hero)
    {
        var owned = PlayerSystem.Instance.PlayerInventory.GetItemCount(hero.BlueprintId);
        var needed = CountNeeded(hero);
        text.Value = $"{owned}/{needed}";
        bar.Amount = Math.Min((float)owned / needed, 1);
    }

    /// <summary>For the first tier of a hero that he doesn't have, and for the last one of one that can't rise.</summary>
    static int CountNeeded(HeroDefinition hero)
    {
        var tier = PlayerSystem.Instance.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(hero.Key)?.Tier ?? 0;
        var next = tier > 0 ? tier + 1 : hero.TierStart;
        var tiers = DefinitionSystem.Instance.Tables.HeroTiers;
        var needed = tiers.Find($"{HeroTierDefinition.HeroTierDefinitionPrefix}{next}")
            ?? tiers.Find($"{HeroTierDefinition.HeroTierDefinitionPrefix}{tier}");
        return Math.Max(needed?.BlueprintQuantity ?? 1, 1);
    }
}

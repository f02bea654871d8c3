/*
 * Shows one hero's portrait, health and ability charge, fed from outside through SetCharge,
 * ChangeHealth and Fall. SetCharge decides whether the ability is ready, which lifts the card,
 * lights its frame and lets a click call the action given to the constructor. The health kept in
 * left takes part in that choice, so a hero without health is not made ready.
 */
namespace Kelvarn.Battle;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>One of the player's heroes in battle. When his ability is charged, the card rises and a tap uses it.</summary>
public sealed class BattleHeroCard : Button
{
    const float Raised = 12;

    readonly Photo face;
    readonly Label name;
    readonly Bar health;
    readonly Dial charge;
    readonly Image frame;
    readonly Image shade;
    readonly float full;
    float left;

    public BattleHeroCard(PlatoonData hero, Action used)
    {
        var stats = (HeroStats)hero.Stats;
        (full, left) = (stats.MaxHeroHitPoints, hero.InitialHealth);
        (Name, Size) = (hero.Name, new(166, 176));
        Object.Add(new Image(Plates.Card));
        AddChildren(
            face = new Photo { Inset = new(2, 2, 2, 54), Cut = new(11, 0), Covers = new(0.5f, 0.65f) },
            name = new Label("", TextKind.Value) { Place = Place.FillBottom, Position = new(0, 26), Size = new(-18, 26) },
            health = new Bar(Tone.Green) { Place = Place.FillBottom, Position = new(0, 8), Size = new(-16, 14) },
            shade = new Image { Inset = 2, Cut = new(11), Colour = Palette.Shade(65), TakesPointer = false, Active = false },
            new Image(Plates.Frame) { Place = Place.Fill, TakesPointer = false },
            frame = new Image(Plates.Chosen) { Inset = -3, TakesPointer = false, Active = false },
            charge = new Dial(46) { Place = Place.TopRight, Position = new(-6, -6) });
        if (DefinitionSystem.Instance.GetHeroDefinition(hero.Name) is { } definition)
        {
            name.Phrase = Phrase.Key(definition.LocalizationKey);
            face.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroThumbnailSprite(definition.Thumbnail, id, show));
        }
        // The click handler is always set; IsReady is checked at the moment of the click.
        Clicked = () =>
        {
            if (IsReady)
                used();
        };
        ShowHealth();
    }

    /// <summary>His ability waits for the player's word.</summary>
    public bool IsReady
    {
        // The frame's own Active is the stored state, so frame and readiness cannot differ.
        get => frame.Active;
        private set
        {
            if (frame.Active == value)
                return;
            frame.Active = value;
            Position = new(0, value ? Raised : 0);
        }
    }

    /// <param name="coolDown">1 when nothing is charged, 0 when all is.</param>
    public void SetCharge(float coolDown)
    {
        charge.Amount = 1 - coolDown;
        // Both are needed: a full charge with no health left gives false.
        IsReady = coolDown <= 0 && left > 0;
    }

    public void ChangeHealth(float difference)
    {
        // Takes damage as a negative and healing as a positive difference, and keeps the result
        // between 0 and full.
        left = Math.Clamp(left + difference, 0, full);
        ShowHealth();
    }

    public void Fall()
    {
        // Set to zero first, so the bar empties and a later SetCharge cannot raise the card while
        // it stays so.
        left = 0;
        ShowHealth();
        (IsReady, shade.Active) = (false, true);
    }

    void ShowHealth()
    {
        // A maximum of zero gives an empty bar and avoids the division.
        var share = full > 0 ? left / full : 0;
        health.Amount = share;
        // The limits belong to the lower colour: 0.6 is already amber and 0.3 already red.
        health.Tone = share > 0.6f ? Tone.Green : share > 0.3f ? Tone.Amber : Tone.Red;
    }
}

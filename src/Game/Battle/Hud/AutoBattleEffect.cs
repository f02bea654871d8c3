/*
 * Holds two signs of automatic battle: a loaded effect that can be switched before it has arrived,
 * and an edge whose light swings between 0.25 and 1.
 */
namespace Kelvarn.Battle;

using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>Shows that heroes use their abilities by themselves.</summary>
sealed class AutoBattleEffect : LoadedEffect
{
    /// <summary>
    /// Null until Made has run; until then the setter of IsOn only stores the value.
    /// </summary>
    Component? shown;

    public bool IsOn
    {
        get;
        set
        {
            field = value;
            shown?.Active = value;
        }
    }

    protected override void Made(Component effect)
    {
        shown = effect;
        // IsOn may have been set while the effect was loading, so the stored value is applied
        // here.
        effect.Active = IsOn;
    }

    protected override void Load(Action<bool, Template?> completed) => UIFXAsset.GetUIFXObjectDefault("AutoBattle", completed);
}

/// <summary>An edge of light that breathes.</summary>
sealed class AutoBattleGlow : Holder
{
    const float BreathTime = 0.8f;

    readonly Image edge = new(Plates.Chosen) { Place = Place.Fill, TakesPointer = false };

    public AutoBattleGlow()
    {
        (Place, Inset, IsFree) = (Place.Fill, -3, true);
        AddChildren(edge);
    }

    protected override void Started() =>
        Tweens.Value(this, 0.25f, 1, BreathTime, light => edge.Colour = Colour.White.Fade(light)).Repeat(0, backAndForth: true);
}

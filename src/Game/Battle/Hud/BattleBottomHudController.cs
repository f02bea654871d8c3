/*
 * Builds the lower bar of a battle: a strip of hero cards and three command buttons. Follow must
 * come first, because it stores the battle that new cards and the retreat button need, and removes
 * the cards of the battle before. Handle then turns battle events into cards or into calls on the
 * card with the same platoon id. The automatic and speed buttons work through BattleSystem, whose
 * current values Follow reads back into the buttons.
 */
namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The player's heroes in a battle, and his orders to the whole army.</summary>
public sealed class BattleBottomHudController : BottomHud
{
    const float Full = 196;
    const float CardHeight = 176;
    const float CommandWidth = 104;
    const float StripWidth = 510;
    const float WidestCard = 200;
    const float SlideDistance = 206;
    const float SlideTime = 1;

    readonly Dictionary<AIGuid, BattleCardController> cards = [];
    readonly HorizontalLayout strip;
    readonly BattleCommandButton retreat;
    readonly BattleCommandButton automatic;
    readonly BattleCommandButton speed;
    readonly AutoBattleEffect automaticEffect;
    BattleInstance? battle;

    /// <summary>
    /// The strip starts at 10 - 206 = -196, below its place, and stays there until AnimateCards
    /// moves it up to 10.
    /// </summary>
    public BattleBottomHudController()
    {
        (Place, Height, HudHeight) = (Place.FillBottom, Full, Full + 60);
        AddChildren(
            // Beyond the column, to the edges of a wide window.
            new Image(Plates.Gloom) { Place = Place.FillBottom, Position = new(0, Full), Size = new(8000, 40), TakesPointer = false },
            new Image(Plates.Navigation) { Place = Place.FillBottom, Size = new(8000, Full) },
            new Image { Place = Place.FillTop, Size = new(8000, 2), Colour = Palette.Rim, TakesPointer = false },
            strip = new HorizontalLayout
            {
                Name = "Heroes",
                Place = Place.FillBottom,
                Position = new(-(CommandWidth + 6) / 2, 10 - SlideDistance),
                Size = new(-CommandWidth - 26, CardHeight),
                Spacing = 6,
                Align = Anchor.Center,
            },
            new VerticalLayout
            {
                Place = Place.BottomRight,
                Position = new(-10, 10),
                Size = new(CommandWidth, CardHeight),
                Spacing = 4,
                Children =
                [
                    retreat = new BattleCommandButton("flag", Phrase.Key("BATTLE_RETREAT")) { Name = "Retreat", Clicked = OnRetreat },
                    automatic = new BattleCommandButton("auto", Phrase.Key("BATTLE_AUTO")) { Name = "Auto", Clicked = OnAutoBattle },
                    speed = new BattleCommandButton("fast", "") { Name = "Speed", Clicked = OnAutoBattleSpeed },
                ],
            });
        // Added in a second call because it needs the object of the automatic button, which is
        // created among the arguments of the first.
        AddChildren(automaticEffect = new AutoBattleEffect { Holder = automatic.Object });
    }

    /// <summary>The player's heroes, by their platoons.</summary>
    public IReadOnlyDictionary<AIGuid, BattleCardController> Cards => cards;

    public override void AnimateIn(bool skipAnimation) => Slide(0, skipAnimation, OnAnimateInComplete);

    public override void AnimateOut(bool skipAnimation) => Slide(-HudHeight, skipAnimation, OnAnimateOutComplete);

    /// <summary>Gives its orders to a battle that nobody has been brought to yet.</summary>
    public void Follow(BattleInstance commanded)
    {
        battle = commanded;
        // The cards must be destroyed before the dictionary is cleared, since it is what they are
        // found by here.
        foreach (var card in cards.Values)
            card.Object.Destroy();
        cards.Clear();
        // Without a tutorial system the comparison with true gives false, and all three orders
        // stay open to the player.
        var isLearning = TutorialSystem.Existing?.IsActive == true;
        retreat.Active = !isLearning;
        automatic.IsInteractable = speed.IsInteractable = !isLearning;
        // Sets both the button and its effect from the stored choice, without going through
        // OnAutoBattle, so the battle gets no order here.
        automatic.IsOn = automaticEffect.IsOn = BattleSystem.Instance.AutoBattle;
        SetBattleSpeed(BattleSystem.Instance.GetCurrentSpeedup());
    }

    /// <summary>Brings the cards in.</summary>
    public void AnimateCards() => Tweens.Value(
        strip, SlideDistance, 0, SlideTime, away => strip.Position = strip.Position with { Y = 10 - away });

    public void SetBattleSpeed(BattleSpeedup speedup) => speed.Label = Phrase.Key("BATTLE_SPEED", speedup.Display);

    public void UpdateRetreatInteractable(bool state) => retreat.IsInteractable = state;

    /// <summary>
    /// Events about platoons without a card, such as enemies or called troops, fall through quietly
    /// because Find returns null for them.
    /// </summary>
    public void Handle(AIEvent happened)
    {
        switch (happened)
        {
            // Called troops have no ability of their own.
            case PlatoonSpawned { AbilityTimer: not null, Platoon.Role: BattleRole.Attacker } hero:
                // The pattern has proved that AbilityTimer is not null, which the card relies on;
                // the battle must have been set by Follow.
                var card = new BattleCardController(hero, battle!);
                // Add throws if the same platoon id is announced twice within one battle.
                cards.Add(hero.Platoon.PlatoonId, card);
                strip.AddChildren(card);
                // Runs after the card is added, so the count that Spread divides by is at least 1.
                Spread();
                break;
            case PlatoonDamagedEvent damaged:
                Find(damaged.PlatoonId)?.OnDamage(damaged.Damage);
                break;
            case PlatoonHealedEvent healed:
                Find(healed.PlatoonId)?.OnHeal(healed.Heal);
                break;
            case SpecialAbilityUsed used:
                Find(used.Owner.Id)?.UpdateRequiredActivation(used.NeedsActivation);
                break;
            case PlatoonDestroyed destroyed:
                // The card stays in the dictionary and in the strip, so the others keep their
                // width and place.
                Find(destroyed.PlatoonId)?.Disable();
                break;
        }
    }

    /// <summary>Few cards are wider, but only as wide as a face looks good.</summary>
    void Spread()
    {
        // Each card takes an equal part of 510 with gaps of 6 between them. Three cards get (510 +
        // 6) / 3 - 6 = 166; two would get 252 and are held at 200.
        var width = Math.Min(WidestCard, (StripWidth + strip.Spacing) / cards.Count - strip.Spacing);
        foreach (var card in cards.Values)
            card.Width = width;
    }

    BattleCardController? Find(AIGuid id) => cards.GetValueOrDefault(id);

    void OnRetreat()
    {
        // The pattern also fails on a null battle, so the popup opens only for a running battle
        // without a result.
        if (battle is { Active: true, Result: null })
            PopupSystem.Instance.ShowCustomPopup(new RetreatBattlePopup(), battle);
    }

    void OnAutoBattle()
    {
        // The old state is read from the button, and its opposite is written to the button, the
        // effect and BattleSystem in one chain, so the three agree before the battle is told.
        var isOn = BattleSystem.Instance.AutoBattle = automaticEffect.IsOn = automatic.IsOn = !automatic.IsOn;
        battle?.SwitchAutomatic(BattleRole.Attacker, isOn);
    }

    /// <summary>
    /// The label is not touched here; it changes when SetBattleSpeed of this class is called.
    /// </summary>
    void OnAutoBattleSpeed() => BattleSystem.Instance.SetBattleSpeed(BattleSystem.Instance.SelectNextSpeed().Key);
}

/*
 * Shows one hero's health and the charge of his ability, and sends the player's taps to the
 * battle. Update works out each frame whether a tap would do anything, from the timer, the
 * battle's result, the automatic mode and two flags, and ShowReady redraws the card when that
 * changes. A tap triggers the ability and sets isCalled, which blocks further taps until the timer
 * is charging again or UpdateRequiredActivation brings the answer. If the answer asks for
 * activation, the card becomes ready again and the next tap activates. Disable ends all this for a
 * fallen hero.
 */
namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Abilities;
using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// One of the player's heroes in a battle: the health he has left, and how far his ability is charged. When it is, the card rises,
/// and a tap uses it.
/// </summary>
public sealed class BattleCardController : Button, IUpdated
{
    const float Rise = 10;
    const float RiseTime = 0.2f;
    const float FootHeight = 52;

    static readonly Plate glow = new() { Top = Palette.Amber.Fade(0.3f), Bottom = Palette.Amber.Fade(0.3f), Cut = 18 };
    static readonly Plate shade = new() { Top = Colour.Clear, Bottom = Palette.Shade(65) };

    // The dial, from its rim to its middle.
    static readonly Plate rim = new() { Radius = 25 };
    /// <summary>
    /// Used for two discs of one size: the dark ground of the dial and the charge that fills
    /// clockwise over it.
    /// </summary>
    static readonly Plate ring = new() { Radius = 23 };
    static readonly Plate middle = new() { Radius = 18 };

    readonly BattleInstance battle;
    readonly AIGuid guid;
    readonly AbilityTimer timer;
    readonly string slot;
    readonly float maxHealth;
    readonly Group group;
    readonly Holder card;
    readonly Photo heroImage;
    readonly Image cardGlow;
    readonly Image chosen;
    readonly Sign chevron;
    readonly HeroHealthBar healthBar;
    readonly Image charge;
    readonly Image dialFace;
    readonly Sign abilitySign;
    float currentHealth;
    bool isDown;
    /// <summary>
    /// Decides which of two calls a tap makes, and makes the card ready whatever the timer or the
    /// automatic mode says.
    /// </summary>
    bool requiresActivation;

    /// <summary>The player has called for the ability, and its answer is still to come.</summary>
    bool isCalled;

    /// <summary>
    /// The spawned platoon must have an ability timer and stats of type HeroStats; the cast throws
    /// on others.
    /// </summary>
    public BattleCardController(PlatoonSpawned hero, BattleInstance battle)
    {
        var (data, stats) = (hero.PlatoonData, (HeroStats)hero.PlatoonData.Stats);
        (this.battle, guid, timer, slot) = (battle, hero.Platoon.PlatoonId, hero.AbilityTimer!, hero.Platoon.Slot);
        (currentHealth, maxHealth) = (data.InitialHealth, stats.MaxHeroHitPoints);
        // May be null: the name then uses an empty key, the sign falls back to "target" and no
        // portrait is loaded.
        var definition = DefinitionSystem.Instance.GetHeroDefinition(data.Name);
        Name = data.Name;
        group = Object.Add(new Group());
        AddChildren(card = new Holder
        {
            Inset = 0,
            Children =
            [
                cardGlow = new Image(glow) { Inset = -8, TakesPointer = false, Colour = Colour.Clear },
                chevron = new Sign("upgrade", 44)
                {
                    Place = Place.Top with { Pivot = new(0.5f, 0) }, Position = new(0, 4), Colour = Palette.Amber, Active = false,
                },
                new Image(Plates.Card) { Inset = 0, TakesPointer = false },
                heroImage = new Photo { Inset = new(2, 2, 2, FootHeight), Cut = new(10, 0), Covers = new(0.5f, 0.7f) },
                new Image(shade) { Place = Place.FillBottom, Position = new(0, FootHeight), Size = new(-4, 44), TakesPointer = false },
                new TierStars(TierStars.OfHeroes, 13)
                {
                    Place = Place.BottomLeft, Position = new(8, FootHeight + 4), Height = 16, Tier = data.Tier,
                },
                new ReadingLine
                {
                    Place = Place.FillBottom,
                    Position = new(0, 24),
                    Size = new(-20, 28),
                    Children =
                    [
                        new Label(Phrase.Key(definition?.LocalizationKey ?? "")) { Grow = new(1, 0) },
                        new Label(data.Level.ToString("N0")) { Colour = Palette.Amber },
                    ],
                },
                healthBar = new HeroHealthBar { Place = Place.FillBottom, Position = new(0, 8), Size = new(-16, 14) },
                new Holder
                {
                    Place = Place.TopRight,
                    Position = new(-4, -4),
                    Size = new(rim.Radius * 2),
                    Children =
                    [
                        Disc(rim, Palette.Edge.Fade(0.9f)),
                        Disc(ring, Palette.DarkSteel),
                        charge = Disc(ring, Colour.White, Fill.Clockwise),
                        dialFace = Disc(middle, Colour.White),
                        abilitySign = new Sign(SignOf(definition?.SpecialAbility), 25) { Place = Place.Center },
                    ],
                },
                new Image(Plates.Frame) { Inset = 0, TakesPointer = false },
                chosen = new Image(Plates.Chosen) { Inset = 0, TakesPointer = false, Active = false },
            ],
        });
        // The pointer meets the card, wherever it has risen to.
        Object.Add(new Image { Colour = Colour.Clear });
        if (definition is not null)
            heroImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroThumbnailSprite(definition.Thumbnail, id, show));
        ShowHealth();
        ShowReady();
        // Destroyed takes this handler off again; otherwise the timer would keep calling a card
        // that is gone.
        timer.Updated += OnCharged;
    }

    /// <summary>A tap uses the ability, or gives the word that it waits for.</summary>
    public bool IsReady { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float Health => currentHealth / maxHealth;

    public void Update()
    {
        // Keeps the empty dial and dimmed look that Disable has set from being overwritten by the
        // timer.
        if (isDown)
            return;
        // The cooldown runs the other way from the dial: 0.25 left to wait shows three quarters
        // filled.
        charge.Amount = 1 - timer.CoolDown;
        // It was used: the next charge begins.
        isCalled &= !timer.Charging;
        // With automatic battle on, a charged timer alone does not make the card ready, but a
        // pending activation still does. A battle with a result or an unanswered call rules out
        // both.
        var isReady = !isCalled && battle.Result is null
            && (requiresActivation || (timer.Ready && !BattleSystem.Instance.AutoBattle));
        // ShowReady cancels and restarts the tweens, so calling it every frame would keep the card
        // from finishing its move.
        if (isReady == IsReady)
            return;
        IsReady = isReady;
        ShowReady();
    }

    protected override void Destroyed() => timer.Updated -= OnCharged;

    // Heard of here, because a hero who needs no word uses it before the next picture.
    void OnCharged(AbilityTimer timer)
    {
        // Runs on the timer's own update and does not look at IsReady, so the event is also raised
        // in automatic battle, though not once there is a result.
        if (timer.Ready && battle.Result is null)
            BattleSystem.Instance.TriggerEvent("SpecialAbilityReady", slot);
    }

    public void OnDamage(float damage)
    {
        // Held at zero, so a blow larger than the health left does not give the bar a negative
        // share.
        currentHealth = Math.Max(0, currentHealth - damage);
        ShowHealth();
    }

    public void OnHeal(float health)
    {
        // Healing stops at the maximum: with 950 of 1000 left, a heal of 100 gives 1000.
        currentHealth = Math.Min(maxHealth, currentHealth + health);
        ShowHealth();
    }

    /// <param name="needsActivation">The ability waits for a second tap.</param>
    public void UpdateRequiredActivation(bool needsActivation) => (requiresActivation, isCalled) = (needsActivation, false);

    /// <summary>The hero is out of the battle.</summary>
    public void Disable()
    {
        (isDown, IsReady, currentHealth, charge.Amount) = (true, false, 0, 0);
        // Update returns early from now on, so the empty bar and the lowered card have to be shown
        // here.
        ShowHealth();
        ShowReady();
        group.Opacity = 0.6f;
    }

    protected override void OnClick()
    {
        if (!IsReady)
            return;
        // The first tap triggers. If the event that follows needs activation, requiresActivation
        // is set, and the second tap comes through here to activate.
        if (requiresActivation)
            battle.ActivateSpecialAbility(guid);
        else
            battle.TriggerSpecialAbility(guid);
        (isCalled, IsReady) = (true, false);
        // IsReady is already false, so the card sinks at once and another tap before the next
        // Update does nothing.
        ShowReady();
    }

    /// <summary>
    /// A missing ability is looked up as an empty name; whatever the table does not find gets the
    /// "target" sign.
    /// </summary>
    static string SignOf(string? ability) =>
        DefinitionSystem.Instance.Tables.SpecialAbilities.Find(ability ?? "") is { } found ? HeroAbilityRow.SignOf(found) : "target";

    /// <summary>
    /// Makes a square of twice the plate's radius, centred on the dial. The radii 25, 23 and 18
    /// thus leave a rim of 2 and a visible charge band of 5.
    /// </summary>
    static Image Disc(Plate plate, Colour colour, Fill fill = Fill.Whole) => new(plate)
    {
        Place = Place.Center, Size = new(plate.Radius * 2), Colour = colour, Fill = fill, TakesPointer = false,
    };

    void ShowHealth() => healthBar.Health = Health;

    void ShowReady()
    {
        (charge.Colour, dialFace.Colour, abilitySign.Colour) = IsReady
            ? (Palette.Amber, Palette.DarkAmber, Palette.Ink)
            : (Palette.Blue, Palette.Night, Palette.Text);
        chosen.Active = chevron.Active = IsReady;
        // The old tweens must go first, or two of them would write the same position, and the
        // chevron would go on moving after the card is no longer ready.
        Tweens.Cancel(card);
        Tweens.Cancel(chevron);
        // Starts from the present height, so a change halfway does not jump: a card caught at 4
        // sinks from 4 to 0.
        var (from, to) = (card.Position.Y, IsReady ? Rise : 0);
        Tweens.Value(card, from, to, RiseTime, height =>
        {
            card.Position = new(0, height);
            // The glow follows the height, 0.4 at a height of 4, and the clamp keeps it valid if
            // the height leaves the range of 0 to Rise.
            cardGlow.Colour = Colour.White.Fade(Math.Clamp(height / Rise, 0, 1));
        });
        if (IsReady)
            Tweens.Value(chevron, 2, 12, RiseTime * 2, height => chevron.Position = new Vector2(0, height)).Repeat(0, backAndForth: true);
    }
}

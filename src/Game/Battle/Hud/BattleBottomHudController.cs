namespace Kelvarn.Battle;

using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Below the battle: the player's heroes with their abilities, and what he can order.</summary>
public sealed class BattleBottomHudController : BottomHud
{
    static readonly Plate ground = new() { Top = Palette.Steel, Bottom = Palette.Night, Rim = Palette.Rim };

    readonly Dictionary<AIGuid, BattleHeroCard> cards = [];
    readonly HorizontalLayout row;
    readonly ActionButton auto, speed;
    BattleInstance? battle;

    public BattleBottomHudController()
    {
        (Place, Height, HudHeight) = (Place.FillBottom, 196, 240);
        AddChildren(
            new Image(ground) { Place = Place.FillBottom, Size = new(8000, 196) },
            row = new HorizontalLayout { Name = "Heroes", Place = Place.BottomLeft, Position = new(10, 10), Size = new(500, 176), Spacing = 6 },
            new VerticalLayout
            {
                Place = Place.BottomRight,
                Position = new(-10, 10),
                Size = new(112, 176),
                Spacing = 6,
                Children =
                [
                    Order("Retreat", "retreat", Phrase.Key("BATTLE_RETREAT"), OnRetreat),
                    auto = Order("Auto", "auto", Phrase.Key("BATTLE_AUTO"), OnAuto),
                    speed = Order("Speed", "fast", "", OnSpeed),
                ],
            });
    }

    public override void AnimateIn(bool skipAnimation) => Slide(0, skipAnimation, OnAnimateInComplete);

    public override void AnimateOut(bool skipAnimation) => Slide(-HudHeight, skipAnimation, OnAnimateOutComplete);

    /// <summary>The battle that it shows from now on.</summary>
    public void Follow(BattleInstance followed)
    {
        battle = followed;
        foreach (var card in cards.Values)
            card.Object.Destroy();
        cards.Clear();
        auto.Tone = Tone.Grey;
        ShowSpeed();
    }

    public void LoadCard(PlatoonSpawned hero)
    {
        var id = hero.Platoon.PlatoonId;
        var card = new BattleHeroCard(hero.PlatoonData, () => battle!.TriggerSpecialAbility(id));
        cards.Add(id, card);
        row.AddChildren(card);
        if (hero.AbilityTimer is { } timer)
            timer.Updated += changed => card.SetCharge(changed.CoolDown);
    }

    public void OnDamage(AIGuid platoonId, float damage) => cards.GetValueOrDefault(platoonId)?.ChangeHealth(-damage);

    public void OnHeal(AIGuid platoonId, float heal) => cards.GetValueOrDefault(platoonId)?.ChangeHealth(heal);

    public void DisableCard(AIGuid platoonId) => cards.GetValueOrDefault(platoonId)?.Fall();

    static ActionButton Order(string name, string icon, Phrase label, Action clicked) => new(Tone.Grey)
    {
        Name = name,
        Height = 54,
        Icon = icon,
        IconSize = 22,
        FontSize = 18,
        Label = label,
        Clicked = clicked,
    };

    void OnRetreat()
    {
        if (battle is { Active: true })
            PopupSystem.Instance.ShowCustomPopup(new RetreatBattlePopup(), battle);
    }

    void OnAuto()
    {
        var isOn = BattleSystem.Instance.AutoBattle = !BattleSystem.Instance.AutoBattle;
        auto.Tone = isOn ? Tone.Green : Tone.Grey;
        battle!.SwitchAutomatic(BattleRole.Attacker, isOn);
    }

    void OnSpeed()
    {
        battle!.SimulationSteps = (int)BattleSystem.Instance.SelectNextSpeed().Multiplier;
        ShowSpeed();
    }

    void ShowSpeed() => speed.Label = BattleSystem.Instance.GetCurrentSpeedup().Display;
}

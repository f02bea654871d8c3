namespace Kelvarn.Inbox;

using System.Numerics;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Who fought on each side, with the power of each and of all. Whoever attacked stands on the left.</summary>
public sealed class BattleLogBattleDetailsController : VerticalLayout
{
    static readonly Plate pin = new() { Top = Palette.Text, Bottom = Palette.Quiet, Cut = 8, Edge = Palette.Edge };

    static readonly IReadOnlyDictionary<string, float> noBonuses = new Dictionary<string, float>();

    readonly Label attackerSquadPower = new("", TextKind.Title), defenderSquadPower = new("", TextKind.Title) { Align = Anchor.Right };
    readonly Image attackerShare = new() { TakesPointer = false }, defenderShare = new() { TakesPointer = false };
    readonly Holder border = new()
    {
        Size = new(32),
        IsFree = true,
        Children = [new Image(pin) { Inset = 0, TakesPointer = false }, new Sign("power", 22) { Place = Place.Center, Colour = Palette.Night }],
    };

    readonly HorizontalLayout powers;
    readonly VerticalLayout attackerSquadContainer = MakeColumn(), defenderSquadContainer = MakeColumn();

    public BattleLogBattleDetailsController()
    {
        Spacing = 8;
        AddChildren(
            powers = new HorizontalLayout
            {
                Height = 40,
                Spacing = 12,
                Align = Anchor.Left,
                Children =
                [
                    attackerSquadPower,
                    new HorizontalLayout { Grow = new(1, 0), Height = 18, Children = [attackerShare, defenderShare, border] },
                    defenderSquadPower,
                ],
            },
            new HorizontalLayout
            {
                Spacing = 8,
                Align = Anchor.Top,
                Children = [attackerSquadContainer, defenderSquadContainer],
            });
    }

    /// <summary>What was last shown for each side.</summary>
    public float AttackerPower { get; private set; }

    public float DefenderPower { get; private set; }

    static Tables Tables => DefinitionSystem.Instance.Tables;

    public void SetUpSquadSlots(bool isPlayerDefending, WarDepotSquad attackerSquad, WarDepotSquad defenderSquad)
    {
        powers.Active = true;
        var attackers = List(attackerSquadContainer, attackerSquadPower, attackerSquad, isPlayerDefending, isRight: false);
        var defenders = List(defenderSquadContainer, defenderSquadPower, defenderSquad, !isPlayerDefending, isRight: true);
        (attackerShare.Colour, defenderShare.Colour) = (ColourOf(isPlayerDefending), ColourOf(!isPlayerDefending));
        (AttackerPower, DefenderPower) = (attackers, defenders);
        (attackers, defenders) = (Math.Max(attackers, 1), Math.Max(defenders, 1));
        (attackerShare.Grow, defenderShare.Grow) = (new(attackers, 0), new(defenders, 0));
        var meeting = new Vector2((float)attackers / (attackers + defenders), 0.5f);
        border.Place = new(meeting, meeting, new(0.5f));
    }

    /// <summary>One squad alone, its heroes beside its troops.</summary>
    /// <returns>Its power.</returns>
    public int LoadMiningSquad(WarDepotSquad squad)
    {
        powers.Active = false;
        var sides = squad.Slots.ToLookup(unit => unit.IsHero());
        var sum = List(attackerSquadContainer, attackerSquadPower, new(0, [.. sides[true]]), isEnemy: false, isRight: false)
            + List(defenderSquadContainer, defenderSquadPower, new(0, [.. sides[false]]), isEnemy: false, isRight: true);
        return squad.Power > 0 ? squad.Power : sum;
    }

    /// <summary>What one of them is worth in battle; nothing when the tables don't know him any more.</summary>
    public static float? GetPower(BattleArenaSlot unit)
    {
        var rules = OwnArmy.Rules;
        if (unit.IsHero())
            return Tables.Heroes.ContainsKey(unit.Type)
                ? PlatoonData.FromHeroKey(
                    rules, unit.Type, unit.Level, unit.Tier, unit.CollectionLevel, unit.Parts, unit.Health, 1, noBonuses).Stats.Power
                : null;
        return Tables.Troops.ContainsKey(unit.Type)
            ? PlatoonData.FromTroopName(rules, unit.Type, unit.Level, unit.Tier, unit.Health, 1, noBonuses)?.Stats.Power
            : null;
    }

    static VerticalLayout MakeColumn() => new() { Grow = new(1, 0), Spacing = 4 };

    static Colour ColourOf(bool isEnemy) => isEnemy ? Palette.Red : Palette.Blue;

    static int List(VerticalLayout column, Label total, WarDepotSquad squad, bool isEnemy, bool isRight)
    {
        foreach (var old in column.Object.Children.ToArray())
            old.Destroy();
        var sum = 0f;
        foreach (var unit in squad.Slots)
        {
            if (GetPower(unit) is not { } power)
                continue;
            sum += power;
            column.AddChildren(new BattleLogEntryController(unit, (int)power, isEnemy, isRight));
        }
        var shown = squad.Power > 0 ? squad.Power : (int)sum;
        (total.Value, total.Colour) = (StringUtility.FancyFormat(shown), ColourOf(isEnemy));
        return shown;
    }
}

/// <summary>A hero or a troop that fought: how he went into battle, what he can do, and his power.</summary>
sealed class BattleLogEntryController : HorizontalLayout
{
    const float PictureWidth = 78;

    /// <param name="isRight">His picture stands at the right edge.</param>
    public BattleLogEntryController(BattleArenaSlot unit, int power, bool isEnemy, bool isRight)
    {
        // Both armies are seen at once with what the battle brought.
        (Height, Spacing, Align) = (unit.IsHero() ? 70 : 67, 8, Anchor.Left);
        Object.Add(new Image(Plates.Row) { TakesPointer = false });
        var align = isRight ? Anchor.Right : Anchor.Left;
        var name = new Label { Height = 24, Align = align, Colour = isEnemy ? Palette.Red : Palette.Text, IgnoreLocalizationAligment = true };
        var ability = new Label("", TextKind.Caption) { Height = 20, IsQuiet = true, Align = align, IgnoreLocalizationAligment = true };
        var targeting = new Label("", TextKind.Caption)
        {
            Height = 20, IsQuiet = true, Align = align, IgnoreLocalizationAligment = true, Active = !unit.IsHero(),
        };
        var words = new VerticalLayout { Grow = new(1, 0), Align = align, Children = [name, ability, targeting] };
        var number = new Label(StringUtility.FancyFormat(power)) { Name = "Power" };
        var picture = new Photo { Name = "Picture", Inset = 0 };
        var hero = unit.IsHero() ? new HeroSquadCard(isSmall: true) : null;
        var face = hero ?? (Element)new Holder
        {
            Children =
            [
                new Image(isEnemy ? Plates.Enemy : Plates.Own) { Inset = 0, TakesPointer = false },
                picture,
                new Label($"{unit.Level}", TextKind.Caption)
                {
                    Place = Place.TopLeft, Position = new(5, 0), Height = 22, Colour = Palette.Amber, HasEdge = true,
                },
            ],
        };
        face.Size = new(PictureWidth, Height);
        if (isRight)
            AddChildren(new Holder { Width = 2 }, number, words, face);
        else
            AddChildren(face, words, number, new Holder { Width = 2 });
        if (hero is not null)
            ShowHero(unit, hero, name, ability);
        else
            Object.Add(
                new TroopDetailsHelperController
                {
                    VehicleImage = picture, NameText = name, TypeText = ability, TargetingText = targeting, IsEnemy = isEnemy,
                })
                .Load(unit.Type, unit.Level, unit.Tier);
    }

    static void ShowHero(BattleArenaSlot unit, HeroSquadCard card, Label name, Label ability)
    {
        card.Load(unit.Type, unit.Level, unit.Tier, unit.CollectionLevel, HeroState.Idle, unit.Health, isOwned: false);
        // It would hide his face, and the bar tells as much.
        card.HideStatusIcon();
        var definitions = DefinitionSystem.Instance;
        if (definitions.GetHeroDefinition(unit.Type) is not { } hero)
            return;
        name.Phrase = Phrase.Key(hero.LocalizationKey);
        if (definitions.GetSpecialAbilityDefinition(hero.SpecialAbility) is { } special)
            ability.Phrase = Phrase.Key(special.LocalizationKey);
    }
}

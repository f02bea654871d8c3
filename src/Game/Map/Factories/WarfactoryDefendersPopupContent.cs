namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Kelvarn.WarFactory;
using Lingrel;
using Miravoll.Utility;

/// <summary>The squads at a war factory, one line each, and those who fight in the chosen one.</summary>
public sealed class WarfactoryDefendersPopupContent : Content
{
    /// <summary>So many lines have room.</summary>
    const int Lines = 4;

    readonly Label defendersCount;
    readonly VerticalLayout defendersContainer;
    readonly DefenderCards cards = new();
    readonly List<(Defender Line, BattleData Squad)> defendersData = [];
    Action<int>? selectDefender;

    public WarfactoryDefendersPopupContent() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Spacing = 8,
        Children =
        [
            new ReadingLine
            {
                Height = 28,
                Children = [new SectionTitle(Phrase.Key("WAR_FACTORY_SQUADS").InCapitals) { Grow = new(1, 0) }, defendersCount = new Label("", TextKind.Value)],
            },
            defendersContainer = new VerticalLayout { Name = "Defenders", Spacing = 6 },
            cards,
        ],
    });

    /// <summary>How high it is with so many lines.</summary>
    public static float TallWith(int squads) => 28 + 8 + (Math.Clamp(squads, 1, Lines) * 62) + 2 + 140;

    public override void Load() { }

    /// <param name="selectFunc">Told which line is chosen.</param>
    public void SetDefendersCount(int count, Action<int> selectFunc) =>
        (defendersCount.Value, selectDefender) = (count > 0 ? $"{count}" : "", selectFunc);

    /// <summary>The first one who comes is chosen at once.</summary>
    public void AddDefender(WarFactorySquad squad)
    {
        if (defendersData.Count >= Lines)
            return;
        var (index, battle) = (defendersData.Count, ToBattle(squad));
        var line = new Defender();
        line.Name.Phrase = squad.IsDefault ? Phrase.Key("WAR_FACTORY_GUARDS") : Markup.Plain(squad.Name);
        line.Level.Value = $"{squad.Level}";
        line.Power.Value = StringUtility.FancyFormat(battle.DefensePower);
        line.SetAction(() => SelectDefender(index));
        defendersContainer.AddChildren(line);
        defendersData.Add((line, battle));
        if (index == 0)
            SelectDefender(0);
    }

    public void SelectDefender(int index)
    {
        foreach (var (place, defender) in defendersData.Index())
            defender.Line.SetSelected(place == index);
        if (defendersData.ElementAtOrDefault(index).Squad is not { } squad)
            return;
        cards.Load(squad);
        selectDefender?.Invoke(index);
    }

    /// <summary>The squad in its places, as one who attacks it would meet it.</summary>
    public static BattleData ToBattle(WarFactorySquad squad)
    {
        var battle = BattleData.Create(squad.DefenderKey, squad.Level, squad.Arena, default(Coord), BattleType.None, 0, BattleData.MapScene, squad.TuningId);
        battle.SetDefenderData(
            new Dictionary<string, Definitions.BattleArenaSlot>(),
            squad.DefensesSlots.ToDictionary(unit => unit.Key, unit => new Definitions.BattleArenaSlot(unit.Key, unit.Type, unit.Level)
            {
                Count = 1, Health = unit.Health, Tier = unit.Tier, CollectionLevel = unit.CollectionLevel,
            }),
            new Dictionary<string, float>());
        return battle;
    }
}

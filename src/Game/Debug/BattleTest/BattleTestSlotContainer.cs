/*
 * Lets a line-up be typed in: an arena, a capacity and a row for each offence place of that arena.
 * Choosing an arena throws the rows away and builds new ones. Load puts a kept squad into the
 * rows, and SaveCurrentSquad writes them to the preferences. The modals own the containers and
 * read the rows and the arena from them when a battle starts.
 */
namespace Kelvarn.Debug;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>One place of a line-up: its name, who stands there, and how many.</summary>
public sealed class BattleTestSlotItem : HorizontalLayout
{
    readonly TextField unitKey, unitCount;

    public BattleTestSlotItem(PlatoonSlot place)
    {
        (Slot, Name, Spacing) = (place, place.Slot, 6);
        AddChildren(
            new Label(place.Slot) { Width = 76, IsQuiet = true },
            unitKey = new TextField(place.Type switch
            {
                PlatoonSlotType.Hero => "Hero Key",
                PlatoonSlotType.FrontUnit => "Front Unit Key",
                PlatoonSlotType.SupportUnit => "Support Unit Key",
                _ => "",
            })
            { Name = "Unit", Grow = new(1, 0) },
            unitCount = new TextField("1")
            {
                Name = "Count",
                Width = 74,
                IsNumeric = true,
                Active = place.Type != PlatoonSlotType.Hero,
            });
    }

    public PlatoonSlot Slot { get; }

    public string TroopKey
    {
        get => unitKey.Value;
        set => unitKey.Value = value;
    }

    public int TroopCount
    {
        // Without a number in the field the count is 1, which also serves heroes, whose field is
        // hidden.
        get => unitCount.Number ?? 1;
        set => unitCount.Number = value;
    }
}

/// <summary>A field of battle, and who stands on it.</summary>
public sealed class BattleTestSlotContainer : VerticalLayout
{
    const int UsualCapacity = 10;

    /// <summary>
    /// The order of this table ties the parts together: the dropdown's index counts its keys, and
    /// OnChangeArena uses the same index for its values.
    /// </summary>
    readonly IReadOnlyDictionary<string, BattleArenaDefinition> arenas = DefinitionSystem.Instance.Tables.BattleArenas;
    readonly Choice arenaDropDown;
    readonly TextField slotCapacityTxt;
    readonly VerticalLayout rootSlots;
    /// <summary>
    /// Replaced as a whole when the arena changes, so a list taken earlier then holds destroyed
    /// rows.
    /// </summary>
    IReadOnlyList<BattleTestSlotItem> rows = [];

    public BattleTestSlotContainer()
    {
        Spacing = 8;
        AddChildren(
            new HorizontalLayout
            {
                Spacing = 6,
                Children =
                [
                    arenaDropDown = new Choice { Name = "Arena", Options = [.. arenas.Keys], Grow = new(1, 0) },
                    slotCapacityTxt = new TextField($"{UsualCapacity}") { Name = "Capacity", Width = 74, IsNumeric = true },
                ],
            },
            rootSlots = new VerticalLayout { Spacing = 4 },
            new Paragraph($"Key_Level_Tier, such as {DefinitionSystem.Instance.Tables.Heroes.Keys.First()}_1_1", TextKind.Caption)
            {
                IsQuiet = true,
            });
        // The constructor builds no rows; they come with Load or with the first choice of an
        // arena.
        arenaDropDown.Chosen = OnChangeArena;
    }

    /// <summary>
    /// Empty when the index points at no arena.
    /// </summary>
    public string BattleTestArena => arenas.Keys.ElementAtOrDefault(arenaDropDown.Value) ?? "";

    public int BattleSlotCapacity
    {
        get => slotCapacityTxt.Number ?? UsualCapacity;
        set => slotCapacityTxt.Number = value;
    }

    public IReadOnlyList<BattleTestSlotItem> BattleTestSlotItems => rows;

    /// <summary>What was kept, as far as its places are still there; without it the first field, empty.</summary>
    public void Load(BattleTestSquadData? squad)
    {
        // Gives -1 for no squad or an unknown arena and 0 for the first one. Above 0 the dropdown
        // is set, and its Chosen is counted on to build the rows; for 0 and -1 they are built
        // directly. Either way they must exist before the loop below fills them.
        var arena = arenas.Keys.ToList().IndexOf(squad?.Arena ?? "");
        if (arena > 0)
            arenaDropDown.Value = arena;
        else
            OnChangeArena(0);
        if (squad is null)
            return;
        BattleSlotCapacity = squad.SlotCapacity;
        var kept = squad.GetSquadSlots();
        foreach (var row in rows)
        {
            if (kept.TryGetValue(row.Slot.Slot, out var unit))
                (row.TroopKey, row.TroopCount) = (unit.UnitKey, unit.Count);
        }
    }

    /// <summary>
    /// Rows without an underscore are left out, empty ones among them. "abc_1" is kept, though
    /// BattleTestEntry.Read will later refuse it for having two parts.
    /// </summary>
    public void SaveCurrentSquad(string preferenceKey) => new BattleTestSquadData(
        BattleTestArena,
        BattleSlotCapacity,
        [
            .. rows.Where(row => row.TroopKey.Contains('_'))
                .Select(row => new BattleTestSlotData(row.Slot.Slot, row.TroopKey, row.TroopCount)),
        ]).SaveSquad(preferenceKey);

    /// <summary>
    /// What was typed into the old rows goes with them. An index outside the table gives no arena
    /// and so an empty list of rows.
    /// </summary>
    void OnChangeArena(int index)
    {
        foreach (var row in rows)
            row.Object.Destroy();
        rows = [.. (arenas.Values.ElementAtOrDefault(index)?.OffenseSlots.Values ?? []).Select(place => new BattleTestSlotItem(place))];
        rootSlots.AddChildren([.. rows]);
    }
}

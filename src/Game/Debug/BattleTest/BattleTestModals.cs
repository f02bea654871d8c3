/*
 * Lets a tester choose the two sides of a test battle and turns the choice into battle data. The
 * base class builds the panel and saves when it closes; the constructors of the two sides read the
 * saved values back. LoadOffenseSquad and LoadDefenses run once the battle data exists, check
 * typed entries through BattleTestEntry, write the good ones to the battle and hand a message
 * about the others to the reject callback. The attackers are read from the rows on screen, a
 * custom defence from the squad in the preferences.
 */
namespace Kelvarn.Debug;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>One side of a test battle. It keeps what it is set to when it is closed.</summary>
public abstract class BattleTestModal : Element
{
    /// <summary>
    /// Runs before the constructor bodies of the derived classes, so nothing here may call Save,
    /// which needs the fields they set. The parts stand in the panel in the order in which they are
    /// passed.
    /// </summary>
    protected BattleTestModal(string title, params Component[] parts)
    {
        (Place, Active) = (Place.Fill, false);
        Object.Add(new Image { Colour = Colour.Black.Fade(0.6f) });
        Object.Add(new InputNavigator());
        Object.Add(new VerticalLayout { Padding = new Edges(24, 40), Align = Anchor.Center });
        AddChildren(new Panel
        {
            Title = title,
            Close = Close,
            Children = [new Scroller { Children = [new VerticalLayout { Spacing = 8, Children = parts }] }],
        });
    }

    public void Open() => Active = true;

    public void Close()
    {
        // The one place that calls Save. What is typed reaches the preferences when the panel
        // closes, and LoadCustomDefense relies on that.
        Save();
        Active = false;
    }

    protected static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>
    /// The caller must have created the battle data before, as OnStartBattleTest does; the
    /// exclamation mark checks nothing at run time.
    /// </summary>
    protected static BattleData Battle => BattleSystem.Instance.CurrentBattleData!;

    protected abstract void Save();
}

/// <summary>Who attacks.</summary>
public sealed class BattleTestSelectOffenseModal : BattleTestModal
{
    public const string LastSquadSelectPrefsKey = "battle_test_last_offense_squad_selected";

    readonly BattleTestSlotContainer slotContainer;

    public BattleTestSelectOffenseModal() : this(new BattleTestSlotContainer()) { }

    /// <summary>
    /// The container is made by the public constructor and passed in, because the base constructor
    /// needs it as a part and this class has to keep the same one in its field.
    /// </summary>
    BattleTestSelectOffenseModal(BattleTestSlotContainer slots) : base("Attackers", slots)
    {
        slotContainer = slots;
        slots.Load(BattleTestSquadData.GetSquad(LastSquadSelectPrefsKey));
    }

    /// <summary>Brings those who are typed in to the battle, and tells why the others can't come.</summary>
    public void LoadOffenseSquad(Action<string> reject)
    {
        // Both dictionaries are keyed by the name of the place and filled together, so each unit
        // that goes to LineUp.Place has its place there too.
        var army = new Dictionary<string, BattleArenaSlot>();
        var places = new Dictionary<string, PlatoonSlot>();
        foreach (var row in slotContainer.BattleTestSlotItems)
        {
            var (place, entry) = (row.Slot, row.TroopKey);
            // The checks grow stricter step by step. "abc" has no underscore and is refused here,
            // "abc_1" has two parts and fails in Read, and "abc_1_1" gets as far as FindFault,
            // which asks the tables and the type of the place.
            if (!entry.Contains('_'))
            {
                // An empty place is nobody's fault.
                if (entry.Length > 0)
                    reject($"Invalid offense key {entry} for slot {place.Slot}");
            }
            else if (BattleTestEntry.Read(place.Slot, entry, row.TroopCount) is not { } unit)
            {
                reject($"Invalid offense format {entry} for the slot {place.Slot}. The expected value is Key_Level_Tier");
            }
            else if (BattleTestEntry.FindFault(Tables, place, unit, entry) is { } fault)
            {
                reject(fault);
            }
            else
            {
                army.Add(place.Slot, unit);
                places.Add(place.Slot, place);
            }
        }
        // Runs for an empty army as well, so the attacker's side is set in either case and
        // OnStartBattleTest can look at its counts.
        var squad = LineUp.Place(new ArmyRules(Tables), places, army, new Dictionary<string, float>());
        Battle.SetAttackerData(squad.Power, squad.Heroes, squad.Platoons, squad.Positions);
    }

    protected override void Save() => slotContainer.SaveCurrentSquad(LastSquadSelectPrefsKey);
}

/// <summary>Who defends: one of the computer's armies, or one of one's own.</summary>
public sealed class BattleTestSelectDefenseModal : BattleTestModal
{
    public const string LastDefenseArenaPrefsKey = "battle_test_last_arena_selected";
    public const string LastCustomDefensePrefsKey = "battle_test_last_custom_defense_selected";
    public const string LastEnemyAbilitiesPrefsKey = "battle_test_enemy_ability_enabled";
    public const string LastBuildingsPrefsKey = "battle_test_buildings_enabled";
    public const string CustomDefenseSquadKey = "custom";

    /// <summary>What stands behind an army of one's own.</summary>
    static readonly string[] customBuildings = ["CommandCenter_1", "Gate_1"];

    /// <summary>
    /// The computer's battles in the order of the table, then "custom" as the last. The dropdown
    /// holds an index into this list, so Options and SelectedDefense must both use it.
    /// </summary>
    readonly IReadOnlyList<string> defences = [.. Tables.Battles.Keys, CustomDefenseSquadKey];
    readonly Choice defenseDropdown;
    readonly KelvToggle abilityToogle;
    readonly KelvToggle buildingToggle;
    readonly BattleTestSlotContainer customContainer;

    public BattleTestSelectDefenseModal() : this(
        new Choice { Name = "Defence" },
        new KelvToggle("Enemies use their abilities") { Name = "Abilities" },
        new KelvToggle("Buildings stand behind them") { Name = "Buildings" },
        new BattleTestSlotContainer())
    {
    }

    BattleTestSelectDefenseModal(Choice defence, KelvToggle abilities, KelvToggle buildings, BattleTestSlotContainer custom)
        : base("Defenders", defence, abilities, buildings, custom)
    {
        (defenseDropdown, abilityToogle, buildingToggle, customContainer) = (defence, abilities, buildings, custom);
        custom.Load(BattleTestSquadData.GetSquad(LastCustomDefensePrefsKey));
        defence.Options = defences;
        defence.Chosen = _ => OnSelectDefense();
        defence.Value = defences.ToList().IndexOf(Preferences.Current.GetString(LastDefenseArenaPrefsKey, ""));
        // Called directly, so that the custom rows are shown or hidden for the restored choice
        // without relying on the assignment above to raise Chosen.
        OnSelectDefense();
        abilities.Show(Preferences.Current.GetInt(LastEnemyAbilitiesPrefsKey) == 1);
        // With nothing kept the default of 1 switches the buildings on.
        buildings.Show(Preferences.Current.GetInt(LastBuildingsPrefsKey, 1) == 1);
    }

    public bool EnableEnemyAbility => abilityToogle.IsOn;

    public bool HasBuildings => buildingToggle.IsOn;

    string SelectedDefense => defences[defenseDropdown.Value];

    /// <summary>
    /// A battle of the computer brings its own arena. "custom" isn't looked up with success, so the
    /// arena picked in the container counts.
    /// </summary>
    public string GetArenaId() => Tables.Battles.Find(SelectedDefense)?.Arena ?? customContainer.BattleTestArena;

    public void LoadDefenses(Action<string> reject)
    {
        // The same lookup as in GetArenaId, so that the arena and its defenders come from the same
        // source.
        if (Tables.Battles.Find(SelectedDefense) is { } defence)
            Battle.SetDefenderData(defence.DefenseBuildings, defence.DefenseSlots, defence.DefenseBonuses);
        else
            LoadCustomDefense(reject);
    }

    protected override void Save()
    {
        // Keeps the name and not the index, since an index could point to another battle once the
        // table changes.
        Preferences.Current.SetString(LastDefenseArenaPrefsKey, SelectedDefense);
        Preferences.Current.SetInt(LastEnemyAbilitiesPrefsKey, EnableEnemyAbility ? 1 : 0);
        Preferences.Current.SetInt(LastBuildingsPrefsKey, HasBuildings ? 1 : 0);
        customContainer.SaveCurrentSquad(LastCustomDefensePrefsKey);
    }

    void OnSelectDefense() => customContainer.Active = SelectedDefense == CustomDefenseSquadKey;

    /// <summary>The army is the one that was kept when the panel was closed.</summary>
    void LoadCustomDefense(Action<string> reject)
    {
        if (Tables.BattleArenas.Find(customContainer.BattleTestArena) is not { } arena)
            return;
        // Zip pairs the arena's building places, in their order, with customBuildings and stops at
        // the shorter of the two: of three places the third stays empty, and with one place the
        // gate is left out. LevelKey.Split supplies the name and the level of each.
        var buildings = arena.DefenseBuildingSlots.Keys.Zip(customBuildings.Select(LevelKey.Split)).ToDictionary(
            each => each.First, each => new BattleArenaSlot(each.First, each.Second.Name, each.Second.Level));
        var army = new Dictionary<string, BattleArenaSlot>();
        // A squad that is missing or can't be read becomes an empty collection, so no place is
        // filled and nothing is rejected.
        var kept = BattleTestSquadData.GetSquad(LastCustomDefensePrefsKey)?.GetSquadSlots() ?? [];
        // Goes by the places of the arena, not by the kept rows: a row whose place isn't among the
        // defence places is passed over without a message.
        foreach (var (slot, place) in arena.DefenseSlots)
        {
            if (kept.GetValueOrDefault(slot) is not { UnitKey.Length: > 0 } typed)
                continue;
            // A wrong format and a fault found in the tables lead to the same message. The text
            // from FindFault speaks of the offense, so it is dropped here.
            if (BattleTestEntry.Read(slot, typed.UnitKey, typed.Count) is { } unit
                && BattleTestEntry.FindFault(Tables, place, unit, typed.UnitKey) is null)
                army.Add(slot, unit);
            else
                reject($"Invalid defense key {typed.UnitKey} for the slot {slot}");
        }
        Battle.SetDefenderData(buildings, army, new Dictionary<string, float>());
    }
}

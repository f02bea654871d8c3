/*
 * Checks how rows of special abilities turn into typed data. The type of a row chooses the kind of
 * data, and a row that yields none is kept with null Data.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public class AbilityTests
{
    /// <summary>
    /// Reads the kinds from the fields of SpecialAbilityType by reflection, so a new constant there
    /// is tested without a change here. GetValue(null) works only for static fields.
    /// </summary>
    public static TheoryData<string> Kinds =>
        [.. typeof(SpecialAbilityType).GetFields().Select(kind => (string)kind.GetValue(null)!)];

    [Theory, MemberData(nameof(Kinds))]
    public void Every_kind_of_ability_has_its_numbers(string kind)
    {
        var tables = Loaded(("specialAbilities", Map(("fury", Map(("type", kind), ("data", Map()))))));

        var ability = tables.SpecialAbilities.Get("fury");

        Assert.Equal(("fury", kind), (ability?.Data?.AbilityKey, ability?.Data?.AbilityType));
    }

    [Fact]
    public void A_row_without_numbers_stays_and_does_nothing()
    {
        var abilities = Loaded(("specialAbilities", Map(
            ("unknown", Map(("type", "Lockdown"), ("data", Map()))),
            ("empty", Map(("type", "lockdown"), ("effects", new[] { "Attack", "Buffs" })))))).SpecialAbilities;

        // The first row has data but its type is spelt with a capital; the second has no data at
        // all.
        Assert.All(abilities.Values, ability => Assert.Null(ability.Data));
        Assert.Equal([0, 2], abilities.Values.Select(ability => ability.Effects.Count));
    }

    [Fact]
    public void Mines_lie_where_the_row_lists_them()
    {
        var data = Map(("horizontal_position_b", 12), ("damage_radius", 3), ("horizontal_position_a", 4.5));
        var tables = Loaded(("specialAbilities", Map(("mines", Map(("type", "trap_ability"), ("data", data))))));

        var mines = tables.SpecialAbilities.Get("mines")!.Data;

        // Position b stands before a in the row, so 12 comes before 4.5: the row's order counts,
        // not the names.
        Assert.Equal([12, 4.5f], Assert.IsType<TrapSpecialAbilityData>(mines).HorizontalPositions);
    }
}

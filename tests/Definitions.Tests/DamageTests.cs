/*
 * Checks the numbers shown over units, the factors between classes, and the buffs that change a
 * value or a price. Rows here are often incomplete, misspelt or doubled on purpose, because the
 * tests are about which rows count. The price test is the widest: it joins buffs, their types and
 * the config in one call to BuffRules.Apply.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public class DamageTests
{
    /// <summary>
    /// Healing comes before all else, then boosted, then ability. Critical only picks the variant,
    /// so with all but healing set the look is CriticalBoosted.
    /// </summary>
    [Theory]
    [InlineData("Heal", true, true, true, true)]
    [InlineData("Boosted", false, true, true, false)]
    [InlineData("CriticalBoosted", false, true, true, true)]
    [InlineData("CriticalAbility", false, false, true, true)]
    [InlineData("Ability", false, false, true, false)]
    [InlineData("Critical", false, false, false, true)]
    [InlineData("Simple", true, false, false, false)]
    public void A_number_over_a_unit_looks_like_what_happened(
        string look, bool heal, bool boosted, bool ability, bool critical)
    {
        // Only the expected look is in the table, so any other choice finds no row and the test
        // fails.
        var tables = Loaded(("damage_effects", Map((look, Map(("Suffix", "!"))))));

        var effect = DamageEffectDefinition.GetDamageType(tables, heal, boosted, ability, critical);

        // Halves round to the even neighbour: 2.5 gives 2, but 3.5 gives 4.
        Assert.Equal(["2!", "4!", "-2!"], new[] { 2.5f, 3.5f, -2.5f }.Select(effect!.GetDamageString));
    }

    [Fact]
    public void A_class_lists_its_factors_up_to_the_first_gap()
    {
        var tables = Loaded(("rps_types", Map(
            ("tank", Map(
                ("Attack_Type_1", "infantry"), ("Attack_Value_1", 1.5),
                ("Attack_Type_3", "air"), ("Attack_Value_3", 2))),
            ("air", Map(("Attack_Type_1", "tank"))))));

        var modifiers = RPSTypeDefinition.GetRPSModifiers(tables.RPSTypes);

        // There is no second type, so the third is not read, though it is filled in.
        Assert.Equal(["infantry"], modifiers["tank"].Keys);
        // "air" names a type without a value, which gives a factor of 0.
        Assert.Equal((1.5f, 0), (modifiers["tank"]["infantry"], modifiers["air"]["tank"]));
        // The same type twice in one row throws instead of letting the later value win.
        Assert.Throws<ArgumentException>(() => Loaded(("rps_types", Map()))
            .RPSTypes.Load(Package(("rps_types", Map(("twice", Map(("Attack_Type_1", "air"), ("Attack_Type_2", "air")))))), new Tables()));
    }

    [Fact]
    public void A_buff_changes_several_values()
    {
        var buffs = Loaded(("buffs", Map(
            ("1", Map(("Buff_Id", "rage"), ("Target_Field", "Damage"), ("Target_Buff", "Ally"))),
            ("2", Map(("Buff_Id", "calm"))),
            ("3", Map(("Buff_Id", "rage"), ("Target_Field", "Speed"), ("Target_Buff", "ally")))))).Buffs;

        // Both rows share the id "rage". Only the exact spelling "Ally" counts as an ally, so
        // "ally" gives false.
        Assert.Equal(
            [("Damage", true), ("Speed", false)],
            buffs.GetBuffsDefinitionsByType("rage").Select(buff => (buff.TargetField, buff.IsAlly)));
        Assert.Empty(buffs.GetBuffsDefinitionsByType("unheard of"));
    }

    /// <summary>
    /// "odd" has an unknown type and changes nothing. Multiplying 0.5 by 1.5 would give 75, so the
    /// 100 for cheaper with dearer shows that the two cancel out. "twice" matches by "tank" and by
    /// "all", so 5 counts as 10. The rows of "others" each miss by target, side or field.
    /// </summary>
    [Theory]
    [InlineData("", 100)]
    [InlineData("unheard_of:5", 100)]
    [InlineData("odd:5", 100)]
    [InlineData("cheaper:10", 50)]
    [InlineData("dearer:10", 150)]
    [InlineData("odd:5 dearer:10", 150)]
    // Each of the two would give the whole price.
    [InlineData("cheaper:10 dearer:10", 100)]
    [InlineData("share:20", 50)]
    // It is listed twice for this price.
    [InlineData("twice:5", 150)]
    [InlineData("others:10", 100)]
    public void Buffs_change_a_price(string buffs, float expected)
    {
        var tables = Loaded(
            ("buffs", Map(
                ("1", Buff("cheaper", "all")), ("2", Buff("dearer", "tank")),
                ("3", Buff("odd", "tank")), ("4", Buff("share", "tank")),
                ("5", Buff("twice", "tank")), ("6", Buff("twice", "all")),
                ("7", Buff("others", "plane")), ("8", Buff("others", "tank", side: "Enemy")),
                ("9", Buff("others", "tank", field: "Speed")))),
            ("buffs_types", Map(
                ("cheaper", Map(("Type", "Efficiency"))), ("dearer", Map(("Type", "Percent Increase"))),
                ("odd", Map(("Type", "Magic"))), ("share", Map(("Type", "Capped Stat"))),
                ("twice", Map(("Type", "Percent Increase"))), ("others", Map(("Type", "Percent Increase"))))));
        tables.GameConfig.Add(GameConfigKey.base_efficiency, 10f);
        tables.GameConfig.Add(GameConfigKey.stat_efficiency, 20f);
        // Turns "odd:5 dearer:10" into totals by buff id; an empty text gives no totals.
        var totals = buffs.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(buff => buff.Split(':'))
            .ToDictionary(buff => buff[0], buff => int.Parse(buff[1]));

        Assert.Equal(expected, BuffRules.Apply(tables, totals, "Unit", "Cost", "tank", 100, isAlly: true));
    }

    /// <summary>
    /// The defaults match what the test asks Apply for, so a row departs from it only in what it
    /// names.
    /// </summary>
    static object Buff(string id, string target, string field = "Cost", string side = "Ally") => Map(
        ("Buff_Id", id), ("Target_Def", "Unit"), ("Target_Field", field), ("Target_Id", target), ("Target_Buff", side));
}

/*
 * Fixes the rules for turning names, keys and enum members into text and back, along with Roman
 * numerals, globs and digests. The tests don't depend on each other and are mostly tables of input
 * and expected output. Several use Trip, a small enum whose first member, being zero, is also what
 * a failed reading gives.
 */
namespace Kelvarn.Tests;

using System.Globalization;
using Miravoll.Utility;
using Quorvel;

public class StringUtilityTests
{
    /// <summary>
    /// Each capital begins a word in a key, so HQ becomes h_q, while a title keeps a run of
    /// capitals together. Digits are split off only in the title.
    /// </summary>
    [Theory]
    [InlineData("ConvoyState", "convoy_state", "Convoy State")]
    [InlineData("HQLevel", "h_q_level", "HQ Level")]
    [InlineData("Level10", "level10", "Level 10")]
    public void Names_turn_into_keys_and_titles(string name, string key, string title)
    {
        Assert.Equal(key, StringUtility.CamelToUnderscoreCase(name));
        Assert.Equal(title, StringUtility.ToTitleCase(name));
    }

    // A Turkish small i has no dot when it comes from a capital one.
    [Theory]
    [InlineData("en-US")]
    [InlineData("tr-TR")]
    public void Keys_are_the_same_in_every_language(string culture)
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo(culture);
        try
        {
            Assert.Equal("in_transit", StringUtility.EnumToAtom(Trip.InTransit));
            Assert.Equal(Trip.InTransit, StringUtility.AtomToEnum<Trip>("in_transit"));
        }
        finally
        {
            // The culture would otherwise stay changed for whatever runs on this thread later.
            CultureInfo.CurrentCulture = before;
        }
    }

    /// <summary>
    /// The key is cut at its last underscore, so a_b_3 is a_b and 3. A number beyond int's range
    /// still makes a key, but its level is 0. Without digits at the end there is no key.
    /// </summary>
    [Theory]
    [InlineData("tank_factory_12", true, "tank_factory", 12)]
    [InlineData("a_b_3", true, "a_b", 3)]
    [InlineData("3_7", true, "3", 7)]
    [InlineData("hq_99999999999", true, "hq", 0)]
    [InlineData("hq", false, "", 0)]
    [InlineData("abc_", false, "", 0)]
    [InlineData("_", false, "", 0)]
    public void A_definition_key_ends_with_its_level(string key, bool isOne, string name, int level)
    {
        Assert.Equal(isOne, StringUtility.TrySplitKey(key, out var foundName, out var foundLevel));
        Assert.Equal((name, level), (foundName, foundLevel));
    }

    /// <summary>
    /// Both numbers have to be good: with 12_x the lane is 0 as well, not 12.
    /// </summary>
    [Theory]
    [InlineData("12_34", true, 12, 34)]
    [InlineData("12_x", false, 0, 0)]
    public void A_slot_key_is_lane_and_slot(string key, bool isOne, int lane, int slot)
    {
        Assert.Equal(isOne, StringUtility.TrySplitSlotKey(key, out var foundLane, out var foundSlot));
        Assert.Equal((lane, slot), (foundLane, foundSlot));
    }

    /// <summary>
    /// ParseEnum takes any case and also numbers, so 1 is InTransit, and falls back to Waiting.
    /// TryParseEnum takes only the exact name and leaves Waiting when it says no.
    /// </summary>
    [Theory]
    [InlineData("InTransit", Trip.InTransit, true)]
    [InlineData("intransit", Trip.InTransit, false)]
    [InlineData("1", Trip.InTransit, false)]
    [InlineData("Lost", Trip.Waiting, false)]
    [InlineData("", Trip.Waiting, false)]
    [InlineData(null, Trip.Waiting, false)]
    public void Names_of_members_are_read_leniently_or_exactly(string? name, Trip lenient, bool isExact)
    {
        Assert.Equal(lenient, StringUtility.ParseEnum<Trip>(name));
        Assert.Equal(isExact, StringUtility.TryParseEnum<Trip>(name, out var exact));
        Assert.Equal(isExact ? lenient : Trip.Waiting, exact);
    }

    [Fact]
    public void An_unknown_atom_is_an_error_and_a_missing_one_is_zero()
    {
        Assert.Throws<ArgumentException>(() => StringUtility.AtomToEnum<Trip>("lost"));
        Assert.Equal(Error.NONE, StringUtility.AtomToEnum<Error>(null));
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(3999, "MMMCMXCIX")]
    public void Roman_numerals(int number, string numeral) => Assert.Equal(numeral, NumeralUtility.ToRoman(number));

    /// <summary>
    /// These are the first numbers beyond either end of the range from 0 to 3999.
    /// </summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(4000)]
    public void The_Romans_had_no_word_for_it(int number) =>
        Assert.Throws<ArgumentOutOfRangeException>(() => NumeralUtility.ToRoman(number));

    /// <summary>
    /// A question mark asks for exactly one character, so ac fails. A dot is only a dot, not any
    /// character as in a regex.
    /// </summary>
    [Theory]
    [InlineData("a?c*", "abcdef", true)]
    [InlineData("a?c*", "ac", false)]
    [InlineData("*.Editor.*", "Kelvarn.Editor.Map", true)]
    [InlineData("*.Editor.*", "KelvarnXEditorXMap", false)]
    public void Globs_match_whole_names(string glob, string name, bool matches) =>
        Assert.Equal(matches, RegexUtility.FromGlob(glob).IsMatch(name));

    [Fact]
    public void A_digest_is_in_capitals_and_knows_only_plain_letters()
    {
        Assert.Equal("900150983CD24FB0D6963F7D28E17F72", HashUtility.GetMD5Hash("abc"));
        // The letter é isn't in ASCII and is encoded as a question mark, so both digests are
        // equal.
        Assert.Equal(HashUtility.GetMD5Hash("?"), HashUtility.GetMD5Hash("é"));
    }

    public enum Trip
    {
        Waiting,
        InTransit,
    }
}

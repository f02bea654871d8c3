/*
 * Checks how a tuning table loads from a serialised map and how its rows answer typed questions.
 * Load packs one asset in memory and fills the table, which is then asked by key. One row is
 * loaded once and shared by the class, while the other tests build their own tables.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public class TableTests
{
    static readonly Row row = Load(
        new Table<Holder>("rows", "GetRow", row => new Holder(row)),
        "rows",
        Map(("row", Map(("text", "5"), ("five", 5), ("real", -2.9), ("long", 3_000_000_000), ("yes", true), ("nil", null)))))
        .Find("row")!.Row;

    [Fact]
    public void A_field_reads_as_what_is_asked_for_or_as_the_default()
    {
        // The text "5" isn't parsed, and 3,000,000,000 doesn't fit an int, so both give the
        // default 7.
        Assert.Equal((7, 7, 7, 7), (row.Int("absent", 7), row.Int("nil", 7), row.Int("text", 7), row.Int("long", 7)));
        // -2.9 is cut towards zero.
        Assert.Equal((-2, 3_000_000_000, 5f, -2.9), (row.Int("real"), row.Long("long"), row.Float("five"), row.Double("real")));
        Assert.Equal(("", "", "5"), (row.Text("absent"), row.Text("nil"), row.Text("five")));
        Assert.Equal((true, false, true), (row.Flag("yes"), row.Flag("nil"), row.Flag("absent", true)));
        Assert.Throws<InvalidCastException>(() => row.Flag("five"));
    }

    [Fact]
    public void A_missing_row_is_one_warning()
    {
        using var log = Log.Capture();
        var tips = Load(new Tables().Tips, "tips", Map(("first", Map(("Type", "troops")))));

        Assert.Equal("troops", tips.Get("first")!.Type);
        Assert.Null(tips.Find("second"));
        // Find is silent and Get warns, so the one line in the log is Get's.
        Assert.Null(tips.Get("second"));
        Assert.Equal("[GetTipDefinition]Could not get definition, key=second", Assert.Single(log.Lines).Message);
    }

    [Fact]
    public void A_table_keeps_the_rows_before_a_broken_one()
    {
        var tips = new Tables().Tips;
        var rows = Map(("good", Map()), ("broken", 5), ("late", Map()));
        Assert.Throws<InvalidDataException>(() => Load(tips, "tips", rows));
        // The number 5 is no map: loading stops there and "late" is not reached.
        Assert.Equal(["good"], tips.Keys);
        Assert.Throws<FileNotFoundException>(() => new Tables().Tips.Load(Package(), new Tables()));
        Assert.Empty(Load(new Tables().Tips, "tips", new[] { 1, 2 }));
    }

    sealed record Holder(Row Row);
}

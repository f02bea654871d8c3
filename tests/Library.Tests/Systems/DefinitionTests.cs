/*
 * Loads definition tables from an asset bundle and checks what the definition system gives out
 * after each load. Tables are stored by record type, so a successful load of Unit replaces the
 * former table as a whole, while a failed one leaves it standing. The asset system is set up with
 * its driver before the definition system, which reads its tables through it.
 */
namespace Kelvarn.Tests;

using XKCore;

public sealed class DefinitionTests : ArtGame
{
    static readonly TuningDefinitionType units = new("Units");

    readonly DefinitionSystem system;

    public DefinitionTests()
    {
        Init(new AssetSystem()).SetDriver(new AssetSystemDriverDefault());
        system = Init(new DefinitionSystem());
    }

    [Fact]
    public void A_table_is_found_by_the_kind_of_its_records_and_a_later_one_takes_its_place()
    {
        using var log = Log.Capture();
        Start(Packages(Bundle(
            "Tables/Units/all",
            null,
            ("first", """{"DefinitionList":[{"Key":"tank","Cost":5},{"Key":"scout","Cost":2}]}"""),
            ("second", """{"DefinitionList":[{"Key":"tank","Cost":7}]}"""),
            ("twice", """{"DefinitionList":[{"Key":"tank"},{"Key":"tank"}]}"""),
            ("broken", "{"),
            ("empty", """{"DefinitionList":[]}"""))));
        // Before the first load the list is null, which differs from the empty list that a loaded
        // but empty table gives at the end.
        Assert.Null(system.GetDefinitionList<Unit>());

        Assert.True(Load("first"));
        Assert.Equal(["tank", "scout"], system.GetDefinitionList<Unit>()!.Select(unit => unit.Key));
        Assert.Equal(2, system.GetDefinition<Unit>("scout")!.Cost);
        Assert.Null(system.GetDefinition<Unit>("plane"));

        Assert.True(Load("second"));
        // The second table has only the tank, so the scout is gone: tables are replaced, not
        // merged.
        Assert.Equal((7, 1), (system.GetDefinition<Unit>("tank")!.Cost, system.GetDefinitionList<Unit>()!.Count));
        // One repeats a key, one is not valid JSON and one is not in the bundle. All three report
        // false, and the tank still costs 7 afterwards.
        foreach (var unfit in new[] { "twice", "broken", "missing" })
            Assert.False(Load(unfit));
        Assert.Equal(7, system.GetDefinition<Unit>("tank")!.Cost);

        Assert.True(Load("empty"));
        Assert.Empty(system.GetDefinitionList<Unit>()!);
    }

    T Init<T>(T made) where T : Kelvarn.Engine.Component, IPersistSystem
    {
        Stage.Instantiate(() => made).InitSystem();
        return made;
    }

    /// <summary>
    /// Turns the callback into a return value: outcome stays null until the system answers, and
    /// frames are run until then.
    /// </summary>
    bool Load(string table)
    {
        bool? outcome = null;
        system.LoadDefinition<Unit, TuningDefinitionList<Unit>>(units, "Tables/Units/all", table, isThere => outcome = isThere);
        Until(() => outcome is not null);
        return outcome!.Value;
    }

    sealed class Unit : TuningDefinition
    {
        public int Cost { get; init; }
    }
}

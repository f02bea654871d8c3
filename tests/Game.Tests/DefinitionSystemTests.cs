namespace Kelvarn.Tests;

using Kelvarn.Systems;
using Quorvel;

public sealed class DefinitionSystemTests : GameFixture, IPackageStore
{
    // A header of 20 bytes stands before the table; the store has passed it already.
    readonly Dictionary<string, byte[]> assets = new() { ["tips"] = [0x81, 0xa3, .. "tip"u8, 0x80], ["gameconfig"] = [0x80] };
    readonly DefinitionSystem definitions;

    public DefinitionSystemTests()
    {
        Game.Set<IPackageStore>(this);
        definitions = Stage.Instantiate(() => new DefinitionSystem());
    }

    [Fact]
    public void A_load_reports_every_table_in_order_even_when_some_fail()
    {
        using var log = Log.Capture();
        var reports = new List<(string Task, int Done, int Total, Error Result)>();
        definitions.LoadDefinitions((task, done, total, result) => reports.Add((task, done, total, result)));
        definitions.LoadDefinitions((task, done, total, result) =>
            Assert.Equal(("", total, Error.REJECTED), (task, done, result)));
        FramesUntil(() => reports.Count > 0 && reports[^1].Done == reports[^1].Total);

        Assert.Equal("Countries", reports[0].Task);
        Assert.Equal(Enumerable.Range(1, reports.Count), reports.Select(report => report.Done));
        // Without maps there is nothing to read for each of them.
        Assert.Equal(["Map Static Spawns", "Tips"], reports.Where(report => report.Result == Error.NONE).Select(report => report.Task));
        Assert.All(reports, report => Assert.True(report.Result is Error.NONE or Error.INVALID_DATA));
        Assert.NotNull(definitions.GetTipDefinition("tip"));
    }

    [Fact]
    public void Tables_are_replaced_as_a_whole_and_keep_the_settings()
    {
        using var log = Log.Capture();
        Error? result = null;
        definitions.LoadGameConfig(error => result = error);
        FramesUntil(() => result is not null);
        Assert.Equal(Error.NONE, result);
        var before = definitions.Tables;

        var isLoaded = false;
        definitions.LoadDefinitions((_, done, total, _) => isLoaded = done == total);
        FramesUntil(() => isLoaded);
        Assert.NotSame(before, definitions.Tables);
        Assert.Same(before.GameConfig, definitions.Tables.GameConfig);

        assets.Remove("gameconfig");
        result = null;
        definitions.LoadGameConfig(error => result = error);
        FramesUntil(() => result is not null);
        Assert.Equal(Error.SCRIPT_EXCEPTION, result);
        Assert.Same(before.GameConfig, definitions.Tables.GameConfig);
    }

    void IPackageStore.SyncPackageManifestAndAssets(string package, ReqDel onLoad, ReqProgressDel? onProgress) =>
        onLoad(Error.NONE);

    Stream? IPackageStore.ReadStream(string packageName, string assetName, int platformFlag) =>
        assets.TryGetValue(assetName, out var content) ? new MemoryStream(content) : null;

    void FramesUntil(Func<bool> isDone)
    {
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Frames(1);
            return isDone();
        }, TimeSpan.FromMinutes(2)));
    }
}

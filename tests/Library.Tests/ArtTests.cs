/*
 * Tests how the asset system loads from bundles, lets them go when memory is low, and answers when
 * something is missing. The constructor starts the system and gives it a driver whose fallback
 * prefab is named Fallback. Each test publishes packages through the base class and loads from
 * them, mostly through Find, which waits until the callback has answered.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using XKCore;
using XKUtility;

public sealed class ArtTests : ArtGame
{
    readonly AssetSystem system;

    public ArtTests()
    {
        // How much the machine has left is no matter of these tests.
        Game.Set(new MemoryWatch(() => false));
        system = Stage.Instantiate(() => new AssetSystem());
        system.InitSystem();
        system.SetDriver(new Driver());
    }

    [Fact]
    public void Bundles_close_when_memory_is_low_though_nobody_hands_anything_back()
    {
        using var log = Log.Capture();
        Start(Packages(Bundle("Units/scout", ["Units/wheels"], ("own", "blue")), Bundle("Units/wheels")));
        Assert.Equal("blue", Find("own"));
        var loader = system.Object.Find<CMSLoader>()!;
        // One asset was asked for, but Units/scout names Units/wheels as needed, so two bundles
        // are open.
        Assert.Equal(2, loader.GetLoadedCMSBundlesDebugData().Count);
        _ = Fetched;

        MemoryWatch.Current.Low.Raise(MemoryWatch.Current);
        Assert.Empty(loader.GetLoadedCMSBundlesDebugData());
        Assert.Equal("blue", Find("own"));
        // The closed bundle was opened again for the second Find without being fetched anew.
        Assert.Empty(Fetched);

        Publish(Packages(Bundle("Units/scout", null, ("own", "green"))));
        // A newly published package is asked for under the same names, and after the refresh the
        // value must be green instead of the blue that was loaded before.
        system.RefreshAssets();
        Assert.Equal("green", Find("own"));
    }

    [Fact]
    public void What_is_missing_is_told_to_the_driver_or_replaced_by_what_he_has()
    {
        using var log = Log.Capture();
        Start(Packages(Bundle("Units/scout", null, ("own", "blue"))));
        List<string> answers = [];
        // The name "own" is given twice and "enemy" is in no bundle. One answer comes for all
        // names, marked incomplete, with null for what is missing and the found value still in it.
        system.LoadAssets<string>("Units/scout", ["own", "own", "enemy"], (isComplete, found) =>
            answers.Add($"{isComplete} {found["own"]} {found["enemy"] ?? "-"}"));
        Until(() => answers.Count > 0);
        Assert.Equal(["False blue -"], answers);
        Assert.Contains(
            log.Lines, line => line.Message.StartsWith("[AssetSystem] Unable to fulfill asset: Units/scout requirements", StringComparison.Ordinal));

        Assets.Current.Register("Fallback", () => new Particles());
        Template? model = null;
        AssetUtility.LoadModelOrDefault(new AssetPath("Units", "body"), "tank", found => model = found);
        Until(() => model is not null);
        Assert.Equal("Fallback", model!.Name);
    }

    string? Find(string name)
    {
        List<string?> answers = [];
        system.LoadAsset<string>("Units/scout", name, answers.Add);
        // A null answer is added too, so a missing asset ends the wait as well.
        Until(() => answers.Count > 0);
        return Assert.Single(answers);
    }

    sealed class Driver : AssetSystemDriverDefault
    {
        public override string GetDefaultFallbackPrefab() => "Fallback";
    }
}

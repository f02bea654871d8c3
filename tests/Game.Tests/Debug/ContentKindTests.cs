namespace Kelvarn.Tests;

using Kelvarn.Debug;
using Kelvarn.Definitions;

public sealed class ContentKindTests : ArtGame
{
    const string Outline = "M0 0L9 9L0 9Z";

    [Fact]
    public void Whatever_is_packed_is_listed_and_each_look_of_it_is_read()
    {
        using var log = Log.Capture();
        Start(Packages(
            Bundle("Sprites/Factions/north", null, ("image_0", Outline), ("image_1", "no picture")),
            Bundle("Sprites/Factions/south", null, ("image_1", Outline)),
            Bundle("Units/raider", null, ("Unit_Prefab_0", "no model")),
            Bundle("Units/gunner")));
        string[] packages = ["sprites-factions", "units-raider", "units-gunner", "audio-sfx"];
        var packed = new AssetGroupsManifest("all",
            [new AssetGroupMeta("all", [.. packages.Select(name => new PackageMeta(name, []))], AssetGroupExportOptions.None)]);
        var kinds = ContentKind.In(packed);
        Assert.Equal(["Units", "Factions"], kinds.Select(kind => kind.Name));

        Assert.Equal(["gunner", "raider"], Await<IReadOnlyList<string>>(kinds[0].ReadKeys));
        Assert.Equal(["Unit_Prefab_0"], Await<ContentCheck>(done => kinds[0].Check("raider", done)).Broken);
        Assert.Equal(["image_1"], Await<ContentCheck>(done => kinds[1].Check("north", done)).Broken);
        var south = Await<ContentCheck>(done => kinds[1].Check("south", done));
        Assert.Equal(["image_1"], south.Looks);
        Assert.Empty(south.Broken);
        Assert.NotEmpty(Await<ContentCheck>(done => kinds[1].Check("west", done)).Broken);
    }

    T Await<T>(Action<Action<T>> ask) where T : class
    {
        T? answer = null;
        ask(given => answer = given);
        Until(() => answer is not null);
        return answer!;
    }
}

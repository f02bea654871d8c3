/*
 * Asks the helpers for pictures, models, sounds and effects by kind and key. A picture is asked
 * for with a number that stands for the place where it is shown; a returned id says that loading
 * began, and the default id says that it was not needed. Most tests go by these ids and by the
 * answers gathered in one list, which arrive over later frames.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>What is asked for by kind and key, of the content that came with the program.</summary>
public sealed class KindTests : GameFixture
{
    /// <summary>
    /// What a helper returns when it starts no load.
    /// </summary>
    static readonly AssetId none = AssetUtility.defaultAssetId;

    /// <summary>
    /// Takes the answers in the order in which they come; null stands for an answer without a
    /// picture.
    /// </summary>
    readonly List<Sprite?> shown = [];

    [Fact]
    public void A_picture_that_is_shown_already_is_not_loaded_again()
    {
        Assert.NotEqual(none, InventoryAsset.GetInventoryItemSprite("oil", 7, shown.Add));
        Assert.Equal(none, InventoryAsset.GetInventoryItemSprite("oil", 7, shown.Add));
        // Who asks for an item is told at once; most others hear nothing.
        Assert.Equal([null], shown);
        Assert.NotEqual(none, HintAsset.GetHintSprite("oil", 7, shown.Add));
        Assert.Equal(none, HintAsset.GetHintSprite("oil", 7, shown.Add));
        // Place 7 remembers what it was last asked to show. The hint has taken the item's place
        // there, so the item has to be loaded again.
        Assert.NotEqual(none, InventoryAsset.GetInventoryItemSprite("oil", 7, shown.Add));
        // Another place has its own record, even for the same picture.
        Assert.NotEqual(none, InventoryAsset.GetInventoryItemSprite("oil", 8, shown.Add));
        // Five answers: the null from the repeated request for the item, and a picture from each
        // of the four calls that began to load.
        Arrive(5);
        Assert.All(shown.Skip(1), Assert.NotNull);
        // Once its record is wiped, place 7 counts as empty and the same picture is loaded anew.
        AssetUtility.CleanAssetInventoryRecord(7);
        Assert.NotEqual(none, InventoryAsset.GetInventoryItemSprite("oil", 7, shown.Add));
    }

    [Fact]
    public void Whole_and_destroyed_are_two_pictures()
    {
        Assert.NotEqual(none, HeroAsset.GetHeroVehicleSprite("ride_anvil", 7, shown.Add, destroyed: false));
        // Same key and same place, so only the state differs. If it were not part of the
        // comparison, this call would start no load.
        Assert.NotEqual(none, HeroAsset.GetHeroVehicleSprite("ride_anvil", 7, shown.Add, destroyed: true));
        Arrive(2);
        Assert.NotSame(shown[0], shown[1]);
    }

    [Fact]
    public void A_picture_that_did_not_come_may_come_at_the_next_try()
    {
        using var log = Log.Capture();
        Assert.NotEqual(none, HintAsset.GetHintSprite("nothing", 7, shown.Add));
        Arrive(1);
        // The failed answer must have cleared the record of place 7, or the same request would be
        // taken for shown already.
        Assert.NotEqual(none, HintAsset.GetHintSprite("nothing", 7, shown.Add));
        // Asked while the second try for the missing picture is still under way, so that try fails
        // after place 7 has moved on to the oil.
        Assert.NotEqual(none, HintAsset.GetHintSprite("oil", 7, shown.Add));
        Arrive(3);
        // The late answer for the first is no reason to load the second again.
        Assert.Equal(none, HintAsset.GetHintSprite("oil", 7, shown.Add));
        Assert.Equal(none, HintAsset.GetHintSprite("", 8, shown.Add));
    }

    [Fact]
    public void Another_scene_loads_its_pictures_anew()
    {
        Assert.NotEqual(none, HintAsset.GetHintSprite("oil", 7, shown.Add));
        Frames(1);
        // Shows that the record outlasts a frame, so that it is the change of scene below that
        // drops it.
        Assert.Equal(none, HintAsset.GetHintSprite("oil", 7, shown.Add));
        Stage.Instantiate(() => new StateSystem()).LoadScene(SceneState.LOD2);
        Assert.NotEqual(none, HintAsset.GetHintSprite("oil", 7, shown.Add));
    }

    [Fact]
    public void Models_and_sounds_of_every_kind_of_answer_arrive()
    {
        // One for each answer awaited: building, truck, sound and unit. Each callback stores its
        // find and counts down in one step.
        var left = 4;
        Template? building = null, truck = null;
        AudioData? click = null;
        IReadOnlyDictionary<string, Template?> units = new Dictionary<string, Template?>();
        BuildingLOD1Asset.GetBuildingObject(
            "command_center_3", (found, template) => (building, left) = (found ? template : null, left - 1));
        ConvoyAsset.GetResourceConvoy("Truck_L1", (found, template) => (truck, left) = (found ? template : null, left - 1));
        SFXAsset.GetSFXAudioData("UI_Button_Click", sound => (click, left) = (sound, left - 1));
        // A unit takes two loads but gives one answer, with both templates by name.
        Assert.Equal(2, UnitAsset.GetSceneObject("soldier", (_, templates) => (units, left) = (templates, left - 1)).Count);
        Until(() => left == 0);
        Assert.IsType<ModelView>(building?.Make());
        Assert.IsType<ModelView>(truck?.Make());
        Assert.True(click?.AudioClips[0].Length > 0);
        Assert.All(UnitAsset.unitAssetNames, name => Assert.NotNull(units[name]));
    }

    [Fact]
    public void Effects_lie_by_the_kind_of_vehicle()
    {
        Assert.Equal("FX/VTOL_Explosions/big", ExplosionAsset.GetExplosionFXPath("big", "Flying"));
        // Artillery has one explosion for all, so the name asked for is dropped; flying vehicles
        // keep theirs.
        Assert.Equal("FX/Artillery_Explosions/Artillery", ExplosionAsset.GetExplosionFXPath("big", "Artillery"));
        Assert.Equal("FX/Tanks_Projectiles/Assault", ProjectileAsset.GetProjectileFXPath("Assault", "Tank"));
        // A truck shares the folder of the artillery.
        Assert.Equal("FX/Artillery_Projectiles/Assault", ProjectileAsset.GetProjectileFXPath("Assault", "Truck"));
        Assert.Equal("Models/Environments/LOD1_Desert", LOD1TerrainAsset.GetTerrainAssetPath("Desert"));
        // In names of bundles, capitals become small, and slashes and underscores become hyphens.
        // The package leaves out the last part of the path, except for units, where both names are
        // the same.
        Assert.Equal(("sprites-heroes-profile", "sprites-heroes-profile-hero-01"), Names("Sprites/Heroes_Profile/hero_01"));
        Assert.Equal(("units-tank-a", "units-tank-a"), Names("Units/tank_a"));

        static (string, string) Names(string path) => (BundleNames.PackageOf(path), BundleNames.BundleOf(path));
    }

    void Arrive(int count)
    {
        // Waits for at least the number and then demands exactly it, so a surplus answer in the
        // same frame fails instead of hanging the test.
        Until(() => shown.Count >= count);
        Assert.Equal(count, shown.Count);
    }
}

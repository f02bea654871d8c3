namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.UI;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>Who waits for what to be loaded, and how that looks.</summary>
public sealed class PreloadingTests : InterfaceFixture
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_scene_hears_once_that_its_part_is_ready_whichever_comes_first(bool isReadyFirst)
    {
        var part = new Part();
        Stage.Place(part.Object);
        var heard = 0;
        if (isReadyFirst)
            part.Finish();
        Frames(3);
        part.StartPreload(() => heard++);
        if (!isReadyFirst)
            part.Finish();
        Frames(3);
        Assert.Equal(1, heard);
    }

    [Fact]
    public void The_map_opens_when_all_its_sounds_have_come_or_failed()
    {
        using var log = Log.Capture();
        var audio = Stage.Instantiate(() => new AudioSystem());
        var map = Stage.Instantiate(() => new LOD2AssetsPreloadController());
        Assert.True(map.HasPreload);
        var isReady = false;
        map.StartPreload(() => isReady = true);
        Until(() => isReady);
        foreach (var sound in InterfaceSounds.OfMap.Concat(LOD2Map.sfxLOD2Defaults))
            audio.PlaySFX(sound);
        ButtonSFXController.PlayButtonSFX(ButtonSFXController.SoundType.ResearchComplete);
        Assert.DoesNotContain(log.Lines, line => line.Level >= LogLevel.Warning);
    }

    /// <summary>In a blink nothing needs to move; later, pictures fade in together.</summary>
    [Theory]
    [InlineData(0.04, 255)]
    [InlineData(0.2, 0)]
    public void Pictures_appear_together_when_the_last_one_has_come(double wait, int opacityAtOnce)
    {
        Image[] images = [new(), new()];
        var handler = new AsyncLoadHandler { Children = images };
        Show(handler);
        Assert.Same(handler, AsyncLoadHandler.GetAsyncLoadHandler(images[0].Object));
        foreach (var image in images)
        {
            handler.RegisterImageForFade(image);
            handler.AddPendingAsyncRequest(image.Object.Id);
            handler.AddPendingAsyncRequest(image.Object.Id);
        }
        Assert.True(handler.UILoadingObject!.Active);
        Frames(4, wait / 4);
        handler.OnAsyncRequestComplete(images[0].Object.Id);
        handler.OnAsyncRequestComplete(images[0].Object.Id);
        Assert.Equal(0, images[0].Colour.A);
        handler.OnAsyncRequestComplete(images[1].Object.Id);
        Assert.False(handler.UILoadingObject.Active);
        Assert.All(images, image => Assert.Equal(opacityAtOnce, image.Colour.A));
        Frames(10, 0.05);
        Assert.All(images, image => Assert.Equal(255, image.Colour.A));
    }

    /// <summary>Otherwise the screen would wait for an answer that never comes.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_picture_that_is_asked_for_twice_stays_and_holds_up_nobody(bool isSilentKind)
    {
        var image = new Image();
        var handler = new AsyncLoadHandler { Children = [image] };
        Show(handler);
        for (var time = 0; time < 2; time++)
        {
            image.Load(AssetLoadMethod.AsyncLoad, (id, show) => isSilentKind
                ? HintAsset.GetHintSprite("oil", id, show)
                : InventoryAsset.GetInventoryItemSprite("vip", id, show));
            Until(() => image.Sprite is not null);
            Assert.Equal(AsyncLoadHandler.AsyncLoadState.Loaded, handler.loadState);
        }
        // As a place that holds nothing for a while.
        image.Sprite = null;
        image.Load(AssetLoadMethod.AsyncLoad, (id, show) => isSilentKind
            ? HintAsset.GetHintSprite("oil", id, show)
            : InventoryAsset.GetInventoryItemSprite("vip", id, show));
        Until(() => image.Sprite is not null);
    }

    /// <summary>As when a list is scrolled fast: the answers come in any order.</summary>
    [Fact]
    public void A_picture_that_comes_late_does_not_replace_the_one_asked_for_after_it()
    {
        var image = new Image();
        var handler = new AsyncLoadHandler { Children = [image] };
        Show(handler);
        Sprite[] pictures = [new Icon("oil", "M0 0"), new Icon("steel", "M0 0")];
        List<Action<Sprite?>> answers = [];
        for (var i = 0; i < 2; i++)
        {
            image.Load(AssetLoadMethod.AsyncLoad, (_, show) =>
            {
                answers.Add(show);
                return AssetId.GenerateAssetId();
            });
        }
        // Whoever asks for the same once more waits with the others.
        image.Load(AssetLoadMethod.AsyncLoad, (_, _) => AssetUtility.defaultAssetId);
        Assert.Null(image.Sprite);
        answers[1](pictures[1]);
        answers[0](pictures[0]);
        Assert.Same(pictures[1], image.Sprite);
        Assert.Equal(AsyncLoadHandler.AsyncLoadState.Loaded, handler.loadState);
    }

    [Fact]
    public void A_part_without_a_screen_around_it_waits_for_nobody()
    {
        var part = new Image();
        Show(part);
        var preloader = GenericPreloaderUtility.GetGenericPreloaderOrDefault(part.Object);
        Assert.Same(preloader, GenericPreloaderUtility.GetGenericPreloaderOrDefault(part.Object));
        var screen = new Recorder();
        var loader = part.Object.Add(new GenericPreloader());
        loader.Link(screen);
        foreach (var method in Enum.GetValues<AssetLoadMethod>())
        {
            loader.GetLoadCallback<Sprite>(method, null, 5, _ => { });
            preloader.GetLoadCallback<Sprite>(method, null, 6, _ => { });
        }
        Assert.Equal(["preload 5", "async 5"], screen.Asked);
    }

    sealed class Part : SceneItem
    {
        public Part() => preload = Object.Add(new Preload());

        public void Finish() => CompletePreload();
    }

    sealed class Recorder : IGenericPreloader
    {
        public List<string> Asked { get; } = [];

        public UILoadState State => UILoadState.Started;

        public Action<T?> GetPreloadCallback<T>(int uniqueId, Action<T?> callback)
        {
            Asked.Add($"preload {uniqueId}");
            return callback;
        }

        public Action<T?> GetAsyncLoadCallback<T>(AsyncLoadHandler? handler, int uniqueId, Action<T?> callback)
        {
            Asked.Add($"async {uniqueId}");
            return callback;
        }
    }
}

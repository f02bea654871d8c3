namespace Kelvarn.Shell;

using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>The game's curtain, on which there is sometimes a hint to read.</summary>
public sealed class LoadingController : Curtain
{
    readonly AssetIdUtility loadedAssets = new();
    readonly Image hintImage;
    readonly Label hintTitle;
    readonly Label hintBody;
    readonly DebugDownloadProgressController progress;
    (Sprite Picture, string Title, string Body)? storedHint;

    public LoadingController() : this(
        new Image { Place = Place.Bottom, Position = new(0, 330), Size = new(96), KeepsProportions = true, Active = false },
        new Label("", TextKind.Value)
        {
            Place = Place.FillBottom,
            Position = new(0, 292),
            Size = new(-100, 30),
            Align = Anchor.Center,
            Colour = Palette.Amber,
        },
        new Label
        {
            Name = "hint",
            Place = Place.FillBottom,
            Position = new(0, 196),
            Size = new(-100, 90),
            Wraps = true,
            Align = Anchor.Top,
            IsQuiet = true,
        },
        new DebugDownloadProgressController
        {
            Place = Place.FillTop, Position = new(0, -40), Size = new(-80, 0), Active = DeveloperMenu.Instance.IsOffered,
        })
    {
    }

    LoadingController(Image image, Label title, Label body, DebugDownloadProgressController progress)
        : base("KELVARN", image, title, body, progress) =>
        (hintImage, hintTitle, hintBody, this.progress) = (image, title, body, progress);

    /// <summary>Whether the next curtain may show a hint.</summary>
    public bool ShouldShowHint { get; set; } = true;

    /// <summary>For developers: how far the next scene is, and what it still waits for.</summary>
    public void UpdateProgress(int current, int total, string data) => progress.UpdateProgress(current, total, data);

    /// <summary>Each hint is read once. The first curtain has none, as nobody has chosen one yet.</summary>
    protected override void Closed()
    {
        progress.Reset();
        if (!ShouldShowHint || storedHint is not { } hint)
            return;
        (hintImage.Sprite, hintTitle.Value, hintBody.Value) = hint;
        hintImage.Active = true;
        storedHint = null;
    }

    protected override void Opening()
    {
        hintTitle.Value = hintBody.Value = "";
        hintImage.Active = false;
        loadedAssets.UnLoadAssets();
        storedHint = null;
        PreloadHint();
    }

    protected override void Destroyed()
    {
        loadedAssets.UnLoadAssets();
        base.Destroyed();
    }

    void PreloadHint()
    {
        if (DefinitionSystem.GetRandomHintDefinition() is not { } hint)
            return;
        loadedAssets.Add(HintAsset.GetHintSprite(hint.Asset, hintImage.Object.Id, picture =>
        {
            if (picture is not null)
                storedHint = (picture, TextOf(hint.TitleLocalizationKey), TextOf(hint.BodyLocalizationKey));
        }));

        static string TextOf(string key) => key.Length == 0 ? "" : Localization.Get(key);
    }
}

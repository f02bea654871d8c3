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
    /// <summary>Seconds in which a hint can be read.</summary>
    const double ReadingTime = 3.5;

    readonly AssetIdUtility loadedAssets = new();
    readonly Image hintImage;
    readonly Label hintTitle;
    readonly Label hintBody;
    readonly DebugDownloadProgressController progress;
    readonly Button understood;
    (Sprite Picture, string Title, string Body)? storedHint;
    double readUntil;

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
            FontSize = 24,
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
        },
        new Button
        {
            Name = "Understood", Place = Place.Fill, Active = false, Children = [new Image { Place = Place.Fill, Colour = Colour.Clear }],
        })
    {
    }

    LoadingController(Image image, Label title, Label body, DebugDownloadProgressController progress, Button understood)
        : base("KELVARN", image, title, body, progress, understood)
    {
        (hintImage, hintTitle, hintBody, this.progress, this.understood) = (image, title, body, progress, understood);
        understood.Clicked = () => readUntil = 0;
    }

    /// <summary>Whether the next curtain may show a hint.</summary>
    public bool ShouldShowHint { get; set; }

    /// <summary>There is a hint that the player has neither had time to read nor tapped away.</summary>
    public bool IsBeingRead => Stage.Current.Time.RealNow < readUntil;

    /// <summary>For developers: how far the next scene is, and what it still waits for.</summary>
    public void UpdateProgress(int current, int total, string data) => progress.UpdateProgress(current, total, data);

    /// <summary>Each hint is read once. The first curtain has none, as nobody has chosen one yet.</summary>
    protected override void Closed()
    {
        progress.Reset();
        if (!ShouldShowHint || storedHint is not { } hint)
            return;
        (hintImage.Sprite, hintTitle.Value, hintBody.Value) = hint;
        hintImage.Active = understood.Active = true;
        readUntil = Stage.Current.Time.RealNow + ReadingTime;
        storedHint = null;
    }

    protected override void Opening()
    {
        hintTitle.Value = hintBody.Value = "";
        hintImage.Active = understood.Active = false;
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

namespace Kelvarn.Shell;

using Kelvarn.Content;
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
        })
    {
    }

    LoadingController(Image image, Label title, Label body) : base("KELVARN", image, title, body) =>
        (hintImage, hintTitle, hintBody) = (image, title, body);

    /// <summary>Whether the next curtain may show a hint.</summary>
    public bool ShouldShowHint { get; set; } = true;

    /// <summary>Each hint is read once. The first curtain has none, as nobody has chosen one yet.</summary>
    protected override void Closed()
    {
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

namespace Kelvarn.Heroes;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>What a hero's place for a part looks like.</summary>
public enum PartSlotState
{
    /// <summary>The player has nothing for it.</summary>
    Empty,

    /// <summary>A part for it is there or can be made.</summary>
    Ready,

    /// <summary>There is a part, but the hero has to rise first.</summary>
    TooLow,

    Fitted,
}

/// <summary>One of the six places for parts in a hero's machine.</summary>
public sealed class EquipmentPartController : Button
{
    const float UnequippedOpacity = 0.5f;

    static readonly Plate empty = PlateOf(Palette.Grey);

    readonly Image plate;
    readonly Photo partImage;
    readonly Sign sign;
    readonly Image selection;

    public EquipmentPartController()
    {
        Size = new(82);
        plate = Object.Add(new Image(empty));
        Object.Add(new ButtonSFXController());
        AddChildren(
            partImage = new Photo { Inset = new(2, 4, 2, 7) },
            sign = new Sign("plus", 38) { Place = Place.Center },
            selection = new Image(Plates.Chosen) { Inset = -4, TakesPointer = false, Active = false });
        Clean();
    }

    public PartSlotState Filling { get; private set; }

    public bool IsSelected
    {
        get => selection.Active;
        set => selection.Active = value;
    }

    /// <summary>Where effects shine.</summary>
    public Photo PartImage => partImage;

    public void Clean() => Show(null, PartSlotState.Empty);

    /// <param name="part">None leaves the place empty.</param>
    public void Show(HeroPartDefinition? part, PartSlotState state)
    {
        Filling = part is null ? PartSlotState.Empty : state;
        partImage.Active = Filling != PartSlotState.Empty;
        partImage.Colour = Colour.White.Fade(Filling == PartSlotState.Fitted ? 1 : UnequippedOpacity);
        plate.Sprite = part is null || Filling == PartSlotState.Empty ? empty : PlateOf(part.Rarity);
        sign.Active = Filling != PartSlotState.Fitted;
        (sign.Icon, sign.Colour) = Filling switch
        {
            PartSlotState.Ready => ("plus", Palette.Green),
            PartSlotState.TooLow => ("lock", Palette.Red),
            _ => ("plus", Palette.DarkGrey),
        };
        if (part is not null && partImage.Active)
            partImage.Load(AssetLoadMethod.Default, (id, show) => HeroAsset.GetHeroPartSprite(part.AssetName, id, show));
    }

    /// <summary>The ground of a part, in the colour of its rarity.</summary>
    public static Plate PlateOf(HeroPartRarity rarity)
    {
        var glow = RarityLook.Of(rarity).Glow * 255;
        return PlateOf(new Colour((byte)glow.X, (byte)glow.Y, (byte)glow.Z));
    }

    static Plate PlateOf(Colour rarity) => new()
    {
        Top = Palette.Steel.Fade(0.92f),
        Bottom = Colour.Mix(rarity, Palette.Night, 0.5f).Fade(0.95f),
        Cut = 11,
        Edge = Palette.Edge,
        Rim = Palette.Rim,
        Base = Colour.Mix(rarity, Palette.Night, 0.15f),
        LineWidth = 3,
    };
}

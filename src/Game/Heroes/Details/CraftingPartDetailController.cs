namespace Kelvarn.Heroes;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>One of the parts that go into another, or what comes out: how many there are and how many it takes.</summary>
public sealed class CraftingPartDetailController : Button
{
    const string Short = "BC2813", Enough = "648813";

    static readonly Plate neutralBorder = Border(Palette.Grey);
    static readonly Plate greenBorder = Border(Palette.Green);
    static readonly Plate yellowBorder = Border(Palette.Amber);

    static readonly Colour neutralColor = Palette.Text;
    static readonly Colour greenColor = Colour.Hex("DCEBC4");

    readonly Photo partImage;
    readonly Image borderImage;
    readonly Image partInfoImage;
    readonly Label infoText;
    readonly Sign findIcon;
    readonly RecipeComponent component;
    readonly long amountNeeded;
    readonly Action<string>? onClick;
    readonly bool isResult;

    public CraftingPartDetailController(RecipeComponent input, Action<string>? clicked)
        : this(input, DefinitionSystem.Instance.Tables.HeroParts.Find(input.Id))
    {
        // An item is made of nothing.
        onClick = IsPart ? clicked : null;
        IsInteractable = onClick is not null;
    }

    /// <summary>What comes out.</summary>
    public CraftingPartDetailController(HeroPartDefinition result)
        : this(new RecipeComponent(result.Key, RecipeComponent.Key_type_hero_part, 1), result) => isResult = true;

    CraftingPartDetailController(RecipeComponent component, HeroPartDefinition? part)
    {
        (this.component, amountNeeded) = (component, component.Count);
        (Name, Height, Grow) = (component.Id, 176, new(1, 0));
        Object.Add(new Image(EquipmentPartController.PlateOf(part?.Rarity ?? HeroPartRarity.Common)));
        Object.Add(new ButtonSFXController());
        AddChildren(
            partImage = new Photo { Inset = new(6, 6, 6, 62) },
            partInfoImage = new Image
            {
                Place = Place.FillBottom,
                Size = new(-4, 58),
                Position = new(0, 3),
                Cut = new(0, 9),
                TakesPointer = false,
            },
            new Label(Phrase.Key(RewardItemUI.GetDisplayInfo(component.Id, component.Type)), TextKind.Caption)
            {
                Place = Place.FillBottom, Position = new(0, 32), Size = new(-16, 26), Align = Anchor.Center, Colour = Palette.Ink,
            },
            infoText = new Label("", TextKind.Value)
            {
                Place = Place.FillBottom, Position = new(0, 5), Size = new(-16, 28), Align = Anchor.Center, Colour = Palette.Ink,
            },
            findIcon = new Sign("search", 26) { Place = Place.TopRight, Position = new(-8, -8) },
            borderImage = new Image { Inset = 0, TakesPointer = false });
    }

    public Sprite? Picture => partImage.Sprite;

    bool IsPart => component.Type == RecipeComponent.Key_type_hero_part;

    protected override void Created()
    {
        partImage.ShowReward(component.Id, component.Type);
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateData());
        UpdateData();
    }

    protected override void Destroyed() => PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);

    protected override void OnClick() => onClick?.Invoke(Name);

    static Plate Border(Colour colour) =>
        new() { Top = Colour.Clear, Bottom = Colour.Clear, Cut = 11, Edge = colour, EdgeWidth = 3 };

    void UpdateData()
    {
        var owned = PlayerSystem.Instance.PlayerHeroParts.CountMaterial(Name);
        var isEnough = owned >= amountNeeded;
        infoText.Value = $"<color=#{(isEnough ? Enough : Short)}>{owned}</color>/{amountNeeded}";
        var isReady = !isResult && isEnough;
        findIcon.Active = onClick is not null && !isEnough;
        borderImage.Sprite = isResult ? yellowBorder : isReady ? greenBorder : neutralBorder;
        partInfoImage.Colour = isReady ? greenColor : neutralColor;
    }
}

/// <summary>A step on the way into what a part is made of.</summary>
public sealed class PartToCraftElementController : Button
{
    public PartToCraftElementController(HeroPartDefinition part, bool hasConnector)
    {
        (Part, Name) = (part, part.Key);
        var image = new Photo { Inset = 4 };
        var plate = new Image(EquipmentPartController.PlateOf(part.Rarity))
        {
            Size = new(64),
            TakesPointer = false,
            Children = [image],
        };
        Object.Add(new Image { Colour = Colour.Clear });
        Object.Add(new ReadingLine { Spacing = 4 });
        Object.Add(new ButtonSFXController());
        AddChildren(new Sign("right", 24) { Active = hasConnector }, plate);
        image.Load(AssetLoadMethod.Default, (id, show) => HeroAsset.GetHeroPartSprite(part.AssetName, id, show));
    }

    public HeroPartDefinition Part { get; }
}

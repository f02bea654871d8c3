namespace Kelvarn.Store;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;

/// <summary>What the player can't pay, and for what.</summary>
/// <param name="ActionText">What he wanted to do.</param>
/// <param name="Queue">Where it would have been done, for the statistics.</param>
public record NotEnoughResourcesInfo(Phrase ActionText, string Queue, Sprite? Image, IReadOnlyList<InventoryItem> ResourceList)
{
    /// <summary>Makes a picture with a ground of its own, in place of the image.</summary>
    public Func<Element>? Art { get; init; }

    /// <summary>The hero for whom it is, in place of the image.</summary>
    public PlayerHeroData? Hero { get; init; }
}

/// <summary>
/// Shows which goods are missing for something, where each of them can be had, and the packs that hold them. It closes when
/// there is enough.
/// </summary>
public sealed class NotEnoughResourcesPopup : Popup<NotEnoughResourcesInfo>
{
    readonly Holder art;
    readonly Photo picture;
    readonly Paragraph action;
    readonly Price price;
    readonly ItemList<Hindrance> missing;
    readonly ResourcePacks packs;

    public NotEnoughResourcesPopup() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("NOT_ENOUGH_RESOURCES_TITLE"),
            Close = Complete,
            Padding = 12,
            Spacing = 12,
            Children =
            [
                new ReadingLine
                {
                    Spacing = 14,
                    Children =
                    [
                        art = new Holder { Size = new(120, 90), Children = [picture = new Photo { Inset = 0 }] },
                        action = new Paragraph { Grow = new(1, 0), Align = Anchor.Left },
                    ],
                },
                price = new Price(),
                missing = new ItemList<Hindrance>(new VerticalLayout { Spacing = 8 })
                {
                    KeyOf = good => good.Resource,
                    Rows = { { () => new Obstacle(), Show } },
                },
                packs = new ResourcePacks { Close = Complete },
            ],
        },
    ];

    public override void StartPopup()
    {
        (picture.Sprite, action.Phrase) = (Data.Image, Data.ActionText);
        art.Active = (Data.Image ?? (object?)Data.Art ?? Data.Hero) is not null;
        if (Data.Art?.Invoke() is { } own)
        {
            own.Inset = 0;
            art.AddChildren(own);
        }
        if (Data.Hero is { } hero)
        {
            var card = new HeroSquadCard();
            art.Size = card.Size;
            art.AddChildren(card);
            card.Load(hero);
        }
        packs.Load(Data.ResourceList, Data.Queue);
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Refresh());
        Refresh();
    }

    /// <summary>Once there is enough of everything, the player can go on with what he wanted.</summary>
    void Refresh()
    {
        price.Load(Data.ResourceList);
        missing.Items = [.. Hindrance.OfGoods(Data.ResourceList)];
        if (missing.Count == 0)
            Complete();
    }

    void Show(Obstacle row, Hindrance good)
    {
        good.ShowOn(row);
        if (good.Way is { } way)
        {
            row.Way = () =>
            {
                Complete();
                way();
            };
        }
    }
}

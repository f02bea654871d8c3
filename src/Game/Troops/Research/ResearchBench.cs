/*
 * Draws the picture at the head of a research page: a workshop backdrop, on it a building or the
 * art of one research, and along the lower edge a title, a level and a note. The constructor
 * builds all of this but the art, and the page then fills it through write-only properties.
 * Research decides whether the building is seen, while Building only gives the photo its content.
 */
namespace Kelvarn.Troops;

using Kelvarn.Base;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>What is being studied, large on the bench, with its name and what it does over the picture's lower edge.</summary>
public sealed class ResearchBench : Holder
{
    readonly Backdrop workshop;
    readonly Holder bench;
    readonly Photo building;
    readonly Label title;
    readonly Label level;
    readonly Paragraph note;
    ResearchArt? art;

    public ResearchBench()
    {
        AddChildren(
            workshop = new Backdrop { Inset = 0 },
            building = new Photo { Inset = new(20, 10, 20, 50) },
            bench = new Holder { Inset = 0 },
            new Image(Plates.Gloom) { Place = Place.FillBottom, Height = 190, TakesPointer = false },
            new VerticalLayout
            {
                Place = Place.FillBottom,
                Padding = new Edges(16, 0, 16, 14),
                Spacing = 2,
                Children =
                [
                    new ReadingLine
                    {
                        Height = 60,
                        Spacing = 14,
                        Children =
                        [
                            title = new Label("", TextKind.Title) { FontSize = 46, Grow = new(1, 0), InCapitals = true, HasEdge = true },
                            level = new Label("", TextKind.Title)
                            {
                                FontSize = 38,
                                Align = Anchor.Right,
                                Colour = Palette.Amber,
                                InCapitals = true,
                                HasEdge = true,
                            },
                        ],
                    },
                    note = new Paragraph { IsQuiet = true, HasShadow = true },
                ],
            });
    }

    public Phrase Title
    {
        set => title.Phrase = value;
    }

    public Phrase Level
    {
        set
        {
            level.Phrase = value;
            // An empty phrase takes the label out of sight, so a page with no level to tell sets
            // an empty one.
            level.Active = !value.IsEmpty;
        }
    }

    public Phrase Note
    {
        set
        {
            note.Phrase = value;
            note.Active = !value.IsEmpty;
        }
    }

    /// <summary>Stands there while nobody is at work.</summary>
    public TuningBuildingLevel Building
    {
        set => building.Show(value);
    }

    /// <summary>None when nobody is at work there.</summary>
    public ResearchDefinition? Research
    {
        set
        {
            // A research equal to the one on the bench keeps its art, so a page may set it at each
            // refresh without loading pictures again. Null on an empty bench ends here too, and
            // the building stays as it is.
            if (art?.Research == value)
                return;
            // The research of an art is given when it is created, so another research gets a new
            // art; the old object goes first, or both would lie on the bench.
            art?.Object.Destroy();
            building.Active = value is null;
            art = value is null ? null : new ResearchArt
            {
                Inset = 0, Margin = new Edges(-20, 4, -20, 40), IsOnBench = true, Research = value,
            };
            // The art goes into a holder that already has its place before the gloom and the text,
            // so adding it late does not change their order.
            if (art is not null)
                bench.AddChildren(art);
        }
    }

    protected override void Created() =>
        workshop.Load(AssetLoadMethod.Preload, (id, show) => ResearchAsset.GetResearchSprite("workshop", id, show));
}

/*
 * Makes a switch for one kind of pin, or for all of them when the kind is empty: a coloured disc
 * with a picture and a caption. A tap goes through the toggle's Switched, which first redraws the
 * element's own state and then tells the owner by onToggleChange. The element hides no pins
 * itself; that is up to whoever passed the callback.
 */
namespace Kelvarn.Map;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Shows one kind of pins on the overview, or hides it; together they are the legend.</summary>
public sealed class POIFilterElementController : Element
{
    /// <summary>
    /// Half of it, 22, as the corner radius makes the plate a circle; the picture inside is 0.6 of
    /// it, 26.4.
    /// </summary>
    const float Disc = 44;

    readonly Toggle filterToggle;
    readonly Group look;

    /// <param name="pointOfInterest">The kind; empty for all of them.</param>
    public POIFilterElementController(string pointOfInterest, Action<string, bool> onToggleChange, bool isOn = true)
    {
        PointOfInterest = pointOfInterest;
        Name = $"Filter_{pointOfInterest}";
        Grow = new(1, 1);
        look = Object.Add(new Group());
        var colour = pointOfInterest.Length > 0 ? PinLook.Of(pointOfInterest).Colour : Palette.DarkGrey;
        // A kind missing from the table also gets the caption for all.
        var text = DefinitionSystem.Instance.Tables.PointsOfInterest.Find(pointOfInterest) is { } kind
            ? Phrase.Key(kind.LocalizationKey)
            : Phrase.Key("OVERVIEW_ALL");
        AddChildren(filterToggle = new Toggle { Place = Place.Fill });
        filterToggle.Show(isOn);
        // Set only after Show, so the initial state is not reported to the owner. That is why
        // ShowState is called once by hand below.
        filterToggle.Switched = shown =>
        {
            ShowState();
            onToggleChange(pointOfInterest, shown);
        };
        ShowState();
        var disc = new Image(new Plate
        {
            Top = Colour.Mix(colour, Colour.White, 0.2f), Bottom = colour, Radius = Disc / 2, Edge = Colour.White, EdgeWidth = 2,
        }) { Place = Place.Top, Size = new(Disc) };
        var sign = new Photo { Size = new(Disc * 0.6f) };
        disc.AddChildren(sign);
        filterToggle.AddChildren(
            new Image { Place = Place.Fill, Colour = Colour.Clear },
            disc,
            new Label(text, TextKind.Caption) { Place = Place.FillBottom, Height = 26, Size = new(-4, 26), Align = Anchor.Center });
        if (pointOfInterest.Length > 0)
            sign.Load(AssetLoadMethod.AsyncLoad, (id, show) => PointOfInterestAsset.GetPointOfInterestSprite(pointOfInterest, id, show));
        else
            sign.Sprite = Sign.Find("eye");
    }

    public string PointOfInterest { get; }

    public bool FilterToggle
    {
        get => filterToggle.IsOn;
        set => filterToggle.IsOn = value;
    }

    /// <summary>
    /// Off is faded and not hidden, so the entry stays in the legend and can be switched on again.
    /// </summary>
    void ShowState() => look.Opacity = filterToggle.IsOn ? 1 : 0.4f;
}

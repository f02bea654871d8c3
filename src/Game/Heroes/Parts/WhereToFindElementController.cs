namespace Kelvarn.Heroes;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>One of the places where a part can be found.</summary>
public sealed class WhereToFindElementController : Button
{
    readonly Sign sign;
    readonly Label labelText;
    readonly Image selectedImage;
    PartLocationComponent location = new("", "");
    Action<PartLocationComponent>? onClick;

    public WhereToFindElementController()
    {
        Height = 56;
        Object.Add(new Image(Plates.Row));
        Object.Add(new ReadingLine { Padding = new Edges(14, 0), Spacing = 12 });
        Object.Add(new ButtonSFXController());
        AddChildren(
            selectedImage = new Image(Plates.Chosen) { Inset = 0, IsFree = true, TakesPointer = false },
            sign = new Sign("pin", 28) { Colour = Palette.Amber },
            labelText = new Label { Grow = new(1, 0) });
    }

    public bool Selected
    {
        get => selectedImage.Active;
        set => selectedImage.Active = value;
    }

    public void Load(PartLocationComponent shown, Action<PartLocationComponent> del)
    {
        (location, onClick) = (shown, del);
        (sign.Icon, labelText.Phrase) = shown.LocationType switch
        {
            PartLocationComponent.LocationStore => ("store", Phrase.Key(shown.Location)),
            PartLocationComponent.LocationCampaign => ("missions", NameMission(shown.Location)),
            _ => ("map", Phrase.Key(shown.Location)),
        };
    }

    protected override void OnClick()
    {
        onClick?.Invoke(location);
        Selected = true;
    }

    /// <summary>Missions are known by their campaign and their place there: "campaign_2_5".</summary>
    static Phrase NameMission(string key) =>
        key.Split('_') is [_, var campaign, var mission] ? Phrase.Key("PART_FROM_MISSION", campaign, mission) : Phrase.Key(key);
}

/*
 * Shows one place where a part can be found as a row with an icon, a name and, for a campaign
 * mission already won, a check mark. Load fills the row and has to come before a click can do
 * anything, since it also stores the place and the callback that OnClick hands it to. A click
 * doesn't mark the row by itself: WhereToFindContentController does that through Selected, once it
 * has decided whether the click picks the place or takes it back.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>One of the places where a part can be found.</summary>
public sealed class WhereToFindElementController : Button
{
    readonly Sign sign;
    readonly Label labelText;
    readonly Image selectedImage;
    readonly Sign won;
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
            labelText = new Label { Grow = new(1, 0) },
            won = new Sign("check", 28) { Name = "Won", Colour = Palette.Green });
    }

    /// <summary>
    /// The visibility of the mark is the only record of the choice, so hiding selectedImage for
    /// another reason would also deselect the row.
    /// </summary>
    public bool Selected
    {
        get => selectedImage.Active;
        set => selectedImage.Active = value;
    }

    public void Load(PartLocationComponent shown, Action<PartLocationComponent> del)
    {
        (location, onClick) = (shown, del);
        var tables = DefinitionSystem.Existing?.Tables;
        (sign.Icon, var name) = shown.LocationType switch
        {
            PartLocationComponent.LocationStore => ("store", tables?.StorePacks.Find(shown.Location)?.NameLocalizationKey),
            PartLocationComponent.LocationCampaign => ("missions", tables?.CampaignMissions.Find(shown.Location)?.LocalizationKey),
            PartLocationComponent.LocationPVE => ("map", tables?.PveGeneric.Find(shown.Location)?.LocalizationKey),
            _ => ("map", null),
        };
        // A mission is fought once: who has won it looks elsewhere.
        won.Active = shown.LocationType == PartLocationComponent.LocationCampaign
            && PlayerSystem.Existing?.PlayerCampaigns.IsCampaignMissionDone(shown.Location) == true;
        // A place whose name is missing or empty in the tables, or looked up before the tables
        // exist, shows its raw Location as the key.
        labelText.Phrase = Phrase.Key(name is { Length: > 0 } ? name : shown.Location);
    }

    protected override void OnClick() => onClick?.Invoke(location);
}

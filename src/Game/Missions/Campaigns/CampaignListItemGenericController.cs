namespace Kelvarn.Missions;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>What every campaign shows in the list: who stands against the player, its name and its kind.</summary>
public abstract class CampaignListItemGenericController : VerticalLayout
{
    readonly Photo campaignImage = new() { Name = "Face", Inset = 2, Cut = new(9, 0), Covers = new(0.5f, 0.8f) };

    protected CampaignListItemGenericController() => Object.Add(new Image(Plates.Card));

    public string CampaignId { get; private set; } = "";

    protected CampaignsDefinition? CampaignDef { get; private set; }

    protected Label CampaignNumberText { get; } = new("", TextKind.Caption) { Height = 22, Colour = Palette.Amber };

    protected Label TitleText { get; } = new("", TextKind.Row) { Height = 32, FontSize = 26 };

    public void Load(string campaignId)
    {
        CampaignId = campaignId;
        CampaignDef = DefinitionSystem.Instance.GetCampaignDefinition(campaignId);
        if (CampaignDef is not { } campaign)
            return;
        Name = campaignId;
        TitleText.Phrase = Phrase.Key(campaign.LocalizationKey);
        CampaignNumberText.Phrase = Phrase.Key(campaign.TypeLocalizationKey).InCapitals;
        campaignImage.Load(AssetLoadMethod.Preload, (id, show) => CampaignIconAsset.GetCampaignIconSprite(campaign.Icon, id, show));
    }

    /// <summary>The upper part of the row: the picture, what stands beside it, and a sign at the end.</summary>
    protected Holder MakeLine(Sign sign, params IReadOnlyList<Component> facts) => new()
    {
        Place = Place.Fill,
        Layout = new ReadingLine { Padding = new Edges(8, 8, 16, 8), Spacing = 14 },
        Children =
        [
            // All of the line can be tapped, not only what is drawn there.
            new Image { Place = Place.Fill, IsFree = true, Colour = Colour.Clear },
            new Holder
            {
                Size = new(112),
                Children = [new Image(Wall.Red) { Inset = 2, Cut = new(9, 0), TakesPointer = false }, campaignImage],
            },
            new VerticalLayout { Grow = new(1, 0), Spacing = 4, Align = Anchor.Left, Children = [CampaignNumberText, TitleText, .. facts] },
            sign,
        ],
    };
}

namespace Kelvarn.Missions;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A campaign that is still to come. A tap tells what opens it.</summary>
public sealed class CampaignListLockedItemController : CampaignListItemGenericController
{
    public CampaignListLockedItemController()
    {
        TitleText.Colour = CampaignNumberText.Colour = Palette.Quiet;
        var header = new Button
        {
            Height = 128,
            Clicked = OnClicked,
            Children = [MakeLine(new Sign("lock", 34) { Colour = Palette.Quiet })],
        };
        header.Object.Add(new ButtonSFXController());
        header.Object.Add(new Group { Opacity = 0.75f });
        AddChildren(header);
    }

    public void OnClicked() => PopupSystem.Instance.ShowCustomPopup(new CampaignRequirementsPopup(), CampaignId);
}

/// <summary>Why a campaign can't be played yet.</summary>
public sealed class CampaignRequirementsPopup : Popup<string>
{
    readonly Paragraph bodyText;

    public CampaignRequirementsPopup() => Children = [LockedPanel.Make(Complete, out bodyText)];

    protected override void Started()
    {
        if (DefinitionSystem.Instance.GetCampaignDefinition(Data) is { } campaign)
            bodyText.Phrase = Describe(campaign);
    }

    public static Phrase Describe(CampaignsDefinition campaign) => PlayerSystem.Instance.PlayerPower.PlayerLevel < campaign.PlayerMinLevel
        ? Phrase.Key("CAMPAIGN_LOCKED_POPUP_LEVEL_BODY", campaign.PlayerMinLevel)
        : Phrase.Key(
            "CAMPAIGN_LOCKED_POPUP_PREREQ_BODY",
            Phrase.Key(DefinitionSystem.Instance.GetCampaignDefinition(campaign.Prerequisite)?.LocalizationKey ?? ""));
}

/// <summary>Why a mission can't be played yet.</summary>
public sealed class CampaignMissionRequirementsPopup : Popup<string>
{
    readonly Paragraph bodyText;

    public CampaignMissionRequirementsPopup() => Children = [LockedPanel.Make(Complete, out bodyText)];

    protected override void Started()
    {
        var definitions = DefinitionSystem.Instance;
        if (definitions.GetCampaignMissionDefinition(Data) is not { } mission)
            return;
        // The first mission of a campaign waits for the campaign itself.
        var before = mission.Prerequisite.Length > 0
            ? definitions.GetCampaignMissionDefinition(mission.Prerequisite)?.LocalizationKey
            : definitions.GetCampaignDefinition(mission.CampaignId)?.LocalizationKey;
        bodyText.Phrase = Phrase.Key("CAMPAIGN_MISSION_LOCKED_POPUP_BODY", Phrase.Key(before ?? ""));
    }
}

/// <summary>A small panel that says what has to be done first.</summary>
static class LockedPanel
{
    public static Panel Make(Action close, out Paragraph body) => new()
    {
        Title = Phrase.Key("CAMPAIGN_LOCKED_TITLE"),
        Close = close,
        Children =
        [
            body = new Paragraph { Align = Anchor.Top },
            new ActionButton { Name = "Ok", Label = Phrase.Key("GENERIC_OK_CAPS"), Clicked = close },
        ],
    };
}

namespace Kelvarn.Missions;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A mission in the list of its campaign that can't be played yet. A tap tells what opens it.</summary>
public class LockedCampaignChapterController : Button
{
    readonly ReadingLine line;
    readonly Label chapterTitleText;

    public LockedCampaignChapterController() : this(new Sign("lock", 24) { Colour = Palette.Quiet }) =>
        (chapterTitleText.Colour, Clicked) = (Palette.Quiet, ShowRequirements);

    protected LockedCampaignChapterController(params IReadOnlyList<Component> end)
    {
        Height = 54;
        Object.Add(new Image(Plates.Row));
        Object.Add(new ButtonSFXController());
        AddChildren(line = new ReadingLine
        {
            Place = Place.Fill,
            Padding = new Edges(14, 0),
            Spacing = 12,
            Children = [chapterTitleText = new Label { Grow = new(1, 0) }, .. end],
        });
    }

    protected CampaignsMissionDefinition? MissionDef { get; private set; }

    public void Load(CampaignsMissionDefinition def)
    {
        MissionDef = def;
        Name = def.CampaignMissionId;
        chapterTitleText.Phrase = Phrase.Key(def.LocalizationKey);
    }

    void ShowRequirements() =>
        PopupSystem.Instance.ShowCustomPopup(new CampaignMissionRequirementsPopup(), MissionDef!.CampaignMissionId);
}

/// <summary>A mission that can be played, or was, with the victories that it asks for.</summary>
public sealed class CampaignChapterController : LockedCampaignChapterController
{
    readonly Bar progressFill;
    readonly Label progressText;
    readonly Sign state;
    readonly BadgeController badgeController;

    public CampaignChapterController() : this(
        new Bar { Size = new(110, 16) }, new Label("", TextKind.Value) { Width = 44, Align = Anchor.Center }, new Sign("forward", 26)) { }

    CampaignChapterController(Bar fill, Label text, Sign state) : base(fill, text, state)
    {
        (progressFill, progressText, this.state) = (fill, text, state);
        badgeController = Object.Add(new BadgeController { Offset = new(-2, -6) });
    }

    public void Load(CampaignsMissionDefinition def, Action<string, string> missionClicked)
    {
        Load(def);
        Clicked = () => missionClicked(def.CampaignId, def.CampaignMissionId);
        var campaigns = PlayerSystem.Instance.PlayerCampaigns;
        var wins = Math.Min(campaigns.GetVictoryMissionCount(def.CampaignMissionId), def.RequiredWinCount);
        var isClaimed = campaigns.IsMissionClaimed(def.CampaignMissionId);
        progressFill.Amount = def.RequiredWinCount > 0 ? (float)wins / def.RequiredWinCount : 0;
        progressFill.Tone = isClaimed ? Tone.Green : Tone.Blue;
        progressText.Value = $"{wins}/{def.RequiredWinCount}";
        (state.Icon, state.Colour) = isClaimed ? ("check", Palette.Green) : ("forward", Palette.Amber);
        badgeController.SetCount(campaigns.IsCampaignMissionDone(def.CampaignMissionId) && !isClaimed ? 1 : 0);
    }
}

namespace Kelvarn.Missions;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="Fullscreen">The screen that shows the page, and the next mission afterwards.</param>
/// <param name="CloseAction">Closes that screen.</param>
public sealed record CampaignMissionDetailsControllerPayload(
    string CampaignId, string MissionId, MissionsFullscreenController Fullscreen, Action CloseAction);

/// <summary>
/// A mission on the road of its campaign: what it is about, what it asks for and brings. From here one goes to its place on the map,
/// or takes what was won.
/// </summary>
public sealed class CampaignMissionDetailsController : Content<CampaignMissionDetailsControllerPayload>
{
    readonly CampaignMissionListController road;
    readonly Label campaignName;
    readonly Label campaignCount;
    readonly Label missionName;
    readonly Paragraph missionDescription;
    readonly CampaignMissionObjectiveListItemController objectiveListItem;
    readonly CampaignRewardContainerController rewardContainer;
    readonly ActionButton goButton;
    readonly ActionButton claimButton;
    readonly Element claimedMark;
    readonly ActionButton replayButton;
    readonly SingleRequest claim;
    CampaignMissionDetailsControllerPayload? payload;
    CampaignsMissionDefinition? campaignMissionDef;

    public CampaignMissionDetailsController()
    {
        claim = new("pve_campaign_mission_complete", SetUpButton);
        AddChildren(
            road = new CampaignMissionListController(),
            new ReadingLine
            {
                Place = Place.TopLeft,
                Position = new(12, -12),
                Height = 44,
                Padding = new Edges(14, 0),
                Spacing = 12,
                Children =
                [
                    new Image(Plates.Chip) { Inset = 0, IsFree = true, TakesPointer = false },
                    campaignName = new Label { InCapitals = true },
                    campaignCount = new Label("", TextKind.Value) { Colour = Palette.Amber },
                ],
            },
            new Panel
            {
                Place = Place.FillBottom,
                Position = new(0, 10),
                Size = new(-20, 0),
                Padding = 12,
                Spacing = 10,
                Children =
                [
                    new ReadingLine
                    {
                        Spacing = 10,
                        Children =
                        [
                            missionName = new Label("", TextKind.Title) { Grow = new(1, 0), Height = 44 },
                            replayButton = new ActionButton(Tone.Grey) { Name = "Replay", Size = new(64, 44), Icon = "message", Clicked = OnReplayClicked },
                        ],
                    },
                    missionDescription = new Paragraph { Colour = Palette.Quiet },
                    rewardContainer = new CampaignRewardContainerController(84) { Room = 596 },
                    new ReadingLine
                    {
                        Spacing = 12,
                        Children =
                        [
                            objectiveListItem = new CampaignMissionObjectiveListItemController { Grow = new(1, 0) },
                            goButton = new ActionButton
                            {
                                Name = "Go", Size = new(250, 72), Icon = "missions",
                                Label = Phrase.Key("CAMPAIGN_MISSION_GO").InCapitals, Clicked = OnGoClicked,
                            },
                            claimButton = new ActionButton(Tone.Green) { Name = "Take", Size = new(250, 72), Icon = "crate", Clicked = OnClaimClicked },
                            claimedMark = new HorizontalLayout
                            {
                                Size = new(250, 72),
                                Spacing = 10,
                                Align = Anchor.Center,
                                Children =
                                [
                                    new Sign("check", 34) { Colour = Palette.Green },
                                    new Label(Phrase.Key("CAMPAIGN_MISSION_CLAIMED")) { Colour = Palette.Green },
                                ],
                            },
                        ],
                    },
                ],
            });
    }

    static PlayerCampaigns Campaigns => PlayerSystem.Instance.PlayerCampaigns;

    public override void Load(CampaignMissionDetailsControllerPayload payload)
    {
        this.payload = payload;
        var definitions = DefinitionSystem.Instance;
        campaignMissionDef = definitions.GetCampaignMissionDefinition(payload.MissionId);
        if (campaignMissionDef is not { } mission || definitions.GetCampaignDefinition(payload.CampaignId) is not { } campaign)
            return;
        campaignName.Phrase = Phrase.Key(campaign.LocalizationKey);
        missionName.Phrase = Phrase.Key(mission.LocalizationKey);
        missionDescription.Phrase = Phrase.Key(mission.DescriptionLocalizationKey);
        rewardContainer.Load(definitions.Tables.Recipes.Find(mission.MissionReward));
        PlayerUpdate();
    }

    /// <summary>Plays what the player has heard of the mission, in the order of the story, up to what he hasn't.</summary>
    /// <param name="bookmarkTypes">The moments that are still to be told; each is taken off when its turn comes.</param>
    public void RunShownDialogs(List<string> bookmarkTypes)
    {
        while (bookmarkTypes.Count > 0 && IsAlive)
        {
            var moment = bookmarkTypes[0];
            bookmarkTypes.RemoveAt(0);
            if (campaignMissionDef!.Bookmarks.GetValueOrDefault(moment) is not { Length: > 0 } dialog)
                continue;
            if (Campaigns.HasBookmarkBeenDisplayed(campaignMissionDef.CampaignMissionId, moment))
                DialogSystem.Instance.RunDialog(dialog, () => RunShownDialogs(bookmarkTypes));
            return;
        }
    }

    public void OnReplayClicked() => RunShownDialogs([.. CampaignBookmarkType.GetAllBookmarkTypes()]);

    /// <summary>Leads to where the mission waits on the map.</summary>
    public void OnGoClicked()
    {
        // A change of scene would cut short whoever speaks.
        var mission = campaignMissionDef!.CampaignMissionId;
        Campaigns.ShowCampaignMissionDialog(
            mission, CampaignBookmarkType.MissionActiveNow, () => GoTo(Campaigns.GetClosestCoordsByMission(mission)));
    }

    void GoTo(Coord place)
    {
        if (!IsAlive)
            return;
        MapWays.Visit(place, () => LOD2Map.Existing?.Options?.ShowOptionsWhenKnown(place));
        payload!.CloseAction();
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => PlayerUpdate());

    void PlayerUpdate()
    {
        if (campaignMissionDef is not { } mission)
            return;
        var missions = DefinitionSystem.Instance.GetMissionsForCampaign(mission.CampaignId);
        campaignCount.Value = $"{Campaigns.GetCompletedMissionCount(mission.CampaignId)}/{missions.Count}";
        road.Load(mission, payload!.Fullscreen.ShowCampaignMission);
        objectiveListItem.Load(mission);
        SetUpButton();
        SetUpReplayButton(mission);
    }

    void SetUpButton()
    {
        var mission = campaignMissionDef!.CampaignMissionId;
        var (isDone, isClaimed) = (Campaigns.IsCampaignMissionDone(mission), Campaigns.IsMissionClaimed(mission));
        goButton.Active = !isDone;
        claimButton.Active = isDone && !isClaimed;
        claimButton.IsInteractable = !claim.IsPending;
        // What is said of a squad is a whole sentence.
        (claimButton.Label, claimButton.Icon, claimButton.Width) = PlayerSystem.Instance.PlayerConvoys.FindSquadFrom(mission) is { } squad
            ? (Phrase.Key(TitleOf(squad)), "", 290)
            : (Phrase.Key("CAMPAIGN_MISSION_NEXT_MISSION_BUTTON_TEXT").InCapitals, "crate", 250);
        claimedMark.Active = isClaimed;
    }

    /// <summary>There is something to hear again once the first words were heard.</summary>
    void SetUpReplayButton(CampaignsMissionDefinition mission)
    {
        var first = new[] { CampaignBookmarkType.MissionActiveNow, CampaignBookmarkType.MissionInspect }
            .FirstOrDefault(moment => mission.Bookmarks.GetValueOrDefault(moment) is { Length: > 0 });
        replayButton.IsInteractable = first is not null && Campaigns.HasBookmarkBeenDisplayed(mission.CampaignMissionId, first);
    }

    /// <summary>How it stands with a squad, in the words of the list to which the button then leads.</summary>
    static string TitleOf(Convoy squad) =>
        DefinitionSystem.Instance.GetQueueManagerDefinition(QueueManagerDefinition.OstrennManager)
            ?.CategoryQueueManager.GetValueOrDefault(CategoryQueueManager.BattleConvoyQueue)
            ?.QueueStates.GetValueOrDefault(squad.IsExpired() ? "complete_queue" : "inprogress_queue")?.TitleLocalizationKey ?? "";

    void OnClaimClicked()
    {
        var mission = campaignMissionDef!;
        if (PlayerSystem.Instance.PlayerConvoys.FindSquadFrom(mission.CampaignMissionId) is not null)
        {
            payload!.CloseAction();
            Destinations.QueueManager(QueueManagerDefinition.OstrennManager);
            return;
        }
        claim.Send(
            (done, refused) => RequestSystem.Instance.CampaignMissionComplete(mission.CampaignMissionId, done, refused),
            () =>
            {
                var rewards = CrateRewards.RecipeAsCrate(mission.MissionReward, 1);
                AnalyticsSystem.Existing?.CampaignMissionClaimed(mission.CampaignId, mission.CampaignMissionId, rewards);
                new RewardsPopupPayload(rewards, RewardsPopupPayload.Source.Missions).Open();
                if (IsAlive && Campaigns.GetUnlockedMissionFromCampaign(mission.CampaignId, mission.CampaignMissionId) is { } next)
                    payload!.Fullscreen.ShowCampaignMission(next.CampaignId, next.CampaignMissionId);
            });
    }
}

/// <summary>What a mission asks for, and how much of that is done.</summary>
public sealed class CampaignMissionObjectiveListItemController : VerticalLayout
{
    readonly Label titleText = new("", TextKind.Value) { Height = 28 };
    readonly Bar progressFill = new() { Height = 16, Grow = new(1, 0) };
    readonly Label progressText = new("", TextKind.Value);
    readonly Sign state = new("check", 24);

    public CampaignMissionObjectiveListItemController()
    {
        (Height, Padding, Spacing) = (72, new Edges(12, 6), 4);
        Object.Add(new Image(Plates.Row) { TakesPointer = false });
        AddChildren(titleText, new ReadingLine { Height = 26, Spacing = 10, Children = [progressFill, progressText, state] });
    }

    public void Load(CampaignsMissionDefinition def)
    {
        var required = def.RequiredWinCount;
        var victories = PlayerSystem.Instance.PlayerCampaigns.GetVictoryMissionCount(def.CampaignMissionId);
        var shown = Math.Min(victories, required);
        var isComplete = victories >= required;
        var title = def.ActionLocalizationKey.Length > 0 ? def.ActionLocalizationKey : "CAMPAIGN_MISSION_OBJECTIVE_TITLE";
        titleText.Phrase = Phrase.Key(title, Phrase.Key(def.DisplayTextLocalizationKey), shown, required);
        progressFill.Amount = required > 0 ? (float)shown / required : 0;
        progressFill.Tone = isComplete ? Tone.Green : Tone.Blue;
        progressText.Value = $"{shown}/{required}";
        (state.Icon, state.Colour) = isComplete ? ("check", Palette.Green) : ("target", Palette.Quiet);
    }
}

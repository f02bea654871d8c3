namespace Kelvarn.Missions;

using Kelv.Systems;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;
using Place = Kelvarn.Engine.Place;

/// <summary>
/// The campaign that the player is in, mission by mission: what was won waits to be taken, and the next one to be fought.
/// </summary>
public sealed class CampaignFullscreenController : Fullscreen
{
    readonly ScreenFrame frame;
    readonly Bar progress;
    readonly Label count;
    readonly ActionButton claim;
    readonly ScrollList<string> missions;
    string campaign = "";

    public CampaignFullscreenController() => Children =
    [
        frame = new ScreenFrame
        {
            Icon = "missions",
            Close = Close,
            Children =
            [
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new VerticalLayout
                        {
                            Padding = new Edges(16, 14),
                            Spacing = 12,
                            Children =
                            [
                                new ReadingLine
                                {
                                    Spacing = 14,
                                    Children = [progress = new Bar { Grow = new(1, 0), Height = 20 }, count = new Label("", TextKind.Value)],
                                },
                                claim = new ActionButton(Tone.Green)
                                {
                                    Name = "Claim", Height = 64, Icon = "crate", Label = Phrase.Key("CAMPAIGN_CLAIM").InCapitals, Clicked = ClaimCampaign,
                                },
                            ],
                        },
                        new Holder
                        {
                            Grow = new(0, 1),
                            Children =
                            [
                                missions = new ScrollList<string>(new InfinityVerticalScrollRect(
                                    new VerticalLayout { Spacing = 10, Padding = new Edges(14, 4, 14, 14) })
                                {
                                    Scrollbar = new ListBar(),
                                })
                                {
                                    Rows = { { () => new MissionRow(), (row, mission) => row.Load(mission, this) } },
                                },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    static PlayerCampaigns Campaigns => PlayerSystem.Instance.PlayerCampaigns;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    public override void StartFullScreen()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Show());
        Show();
    }

    /// <summary>Leads to the squad for this mission.</summary>
    public void Attack(CampaignsMissionDefinition mission)
    {
        if (PlayerSystem.Instance.PlayerBattles.HasActiveBattle)
        {
            PopupSystem.Instance.ShowCustomPopup(new UnresolvedBattlePopup());
            return;
        }
        if (Tables.Battles.Find(mission.Layout) is not { } defence)
            return;
        var battle = BattleData.Create(
            0, defence, default(Coord), BattleType.PVECampaign, 0, mission.EndBattleScene, mission.CampaignMissionId);
        // Missions are fought from anywhere, not only from the map.
        BattleSystem.Instance.EnableBattle();
        FullscreenSystem.Instance?.ShowFullscreen(new AttackSquadManagementFullscreenController(), battle);
    }

    void Show()
    {
        campaign = Tables.Campaigns.Keys.FirstOrDefault(Campaigns.IsCampaignActive) ?? Tables.Campaigns.Keys.Last();
        var all = Tables.CampaignMissions.Of(campaign);
        var done = Campaigns.GetCompletedMissionCount(campaign);
        frame.Title = Phrase.Key(Tables.Campaigns.Find(campaign)?.LocalizationKey ?? "");
        progress.Amount = all.Count > 0 ? (float)done / all.Count : 0;
        count.Value = $"{done}/{all.Count}";
        claim.Active = Campaigns.CanClaimCampaign(campaign) && !Campaigns.IsCampaignClaimed(campaign);
        missions.Items = [.. all.Select(mission => mission.CampaignMissionId)];
        missions.Refresh();
    }

    void ClaimCampaign() => RequestSystem.Instance.SendCrateRequest(new ClaimCampaign(campaign), rewards =>
        new RewardsPopupPayload(rewards, RewardsPopupPayload.Source.Missions).Open());
}

namespace Kelvarn.Troops;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using PlayerBuilding = Kelvarn.Player.PlayerBuilding;

/// <summary>The infantry that a building of the home base trains, with the places that it has for that. Nothing leads here yet.</summary>
public sealed class TroopTrainFullscreenController : Fullscreen<PlayerBuilding>
{
    const int SlotAreas = 5;

    readonly ScreenFrame frame;
    readonly HorizontalLayout trainingSlots;
    readonly ContentDirector troopsContentController;

    public TroopTrainFullscreenController() => Children =
    [
        frame = new ScreenFrame
        {
            Close = Close,
            Children =
            [
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Children =
                    [
                        trainingSlots = new HorizontalLayout { Padding = 14, Spacing = 8 },
                        new Holder
                        {
                            Grow = new(0, 1),
                            Children =
                            [
                                troopsContentController = new ContentDirector
                                {
                                    Definitions =
                                    [
                                        new("troop_list", () => new TroopTrainingListController()),
                                        new("troop_details", () => new TroopDetailsController()),
                                    ],
                                },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    public override void StartFullScreen()
    {
        frame.Title = Base.BuildingWork.GetTitle(Data.TuningBuilding);
        var most = DefinitionSystem.Instance.Lod1Definitions.GetTuningBuildingMaxLevel(Data.Type)?.TroopTrainingQueueCapacity ?? 0;
        trainingSlots.AddChildren([.. Enumerable.Range(0, Math.Min(SlotAreas, most)).Select(_ => new TrainingTroopSlot { Grow = new(1, 0) })]);
        UpdateSlots();
        LoadTroopList();
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateSlots());
    }

    public override void Reload(PlayerBuilding newData) { }

    public void LoadTroopList() => troopsContentController.LoadContent(
        "troop_list", new TroopTrainingListControllerPayload(Data, LoadTroopDetailPanel));

    public void LoadTroopDetailPanel(IReadOnlyList<string> troops, string activeTroopKey) => troopsContentController.LoadContent(
        "troop_details", new TroopDetailsControllerPayload(troops, activeTroopKey, Data, LoadTroopList));

    public void UpdateSlots()
    {
        var building = PlayerSystem.Instance.PlayerHomebase.PlayerBuildingsByInstance.GetValueOrDefault(Data.InstanceId) ?? Data;
        foreach (var (place, area) in trainingSlots.Object.Children.Index())
        {
            if (place < building.TuningBuildingLevel.TroopTrainingQueueCapacity)
                area.Find<TrainingTroopSlot>()!.SetEmpty();
            else
                area.Find<TrainingTroopSlot>()!.SetLocked();
        }
    }
}

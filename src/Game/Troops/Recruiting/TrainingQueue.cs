namespace Kelvarn.Troops;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Who is being trained in a building, who waits, what is free, and what a higher level will open.</summary>
sealed class TrainingQueue : VerticalLayout, IUpdated
{
    const float FirstWidth = 124, OtherWidth = 89;

    readonly FactionBuildingProgressBarController progress;
    readonly Label idle;
    readonly ScrollList<Spot> places;
    readonly ActionButton speedUp;
    string buildingId = "";

    public TrainingQueue()
    {
        (Padding, Spacing) = (new Edges(14, 6, 14, 10), 6);
        Object.Add(new Image { Colour = Palette.Shade(24), TakesPointer = false });
        AddChildren(
            progress = new FactionBuildingProgressBarController { OnSpeedUpClicked = UseSpeedUps, Active = false },
            idle = new Label(Phrase.Key("TRAINING_QUEUE_EMPTY"), TextKind.Value) { IsQuiet = true, Height = 28 },
            new ReadingLine
            {
                Height = 94,
                Spacing = 8,
                Children =
                [
                    new Holder
                    {
                        Grow = new(1, 1),
                        Children =
                        [
                            places = new ScrollList<Spot>(new HorizontalLayout { Spacing = 8 })
                            {
                                KeyOf = place => place.Number,
                                Rows = { { () => new TrainingTroopSlot(), Show } },
                            },
                        ],
                    },
                    speedUp = new ActionButton(Tone.Grey)
                    {
                        Name = "SpeedUp",
                        Icon = "speed_up",
                        IconSize = 36,
                        Width = 92,
                        Height = 94,
                        Clicked = progress.UseSpeedUps,
                    },
                ],
            });
    }

    /// <summary>The player wants to give up a troop that waits.</summary>
    public Action<State<TroopContractState>>? CancelClicked { get; set; }

    TroopContractQueue? Queue => PlayerSystem.Instance.PlayerTroopContracts.TroopContractQueues.GetValueOrDefault(buildingId);

    public void Load(PlayerBuilding building)
    {
        buildingId = building.InstanceId;
        var queue = Queue ?? TroopContractQueue.Empty;
        var open = building.TuningBuildingLevel.TroopTrainingQueueCapacity;
        var most = DefinitionSystem.Instance.Lod1Definitions.GetTuningBuildingMaxLevel(building.Type)?.TroopTrainingQueueCapacity ?? 0;
        var count = Math.Max(queue.QueuedContracts.Count, Math.Max(open, most));
        places.Items = [.. Enumerable.Range(0, count).Select(number =>
        {
            var timer = queue.QueuedContracts.ElementAtOrDefault(number);
            // A troop is shown at the level that the building has now.
            var troop = queue.Contracts.GetValueOrDefault(timer?.Id ?? "") is { } trained
                ? new TroopContract(trained.TroopName, building.Level, trained.Tier, 1)
                : null;
            return new Spot(number, troop, timer, number < open);
        })];
        Update();
    }

    public void Update()
    {
        var queue = Queue;
        var isBusy = queue?.QueuedContracts.Count > 0;
        (progress.Active, idle.Active, speedUp.IsInteractable) = (isBusy, !isBusy, isBusy);
        if (isBusy)
            progress.Load(queue!.GetRemainingTime(), queue.TotalDuration);
    }

    void UseSpeedUps() => PlayerSystem.Instance.FindActivity(ActivityKind.Training, buildingId)?.OpenSpeedUp();

    void Show(TrainingTroopSlot slot, Spot place)
    {
        slot.Width = place.Number == 0 ? FirstWidth : OtherWidth;
        if (place.Troop is null)
        {
            if (place.IsOpen)
                slot.SetEmpty();
            else
                slot.SetLocked();
            return;
        }
        slot.Load(place.Troop);
        // Whoever is being trained stays.
        var isFirst = place.Number == 0;
        slot.Timer = isFirst ? place.Timer : null;
        slot.Clicked = isFirst ? null : () => CancelClicked?.Invoke(place.Timer!);
    }

    /// <param name="Number">Those in front are ready earlier.</param>
    sealed record Spot(int Number, TroopContract? Troop, State<TroopContractState>? Timer, bool IsOpen);
}

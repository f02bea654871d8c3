namespace Kelvarn.Store;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// Makes something of the player's faster: with speed-ups that he has, in an amount that he chooses, or with one that he buys.
/// It closes when there is nothing more to wait for.
/// </summary>
public sealed class SpeedupPopup : FootPopup<Activity>
{
    readonly SpeedupHeader header;
    readonly ConsumableList list;
    readonly ConfirmationContent confirmation;
    Activity activity = null!;
    ConfirmationInfo? chosen;
    long shownTime;

    public SpeedupPopup()
    {
        Panel.AddChildren(
            header = new SpeedupHeader { CompleteAction = Complete },
            list = new ConsumableList { UseClicked = ShowConfirmation, BuyClicked = BuyItem, Close = Complete },
            confirmation = new ConfirmationContent { Active = false });
    }

    /// <summary>Over the base and the map, what becomes faster stays lit.</summary>
    public override bool ShowsWorld { get; } = FullscreenSystem.Instance?.IsShowingFullscreen != true;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>New players are shown those that always fit.</summary>
    static bool IsLearning =>
        TutorialSystem.Existing?.IsActive == true && !PlayerSystem.Instance.PlayerTutorial.IsMainTutorialCompleted;

    /// <summary>In whole minutes, the last one in seconds: as far as anybody reads it.</summary>
    long RemainingTime
    {
        get
        {
            var (remaining, step) = (activity.Timer.GetRemainingTime(), 60_000);
            if (remaining < step)
                step = 1000;
            return remaining / step * step;
        }
    }

    public static void Open(Activity activity)
    {
        var popup = new SpeedupPopup();
        PopupSystem.Instance.ShowCustomPopup(popup, activity, popup.ShowsWorld ? CutDown : 0, popup.ShowsWorld ? CutUp : 0);
    }

    public override void StartPopup()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Refresh());
        Every(1, Follow);
        Refresh();
    }

    public override void StartAnimateIn()
    {
        base.StartAnimateIn();
        GiveWay(true);
        if (ShowsWorld && PlayerSystem.Instance.PlayerHomebase.PlayerBuildingsByInstance.GetValueOrDefault(Data.BuildingId) is { } building)
            StartRoutine(ShowBuilding(building.PlotInstanceId));
    }

    public override void StartAnimateOut()
    {
        GiveWay(false);
        if (ShowsWorld)
            CameraControllerLOD1.Instance?.EndVisit();
        base.StartAnimateOut();
    }

    public void ShowSpeedupList()
    {
        chosen = null;
        (list.Active, confirmation.Active) = (true, false);
        ShowItems();
    }

    public void ShowConfirmation(InventoryItemDefinition item)
    {
        chosen = new ConfirmationInfo(item, ConfirmationType.Speedup, count => Apply(item.ItemKey, count, buy: false))
        {
            Timer = activity.Timer,
            FreeCompleteAvailable = activity.FinishForFree is not null,
            CancelAction = ShowSpeedupList,
        };
        (list.Active, confirmation.Active) = (false, true);
        confirmation.Load(chosen);
    }

    public void BuyItem(InventoryItemDefinition item) => Apply(item.ItemKey, 1, buy: true);

    /// <summary>The list comes back at once; what is left to wait follows with the service's answer.</summary>
    void Apply(string itemKey, int count, bool buy)
    {
        var (kind, reportedAs) = (activity.Kind, activity.SpeedUp?.ReportedAs ?? "");
        activity.SpeedUp?.Use(itemKey, count, buy, _ =>
        {
            if (kind == ActivityKind.GateRepair)
                AnalyticsSystem.Existing?.GateRepair(itemKey, count);
            else
                AnalyticsSystem.Existing?.SpeedUpUsed(itemKey, count, reportedAs);
        });
        ShowSpeedupList();
    }

    void Refresh()
    {
        if (PlayerSystem.Instance.FindActivity(Data.Kind, Data.Id) is not { SpeedUp: not null } current
            || current.Timer.IsExpired())
        {
            Complete();
            return;
        }
        activity = current;
        Panel.Title = current.Level is { } level
            ? $"{current.Title.InCapitals}  <color=#F3B63F>{level} <size=17>{Localization.Onward}</size> {level + 1}</color>"
            : current.Title.InCapitals;
        header.Load(current);
        if (chosen is null)
            ShowItems();
        else
            confirmation.Refresh(chosen = chosen with { Timer = current.Timer });
    }

    /// <summary>It goes on in a building. How much room there is for that is known once all has its size.</summary>
    IEnumerator<Wait> ShowBuilding(string plot)
    {
        yield return Wait.Frame;
        CameraControllerLOD1.Instance?.VisitPlotAbove(plot, Panel, Canvas);
    }

    /// <summary>The buttons over the world leave it to what is shown there, and come back.</summary>
    void GiveWay(bool isAway)
    {
        if (!ShowsWorld)
            return;
        LOD1HudController.Instance?.GiveWay(isAway);
        LOD2HudController.Instance?.GiveWay(isAway);
    }

    /// <summary>What speed-ups would waste grows while the player looks at them.</summary>
    void Follow()
    {
        if (chosen is null && RemainingTime != shownTime)
            ShowItems();
    }

    void ShowItems()
    {
        var items = Tables.InventoryItems.GetInventoryItemsByItemType(InventoryItemDefinition.SpeedUp)
            .Where(item => item.IsGenericOrSpecificSpeedUp(activity.SpeedUp!.ItemType))
            .Order(IsLearning
                ? new InventorySpeedupItemValueDescendingComparer()
                : new InventorySpeedupItemValueAscendingComparer(PlayerSystem.Instance.PlayerInventory.GetItemCount))
            .Select(Consumable.Of)
            .ToList();
        var remaining = activity.Timer.GetRemainingTime();
        shownTime = RemainingTime;
        list.IsLow = ShowsWorld && !IsLearning;
        var owned = items.Where(item => item.Quantity > 0).ToList();
        // Nobody needs a speed-up for what can be finished for nothing.
        var suggested = activity.CanFinishForFree
            ? null
            : owned.Find(item => item.Item.Value * 1000L <= remaining) ?? owned.MinBy(item => item.Item.Value);
        // The time itself stays on one line.
        var saved = Phrase.Key("SPEEDUP_POPUP_SAVES", TimeUtility.TimeToDisplayStringConverter(shownTime, false).Replace(' ', '\u00A0'));
        list.Load(
            [
                .. items.Select(item => item with
                {
                    IsSuggested = item == suggested,
                    Waste = item.Item.Value * 1000L > remaining
                        ? saved
                        : "",
                }),
            ],
            IsLearning);
    }
}

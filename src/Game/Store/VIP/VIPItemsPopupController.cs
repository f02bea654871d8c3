namespace Kelvarn.Store;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// Items that bring a VIP points or time, whichever it is opened for. The player uses as many as he likes of those that he has, and
/// buys others, which are used at once.
/// </summary>
public sealed class VIPItemsPopupController : Popup<string>
{
    readonly Panel panel;
    readonly VIPHeader header;
    readonly ConsumableList list;
    readonly ConfirmationContent confirmation;
    bool isUsing;

    public VIPItemsPopupController() => Children =
    [
        panel = new Panel
        {
            Close = OnCloseClicked,
            Padding = 14,
            Children =
            [
                header = new VIPHeader(),
                list = new ConsumableList { UseClicked = ShowConfirmation, BuyClicked = BuyItem, Close = OnCloseClicked },
                confirmation = new ConfirmationContent { Active = false },
            ],
        },
    ];

    /// <param name="vipType">Of which type the items are: those with points, or those with time.</param>
    public static void Open(string vipType) => PopupSystem.Instance.ShowCustomPopup(new VIPItemsPopupController(), vipType);

    public override void StartPopup()
    {
        var isTime = Data == InventoryItemDefinition.VIPActivationTime;
        panel.Title = Phrase.Key(isTime ? "VIP_POPUP_TIME_LABEL" : "VIP_POPUP_POINTS_LABEL");
        header.Load(isTime);
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ =>
        {
            if (!isTime && PlayerSystem.Instance.PlayerVIP.IsAtTop)
                Complete();
            else
                ShowItems();
        });
        ShowItemList();
    }

    public void ShowItemList()
    {
        (list.Active, confirmation.Active) = (true, false);
        ShowItems();
    }

    public void ShowConfirmation(InventoryItemDefinition item)
    {
        (list.Active, confirmation.Active) = (false, true);
        confirmation.Load(new ConfirmationInfo(item, ConfirmationType.VIP, count => UseItem(item, count)) { CancelAction = ShowItemList });
    }

    public void OnCloseClicked() => Complete();

    static void BuyItem(InventoryItemDefinition item) => PopupSystem.Instance.ShowCustomPopup(
        new InventoryBuyConfirmationPopup(), new InventoryBuyConfirmationPopupInfo(item.ItemKey, UseAfterBuying: true));

    /// <summary>What was refused stays as it was chosen. Until the service has answered, another tap uses nothing more.</summary>
    void UseItem(InventoryItemDefinition item, int count)
    {
        if (isUsing)
            return;
        isUsing = true;
        RequestSystem.Instance.UseInventoryItem(
            item.ItemKey,
            item.ItemType,
            count,
            false,
            () =>
            {
                isUsing = false;
                if (IsAlive)
                    ShowItemList();
            },
            error =>
            {
                isUsing = false;
                Refusal.Show(error, "inventory_apply_item");
            });
    }

    void ShowItems()
    {
        var items = DefinitionSystem.Instance.Tables.InventoryItems.GetInventoryItemsByItemType(Data)
            .Order(new InventorySpeedupItemValueAscendingComparer(PlayerSystem.Instance.PlayerInventory.GetItemCount))
            .Select(Consumable.Of)
            .ToList();
        var suggested = items.Find(item => item.Quantity > 0);
        list.Load([.. items.Select(item => item with { IsSuggested = item == suggested })]);
    }
}

/// <summary>What the items in question change: how far the player is on his level, or how long he is a VIP.</summary>
sealed class VIPHeader : ReadingLine, IUpdated
{
    readonly Photo emblem;
    readonly Label vipLevelText;
    readonly VIPProgress progress;
    readonly VIPStatusChip status;
    int currentLevel;

    public VIPHeader()
    {
        (Height, Spacing) = (112, 16);
        AddChildren(
            new Holder
            {
                Size = new(150, 112),
                Children = [new Image(Rays.Sand) { Inset = 0, Cut = new(10), TakesPointer = false }, emblem = new Photo { Inset = 4 }],
            },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Spacing = 6,
                Children =
                [
                    vipLevelText = new Label("", TextKind.Title) { Height = 40 },
                    progress = new VIPProgress(),
                    status = new VIPStatusChip(),
                ],
            });
    }

    public void Load(bool isTime)
    {
        (progress.Active, status.Active) = (!isTime, isTime);
        currentLevel = PlayerSystem.Instance.PlayerVIP.Level;
        emblem.Load(AssetLoadMethod.Preload, (id, show) => InventoryAsset.GetInventoryItemSprite("vip", id, show));
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Refresh());
        Refresh();
    }

    public void Update()
    {
        if (status.Active)
            status.Follow();
    }

    void Refresh()
    {
        var level = PlayerSystem.Instance.PlayerVIP.Level;
        vipLevelText.Phrase = Phrase.Key("VIP_POPUP_LEVEL_TEXT", level);
        progress.Refresh();
        var hasRisen = level > currentLevel;
        currentLevel = level;
        if (hasRisen && progress.Active)
            PopupSystem.Instance.ShowCustomPopup(new VIPLevelUpPopupController());
    }
}

/*
 * Shows when new goods come, beside a button that has them come at once for a price, and carries
 * out that paid refresh. The line only displays what its owner sets on it. Confirm looks up the
 * price and opens StoreRefreshConfirmationPopup, whose button closes the popup and calls the local
 * Refresh. That checks whether the player can pay, then sends the request and reports its start
 * and end through asking.
 */
namespace Kelvarn.Store;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>When new goods come, and the button that has them come now.</summary>
public sealed class RefreshOffer : ReadingLine
{
    readonly Label timeText;
    readonly ActionButton button;

    public RefreshOffer()
    {
        (Spacing, Height) = (8, 56);
        AddChildren(
            timeText = new Label("", TextKind.Value) { Name = "NewGoods", IsQuiet = true },
            button = new ActionButton(Tone.Grey) { Name = "Refresh", Icon = "refresh", IconSize = 22, Height = 42, Width = 84, FontSize = 20 });
        button.Layout!.Padding = new Edges(8, 0);
        button.Layout.Spacing = 6;
    }

    public Action Clicked
    {
        init => button.Clicked = value;
    }

    /// <summary>In milliseconds.</summary>
    public long TimeLeft
    {
        // A time that has run out, such as -500, is shown as 0 until the owner sets another.
        set
        {
            var time = TimeUtility.TimeToDisplayStringConverter(Math.Max(value, 0), false);
            timeText.Phrase = Phrase.Key(
                "STORE_NEW_GOODS_IN", new Phrase($"<color=#{UserInterfaceUtility.Color32ToHex(Palette.Amber)}>{time}</color>"));
        }
    }

    /// <summary>Without one the button is gone.</summary>
    public InventoryItem? Price
    {
        set
        {
            button.Active = value is not null;
            button.Label = value is null ? "" : StringUtility.FancyFormat(value.Count);
        }
    }

    public bool IsInteractable
    {
        set => button.IsInteractable = value;
    }

    /// <summary>Asks the player whether he wants to pay for it, and has it done.</summary>
    /// <param name="level">How often he has paid for it lately.</param>
    /// <param name="asking">Hears when the service is asked, and when it has answered.</param>
    public static void Confirm(StoreDepartment department, StoreSubDepartment shop, int level, Action<bool> asking)
    {
        // Without a price for this level no popup opens, and asking is not called.
        if (DefinitionSystem.Instance.Tables.GetRefreshPrice(department, shop, level) is { } price)
            PopupSystem.Instance.ShowCustomPopup(new StoreRefreshConfirmationPopup(), new StoreRefreshPayload(price, Refresh));

        void Refresh()
        {
            // Checked only now, since the player's means may have changed while the popup was
            // open.
            if (!StoreWays.CanPay(price))
                return;
            // Comes after the check, so that a player who can't pay leaves no true without its
            // false. Both answers below end with false.
            asking(true);
            RequestSystem.Instance.RefreshDepartmentStock(
                department.Id,
                shop.Id,
                _ =>
                {
                    AnalyticsSystem.Existing?.StorefrontRefresh(department.Id, shop.Id, [price]);
                    asking(false);
                },
                error =>
                {
                    Refusal.Show(error, "refresh_department_stock");
                    asking(false);
                },
                price.Count);
        }
    }
}

public sealed record StoreRefreshPayload(InventoryItem Cost, Action ConfirmAction);

/// <summary>Asks whether the player wants to pay for new goods.</summary>
public sealed class StoreRefreshConfirmationPopup : Popup<StoreRefreshPayload>
{
    readonly PriceButton confirm;

    public StoreRefreshConfirmationPopup() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("STORE_REFRESH_TITLE"),
            Close = OnCloseClicked,
            Children =
            [
                new Paragraph(Phrase.Key("STORE_REFRESH_BODY")),
                confirm = new PriceButton { Name = "Confirm", Height = 72, Clicked = Refresh },
            ],
        },
    ];

    /// <summary>
    /// The popup is built before it is given its payload, so the constructor can't set the price
    /// yet.
    /// </summary>
    public override void StartPopup() => confirm.Price = Data.Cost;

    public void Refresh()
    {
        // The popup is completed first, so that it is out of the way of whatever the action shows.
        // Data is still read afterwards.
        Complete();
        Data.ConfirmAction();
    }

    public void OnCloseClicked() => Complete();
}

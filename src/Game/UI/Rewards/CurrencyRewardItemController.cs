/*
 * Shows one reward as a picture with its amount, and keeps it in a field for the later steps. Load
 * must come first: it puts up the full quantity at once, CountUp replays it as a running number
 * with its sound, and FlyToCounter sends the goods off from where the element's object stands.
 * Before Load the last two do nothing.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>Goods or gold that the player has won. When he has seen them they fly to their counter.</summary>
public sealed class CurrencyRewardItemController : Element
{
    const float CountTime = 0.8f;

    readonly Photo currencyImage;
    readonly Label amountText;
    CrateRewardItem? shown;

    public CurrencyRewardItemController()
    {
        Object.Add(new Image(Plates.Tray) { TakesPointer = false });
        Object.Add(new ReadingLine { Padding = new Edges(8, 4, 12, 4), Spacing = 8 });
        AddChildren(
            currencyImage = new Photo { Size = new(76, 76) },
            amountText = new Label { FontSize = 32, Height = 40, Grow = new(1, 0), Colour = Colour.White });
    }

    /// <summary>There is nothing else to look at.</summary>
    public bool IsAlone
    {
        set
        {
            currencyImage.Size = value ? new(250, 180) : new(76, 76);
            (amountText.FontSize, amountText.Height) = value ? (64, 80) : (32, 40);
        }
    }

    public void Load(CrateRewardItem reward)
    {
        shown = reward;
        Name = reward.RewardItem;
        currencyImage.ShowReward(reward.RewardItem, reward.RewardType);
        Show(reward.Quantity);
    }

    public void CountUp()
    {
        if (shown is not { } reward)
            return;
        reward.PlaySound();
        // Starts at 1, or at 0 when the quantity is 0, so that an empty reward doesn't count down.
        // The cast drops fractions: 12.7 on the way shows as 12.
        Tweens.Value(amountText, Math.Min(1, reward.Quantity), reward.Quantity, CountTime, amount => Show((long)amount));
    }

    public void FlyToCounter()
    {
        if (shown is { } reward)
            FXResourceCollection.Existing?.CollectResource(reward.RewardItem, new Vector2(Object.Position.X, Object.Position.Y));
    }

    void Show(long amount) => amountText.Value = $"x{StringUtility.FancyFormatCompact(amount)}";
}

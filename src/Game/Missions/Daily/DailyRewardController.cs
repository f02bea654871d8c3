namespace Kelvarn.DailyReward;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>One day of a streak: what it brings, and whether the player has had it.</summary>
public sealed class DailyRewardController : Element
{
    readonly Image header;
    readonly Label headerText;
    readonly Image border;
    readonly DayContents rewardContent;
    readonly Sign delivered;
    readonly ActionButton claimButton;

    public DailyRewardController()
    {
        Object.Add(new Image(Plates.Card) { TakesPointer = false });
        AddChildren(
            header = new Image { Place = Place.FillTop, Position = new(0, -2), Size = new(-4, 34), Cut = new(10, 0), TakesPointer = false },
            headerText = new Label("", TextKind.Value) { Place = Place.FillTop, Position = new(0, -4), Size = new(-12, 30), Align = Anchor.Center },
            rewardContent = new DayContents(() => new RewardItemUI { HasName = true }) { Inset = new Edges(8, 42, 8, 8) },
            delivered = new Sign("check", 46) { Place = Place.TopRight, Position = new(-10, -42), Colour = Palette.Green },
            border = new Image(Plates.Chosen) { Inset = 0, TakesPointer = false },
            claimButton = new ActionButton
            {
                Name = "Claim",
                Place = Place.FillBottom,
                Position = new(0, 8),
                Size = new(-16, 52),
                Label = Phrase.Key("DAILY_REWARD_CLAIM_NOW_LABEL"),
            });
    }

    /// <param name="day">Counted from 1.</param>
    /// <param name="lastOne">It crowns the streak.</param>
    /// <param name="onClaim">Takes it, where it waits to be taken.</param>
    public void SetAsGenericDayElement(
        DailyLoginRewardDefinition reward, int day, bool isDelivered, bool lastOne, Action? onClaim)
    {
        headerText.Phrase = Phrase.Key("DAILY_REWARD_DAY_TEXT", day);
        header.Colour = lastOne ? Palette.DarkAmber : isDelivered ? Palette.DarkGreen : Palette.DarkGrey;
        delivered.Active = isDelivered && onClaim is null;
        border.Active = lastOne;
        // The button leaves in sight how much it brings.
        rewardContent.Inset = new Edges(8, 42, 8, onClaim is null ? 8 : 62);
        rewardContent.Load(reward);
        claimButton.Clicked = onClaim;
        claimButton.Active = onClaim is not null;
    }
}

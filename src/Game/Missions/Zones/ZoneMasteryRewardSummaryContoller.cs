namespace Kelvarn.Missions;

using Kelvarn.Content;
using Kelvarn.Crates.Serialization;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <param name="OnClaimAction">What comes after the player has seen it. It is called once.</param>
/// <param name="ShowcasedHeroName">The key of the hero whose dog tags are the prize.</param>
public sealed record ZoneMasteryRewardSummaryPayload(CrateRewards Rewards, string ShowcasedHeroName, Action? OnClaimAction);

/// <summary>What a mastered zone has brought: the hero and his dog tags above, everything else below.</summary>
public sealed class ZoneMasteryRewardSummaryContoller : Popup<ZoneMasteryRewardSummaryPayload>
{
    static readonly Rays light = new() { Near = Colour.Hex("E8C46A"), Far = Colour.Hex("5A3F1A"), From = new(0.3f, 0.5f) };

    readonly Holder showcase;
    readonly Photo heroImage;
    readonly Photo vehicleImage;
    readonly RewardsItem premierReward;
    readonly RewardSummary summary;
    bool isClaimed;

    public ZoneMasteryRewardSummaryContoller() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("ZONE_MASTERY_PRIZE_TITLE"),
            Close = OnClaimButtonClicked,
            Children =
            [
                showcase = new Holder
                {
                    Height = 254,
                    Children =
                    [
                        new Image(light) { Inset = 0, Cut = new(12), TakesPointer = false },
                        heroImage = new Photo { Place = Place.BottomLeft, Position = new(-4, 0), Size = new(254) },
                        vehicleImage = new Photo { Place = Place.BottomLeft, Position = new(170, 4), Size = new(200, 144) },
                        premierReward = new RewardsItem { Place = Place.Right, Position = new(-16, 0), Size = new(190, 222) },
                    ],
                },
                new Scroller { Children = [summary = new RewardSummary()] },
                new ActionButton { Name = "Claim", Label = Phrase.Key("REWARDSPOPUP_CLAIM_BUTTON"), Height = 72, Clicked = OnClaimButtonClicked },
            ],
        },
    ];

    public override void StartPopup()
    {
        var rewards = Data.Rewards.Stack();
        var hero = DefinitionSystem.Instance.Tables.Heroes.Find(Data.ShowcasedHeroName);
        var premier = rewards.Find(reward => reward.RewardItem == hero?.BlueprintId);
        showcase.Active = premier is not null;
        if (hero is not null && premier is not null)
        {
            premierReward.Load(premier);
            heroImage.Load(AssetLoadMethod.Preload, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
            vehicleImage.Load(AssetLoadMethod.Preload, (id, show) => HeroAsset.GetHeroVehicleSprite(hero.Vehicle, id, show, destroyed: false));
        }
        summary.Load(rewards.Where(reward => reward != premier));
    }

    public override void OnShow()
    {
        premierReward.ShowAnimation(null);
        summary.CountUp();
    }

    public void OnClaimButtonClicked()
    {
        CallClaimAction();
        Complete();
    }

    public override void OnDismiss() => CallClaimAction();

    void CallClaimAction()
    {
        if (isClaimed)
            return;
        isClaimed = true;
        summary.FlyToCounter();
        Data.OnClaimAction?.Invoke();
    }
}

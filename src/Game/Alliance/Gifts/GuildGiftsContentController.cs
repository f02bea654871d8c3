/*
 * Lists the gifts that the player's alliance data holds, and lets him open or clear them all. Load
 * keeps the callback for the way back and fills the list; from Started on, each PlayerChangedEvent
 * runs UpdateData again, so the buttons don't touch the list themselves. Rewards from a single
 * row, from opening all and from clearing all go through the static Show.
 */
namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>What the player's allies have sent him.</summary>
public sealed class GuildGiftsContentController : Content<Action<GuildData>>
{
    readonly ScreenFrame frame;
    readonly ScrollList<PlayerGift> list;
    /// <summary>
    /// A click on clearAll first asks to claim and clear in one go; only when that call takes its
    /// second callback does ClearAllGuildGifts run.
    /// </summary>
    readonly ActionButton openAll, clearAll;
    Action<GuildData>? onBack;

    public GuildGiftsContentController() => AddChildren(frame = new ScreenFrame
    {
        Icon = "gift",
        Title = Phrase.Key("GUILD_GIFTS_TITLE"),
        Close = () => FullscreenSystem.Instance?.DismissCurrentFullscreen(),
        Foot =
        [
            clearAll = new ActionButton(Tone.Grey)
            {
                Name = "ClearAll",
                Grow = new(1, 0),
                Label = Phrase.Key("GUILD_GIFTS_CLEAR_LABEL"),
                Clicked = () => AllianceSystem.Instance.ClaimAndClearAllGuildGifts(Show, _ => AllianceSystem.Instance.ClearAllGuildGifts()),
            },
            openAll = new ActionButton
            {
                Name = "OpenAll",
                Grow = new(1, 0),
                Icon = "gift_open",
                Label = Phrase.Key("GUILD_GIFTS_OPEN_ALL_LABEL"),
                Clicked = () => AllianceSystem.Instance.GetAllGuildGift(Show, Refusal.Show),
            },
        ],
        Children =
        [
            list = new ScrollList<PlayerGift>(new VerticalLayout { Spacing = 8, Padding = 14 })
            {
                KeyOf = gift => gift.InstanceId,
                Rows = { { () => new GuildGiftItemController(), (row, gift) => row.Load(gift) } },
                Empty = new EmptyNote("gift", Phrase.Key("GUILD_GIFTS_EMPTY")),
            },
        ],
    });

    static PlayerAlliance Alliance => PlayerSystem.Instance.PlayerAlliance;

    public override void Load(Action<GuildData> payload)
    {
        onBack = payload;
        frame.Back = OnBackClicked;
        UpdateData();
    }

    /// <summary>Shows what was in gifts.</summary>
    internal static void Show(CrateRewards rewards)
    {
        // Existing may be null, and then nothing is reported, but the popup opens all the same.
        AnalyticsSystem.Existing?.GuildClaimGift(rewards);
        new RewardsPopupPayload(rewards, RewardsPopupPayload.Source.Guild).Open();
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateData());

    void UpdateData()
    {
        // Has to come first, as the note and clearAll read the count from the list.
        list.Items = Alliance.PlayerGuildGift;
        frame.Note = $"{list.Count}";
        // Opening needs a gift that has not expired, clearing just any gift. With three expired
        // ones the note says 3, openAll is off and clearAll is on.
        openAll.IsInteractable = Alliance.PlayerGuildGift.Any(gift => !gift.IsExpired);
        clearAll.IsInteractable = list.Count > 0;
    }

    void OnBackClicked()
    {
        // Without data of his own alliance there is nothing to hand back, and the press does
        // nothing.
        if (Alliance.GetPlayerGuildData() is { } own)
            onBack?.Invoke(own);
    }
}

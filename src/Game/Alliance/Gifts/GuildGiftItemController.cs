/*
 * Shows one gift as a row with its picture, the reward's name, the sender, the time left and a
 * button to open or delete it. Load fills in what stays fixed for a gift and ends with Update,
 * which works out whatever depends on the clock. The click handlers act on the gift that was
 * loaded last.
 */
namespace Kelvarn.Alliance;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>A gift, from whom it is, and how long it can be opened.</summary>
public sealed class GuildGiftItemController : Element, IUpdated
{
    readonly Photo giftImage = new() { Size = new(96, 88) };
    readonly Label rewardNameText = new("", TextKind.Button) { Height = 32 };
    readonly Label sender = new("", TextKind.Value) { IsQuiet = true, Height = 26 };
    readonly Label timeText = new("", TextKind.Caption) { Height = 22 };
    readonly ActionButton openButton, deleteButton;
    PlayerGift? gift;

    public GuildGiftItemController()
    {
        Height = 106;
        Object.Add(new Image(Plates.Card));
        Object.Add(new ReadingLine { Padding = new Edges(10, 8, 12, 8), Spacing = 14 });
        AddChildren(
            giftImage,
            new VerticalLayout { Grow = new(1, 0), Align = Anchor.Left, Children = [rewardNameText, sender, timeText] },
            openButton = new ActionButton
            {
                Name = "Open", Width = 140, Height = 64, Label = Phrase.Key("GUILD_GIFTS_OPEN_LABEL"), Clicked = OnOpenClicked,
            },
            deleteButton = new ActionButton(Tone.Grey)
            {
                Name = "Delete", Width = 140, Height = 64, Icon = "delete", Clicked = OnDeleteClicked,
            });
    }

    public void Load(PlayerGift playerGift)
    {
        gift = playerGift;
        // A sender without member data gives null here, and the label then gets the default phrase
        // instead of keeping the name from an earlier Load.
        var from = PlayerSystem.Instance.PlayerAlliance.GetMemberData(playerGift.SourcePlayer)?.Title;
        sender.Phrase = from is { } name ? Phrase.Key("GUILD_GIFTS_FROM", name.ToString()) : default;
        var bundle = DefinitionSystem.Instance.Tables.RewardBundles.Find(playerGift.CrateId);
        rewardNameText.Phrase = bundle is null ? default : Phrase.Key(bundle.LocalizationKey);
        // Without a bundle the picture is cleared, since a row that is loaded again would go on
        // showing the previous gift.
        if (bundle is null)
            giftImage.Sprite = null;
        else
            giftImage.Load(AssetLoadMethod.Default, (id, show) => CrateAsset.GetCrateSprite(bundle.CratePrefab, id, show));
        Update();
    }

    public void Update()
    {
        if (gift is null)
            return;
        // Read once, so that buttons, colours and text agree even if the gift expires meanwhile.
        // One of the two buttons is active, never both.
        var isExpired = gift.IsExpired;
        (openButton.Active, deleteButton.Active) = (!isExpired, isExpired);
        giftImage.Colour = isExpired ? Palette.Grey : Colour.White;
        timeText.Colour = isExpired ? Palette.Red : Palette.Text;
        timeText.Phrase = isExpired
            ? Phrase.Key("GUILD_GIFTS_EXPIRED_TEXT")
            : TimeUtility.TimeToDisplayStringConverter(gift.ExpirationTime - Manager.ServerNowUtc, true);
    }

    void OnOpenClicked()
    {
        // The answer goes to static methods, so it doesn't matter whether this row shows another
        // gift by then.
        if (gift is { } opened)
            AllianceSystem.Instance.GetGuildGift(opened.InstanceId, GuildGiftsContentController.Show, Refusal.Show);
    }

    void OnDeleteClicked()
    {
        if (gift is { } removed)
            AllianceSystem.Instance.RemoveGuildGift(removed.InstanceId);
    }
}

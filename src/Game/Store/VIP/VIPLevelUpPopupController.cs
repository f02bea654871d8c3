namespace Kelvarn.Store;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>The player has reached a higher VIP level, and is a VIP for some time.</summary>
public sealed class VIPLevelUpPopupController : Popup
{
    readonly Holder holderUIFXVIPLevelUp = new() { Name = "Light", Inset = 0 };
    readonly Photo crown;
    readonly Label vipLevelText;
    readonly Paragraph vipTimeText;

    public VIPLevelUpPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("VIP_LEVEL_UP_TITLE"),
            Children =
            [
                new Holder
                {
                    Height = 330,
                    Children =
                    [
                        new Image(Rays.Sand) { Inset = 0, Cut = new(11), TakesPointer = false },
                        holderUIFXVIPLevelUp,
                        crown = new Photo { Inset = new(0, 6, 0, 86) },
                        vipLevelText = new Label("", TextKind.Title)
                        {
                            Place = Place.FillBottom, Position = new(0, 6), Height = 92, Align = Anchor.Center, FontSize = 80,
                            HasEdge = true, Colour = Colour.White,
                        },
                    ],
                },
                vipTimeText = new Paragraph { Align = Anchor.Center },
                new ActionButton { Name = "Continue", Height = 68, Label = Phrase.Key("GENERIC_PROCEED_CAPS"), Clicked = OnButtonClicked },
            ],
        },
    ];

    public override void StartPopup()
    {
        var vip = PlayerSystem.Instance.PlayerVIP;
        crown.Load(AssetLoadMethod.Preload, (id, show) => InventoryAsset.GetInventoryItemSprite("vip", id, show));
        vipLevelText.Value = $"{vip.Level}";
        vipTimeText.Phrase = Phrase.Key(
            "VIP_LEVEL_UP_TIME", TimeUtility.TimeToDisplayStringConverter(Math.Max(vip.ExpirationVIPTime - Manager.ServerNowUtc, 0), false));
        AudioSystem.Existing?.PlaySFX("UI_Player_LevelUp");
        AudioSystem.Existing?.PlaySFX("UI_Player_LevelUp_Fireworks");
        InterfaceEffect.Play(holderUIFXVIPLevelUp, "VIPLevelUpPopup");
    }

    public void OnButtonClicked() => Complete();
}

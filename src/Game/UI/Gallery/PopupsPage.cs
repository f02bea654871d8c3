/*
 * Shows a grid of buttons over the home page, each of which opens one popup, dialogue or full
 * screen with sample content. Opener wraps an action into a button and hands it the PopupSystem
 * when the button is pressed. Most actions only pass keys or payloads to that system, while
 * ShowLeftBattle first changes the player's state. The nested popups cover cases of their own: one
 * that opens another over itself, one that keeps waiting for its picture, and one whose pictures
 * arrive at different times.
 */
namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.Backend;
using Kelvarn.Battle;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Shell;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;

/// <summary>Opens each popup that the whole game shares.</summary>
sealed class PopupsPage : Holder
{
    /// <summary>More than a window holds.</summary>
    static string LongText => string.Join("\n\n", Enumerable.Range(0, 40).Select(i => Localization.Get($"TIP_{i % 8 + 1}")));

    /// <summary>
    /// The lambdas run at the press, not here, so a popup is made anew each time it is opened.
    /// LongText is put together then as well: i % 8 + 1 goes through TIP_1 to TIP_8 five times to
    /// give 40 paragraphs.
    /// </summary>
    public PopupsPage()
    {
        Place = Place.Fill;
        AddChildren(
            new HomePage(),
            new GridLayout
            {
                Place = Place.FillMiddle,
                Size = new(-190, 0),
                Columns = 2,
                Cell = new(0, 58),
                Spacing = 8,
                Children =
                [
                    Opener("Message", popups => popups.ShowStandardPopup(
                        "GENERIC_NOT_ENOUGH_RESOURCE_STORAGE_TITLE", "GENERIC_NOT_ENOUGH_RESOURCE_STORAGE_BODY", false)),
                    Opener("Question", popups => popups.ShowStandardPopup(
                        "QUIT_POPUP_TITLE", "QUIT_POPUP_BODY", true, "GENERIC_YES_CAP", null, "GENERIC_NO_CAP")),
                    Opener("Long text", popups => popups.ShowStandardPopupRaw(
                        Phrase.Key("BUILDING_COMMANDCENTER_DESCRIPTION"), LongText, true,
                        Phrase.Key("GAME_POLICY_PLAY"), null, Phrase.Key("GUILDS_FIND_A_GUILD_TEXT"))),
                    Opener("Stack", popups => popups.ShowCustomPopup(new DepotPopup())),
                    Opener("Loading", popups => popups.ShowCustomPopup(new SlowPopup())),
                    Opener("Late pictures", popups => popups.ShowCustomPopup(new LatePopup())),
                    Opener("Information", popups => popups.ShowCustomPopup(new GenericInfoPopupController(), SampleHelp.Key)),
                    Opener("Empty page", popups => popups.ShowCustomPopup(new GenericInfoPopupController(), "")),
                    Opener("Left battle", ShowLeftBattle),
                    Opener("Review", popups => popups.ShowCustomPopup(new RateUsPopupController())),
                    Opener("New version", popups => popups.ShowCustomPopup(new UpgradeNeededPopup(), () =>
                    {
                        // The upgrade is asked for first, and then the generic popups are closed,
                        // the one that ran this callback not being singled out.
                        VersionSystem.GetUpgrade();
                        popups.CloseAll(PopupType.Generic);
                    })),
                    Opener("Retreat", popups => popups.ShowCustomPopup(new RetreatBattlePopup(), new BattleInstance())),
                    Opener("Not yet", popups => popups.ShowCustomPopup(
                        new DroppingSoonPopup(), new TileOptionPayload(default, null))),
                    Opener("Locked device", popups => popups.ShowSystemPopup(new KeyboardWorkaroundPopupController())),
                    Opener("Accounts", popups => popups.ShowCustomPopup(
                        new PlayerSelectorPopupController(),
                        new PlayerSelectorPayload(
                            [
                                new("ridge", "", "Ridge") { AccType = AccountInfo.Type.LOCAL },
                                new("anvil", "", "Anvil") { AccType = AccountInfo.Type.ICLOUD },
                            ],
                            _ => { }))),
                    Opener("Dialogue", _ => SampleDialog.Run()),
                    Opener("Full screen", _ => FullscreenSystem.Instance?.ShowFullscreen(new SampleFullscreen())),
                ],
            });
    }

    /// <summary>
    /// The popup is given no battle, so one is put among the active battles of the player before it
    /// opens. Writing through the indexer lets the button be pressed again: the entry "sample" is
    /// replaced, where Add would throw on the second press. The entry is not taken out here
    /// afterwards.
    /// </summary>
    static void ShowLeftBattle(PopupSystem popups)
    {
        PlayerSystem.Instance.PlayerBattles.ActiveBattles["sample"] = new("sample", 0, BattleType.PVECampaign, []);
        popups.ShowCustomPopup(new UnresolvedBattlePopup());
    }

    /// <summary>
    /// PopupSystem.Instance is read inside the lambda, so the page can be built before the system
    /// exists. Name keeps the given spelling; only the label is put in capitals.
    /// </summary>
    static ActionButton Opener(string name, Action<PopupSystem> open) =>
        new(Tone.Grey) { Name = name, Label = name.ToUpperInvariant(), Clicked = () => open(PopupSystem.Instance) };

    /// <summary>Opens another popup over itself.</summary>
    sealed class DepotPopup : Popup
    {
        public DepotPopup() => Children =
        [
            new Panel
            {
                Title = Phrase.Key("BUILDING_STEELYARD_GROUP"),
                Close = Complete,
                Children =
                [
                    new NumberRow(Phrase.Key("LEVEL_STEEL_STORAGE"), "4.2K", "5.6K"),
                    new ActionButton { Name = "Upgrade", Label = Phrase.Key("UPGRADE_CAPS", "42m"), Clicked = Ask },
                ],
            },
        ];

        /// <summary>
        /// The callback is the Complete of this popup, not of the question, so agreeing to the
        /// question also finishes the depot popup beneath it. No callback is passed for the other
        /// answer.
        /// </summary>
        void Ask() => PopupSystem.Instance.ShowStandardPopup(
            "BUILDING_QUEUE_FULL_POPUP_TITLE",
            "BUILDING_QUEUE_FULL_CONTENT",
            true,
            "BUILDING_QUEUE_FULL_GO_LABEL",
            okCallback: Complete);
    }

    /// <summary>Asks for a picture that never comes.</summary>
    sealed class SlowPopup : Popup
    {
        readonly Image picture;

        /// <summary>
        /// The image is assigned in the middle of the initializer, because Started needs the same
        /// one that sits in the panel.
        /// </summary>
        public SlowPopup() => Children =
        [
            new Panel
            {
                Title = Phrase.Key("BUILDING_GUILDSEMBASSY"),
                Close = Complete,
                Children =
                [
                    picture = new Image { Height = 220 },
                    new Paragraph(Phrase.Key("BUILDING_GUILDSEMBASSY_DESCRIPTION")),
                ],
            },
        ];

        /// <summary>
        /// GetPreloadCallback returns the function that would deliver the sprite. It is dropped
        /// here, so nobody can call it and the inner lambda does not run; SlowPane in
        /// SampleFullscreen keeps it and calls it later.
        /// </summary>
        protected override void Started() => GetPreloadCallback<Sprite>(picture.Object.Id, sprite => picture.Sprite = sprite);
    }

    /// <summary>Opens at once; its pictures turn up together when the last one has come.</summary>
    sealed class LatePopup : Popup
    {
        /// <summary>
        /// Field initializers run before the constructor body, so the four images exist when the
        /// grid takes them, and Started later loads into the same ones.
        /// </summary>
        readonly Image[] pictures = [.. Enumerable.Range(0, 4).Select(_ => new Image { KeepsProportions = true })];

        public LatePopup()
        {
            var line = new Holder
            {
                Height = 110,
                Children =
                [
                    new GridLayout { Place = Place.Fill, Columns = 4, Cell = new(0, 110), Spacing = 8, Children = pictures },
                ],
            };
            // The handler goes on the holder around the four pictures rather than on the panel, so
            // the paragraph stays outside it.
            line.Object.Add(new AsyncLoadHandler());
            Children =
            [
                new Panel
                {
                    Title = Phrase.Key("BUILDING_GARAGE"),
                    Close = Complete,
                    Children = [line, new Paragraph(Phrase.Key("BUILDING_GARAGE_DESCRIPTION"))],
                },
            ];
        }

        protected override void Started()
        {
            // Zip pairs the pictures with the names by position and stops at the shorter list, so
            // a fifth picture without a name would not be loaded. Each sprite is held back by id %
            // 4 seconds before it is shown: id 10 waits 2 seconds, id 12 none. Neighbouring ids
            // thus arrive at different moments, which gives the handler on the line something to
            // wait for.
            foreach (var (picture, vehicle) in pictures.Zip(["ride_anvil", "ride_meteor", "ride_falcon", "ride_sparrow"]))
                picture.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroVehicleSprite(
                    vehicle, id, sprite => Tweens.After(this, id % 4, () => show(sprite)), destroyed: false));
        }
    }
}

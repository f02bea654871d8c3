namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Map;

/// <summary>Opens each popup that the whole game shares.</summary>
sealed class PopupsPage : Holder
{
    const string LongText =
        "The convoy from Iron Ridge is back with 12,400 steel and two damaged trucks. Your depot is nearly full: build a second yard, " +
        "or send the next convoy somewhere else.\n\nThe enemy has seen where it went. Whoever holds the pass tomorrow morning will decide " +
        "whether another one can follow. Repair the trucks, put a platoon on the road, and tell the alliance when you need help.";

    public PopupsPage()
    {
        Place = Place.Fill;
        AddChildren(
            new HomePage(),
            new GridLayout
            {
                Place = Place.FillMiddle,
                Size = new(-220, 0),
                Columns = 1,
                Cell = new(0, 58),
                Spacing = 8,
                Children =
                [
                    Opener("Message", popups => popups.ShowStandardPopupRaw("CONVOY HOME", "Your trucks are back with 12,400 steel.", false, "OK")),
                    Opener("Question", popups => popups.ShowStandardPopupRaw(
                        "LEAVE ALLIANCE", "You lose your place and all gifts that wait for you.", true, "LEAVE", null, "STAY")),
                    Opener("Long text", popups => popups.ShowStandardPopupRaw(
                        "REPORT FROM THE NORTHERN PASS AND THE RIDGE BEHIND IT",
                        string.Join("\n\n", Enumerable.Repeat(LongText, 4)), true, "READ AND UNDERSTOOD", null, "REMIND ME TOMORROW")),
                    Opener("Stack", popups => popups.ShowCustomPopup(new DepotPopup())),
                    Opener("Loading", popups => popups.ShowCustomPopup(new SlowPopup())),
                    Opener("Information", popups => popups.ShowCustomPopup(new GenericInfoPopupController(), SampleHelp.Key)),
                    Opener("Review", popups => popups.ShowCustomPopup(new RateUsPopupController())),
                    Opener("Retreat", popups => popups.ShowCustomPopup(new RetreatBattlePopup(), new BattleInstance())),
                    Opener("Not yet", popups => popups.ShowCustomPopup(new DroppingSoonPopup(), new TileOptionPayload(default, null))),
                    Opener("Locked device", popups => popups.ShowSystemPopup(new KeyboardWorkaroundPopupController())),
                    Opener("Full screen", _ => FullscreenSystem.Instance?.ShowFullscreen(new SampleFullscreen())),
                ],
            });
    }

    static ActionButton Opener(string name, Action<PopupSystem> open) =>
        new(Tone.Grey) { Name = name, Label = name.ToUpperInvariant(), Clicked = () => open(PopupSystem.Instance) };

    /// <summary>Opens another popup over itself.</summary>
    sealed class DepotPopup : Popup
    {
        public DepotPopup() => Children =
        [
            new Panel
            {
                Title = "OLD DEPOT",
                Close = Complete,
                Children = [new NumberRow("Steel inside", "4,200"), new ActionButton(Tone.Red) { Label = "TEAR DOWN", Clicked = Ask }],
            },
        ];

        void Ask() => PopupSystem.Instance.ShowStandardPopupRaw(
            "ARE YOU SURE?", "The steel inside is lost.", true, "YES", okCallback: Complete, "NO");
    }

    /// <summary>Asks for a picture that never comes.</summary>
    sealed class SlowPopup : Popup
    {
        readonly Image picture;

        public SlowPopup() => Children =
        [
            new Panel { Title = "WAR DEPOT", Close = Complete, Children = [picture = new Image { Height = 220 }, new Paragraph("Its picture is lost.")] },
        ];

        protected override void Started() => GetPreloadCallback<Sprite>(picture.Object.Id, sprite => picture.Sprite = sprite);
    }
}

/*
 * Puts a department of shields on one screen: a carousel of packs, a bar with the player's
 * protection, and the list of shields. Load fills all three; after that a player event and a timer
 * keep the bar current. The bar has two containers in the same place, and ShowStatus chooses which
 * is visible. Follow compares that choice before and after, and loads the list again when a
 * penalty has ended. LoadConfirmation is handed down through the list to the items, which call it
 * when a shield is already up.
 */
namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="GoToGoldDepartment">For a player who can't pay what he wants in this department.</param>
/// <param name="MoreInfoAction">Tells all about a pack.</param>
public sealed record ShieldStorePaylod(
    Action<StoreDepartment> GoToGoldDepartment, StoreDepartment Department, Action<StoreMainPack> MoreInfoAction);

/// <summary>Sells shields, and tells how long the player is still protected or has to do without protection.</summary>
public sealed class ShieldStoreController : Content<ShieldStorePaylod>
{
    /// <summary>
    /// The name must be the same in the director's Definitions and in LoadContent, which finds the
    /// list controller by it.
    /// </summary>
    const string List = "shield_list";

    readonly StoreCarouselContentController carousel;
    readonly ReadingLine progressSectionContainer;
    readonly ReadingLine penaltyContainer;
    readonly Sign shieldSign;
    readonly Label remainingTimeText;
    readonly Bar progressBar;
    readonly Paragraph penaltyText;
    readonly ContentDirector contentController;
    /// <summary>
    /// Kept because the list is loaded again without a new payload when a penalty ends. Null until
    /// the first Load.
    /// </summary>
    ShieldStorePaylod? payload;

    public ShieldStoreController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            carousel = new StoreCarouselContentController(),
            new Holder
            {
                Height = 88,
                Children =
                [
                    new Image { Inset = 0, Colour = Palette.Bar },
                    progressSectionContainer = new ReadingLine
                    {
                        Place = Place.Fill,
                        Padding = new Edges(16, 0),
                        Spacing = 14,
                        Children =
                        [
                            shieldSign = new Sign("shield", 52),
                            new VerticalLayout
                            {
                                Grow = new(1, 0),
                                Spacing = 6,
                                Align = Anchor.Center,
                                Children =
                                [
                                    new ReadingLine
                                    {
                                        Height = 34,
                                        Children =
                                        [
                                            new Label(Phrase.Key("SHIELD_STORE_LEFT")) { Grow = new(1, 0) },
                                            remainingTimeText = new Label("", TextKind.Title) { Name = "ProtectionLeft" },
                                        ],
                                    },
                                    progressBar = new Bar(),
                                ],
                            },
                        ],
                    },
                    penaltyContainer = new ReadingLine
                    {
                        Place = Place.Fill,
                        Padding = new Edges(16, 0),
                        Spacing = 14,
                        Active = false,
                        Children =
                        [
                            new Sign("shield_half", 52) { Colour = Palette.Red },
                            penaltyText = new Paragraph { Name = "Penalty", Grow = new(1, 0), Align = Anchor.Left },
                        ],
                    },
                ],
            },
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    contentController = new ContentDirector { Definitions = [new(List, () => new ShieldStoreListController())] },
                ],
            },
        ],
    });

    /// <summary>
    /// Read from the containers, so it tells what was shown last, not how the player stands at this
    /// moment. Follow depends on that difference.
    /// </summary>
    public bool IsPenaltyShowing => penaltyContainer.Active && !progressSectionContainer.Active;

    public bool IsProgressContainerShowing => progressSectionContainer.Active && !penaltyContainer.Active;

    /// <summary>
    /// Asked for at each use, so that no old state is kept here.
    /// </summary>
    static PlayerShield Shield => PlayerSystem.Instance.PlayerShield;

    public override void Load(ShieldStorePaylod payload)
    {
        // Set before LoadList, which does nothing without it.
        this.payload = payload;
        carousel.Load(payload.Department.Carousel, payload.MoreInfoAction);
        ShowStatus();
        LoadList();
    }

    /// <summary>
    /// Both are set together here and in the method below, so that exactly one container is
    /// visible.
    /// </summary>
    public void ShowPenalty() => (progressSectionContainer.Active, penaltyContainer.Active) = (false, true);

    public void ShowShieldProgressSection() => (progressSectionContainer.Active, penaltyContainer.Active) = (true, false);

    /// <summary>A new shield would take the place of the one that is up: the player decides.</summary>
    /// <param name="itemValue">How long the new one lasts, in seconds.</param>
    public void LoadConfirmation(Action go, int itemValue) => PopupSystem.Instance.ShowCustomPopup(
        new ShieldConfirmationContentController(), new ShieldConfirmationPayload(go, itemValue));

    protected override void Created()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => ShowStatus());
        // Time left runs down and a shield or penalty ends without the player having done
        // anything, so the event alone is not enough.
        Every(0.25f, Follow);
    }

    void Follow()
    {
        // Has to be read before ShowStatus, which overwrites it. On the tick after a penalty ends
        // this is true and the second reading false, so the list is loaded once; on the next tick
        // both are false.
        var wasPenalty = IsPenaltyShowing;
        ShowStatus();
        // The buttons of the shields are open again.
        if (wasPenalty && !IsPenaltyShowing)
            LoadList();
    }

    void ShowStatus()
    {
        // A shield that is up comes before a penalty: with both, the progress section is shown.
        // With neither it is shown too, but with a quiet sign and no bar.
        var isProtected = Shield.HasActiveShield();
        if (!isProtected && Shield.HasActiveShieldPenalty())
        {
            ShowPenalty();
            penaltyText.Phrase = Phrase.Key(
                "SHIELD_STORE_PENALTY_TEXT", TimeUtility.TimeToDisplayFullFormatStringConverter(Shield.GetRemainingPenaltyTime()));
            // The texts of the progress section stay as they were; it is hidden, and they are set
            // again before it is next seen.
            return;
        }
        ShowShieldProgressSection();
        remainingTimeText.Value = TimeUtility.TimeToDisplayFullFormatStringConverter(Shield.GetRemainingTime());
        shieldSign.Colour = isProtected ? Palette.Blue : Palette.Quiet;
        // Set before Active, which reads the amount back: at 1 the bar is hidden, at 0.99 it shows
        // as long as the player is protected.
        progressBar.Amount = Shield.GetNormalizedProgress();
        // One that is still whole needs no bar.
        progressBar.Active = isProtected && progressBar.Amount != 1;
    }

    void LoadList()
    {
        // Runs from Load and from Follow, and the timer may tick before any payload is there.
        if (payload is { } shown)
            contentController.LoadContent(List, new ShieldStoreListPayload(shown.GoToGoldDepartment, LoadConfirmation, shown.Department));
    }
}

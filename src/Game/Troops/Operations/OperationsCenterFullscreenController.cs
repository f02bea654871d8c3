/*
 * Shows a chosen troop above the list of all the player's troops. The constructor only builds the
 * layout; StartFullScreen sets the title from the building and loads the list, handing it the
 * upper part's Show method as callback. The list chooses its first troop while loading, so the
 * upper part is filled without a click. Back and Info both leave for another view of the same
 * building.
 */
namespace Kelvarn.Troops;

using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.UI;
using TroopContract = Kelvarn.Player.TroopContract;

/// <summary>The screen on which the player looks over his army.</summary>
public sealed class OperationsCenterFullscreenController : Fullscreen<BuildingInteractionPopupData>
{
    readonly ScreenFrame frame;
    readonly ChosenTroop details;
    readonly ContentDirector list;

    public OperationsCenterFullscreenController() => Children =
    [
        frame = new ScreenFrame
        {
            Close = Close,
            Back = OnBackClicked,
            Info = OnInfoClicked,
            Children =
            [
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Children =
                    [
                        details = new ChosenTroop("OPERATIONS_CENTER_TRAINED_LABEL", startsAnew: true) { Height = 560 },
                        new Holder
                        {
                            Grow = new(0, 1),
                            Children =
                            [
                                list = new ContentDirector
                                {
                                    Definitions = [new("troop_list", () => new OperationCenterTroopsListController())],
                                },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    public override void StartFullScreen()
    {
        frame.Title = Data.Building.TuningBuilding.GetTitle();
        // The key must match the one in the director's Definitions, and the cast gives the method
        // the delegate type that the list's Load takes.
        list.LoadContent("troop_list", (Action<TroopContract>)details.Show);
    }

    /// <summary>
    /// New data changes nothing on the screen; title and list are set only in StartFullScreen.
    /// </summary>
    public override void Reload(BuildingInteractionPopupData newData) { }

    public void OnBackClicked()
    {
        // The building is read from Data after closing, so Data has to outlast Close.
        Close();
        BuildingInteractionPopupController.Open(Data.Building);
    }

    public void OnInfoClicked()
    {
        // Kept in a local because the way back runs later, from the other screen. It opens a new
        // instance of this screen with the same data instead of relying on this one.
        var data = Data;
        FullscreenSystem.Instance?.ShowFullscreen(
            new BuildingInfoFullscreenController
            {
                Back = () => FullscreenSystem.Instance?.ShowFullscreen(new OperationsCenterFullscreenController(), data),
            },
            data.Building.TuningBuildingLevel);
    }
}

namespace Kelvarn.Troops;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>The troop that the player looks at, large before the hall of its faction, with what there is to know about it.</summary>
public sealed class ChosenTroop : Holder
{
    readonly string countCaption;
    readonly bool startsAnew;
    readonly TroopCourt court;
    readonly Image ground;
    readonly ContentDirector details;
    DetailsState detailsState = DetailsState.Info;
    TroopContract? troop;

    /// <param name="countCaption">The key of what stands below the number of such troops that the player has.</param>
    /// <param name="startsAnew">Each troop is shown with its description first, whatever the player saw of the one before.</param>
    public ChosenTroop(string countCaption, bool startsAnew = false)
    {
        (this.countCaption, this.startsAnew) = (countCaption, startsAnew);
        AddChildren(
            court = new TroopCourt { Inset = 0 },
            ground = new Image(Plates.Gloom) { Place = Place.FillBottom, TakesPointer = false },
            details = new ContentDirector
            {
                Definitions =
                [
                    new("info", () => TroopPanes.Info(new Holder())),
                    new("stats", () => TroopPanes.Stats(new Holder())),
                ],
            });
    }

    enum DetailsState
    {
        Stats,
        Info,
    }

    public void Show(TroopContract shown)
    {
        troop = shown;
        if (DefinitionSystem.Instance.GetTroopDefinition(shown.TroopName) is { } definition)
            court.Show(definition);
        Load(startsAnew ? DetailsState.Info : detailsState);
    }

    void Load(DetailsState state)
    {
        if (troop is null)
            return;
        detailsState = state;
        var (pane, other) = state == DetailsState.Info ? ("info", DetailsState.Stats) : ("stats", DetailsState.Info);
        // Numbers need more ground than words.
        ground.Height = state == DetailsState.Info ? 230 : 340;
        details.LoadContent(pane, new TroopStatsPayload(troop, () => Load(other), countCaption));
    }
}

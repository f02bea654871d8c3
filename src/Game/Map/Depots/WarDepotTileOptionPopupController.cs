/*
 * Fills the popup of a tapped depot and keeps it current while it is open. StartPopup looks up the
 * definition and a running event, subscribes to depot changes and draws what is already known;
 * from then on UpdateWarDepot stores each new state and redraws. The upper pane shows either the
 * lanes (LoadOccupants) or the player's squad (LoadSquad), and warDepotType remembers which, so
 * that an update doesn't throw him out of his view. Each pane leads to the other through a
 * callback, and the row of resources below changes with it.
 */
namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>
/// A war depot that was tapped on the map: who holds its lanes, what is left in it, and what the player's squad has dug out there. From
/// here he goes to the depot itself.
/// </summary>
public sealed class WarDepotTileOptionPopupController : TileOptionPopup<WarDepotInfo>, IUpdated
{
    readonly DepotNotice notice = new();
    readonly DepotPicture warDepotImage;
    readonly Paragraph guildBonusText;
    readonly WarDepotBannerEventActiveController eventBanner;
    readonly LoadingSpinner spinner;
    readonly Holder contentHolder;
    readonly ContentDirector content;
    readonly HorizontalLayout resourceContainer;
    readonly Label leftText;
    readonly ReusableList<string, WarDepotResourceItemController> resourceItems;
    readonly ReusableList<string, ExcavationResourceItemController> excavationItems;
    WarDepotOccupantsController? occupants;
    /// <summary>
    /// Null until the depot's data is known. LoadOccupants and LoadSquad rely on it being set, so
    /// they may only run after UpdateWarDepot has stored it.
    /// </summary>
    WarDepotData? warDepotData;
    WarDepotType warDepotType = WarDepotType.Default;
    /// <summary>
    /// Multiplier by item name. An item without an entry yields 0, which hides the banner on its
    /// row.
    /// </summary>
    IReadOnlyDictionary<string, float> eventBonus = new Dictionary<string, float>();

    public WarDepotTileOptionPopupController()
    {
        Panel.AddChildren(
            new ReadingLine
            {
                Height = 110,
                Spacing = 14,
                Children =
                [
                    warDepotImage = new DepotPicture { Size = new(180, 110) },
                    guildBonusText = new Paragraph(Phrase.Key("POI_WAR_DEPOT_DESCRIPTION"), TextKind.Value) { Name = "Bonus", Grow = new(1, 0) },
                ],
            },
            eventBanner = new WarDepotBannerEventActiveController(),
            contentHolder = new Holder
            {
                Height = OccupyingForceItemController.Tall,
                Children =
                [
                    content = new ContentDirector
                    {
                        Definitions =
                        [
                            new("occupants", () => new WarDepotOccupantsController()),
                            new("mining", () => new WarDepotOccupantMiningContentController()),
                            new("reinforce", () => new WarDepotReinforceContentController()),
                        ],
                    },
                    spinner = new LoadingSpinner(),
                ],
            },
            leftText = new Label(Phrase.Key("WAR_DEPOT_LEFT"), TextKind.Caption) { Height = 24, Active = false },
            resourceContainer = new HorizontalLayout { Name = "Resources", Spacing = 6, Height = 72 },
            new ActionButton
            {
                Name = "Investigate", Height = 68, Icon = "eye", Label = Phrase.Key("WAR_DEPOT_INVESTIGATE").InCapitals,
                Clicked = OnInvestigateClicked,
            });
        resourceItems = MakeList(() => new WarDepotResourceItemController());
        excavationItems = MakeList(() => new ExcavationResourceItemController());
    }

    /// <summary>
    /// The pane in view: Default stands for the lanes, the other two for the player's squad by what
    /// it does.
    /// </summary>
    public enum WarDepotType
    {
        Reinforce = 0,
        Mining = 1,
        Default = 2,
    }

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    static PlayerWarDepots Depots => PlayerSystem.Instance.PlayerWarDepots;

    string GroupId => Data.WarDepotEntity.GroupId;

    public override void StartPopup()
    {
        LoadCoordBox(Data.TilePosition);
        if (Definitions.WarDepotDefinitions.WarDepots.Get(Data.WarDepotEntity.TuningId) is not { } definition)
            return;
        Panel.Title = Phrase.Key("TARGET_TITLE", Phrase.Key(definition.LocalizationKey).InCapitals, definition.WarDepotLevel);
        warDepotImage.Show(definition);
        // The pattern doesn't match null, so without an event eventBonus stays empty. This has to
        // come before the first UpdateWarDepot, whose resource rows read the bonus.
        if (Definitions.Tables.FindDepotBonus(definition.WarDepotKey, Manager.ServerNowUtc) is var (contest, bonus))
        {
            eventBonus = bonus;
            eventBanner.Load(contest, Complete);
        }
        Depots.WarDepotChangedEvent.Subscribe(this, UpdateWarDepot);
        // Draws at once what is already known. If there is nothing yet, the call returns early and
        // the spinner stays until a change brings the data.
        UpdateWarDepot(GroupId);
    }

    public void OnInvestigateClicked()
    {
        WarDepotFullscreenController.Open(GroupId);
        Complete();
    }

    public void Update()
    {
        if (warDepotData is { } depot)
            notice.Check(depot);
    }

    protected override void Destroyed()
    {
        Data?.DeslectAction();
        // Existing may be null when the popup is destroyed, and then there is nothing to
        // unsubscribe from.
        PlayerSystem.Existing?.PlayerWarDepots.WarDepotChangedEvent.Unsubscribe(this);
    }

    /// <summary>
    /// Both lists put their rows into the same resourceContainer, so whoever fills one has to empty
    /// the other first, as ShowResources and ShowExcavated do.
    /// </summary>
    ReusableList<string, T> MakeList<T>(Func<T> make) where T : Component => new(
        _ =>
        {
            var item = make();
            resourceContainer.AddChildren(item);
            return item;
        },
        item => item.Object.Destroy());

    void UpdateWarDepot(string warDepotId)
    {
        // The event names whichever depot changed, so those of other depots are passed over here.
        if (warDepotId != GroupId || !Depots.TryGetWarDepot(warDepotId, out var depot))
            return;
        warDepotData = depot;
        spinner.Active = false;
        ShowBonus(depot);
        // LoadSquad looks at the squad's state anew, so a reinforcing squad that has begun to dig
        // changes to the mining pane here.
        if (warDepotType == WarDepotType.Default)
            LoadOccupants();
        else
            LoadSquad();
    }

    /// <summary>The more lanes an alliance holds, the faster all of its squads dig.</summary>
    void ShowBonus(WarDepotData depot)
    {
        // Counts lanes by the squad at the front, place 0. One lane led by the player and one by
        // an ally make 2, however many stand behind them.
        var members = Enumerable.Range(0, WarDepotData.WarDepotNodes)
            .Count(lane => depot.TryGetOccupant(lane, 0, out var holder) && holder.GetSide() is Side.Own or Side.Ally);
        guildBonusText.Phrase = Definitions.GetMemberBonusForMemberCount(members) is { } bonus
            ? Phrase.Key("WAR_DEPOT_TILE_OPTION_GUILD_BONUS", bonus.MiningBonusPercent)
            : Phrase.Key("POI_WAR_DEPOT_DESCRIPTION");
    }

    void LoadOccupants()
    {
        var depot = warDepotData!;
        warDepotType = WarDepotType.Default;
        // The additional 68 make room for the button to the player's squad, which is only active
        // when he has one here.
        contentHolder.Height = OccupyingForceItemController.Tall + (depot.HasOwnSquad() ? 68 : 0);
        if (occupants is { IsAlive: true })
        {
            // A living pane is updated rather than loaded, which keeps the chosen lane unless its
            // holder has changed.
            occupants.UpdateWarDepot(depot);
        }
        else
        {
            occupants = content.LoadContentLegacy<WarDepotOccupantsController>("occupants")!;
            // Has to be set before Load, which shows the button only if NextClicked is there.
            occupants.NextClicked = LoadSquad;
            occupants.Load(depot, null, hideArrows: true);
        }
        ShowResources(depot);
    }

    void LoadSquad()
    {
        var depot = warDepotData!;
        if (depot.Occupants.Values.FirstOrDefault(squad => squad.IsOwn()) is not { } own)
            return;
        // A squad without a current state counts as reinforcing.
        var isMining = own.GetCurrentState()?.Name == WarDepotOccupantState.Mining;
        warDepotType = isMining ? WarDepotType.Mining : WarDepotType.Reinforce;
        contentHolder.Height = WarDepotSquadContent.Tall;
        var pane = content.LoadContentLegacy<WarDepotSquadContent>(isMining ? "mining" : "reinforce")!;
        // Called by the back button and also by the pane itself once the squad's state has
        // expired. LoadOccupants then resets warDepotType, so later updates stay with the lanes.
        pane.ButtonClicked = LoadOccupants;
        pane.Load(depot, own);
        if (isMining)
            ShowExcavated(own);
        else
            ShowResources(depot);
    }

    void ShowResources(WarDepotData depot)
    {
        leftText.Active = true;
        excavationItems.UpdateList([], (_, _) => { });
        // Item names must be unique within a depot, since ToDictionary throws on a duplicate.
        var left = depot.Resources.ToDictionary(item => item.ItemName);
        resourceItems.UpdateList([.. left.Keys], (name, row) =>
        {
            if (Definitions.GetInventoryItemDefinition(name) is not { } item)
                return;
            // Count doesn't yet reflect what is being dug, so that is taken off here: 1000 with
            // 240.7 collected by now gives 1000 - 240 = 760, and never less than 0. The figure
            // holds for the moment of drawing, as Update doesn't redraw it.
            var mined = depot.TryGetResourceMiningState(name, out var state) ? (long)state.GetCollectAt(Manager.ServerNowUtc) : 0;
            row.Load(item.LocalizationKey, item.IconId, Math.Max(0, left[name].Count - mined), eventBonus.GetValueOrDefault(name));
        });
    }

    void ShowExcavated(WarDepotOccupant squad)
    {
        leftText.Active = false;
        resourceItems.UpdateList([], (_, _) => { });
        excavationItems.UpdateList([.. squad.Resources.Keys], (name, row) =>
        {
            if (Definitions.GetInventoryItemDefinition(name) is { } item)
                row.Load(item.LocalizationKey, item.IconId, item.ItemKey, (int)squad.Resources[name].Count, squad);
        });
    }
}

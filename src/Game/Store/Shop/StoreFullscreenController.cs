/*
 * Shows the store as one screen that holds one department at a time. StartFullScreen makes a door
 * for each department of the tables, and turning a door on is what changes departments: its switch
 * calls Enter, which notes the new department, moves the dots and has LoadDepartment fill the
 * content by the department's template. Dots, ways from elsewhere and the first opening all go
 * through OnDepartmentItemClicked, so they obey the same doors. Details of a pack lie in a second
 * director that is emptied whenever a department is loaded. The wanted shop must be set before a
 * door is turned, because the loading that follows reads it.
 */
namespace Kelvarn.Store;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Where the store opens.</summary>
public sealed record StoreFullscreenPayload(string DepartmentId, string SubDepartmentId)
{
    /// <param name="routeId">A way of the tables, such as "gold"; one that isn't there leads to no department.</param>
    public StoreFullscreenPayload(string routeId) : this(
        DefinitionSystem.Instance.Tables.StoreMain.Routes.GetValueOrDefault(routeId) ?? new StoreRoute("", ""))
    { }

    /// <summary>
    /// Lets the public constructor look its route up once and take both ids from it. An unknown
    /// route gives two empty ids, for which no door is found.
    /// </summary>
    StoreFullscreenPayload(StoreRoute route) : this(route.DepartmentId, route.SubDepartmentId) { }

    /// <summary>Opens the screen again from which the player came; without it he leaves for the world.</summary>
    public Action? Back { get; init; }
}

/// <summary>The store: a department at a time, with what the player can pay at its head and the doors to the others at its foot.</summary>
public sealed class StoreFullscreenController : Fullscreen<StoreFullscreenPayload>
{
    const string MoreInfo = "more_info";

    readonly StoreHeader header;
    readonly ContentDirector genericContentController;
    readonly ContentDirector moreInfoContentController;
    readonly PageDots dots;
    readonly NavigationBar departmentItemsContent;
    /// <summary>
    /// Doors by department id. Add throws on an id that is there already, so ids must differ and
    /// StartFullScreen can fill this only once.
    /// </summary>
    readonly Dictionary<string, DepartmentItemPrefab> departmentItems = [];
    /// <summary>
    /// Empty until the first door is turned on; Enter and Reload compare with it to tell a change
    /// of department from a new shop in the same one.
    /// </summary>
    string currentDepartmentId = "";
    /// <summary>
    /// The shop that the last payload asked for. Changing departments by the doors doesn't clear
    /// it.
    /// </summary>
    string subDepartmentId = "";

    /// <summary>
    /// The fields are assigned while the tree is built. A dot takes its department by position when
    /// it is chosen: page 2 gives the id of Departments[2], whose door is then turned on.
    /// </summary>
    public StoreFullscreenController() => Children =
    [
        new Image(Plates.Screen) { Inset = 0 },
        new VerticalLayout
        {
            Place = Place.Fill,
            Children =
            [
                header = new StoreHeader { Close = OnCloseClicked },
                new Holder
                {
                    Grow = new(0, 1),
                    Children =
                    [
                        genericContentController = new ContentDirector
                        {
                            Definitions =
                            [
                                new(StoreDepartment.BundleDepartment, () => new BundleDepartmentController()),
                                new(StoreDepartment.CurrencyDepartment, () => new CurrencyDepartmentController()),
                                new(StoreDepartment.LTODepartment, () => new LTODepartmentController()),
                                new(StoreDepartment.ShieldDepartment, () => new ShieldStoreController()),
                            ],
                        },
                        moreInfoContentController = new ContentDirector
                        {
                            Definitions = [new(MoreInfo, () => new PackMoreInfoContentController())],
                        },
                    ],
                },
                dots = new PageDots { Chosen = page => OnDepartmentItemClicked(Departments[page].Id) },
                departmentItemsContent = new NavigationBar(),
            ],
        },
    ];

    /// <summary>
    /// Doors, dots and page numbers all follow the order of this list, so they match only as long
    /// as they all read it from here.
    /// </summary>
    static IReadOnlyList<StoreDepartment> Departments => DefinitionSystem.Instance.Tables.StoreMain.Departments;

    public override void StartFullScreen()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => header.Refresh());
        header.Refresh();
        // Has to come before the first door is turned on below, since that leads to
        // LoadDepartment, which reads it.
        subDepartmentId = Data.SubDepartmentId;
        var group = new ToggleGroup();
        foreach (var department in Departments)
        {
            // The switch reports both on and off, and Enter sorts out which of them counts.
            var door = new DepartmentItemPrefab(department, group) { Switched = isOn => Enter(department, isOn) };
            departmentItems.Add(department.Id, door);
            departmentItemsContent.AddChildren(door);
        }
        // Only now are the doors in the dictionary where this call looks for them.
        OnDepartmentItemClicked(Data.DepartmentId);
        // A lesson has the player to itself.
        if (TutorialSystem.Existing?.IsActive != true)
            PlayerSystem.Instance.PlayerMarketingVouchers.Claim();
    }

    /// <summary>Another way has led here while it was open.</summary>
    public override void Reload(StoreFullscreenPayload newData)
    {
        // Set before the branch, as both ways end in LoadDepartment.
        subDepartmentId = newData.SubDepartmentId;
        // The door of the open department is on already and Enter turns away its id, so a new shop
        // in the same department has to be loaded directly.
        if (currentDepartmentId == newData.DepartmentId)
            LoadDepartment(Departments.First(department => department.Id == currentDepartmentId));
        else
            OnDepartmentItemClicked(newData.DepartmentId);
    }

    /// <summary>
    /// Goes back one step: first out of a pack's details, then to the screen the player came from.
    /// False means that nothing was done here and leaves the rest to the caller.
    /// </summary>
    public override bool LeavePage()
    {
        if (moreInfoContentController.CurrentSelectionId.Length > 0)
            UnLoadContent();
        else if (Data.Back is { } back)
            back();
        else
            return false;
        return true;
    }

    /// <summary>
    /// Does nothing for an id without a door, such as the empty one of an unknown route, or for a
    /// department that is still to come.
    /// </summary>
    public void OnDepartmentItemClicked(string departmentId)
    {
        if (departmentItems.TryGetValue(departmentId, out var door) && door.IsInteractable)
            door.IsOn = true;
    }

    /// <summary>
    /// Leaves the store at once, even with a pack's details open, where LeavePage would only close
    /// those.
    /// </summary>
    public void OnCloseClicked()
    {
        AnalyticsSystem.Existing?.StoreNavigation("Close", "");
        (Data.Back ?? Close)();
    }

    void Enter(StoreDepartment department, bool isOn)
    {
        // The door that is left reports off and must not load anything; the one that is open
        // already must not load twice.
        if (!isOn || department.Id == currentDepartmentId)
            return;
        currentDepartmentId = department.Id;
        // The third of five departments shows as page 2 of 5. The department comes from the same
        // list, so First finds it.
        dots.Show(Departments.Index().First(each => each.Item == department).Index, Departments.Count);
        LoadDepartment(department);
    }

    void LoadDepartment(StoreDepartment department)
    {
        // The details belong to a pack of what was shown before, so they go first.
        UnLoadContent();
        // Only the currency template begins with the shop asked for. Others are given an empty
        // one, and the analytics hear of their first shop, or of none if they have no shops.
        var isOfShops = department.DepartmentTemplate == StoreDepartment.CurrencyDepartment;
        AnalyticsSystem.Existing?.StoreNavigation(
            department.Id, isOfShops ? subDepartmentId : department.SubDepartments.FirstOrDefault()?.Id ?? "");
        // The template, not the department's id, picks the controller, so departments can share
        // one kind of content. Shields need a payload of their own because it also carries the way
        // to gold.
        genericContentController.LoadContent(
            department.DepartmentTemplate,
            department.DepartmentTemplate == StoreDepartment.ShieldDepartment
                ? new ShieldStorePaylod(GoToGoldDepartment, department, LoadMoreInfoView)
                : new DepartmentPayload(department, isOfShops ? subDepartmentId : "", LoadMoreInfoView));
    }

    /// <summary>
    /// Reload changes door and shop together. Data is left as it is, so its Back still counts
    /// afterwards.
    /// </summary>
    void GoToGoldDepartment(StoreDepartment from) => Reload(new StoreFullscreenPayload(StoreMainDefinition.Gold));

    /// <summary>
    /// The details are handed UnLoadContent so that they can close themselves.
    /// </summary>
    void LoadMoreInfoView(StoreMainPack pack) =>
        moreInfoContentController.LoadContent(MoreInfo, new PackMoreInfoContentPayload(pack, UnLoadContent));

    void UnLoadContent() => moreInfoContentController.UnLoadContent();
}

/// <summary>What a department is shown with.</summary>
/// <param name="SubDepartmentId">The shop to begin with, if it has several.</param>
/// <param name="MoreInfoAction">Tells all about a pack.</param>
public sealed record DepartmentPayload(StoreDepartment StoreDepartment, string SubDepartmentId, Action<StoreMainPack> MoreInfoAction);

/// <summary>The door to a department.</summary>
public sealed class DepartmentItemPrefab : NavigationButton
{
    readonly StoreDepartment department;

    /// <summary>
    /// A department still to come gets a common label and can't be pressed, which also keeps
    /// OnDepartmentItemClicked from opening it. The sign is empty until Started loads it.
    /// </summary>
    public DepartmentItemPrefab(StoreDepartment department, ToggleGroup group)
        : base("", Phrase.Key(department.ComingSoon ? "STORE_COMING_SOON_LABEL" : department.LocalizationKey))
    {
        this.department = department;
        (Name, Group, IsInteractable) = (department.Id, group, !department.ComingSoon);
    }

    protected override void Started() => Sign.Load(
        AssetLoadMethod.Preload,
        (id, show) => StoreAsset.GetStoreDepartmentSprite(department.Id, department.ComingSoon, id, show));
}

/// <summary>The store's name, and all that the player can pay with.</summary>
sealed class StoreHeader : SignBar
{
    /// <summary>
    /// The Name of each counter is the id of its item, which Refresh uses to look up the amount;
    /// renaming one would break that.
    /// </summary>
    readonly Counter[] counters;
    readonly ReadingLine line;

    public StoreHeader()
    {
        Height = 62;
        Object.Add(new Image(Plates.ScreenHeader));
        // Made before the line, which spreads them into its children behind the title.
        counters =
        [
            .. new[] { PlayerInventory.Oil, PlayerInventory.Steel, PlayerInventory.Silver, PlayerInventory.Gold }
                .Select(item => new Counter(Goods.SignOf(item), Goods.ColourOf(item)) { Name = item, Grow = new(1, 0) }),
        ];
        AddChildren(line = new ReadingLine
        {
            Spacing = 6,
            Children = [new Label(Phrase.Key("STORE_HEADER_TEXT"), TextKind.Title) { InCapitals = true }, .. counters],
        });
    }

    /// <summary>
    /// Reads the amounts afresh and shows them shortened. The screen calls it once at its start and
    /// again whenever the player changes.
    /// </summary>
    public void Refresh()
    {
        foreach (var counter in counters)
            counter.Text = StringUtility.FancyFormatCompact(PlayerSystem.Instance.PlayerInventory.GetItemCount(counter.Name));
    }

    protected override void MakeRoom(float taken) => line.Inset = new(16, 14, taken, 14);
}

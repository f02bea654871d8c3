/*
 * Builds a scene in which packaged content can be looked at on the plots of a base. QuickStart
 * gets the start-up steps and LoadWorld, which adds the land, collects its plots, lists the
 * content kinds and at last shows the bar whose buttons do the rest. Spawn loads a model onto a
 * free plot, or puts a whole land in the place of the base's. The plots dictionary says what is
 * taken and spawned what has to be destroyed; DisposeAll resets both. Content arrives in
 * callbacks, so these check IsAlive before they touch the scene.
 */
namespace Kelvarn.Debug;

using System.Numerics;
using Kelvarn.Base;
using Kelvarn.Controllers;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>
/// Looks through the models and sprites of the packages as the service delivers them. Models are put onto the plots of a base.
/// </summary>
public sealed class CMSTest : Component, IUpdated
{
    /// <summary>Every run picks the same models.</summary>
    const int Seed = 2;
    const int AtOnce = 2;

    /// <summary>Of all plots.</summary>
    static readonly Vector3 middle = new(18, 0, 26);
    static readonly string[] steps =
    [
        "LoadPersistSystemStep", "SetupServerStep", "LoginServerStep", "LoadTuningPackageStep", "LoadGuildPackageStep",
        "ParseGameConfigStep", "ParseDefinitionsStep", "LoadCMSAssetGroupPackageStep",
    ];

    /// <summary>
    /// True for a plot that is taken. LoadWorld adds them from the middle outwards and TakePlot
    /// takes the first free one, so the order of adding matters.
    /// </summary>
    readonly Dictionary<SceneObject, bool> plots = [];
    readonly List<SceneObject> spawned = [];
    IReadOnlyList<ContentKind> packed = [];
    /// <summary>
    /// The base's own land, null until LoadWorld has it, and the one shown in its stead, if any.
    /// </summary>
    Component? world, otherLand;
    int placesShown;
    readonly Camera camera;
    readonly Choice kinds;
    readonly Element bar;
    readonly CMSTestListController listController;

    public CMSTest()
    {
        Children =
        [
            camera = new Camera { Name = "camera", FieldOfView = 32, Far = 400 },
            new ShaderHelper(),
            new QuickStart(steps, LoadWorld),
            new Canvas
            {
                Name = "Content",
                Children =
                [
                    new Column
                    {
                        Children =
                        [
                            bar = new HorizontalLayout
                            {
                                Place = Place.FillBottom,
                                Position = new(0, 12),
                                Size = new(-24, 58),
                                Spacing = 8,
                                Active = false,
                                Children =
                                [
                                    kinds = new Choice { Name = "Kinds", Grow = new(1, 0) },
                                    new ActionButton(Tone.Grey) { Name = "Spawn", Icon = "plus", Width = 70, Clicked = LoadTestCMSAsset },
                                    new ActionButton(Tone.Grey) { Name = "Places", Icon = "map", Width = 70, Clicked = ShowPlaces },
                                    new ActionButton { Name = "List", Icon = "list", Width = 70, Clicked = OpenList },
                                ],
                            },
                            listController = new CMSTestListController(SpawnFromList, CloseList) { Name = "Contents", Active = false },
                        ],
                    },
                ],
            },
        ];
        LookFrom(1);
    }

    /// <summary>
    /// The choice's options are made from packed in the same order, so its value is an index here.
    /// Not to be used before LoadWorld has filled both.
    /// </summary>
    ContentKind Kind => packed[kinds.Value];

    public void Update()
    {
        // LoadWorld activates the bar last, so an active bar means that the plots, the kinds and
        // the land are there for the keys to use.
        if (!bar.Active)
            return;
        if (Keys.WasPressed(Key.L))
            AddTank(0);
        if (Keys.WasPressed(Key.O))
            AddTank(1);
        if (Keys.WasPressed(Key.U))
            DisposeAll();
    }

    /// <summary>Puts some models of the chosen kind onto plots.</summary>
    public void LoadTestCMSAsset()
    {
        // Kept in a local, as the choice may have changed by the time the keys arrive.
        var kind = Kind;
        if (!kind.IsModel)
            return;
        kind.ReadKeys(keys =>
        {
            // Made anew for each call, so the same keys give the same picks. One key can be drawn
            // twice; an empty list gives none.
            var random = new Random(Seed);
            for (var i = 0; i < AtOnce && keys.Count > 0; i++)
                Spawn(kind, keys[random.Next(keys.Count)]);
        });
    }

    /// <summary>Puts a place of each kind that the world map has onto the plots, whole and in ruins; the next time others.</summary>
    public void ShowPlaces()
    {
        DisposeAll();
        // Has to follow DisposeAll, which sets the distance back to 1.
        LookFrom(2);
        var tables = DefinitionSystem.Instance.Tables;
        // Picked once before the loop, so that the whole and the ruined form are of the same
        // place.
        var (mission, camp, field) = (Next(tables.CampaignMissions), Next(tables.PveGeneric), Next(tables.ResourceTiles));
        foreach (var isDestroyed in new[] { false, true })
        {
            Stand<CampaignTileController>(place => place.Load(mission, isDestroyed, Tell));
            Stand<PVEGenericBaseController>(place => place.Load(camp, isDestroyed, Tell));
            Stand<LOD2ResourceBuildingController>(place => place.Load(field, isDestroyed, Tell));
        }
        Stand<MonumentTileController>(place => place.Load(Next(tables.Monuments), Tell));
        Stand<ControlTileController>(place => place.Load("lookout", Tell));
        // Raised last, because every Next of this call must see the same number.
        placesShown++;

        // Starts over at the end: with 5 entries, a count of 6 takes the one at index 1. An empty
        // table would make the remainder throw.
        T Next<T>(Table<T> table) where T : class => table.Values[placesShown % table.Count];

        void Stand<T>(Action<T> load) where T : Component, new()
        {
            // A full round asks for eight plots, three types twice and two once. Those that find
            // none are left out.
            if (TakePlot() is not { } free)
                return;
            var place = new T();
            place.Object.SetParent(free);
            // Noted before loading starts, so that DisposeAll can also destroy a place that is
            // still loading.
            spawned.Add(place.Object);
            load(place);
        }

        static void Tell(SceneObject place) => Log.Info($"*** {place.Name} Loaded *****");
    }

    public void OpenList()
    {
        listController.Active = true;
        listController.Load(Kind);
    }

    public void CloseList() => listController.Active = false;

    /// <summary>Clears the plots, and brings the base's land back.</summary>
    public void DisposeAll()
    {
        ShowLand(null);
        foreach (var model in spawned)
            model.Destroy();
        spawned.Clear();
        // Walks over a copy of the keys, since the loop writes to the dictionary.
        foreach (var plot in plots.Keys.ToList())
            plots[plot] = false;
    }

    void AddTank(int index)
    {
        // Throws if no kind of that name is packed. ReadKeys sorts the keys, so index 0 is the
        // first in ordinal order; an index past the end is ignored.
        var tanks = packed.First(kind => kind.Name == "Tanks");
        tanks.ReadKeys(keys =>
        {
            if (index < keys.Count)
                Spawn(tanks, keys[index]);
        });
    }

    void SpawnFromList(ContentKind kind, string key)
    {
        CloseList();
        Spawn(kind, key);
    }

    void Spawn(ContentKind kind, string key)
    {
        if (kind.IsLand)
        {
            kind.LoadModel(key, template =>
            {
                if (IsAlive && template?.Make() is { } land)
                    ShowLand(land);
                else if (template is null)
                    Log.Error($"*** Asset {key} Load Failed *****");
            });
            return;
        }
        ShowLand(null);
        // Taken before the load starts, so that two models underway at once can't get the same
        // plot.
        if (TakePlot() is not { } free)
            return;
        kind.LoadModel(key, template =>
        {
            if (!IsAlive)
                return;
            if (template?.Make() is not { } model)
            {
                Log.Error($"*** Asset {key} Load Failed *****");
                return;
            }
            model.Name = key;
            model.Object.SetParent(free);
            spawned.Add(model.Object);
            Log.Info($"*** Asset {key} Loaded at plot {free.Name} *****");
        });
    }

    /// <summary>None when all are taken.</summary>
    SceneObject? TakePlot()
    {
        // With no free plot this is the default pair, whose key is null.
        var free = plots.FirstOrDefault(plot => !plot.Value).Key;
        if (free is not null)
            plots[free] = true;
        return free;
    }

    /// <summary>In the place of the base's, with all that stands there; without one, that is seen again.</summary>
    void ShowLand(Component? land)
    {
        otherLand?.Object.Destroy();
        otherLand = land;
        // Relies on LoadWorld having set world. The base's land is only switched off, not
        // destroyed, and its plots stay usable for later.
        world!.Active = land is null;
        LookFrom(land is null ? 1 : 2);
        if (land is not null)
            AddChildren(land);
    }

    /// <summary>
    /// Scales the offset and keeps the angle: a distance of 2 puts the camera at 78, 132, -66.
    /// </summary>
    void LookFrom(float distance) => camera.LookFrom(middle + distance * new Vector3(30, 66, -46), middle);

    void LoadWorld() => Assets.Current.Load<Template>("Models/Environments/LOD1_Grasslands/World_Prefab_0", template =>
    {
        if (!IsAlive || template?.Make() is not { } land)
            return;
        AddChildren(world = land);
        // Without that child there are simply no plots, and TakePlot returns null.
        var fields = land.Object.FindChild("Buildings_Plots")?.Children ?? [];
        // Only children with an underscore in their name count as plots.
        foreach (var plot in fields.Where(plot => plot.Name.Contains('_')).OrderBy(plot => Vector3.Distance(plot.Position, middle)))
            plots.Add(plot, false);
        packed = ContentKind.In(DefinitionSystem.Instance.AssetGroupsManifest!);
        kinds.Options = [.. packed.Select(kind => kind.Name)];
        bar.Active = true;
    });
}

namespace Kelvarn.Debug;

using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// Looks through the models and sprites of the packages as the service delivers them. Models are put onto the plots of a base.
/// </summary>
public sealed class CMSTest : Component, IUpdated
{
    /// <summary>Every run picks the same models.</summary>
    const int Seed = 2;
    const int AtOnce = 2;

    static readonly string[] steps =
    [
        "LoadPersistSystemStep", "SetupServerStep", "LoginServerStep", "LoadTuningPackageStep", "ParseGameConfigStep",
        "LoadCMSAssetGroupPackageStep",
    ];

    readonly Dictionary<SceneObject, bool> plots = [];
    readonly List<SceneObject> spawned = [];
    readonly Choice kinds;
    readonly Element bar;
    readonly CMSTestListController listController;

    public CMSTest()
    {
        var camera = new Camera { Name = "camera", FieldOfView = 32, Far = 400 };
        camera.LookFrom(new(48, 66, -20), new(18, 0, 26));
        Children =
        [
            camera,
            new ClearAir(),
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
                                    kinds = new Choice
                                    {
                                        Name = "Kinds", Options = [.. ContentKind.All.Select(kind => kind.Name)], Grow = new(1, 0),
                                    },
                                    new ActionButton(Tone.Grey) { Name = "Spawn", Icon = "plus", Width = 70, Clicked = LoadTestCMSAsset },
                                    new ActionButton { Name = "List", Icon = "list", Width = 70, Clicked = OpenList },
                                ],
                            },
                            listController = new CMSTestListController(SpawnFromList, CloseList) { Name = "Contents", Active = false },
                        ],
                    },
                ],
            },
        ];
    }

    ContentKind Kind => ContentKind.All[kinds.Value];

    public void Update()
    {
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
        var kind = Kind;
        if (!kind.IsModel)
            return;
        kind.ReadKeys(keys =>
        {
            var random = new Random(Seed);
            for (var i = 0; i < AtOnce && keys.Count > 0; i++)
                Spawn(kind, keys[random.Next(keys.Count)]);
        });
    }

    public void OpenList()
    {
        listController.Active = true;
        listController.Load(Kind);
    }

    public void CloseList() => listController.Active = false;

    /// <summary>Clears the plots.</summary>
    public void DisposeAll()
    {
        foreach (var model in spawned)
            model.Destroy();
        spawned.Clear();
        foreach (var plot in plots.Keys.ToList())
            plots[plot] = false;
    }

    void AddTank(int index)
    {
        var tanks = ContentKind.All.First(kind => kind.Name == "Tanks");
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
        if (plots.FirstOrDefault(plot => !plot.Value).Key is not { } free)
            return;
        plots[free] = true;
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

    void LoadWorld() => Assets.Current.Load<Template>("Models/Environments/LOD1_Grasslands/World_Prefab_0", template =>
    {
        if (!IsAlive || template?.Make() is not { } world)
            return;
        AddChildren(world);
        foreach (var plot in world.Object.FindChild("Buildings_Plots")?.Children ?? [])
        {
            if (plot.Name.Contains('_'))
                plots.Add(plot, false);
        }
        bar.Active = true;
    });
}

namespace Kelvarn.Debug;

using System.Numerics;
using Kelvarn.Base;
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
        "LoadPersistSystemStep", "SetupServerStep", "LoginServerStep", "LoadTuningPackageStep", "ParseGameConfigStep",
        "LoadCMSAssetGroupPackageStep",
    ];

    readonly Dictionary<SceneObject, bool> plots = [];
    readonly List<SceneObject> spawned = [];
    IReadOnlyList<ContentKind> packed = [];
    Component? world, otherLand;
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

    ContentKind Kind => packed[kinds.Value];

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

    /// <summary>Clears the plots, and brings the base's land back.</summary>
    public void DisposeAll()
    {
        ShowLand(null);
        foreach (var model in spawned)
            model.Destroy();
        spawned.Clear();
        foreach (var plot in plots.Keys.ToList())
            plots[plot] = false;
    }

    void AddTank(int index)
    {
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

    /// <summary>In the place of the base's, with all that stands there; without one, that is seen again.</summary>
    void ShowLand(Component? land)
    {
        otherLand?.Object.Destroy();
        otherLand = land;
        world!.Active = land is null;
        LookFrom(land is null ? 1 : 2);
        if (land is not null)
            AddChildren(land);
    }

    void LookFrom(float distance) => camera.LookFrom(middle + distance * new Vector3(30, 66, -46), middle);

    void LoadWorld() => Assets.Current.Load<Template>("Models/Environments/LOD1_Grasslands/World_Prefab_0", template =>
    {
        if (!IsAlive || template?.Make() is not { } land)
            return;
        AddChildren(world = land);
        foreach (var plot in land.Object.FindChild("Buildings_Plots")?.Children ?? [])
        {
            if (plot.Name.Contains('_'))
                plots.Add(plot, false);
        }
        packed = ContentKind.In(DefinitionSystem.Instance.AssetGroupsManifest!);
        kinds.Options = [.. packed.Select(kind => kind.Name)];
        bar.Active = true;
    });
}

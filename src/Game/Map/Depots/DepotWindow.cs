namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>The lanes of a depot before its rock, with the machine of each squad's first hero and some guards around it.</summary>
sealed class DepotWindow : SceneWindow
{
    /// <summary>From lane to lane, as the ground is painted.</summary>
    const float Apart = 6.5f;

    /// <summary>Each machine fills its place from side to side; whoever goes on foot is no giant beside it.</summary>
    const float Across = 5.4f, OnFoot = 1.9f;

    /// <summary>The first ones stand farthest away, and look as large as the others all the same.</summary>
    const float AcrossFirst = 6.6f;

    /// <summary>Machines show their side, too: from the front, tanks are narrow. In degrees.</summary>
    const float Aside = 35;

    /// <summary>How much of its side's colour a machine takes on.</summary>
    const float Wash = 0.42f;

    static readonly float[] depths = [9.9f, 3, -3.9f];

    /// <summary>Beside the machine, and not in its way.</summary>
    static readonly Vector2[] posts = [new(-2.3f, -1.5f), new(2.5f, 0.7f), new(-1.5f, -2.5f), new(1.7f, 2), new(-2.7f, -0.4f)];

    readonly AssetIdUtility loadedAssets = new();
    readonly Dictionary<(int Lane, int Slot), (string Look, List<Component> Things)> places = [];
    readonly Component chosenLane = Make("depot_lane_chosen");
    readonly Component chosenPlace = Make("depot_place_chosen");

    public DepotWindow()
    {
        (Camera.FieldOfView, Camera.Far, Camera.Background) = (35, 300, Colour.Hex("C9B48C"));
        Look(new(0, 32.5f, -25.5f), new(0, 0.4f, 6.2f));
        Set(chosenLane, chosenPlace);
    }

    public void Load(WarDepotData depot)
    {
        if (places.Count == 0)
        {
            var field = Make("depot_field");
            field.Paint = Goods.ColourOf(FindRarest(depot.MiningDefinition));
            Set(field);
        }
        for (var lane = 0; lane < WarDepotData.WarDepotNodes; lane++)
        {
            var first = depot.TryGetOccupant(lane, 0, out var holder) ? holder.GetSide() : (Side?)null;
            var isFree = first is not (Side.Enemy or Side.Neutral);
            for (var slot = 0; slot < depths.Length; slot++)
            {
                if (depot.TryGetOccupant(lane, slot, out var squad))
                {
                    Occupy(lane, slot, $"{squad.SquadId} {squad.GetSide()}", () => Stand(squad, lane, slot));
                    continue;
                }
                Occupy(lane, slot, isFree ? "free" : "", () => isFree ? [Put(Make("depot_place_free"), lane, slot)] : []);
                isFree = false;
            }
        }
    }

    public void Choose(int lane, int slot)
    {
        chosenLane.Object.LocalPosition = new(MiddleOf(lane), 0, 0);
        chosenPlace.Object.LocalPosition = PlaceOf(lane, slot) + new Vector3(0, 0.12f, 0);
        Stir();
    }

    protected override void Destroyed()
    {
        loadedAssets.UnLoadAssets();
        base.Destroyed();
    }

    static ModelView Make(string model) => (ModelView)Assets.Current.Get<Template>($"Models/{model}").Make();

    static float MiddleOf(int lane) => (lane - (WarDepotData.WarDepotNodes - 1) / 2f) * Apart;

    static Vector3 PlaceOf(int lane, int slot) => new(MiddleOf(lane), 0.12f, depths[slot]);

    /// <summary>Deeper than the interface has it, because the sun lies on it.</summary>
    static Colour InSun(Colour colour) =>
        new((byte)(colour.R * colour.R / 255), (byte)(colour.G * colour.G / 255), (byte)(colour.B * colour.B / 255));

    static string FindRarest(WarDepotMiningType? mining) =>
        mining?.TotalResources.Where(resource => resource.Value > 0).MinBy(resource => resource.Value).Key ?? "";

    static Component Put(Component thing, int lane, int slot)
    {
        thing.Object.LocalPosition = PlaceOf(lane, slot);
        return thing;
    }

    /// <param name="look">What stands there already isn't built again.</param>
    void Occupy(int lane, int slot, string look, Func<List<Component>> build)
    {
        if (places.TryGetValue((lane, slot), out var old))
        {
            if (old.Look == look)
                return;
            foreach (var thing in old.Things)
                thing.Object.Destroy();
        }
        var things = build();
        places[(lane, slot)] = (look, things);
        Set(things);
    }

    List<Component> Stand(WarDepotOccupant squad, int lane, int slot)
    {
        var (paint, place) = (InSun(squad.GetSide().ToColour()), PlaceOf(lane, slot));
        List<Component> things = [Put(Make("depot_place_taken"), lane, slot)];
        if (slot == 0)
        {
            var sign = Make("depot_sign");
            sign.Object.LocalPosition = new(MiddleOf(lane), 0, 0);
            things.Add(sign);
        }
        // Not the same guard everywhere: two or three, each time in other posts.
        for (var i = 0; i < 2 + (lane + slot) % 2; i++)
        {
            var post = posts[(lane * 2 + slot * 3 + i * 2) % posts.Length];
            var guard = Make((i + lane + slot) % 3 == 0 ? "soldier_rocket" : "soldier");
            guard.Wash = Wash;
            Turn(guard, place + new Vector3(post.X, 0, post.Y), 180 + post.X * 12, 1.35f);
            things.Add(guard);
        }
        foreach (var thing in things.OfType<ModelView>())
            thing.Paint = paint;
        if (DefinitionSystem.Instance.Tables.Heroes.Find(squad.GetFirstHero()) is { } hero)
        {
            loadedAssets.Add(TankAsset.GetSceneObject(hero.Vehicle, (_, template) =>
            {
                // Another squad may stand there by now.
                if (!IsAlive || places.GetValueOrDefault((lane, slot)).Things != things || template?.Make() is not ModelView machine)
                    return;
                (machine.Paint, machine.Wash) = (paint, Wash);
                things.Add(machine);
                if (machine.Group("torso") is not null)
                {
                    Encamp(machine, place, paint, things);
                    return;
                }
                Park(machine, place, slot);
                Set(machine);
            }));
        }
        else
        {
            var jeep = Make("jeep");
            (jeep.Paint, jeep.Wash) = (paint, Wash);
            things.Add(jeep);
            Park(jeep, place, slot);
        }
        return things;
    }

    static void Park(ModelView machine, Vector3 place, int slot)
    {
        var size = machine.Model?.Bounds.Size ?? Vector3.One;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Aside));
        Turn(machine, place + new Vector3(0, 0.06f, 0.2f), 180 - Aside, (slot == 0 ? AcrossFirst : Across) / (size.Z * sin + size.X * cos));
    }

    /// <summary>Who has no machine stands before his tent.</summary>
    void Encamp(ModelView hero, Vector3 place, Colour paint, List<Component> things)
    {
        Turn(hero, place + new Vector3(0.45f, 0.06f, -1.1f), 180, OnFoot);
        var (tent, crates) = (Make("tent"), Make("crates"));
        Turn(tent, place + new Vector3(-0.35f, 0.06f, 0.8f), 24, 0.86f);
        Turn(crates, place + new Vector3(-1.3f, 0.06f, -1.1f), 30, 0.6f);
        (tent.Paint, tent.Wash) = (paint, Wash);
        things.AddRange([tent, crates]);
        Set(hero, tent, crates);
    }

    static void Turn(Component thing, Vector3 place, float degrees, float size)
    {
        thing.Object.LocalPosition = place;
        thing.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(degrees));
        thing.Object.LocalScale = new(size);
    }
}

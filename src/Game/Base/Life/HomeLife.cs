namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Brings the world of a base to life: what its file marks with names gets words, vehicles and people.</summary>
static class HomeLife
{
    /// <summary>Who walks about between the buildings.</summary>
    static readonly string[] passersBy =
        ["worker", "soldier", "worker", "officer", "soldier_medic", "worker", "soldier_radio", "worker", "pilot"];

    public static void Bring(Component world)
    {
        if (world is ModelView view)
            view.Paint = Palette.DarkBlue;
        var birds = new Birds(new(30, 38));
        birds.Object.LocalPosition = new(3, 19, 22);
        world.AddChildren(birds);
        Assets.Current.Load<Template>("Models/helicopter", template =>
        {
            if (!world.IsAlive || template?.Make() is not ModelView helicopter)
                return;
            helicopter.Paint = Palette.DarkBlue;
            helicopter.Object.Add(new Patrol());
            world.AddChildren(helicopter);
        });
        if (world.Object.FindChild("Water") is { } water && world.Object.FindChild("Banks") is { } banks)
            world.AddChildren(new WaterReflectionController(water, banks));
        foreach (var place in PartsOf("InWorldUI"))
            Write(place);
        foreach (var post in PartsOf("Posts"))
            Send(post, post.Name, Occupy);
        List<Traveller> drivers = [];
        Crossing[] crossings = [.. PartsOf("Crossings").Select(crossing => new Crossing(crossing.LocalPosition))];
        foreach (var way in PartsOf("Ways"))
            SetOut(way, (figure, points) => figure.Add(new Traveller(points, drivers, crossings)).SetOut());
        foreach (var way in PartsOf("Boats"))
            SetOut(way, Launch);
        foreach (var (i, patrol) in PartsOf("Patrols").Index())
        {
            SetOut(patrol, (figure, points) => figure.Add(new LOD1AmbientAnimations([.. points.Select(point => new LOD1Waypoint(point))])
            {
                PatrolForward = i % 2 == 0,
                PatrolWaiting = i % 3 > 0,
                TotalWaitTime = 6,
            }));
        }
        foreach (var (i, round) in PartsOf("Rounds").Index())
            SetOut(round, (figure, points) => figure.Add(new AmbientNavigation(points) { Idle = i % 2 == 0 }));
        var paths = LOD1ConnectedWaypoint.Connect(PartsOf("Paths").Select(Places));
        foreach (var (i, model) in passersBy.Index())
        {
            if (paths.Count > 0)
                Send(world.Object, model, figure => figure.Object.Add(
                    new LOD1ConnectedAmbientAnimations(paths[i * paths.Count / passersBy.Length]) { PatrolWaiting = true }));
        }

        IReadOnlyList<SceneObject> PartsOf(string name) => world.Object.FindChild(name)?.Children ?? [];
    }

    /// <summary>White letters on the ground, to be read from the south.</summary>
    public static SceneObject Write(SceneObject place)
    {
        var sign = new Canvas
        {
            InWorld = true,
            TakesPointer = false,
            Size = new(320, 40),
            Children =
            [
                new Label("", TextKind.Title)
                {
                    Place = Place.Fill,
                    Align = Anchor.Center,
                    Colour = Palette.Text.Fade(0.85f),
                },
            ],
        };
        sign.Object.LocalScale = new(0.036f);
        sign.Object.LocalPosition = new(0, 0.12f, 0);
        sign.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2);
        sign.Object.SetParent(place);
        return sign.Object;
    }

    static Vector3[] Places(SceneObject way) => [.. way.Children.Select(point => point.LocalPosition)];

    /// <summary>Whom the way is named after appears on it.</summary>
    static void SetOut(SceneObject way, Action<SceneObject, Vector3[]> travel)
    {
        var points = Places(way);
        Send(way, way.Name, figure => travel(figure.Object, points));
    }

    /// <summary>Somebody or something of the player's appears, and does what it is told.</summary>
    static void Send(SceneObject place, string model, Action<ModelView> occupy) =>
        Assets.Current.Load<Template>($"Models/{model}", template =>
        {
            if (!place.IsAlive || template?.Make() is not ModelView figure)
                return;
            figure.Paint = Palette.DarkBlue;
            figure.Object.SetParent(place);
            occupy(figure);
        });

    /// <summary>It leaves foam behind, and the water mirrors it.</summary>
    static void Launch(SceneObject boat, Vector3[] points)
    {
        boat.Add(new Traveller(points, [], [])).SetOut();
        if (boat.Find<ModelView>() is not { } view)
            return;
        view.Layer = WaterReflectionController.ReflectiveObjects;
        view.Group("wake")?.Add(new Particles
        {
            Most = 60,
            Rate = 12,
            Shape = EmitterShape.Box,
            Extent = new(0.9f, 0, 0.2f),
            Life = (3, 5),
            Speed = (0, 0.02f),
            Size = (0.7f, 1.1f),
            Growth = 3,
            Colours = [Colour.Hex("FFFFFF90"), Colour.Hex("E8F4FF48"), Colour.Hex("DCEEFF00")],
        });
    }

    /// <summary>Most who have a post just stand there.</summary>
    static void Occupy(ModelView figure)
    {
        if (figure.Object.Parent!.Name == "recruit")
            figure.Object.Add(new TroopTraining());
        else if (figure.Group("sparks") is { } sparks)
            figure.Object.Add(new GrinderWelderController { ParticleFXTransform = sparks });
    }
}

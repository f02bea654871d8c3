namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Brings the world of a base to life: what its file marks with names gets words, vehicles and people.</summary>
static class HomeLife
{
    static readonly string[] onFoot = ["soldier", "worker", "officer"];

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
        foreach (var place in PartsOf("InWorldUI"))
            Write(place);
        List<Traveller> drivers = [], walkers = [];
        Crossing[] crossings = [.. PartsOf("Crossings").Select(crossing => new Crossing(crossing.LocalPosition))];
        foreach (var way in PartsOf("Ways"))
        {
            SetOut(way, points => Array.Exists(onFoot, way.Name.StartsWith)
                ? new Traveller(points, topSpeed: 1.3f, bend: 0.3f, length: 0.8f, walkers, [])
                : new Traveller(points, topSpeed: 6, bend: 4, length: 6, drivers, crossings));
        }
        var places = LOD1ConnectedWaypoint.Connect(PartsOf("Paths").Select(path => path.Children.Select(place => place.LocalPosition).ToList()));
        foreach (var (i, model) in passersBy.Index())
        {
            if (places.Count > 0)
                SendAbout(world, model, places[i * places.Count / passersBy.Length]);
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

    static void SendAbout(Component world, string model, LOD1ConnectedWaypoint start) =>
        Assets.Current.Load<Template>($"Models/{model}", template =>
        {
            if (!world.IsAlive || template?.Make() is not ModelView figure)
                return;
            figure.Paint = Palette.DarkBlue;
            figure.Object.Add(new LOD1ConnectedAmbientAnimations(start));
            world.AddChildren(figure);
        });

    static void SetOut(SceneObject way, Func<Vector3[], Traveller> travel) =>
        Assets.Current.Load<Template>($"Models/{way.Name}", template =>
        {
            if (!way.IsAlive || template?.Make() is not ModelView figure)
                return;
            Vector3[] points = [.. way.Children.Select(point => point.LocalPosition)];
            figure.Paint = Palette.DarkBlue;
            figure.Object.SetParent(way);
            if (points.Length > 1)
            {
                figure.Object.Add(travel(points)).SetOut();
                return;
            }
            figure.Object.LocalPosition = points[0];
            if (way.Name == "recruit")
                figure.Object.Add(new TroopTraining());
            else if (way.Name == "worker_grinder")
                figure.Object.Add(new GrinderWelderController { ParticleFXTransform = figure.Group("sparks") });
            else
                figure.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, points[0].X + MathF.PI);
        });
}

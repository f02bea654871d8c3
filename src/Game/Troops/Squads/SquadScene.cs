namespace Kelvarn.Troops;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>A meadow before the enemy's gate, on which both squads stand in their places.</summary>
sealed class SquadScene : SceneWindow
{
    /// <summary>The window for which the camera stands where it does, and how many of its units away a picture is as large as what it shows.</summary>
    static readonly Vector2 framed = new(640, 820);
    const float Focus = 2278;

    /// <summary>Long or wide, all machines look about as large; but each has room in its place.</summary>
    const float HeroSide = 5.6f, TroopSide = 4.9f, Longest = 8, Tallest = 4.2f;

    const float SoldierSize = 1.6f, FlyingHeight = 1.2f;

    /// <summary>Deeper than the interface's, because the sun lies on them.</summary>
    static readonly Colour own = Colour.Hex("2F7BE6"), enemy = Colour.Hex("D62A1A"), chosen = Colour.Hex("FFC64A");

    static readonly Vector2[] soldiers = [new(-2.1f, -0.6f), new(-1.05f, 0.7f), new(0, -0.6f), new(1.05f, 0.7f), new(2.1f, -0.6f)];

    readonly AssetIdUtility loadedAssets = new();
    readonly Dictionary<SquadPlace, Pad> places = [];
    readonly MeshView aims = new() { Name = "Aims", Material = Pad.Paint };

    public SquadScene()
    {
        (Camera.Far, Camera.Background) = (260, Colour.Hex("93A65C"));
        Look(new(0, 60.8f, -52.6f), new(0, 0, 14.8f));
        var field = Assets.Current.Get<Template>("Models/squad_field").Make();
        if (field is ModelView land)
            land.Paint = enemy;
        Set(field, aims);
    }

    /// <summary>Called when places are seen elsewhere in the window than before.</summary>
    public Action? Moved { get; set; }

    /// <summary>Where a place on the ground is seen, from the lower left.</summary>
    public Vector2 PointOf(Vector2 place) => PointOf(new Vector3(place.X, 0, place.Y));

    public void Add(SquadPlace place)
    {
        // Few enemies have a hero in each place.
        var pad = new Pad(place.Half) { Colour = ColourOf(place), Active = !(place is { IsEnemy: true, IsHero: true }) };
        pad.Object.LocalPosition = new(place.At.X, 0, place.At.Y);
        places.Add(place, pad);
        Set(pad);
    }

    /// <param name="isChosen">The next one goes there.</param>
    public void Mark(SquadPlace place, bool isChosen)
    {
        places[place].Colour = isChosen ? chosen : ColourOf(place);
        Stir();
    }

    /// <param name="look">Who stands there now; nothing when nobody does.</param>
    public void Show(SquadPlace place, PlatoonMetaData? look)
    {
        var pad = places[place];
        if (pad.Look == look?.AssetName)
            return;
        pad.Look = look?.AssetName;
        pad.Figures?.Object.Destroy();
        pad.Figures = null;
        pad.Active = look is not null || !(place is { IsEnemy: true, IsHero: true });
        Stir();
        if (look is null)
            return;
        var figures = pad.Figures = new Figures();
        pad.AddChildren(figures);
        Load(look, place.IsEnemy, template => Put(figures, template, look, place));
    }

    public void Aim(IEnumerable<(SquadPlace From, SquadPlace To)> lines)
    {
        aims.Mesh = SquadAims.Draw(lines);
        Stir();
    }

    protected override void SizeChanged()
    {
        var size = Box.ActualSize;
        var unit = MathF.Min(size.X / framed.X, size.Y / framed.Y);
        Camera.FieldOfView = float.RadiansToDegrees(2 * MathF.Atan(size.Y / 2 / (Focus * MathF.Max(unit, 0.01f))));
        base.SizeChanged();
        Moved?.Invoke();
    }

    protected override void Destroyed()
    {
        loadedAssets.UnLoadAssets();
        base.Destroyed();
    }

    static Colour ColourOf(SquadPlace place) => place.IsEnemy ? enemy : own;

    void Load(PlatoonMetaData look, bool isEnemy, Action<Template?> loaded)
    {
        switch (look.MovementType)
        {
            case "Biped":
                loadedAssets.AddRange(UnitAsset.GetSceneObject(
                    look.AssetName, (_, sides) => loaded(sides.GetValueOrDefault(UnitAsset.unitAssetNames[isEnemy ? 1 : 0]))));
                break;
            case "Tank":
                loadedAssets.Add(TankAsset.GetSceneObject(look.AssetName, (_, template) => loaded(template)));
                break;
            case "Flying":
                loadedAssets.Add(DroneAsset.GetSceneObject(look.AssetName, (_, template) => loaded(template)));
                break;
            default:
                loadedAssets.Add(VehicleAsset.GetSceneObject(look.AssetName, (_, template) => loaded(template)));
                break;
        }
    }

    void Put(Component figures, Template? template, PlatoonMetaData look, SquadPlace place)
    {
        // Somebody else may stand there by now.
        if (!IsAlive || !figures.IsAlive || template is null)
            return;
        var isHero = look.Type == PlatoonMetaDataType.Hero;
        foreach (var post in look.Walks && !isHero ? soldiers : [Vector2.Zero])
        {
            var figure = template.Make();
            var view = figure.Object.FindBelow<ModelView>();
            view?.Paint = ColourOf(place);
            view?.Wash = place.IsEnemy ? 0.52f : 0.4f;
            var size = view?.Model?.Bounds.Size ?? Vector3.One;
            // Between the heroes there is less room.
            figure.Object.LocalPosition = new(place.At.X == 0 ? post.X * 0.7f : post.X, look.Flies ? FlyingHeight : 0.1f, post.Y);
            figure.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, place.Turn + post.X * 0.08f);
            figure.Object.LocalScale = new(look.Walks
                ? SoldierSize * (isHero ? 1.3f : 1)
                : MathF.Min(
                    (isHero ? HeroSide : TroopSide) / MathF.Sqrt(size.X * size.Z), MathF.Min(Longest / size.Z, Tallest / size.Y)));
            figures.AddChildren(figure);
        }
        // Its own parts come with the next frames.
        Stir(0.2);
    }

    sealed class Figures : Component;

    /// <summary>Marks a place: a plate with two cut corners on the ground, and a rim around it.</summary>
    sealed class Pad : Component
    {
        public static readonly Material Paint = new(Shading.Unlit) { CastsShadow = false };
        static readonly Material sheer = new(Shading.Unlit) { CastsShadow = false, Transparent = true };

        readonly MeshView rim, floor;

        public Pad(float half)
        {
            const float width = 0.24f;
            var (outer, inner) = (Outline(half), Outline(half - width));
            var (edge, plate) = (new Map.MeshSheet(), new Map.MeshSheet());
            for (var i = 0; i < outer.Length; i++)
            {
                var next = (i + 1) % outer.Length;
                edge.AddFlat(outer[i], outer[next], inner[next], inner[i], Colour.White);
            }
            plate.AddFlat(inner[0], inner[1], inner[2], inner[3], Colour.White);
            plate.AddFlat(inner[0], inner[3], inner[4], inner[5], Colour.White);
            AddChildren(
                rim = new MeshView { Mesh = edge.ToMesh(), Material = Paint },
                floor = new MeshView { Mesh = plate.ToMesh(), Material = sheer });
        }

        /// <summary>The model of whoever stands there.</summary>
        public string? Look { get; set; }

        public Component? Figures { get; set; }

        public Colour Colour
        {
            get;
            set
            {
                field = value;
                rim.Tint = Colour.Mix(value, Colour.White, 0.2f);
                floor.Tint = value.Fade(value == chosen ? 0.5f : 0.3f);
            }
        }

        static Vector3[] Outline(float half)
        {
            const float cut = 0.8f, up = 0.08f;
            return
            [
                new(cut - half, up, half), new(half, up, half), new(half, up, cut - half),
                new(half - cut, up, -half), new(-half, up, -half), new(-half, up, half - cut),
            ];
        }
    }
}

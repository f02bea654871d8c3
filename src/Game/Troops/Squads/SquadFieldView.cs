namespace Kelvarn.Troops;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>Both squads face to face on a meadow, the enemy's behind, and between them who aims at whom.</summary>
sealed class SquadFieldView : Holder
{
    readonly Squads squads = new() { Inset = 0 };
    readonly Image aims = new() { Name = "Aims", Inset = new(SquadSelectionContent.Margin, 52, SquadSelectionContent.Margin, 96), TakesPointer = false };

    public SquadFieldView() => AddChildren(new Meadow { Inset = 0 }, aims, squads);

    public void Aim(IReadOnlyList<Aim> lines) => aims.Sprite = new AimLines(lines);

    /// <param name="from">Where the place is, as a share of the width.</param>
    /// <param name="platoon">Who stands there now; nothing when nobody does.</param>
    public void Stand(float from, bool isEnemy, PlatoonData? platoon) => squads.Stand(from, isEnemy, platoon);

    /// <summary>Both pictures are taken from one place, so that lines can lie on the ground and under who stands there.</summary>
    abstract class View : SceneWindow
    {
        const float Distance = 42, Pitch = 43;

        protected View()
        {
            (Camera.FieldOfView, Camera.Far) = (17.5f, 140);
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Pitch));
            Look(new Vector3(0, sin, -cos) * Distance + Middle, Middle);
        }

        static Vector3 Middle => new(0, 0.6f, 0);

        /// <summary>The place on the ground that is seen at this share of the width.</summary>
        protected Vector3 FindPlace(float from, float z)
        {
            var size = Box.ActualSize;
            var depth = Distance + z * MathF.Cos(float.DegreesToRadians(Pitch));
            var width = 2 * depth * MathF.Tan(float.DegreesToRadians(Camera.FieldOfView / 2)) * size.X / size.Y;
            return new Vector3((from - 0.5f) * width, 0, z);
        }
    }

    sealed class Meadow : View
    {
        public Meadow()
        {
            Camera.Background = Colour.Hex("93A65C");
            Set(Assets.Current.Get<Template>("Models/squad_field").Make());
        }
    }

    sealed class Squads : View
    {
        /// <summary>From the middle of the field to each squad.</summary>
        const float ToSquad = 5.5f;

        /// <summary>However large a machine is, it has room in its place.</summary>
        const float Longest = 5.4f, Tallest = 3;

        const float SoldierSize = 1.5f, FlyingHeight = 1.4f;

        /// <summary>Deeper than the interface's, because the sun lies on them.</summary>
        static readonly Colour blue = Colour.Hex("2F78D6"), red = Colour.Hex("C8301E");

        static readonly Vector3[] soldiers = [new(0.1f, 0, 1), new(-1.15f, 0, 0.1f), new(1.2f, 0, -0.1f), new(-0.1f, 0, -1.1f)];

        readonly AssetIdUtility loadedAssets = new();
        readonly Dictionary<(float From, bool IsEnemy), (string Look, Component Place)> places = [];

        public Squads() => Camera.Background = Colour.Clear;

        public void Stand(float from, bool isEnemy, PlatoonData? platoon)
        {
            var look = platoon?.PlatoonMetaData;
            if (places.TryGetValue((from, isEnemy), out var old))
            {
                if (old.Look == look?.AssetName)
                    return;
                old.Place.Object.Destroy();
                places.Remove((from, isEnemy));
                Stir();
            }
            if (look is null)
                return;
            var place = Assets.Current.Get<Template>("Models/squad_place").Make();
            if (place is ModelView plate)
                plate.Paint = ColourOf(isEnemy);
            place.Object.LocalPosition = FindPlace(from, isEnemy ? ToSquad : -ToSquad);
            places[(from, isEnemy)] = (look.AssetName, place);
            Set(place);
            Load(look, isEnemy, template => Put(place, template, look, isEnemy));
        }

        protected override void SizeChanged()
        {
            base.SizeChanged();
            foreach (var ((from, isEnemy), (_, place)) in places)
                place.Object.LocalPosition = FindPlace(from, isEnemy ? ToSquad : -ToSquad);
        }

        protected override void Destroyed()
        {
            loadedAssets.UnLoadAssets();
            base.Destroyed();
        }

        static Colour ColourOf(bool isEnemy) => isEnemy ? red : blue;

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

        void Put(Component place, Template? template, PlatoonMetaData look, bool isEnemy)
        {
            // Somebody else may stand there by now.
            if (!IsAlive || !place.IsAlive || template is null)
                return;
            var isSquad = look is { MovementType: "Biped", Type: PlatoonMetaDataType.Troop };
            foreach (var post in isSquad ? soldiers : [Vector3.Zero])
            {
                var figure = template.Make();
                var view = figure.Object.FindBelow<ModelView>();
                view?.Paint = ColourOf(isEnemy);
                view?.Wash = 0.5f;
                var size = view?.Model?.Bounds.Size ?? Vector3.One;
                figure.Object.LocalPosition = post with { Y = look.MovementType == "Flying" ? FlyingHeight : 0.08f };
                figure.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, isEnemy ? MathF.PI : 0);
                figure.Object.LocalScale = new(look.MovementType == "Biped"
                    ? SoldierSize
                    : MathF.Min(Longest / new Vector2(size.X, size.Z).Length(), Tallest / size.Y));
                place.AddChildren(figure);
            }
            Stir(0.5);
        }
    }
}

/*
 * Builds a small 3D hall at a remote spot and films it with its own camera into the texture it is
 * given. The light and fog belong to the current stage and not to the hall, so the constructor
 * records them, Activated overwrites them and Deactivated puts them back. Load brings in the crate
 * through a callback, so Crate stays null until that has run. Burst, which doesn't touch Crate,
 * adds the contents and the dust and warms the light from the ground.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Controllers;
using Kelvarn.Engine;

/// <summary>The hall in which a crate falls and bursts, far from every scene. While it is there the world lies in its light.</summary>
sealed class CrateStudio : Component
{
    const float CrateSize = 1.75f;
    const float DustTime = 0.5f;
    const int LumpsInCloud = 4;

    static readonly Vector3 place = new(-30_000, -10_000, -1_000);
    static readonly Vector3 dim = new(0.30f, 0.26f, 0.22f);
    static readonly Vector3 glowing = new Vector3(1.0f, 0.60f, 0.22f) * 1.15f;
    static readonly Vector3[] dustPlaces =
        [new(-3.5f, 0, -0.4f), new(3.5f, 0, -0.4f), new(-2.7f, 0, -2.3f), new(2.7f, 0, -2.3f), new(-3.1f, 0, 2), new(3.2f, 0, 2)];

    /// <summary>What one sees of the contents over the rim.</summary>
    static readonly (string Model, Vector3 Place, float Turn)[] contents =
    [
        ("gold_bars", new(-0.85f, 1.25f, -0.1f), 0.4f), ("gold_bars", new(0.95f, 1.15f, 0), -0.5f), ("silver_bars", new(0.1f, 1.45f, -0.5f), 0.9f),
    ];

    readonly Camera camera;
    readonly (Vector3 Sun, Vector3 Sky, Vector3 Ground, Vector3 FogColour, (float, float) Fog, float Clouds) outside;
    /// <summary>
    /// Field initialisers run before the constructor's body, so this is the main camera as it stood
    /// before the hall made its own. Without one it is null, and the lines that set its layers do
    /// nothing.
    /// </summary>
    readonly Camera? outer = Camera.Main;
    readonly int outerLayers = Camera.Main?.Layers ?? 0;

    public CrateStudio(RenderTexture picture)
    {
        Object.LocalPosition = place;
        outside = (Air.SunColour, Air.SkyColour, Air.GroundColour, Air.FogColour, Air.Fog, Air.Clouds);
        camera = new Camera { Target = picture, FieldOfView = 36, Background = Colour.Hex("141C22") };
        Children = [Assets.Current.Get<Template>("Models/crate_hall").Make(), camera];
    }

    /// <summary>Nothing until it has been loaded.</summary>
    public CrateOpen? Crate { get; private set; }

    static Surroundings Air => Stage.Current.Picture.Surroundings;

    /// <summary>Has a crate fall into the hall.</summary>
    public void Load(string crate) => CrateAssetController.Load(crate, made =>
    {
        // The crate may arrive after the hall has gone; then it isn't hung in it and Crate stays
        // null.
        if (!IsAlive)
            return;
        made.Object.SetParent(Object);
        made.Object.LocalScale = new(CrateSize);
        // CrateOpen must sit on the model before Drop, which looks for the Animator from its own
        // object.
        Crate = made.Object.Add(new CrateOpen());
        Crate.Drop();
    });

    /// <summary>Light comes out of the crate, and its walls throw up dust.</summary>
    public void Burst()
    {
        // Starts from dim, the value that Activated has set, so the light rises without a jump.
        Tweens.Run(this, 0.25f, share => Air.GroundColour = Vector3.Lerp(dim, glowing, share));
        foreach (var (model, spot, turn) in contents)
        {
            var thing = Assets.Current.Get<Template>($"Models/{model}").Make();
            (thing.Object.LocalPosition, thing.Object.LocalScale) = (spot, new(1.25f));
            thing.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn);
            AddChildren(thing);
        }
        var dust = Assets.Current.Get<Template>("Models/cloud");
        for (var i = 0; i < dustPlaces.Length * LumpsInCloud; i++)
        {
            if (dust.Make() is not ModelView lump)
                continue;
            // Each cloud trails off to the side.
            var (spot, nth) = (dustPlaces[i % dustPlaces.Length], i / dustPlaces.Length);
            lump.Tint = Colour.Hex("CDB792");
            // Six places with four lumps each make 24. For i = 13 the place is the second and nth
            // is 2, so the lump lies 1 further out, at x = 4.5, and grows to 0.66 of the full
            // size.
            lump.Object.LocalPosition = spot + new Vector3(MathF.Sign(spot.X) * nth * 0.5f, nth % 2 * 0.25f, nth % 2 * 0.6f);
            lump.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, i * 1.3f);
            // Nothing is seen of it until the tween below swells it from zero.
            lump.Object.LocalScale = default;
            AddChildren(lump);
            Tweens.Scale(lump.Object, new Vector3(0.17f, 0.36f, 0.28f) * (1 - nth * 0.17f), DustTime).Ease = Eases.OutCubic;
        }
    }

    protected override void Activated()
    {
        camera.LookFrom(place + new Vector3(0, 8.6f, -20.5f), place + new Vector3(0, 5.25f, 0));
        (Air.SunColour, Air.SkyColour, Air.GroundColour) =
            (new Vector3(1.0f, 0.92f, 0.8f) * 1.15f, new Vector3(0.36f, 0.48f, 0.66f) * 0.55f, dim);
        (Air.FogColour, Air.Fog, Air.Clouds) = (new(0.012f, 0.02f, 0.028f), (19, 35.5f), 0);
        // Nobody sees what lies behind.
        outer?.Layers = 0;
    }

    protected override void Deactivated()
    {
        (Air.SunColour, Air.SkyColour, Air.GroundColour, Air.FogColour, Air.Fog, Air.Clouds) = outside;
        outer?.Layers = outerLayers;
    }
}

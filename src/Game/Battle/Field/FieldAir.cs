namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>The light in which a battle is fought, and the dust of both armies in it. Each field has its hour.</summary>
public sealed class FieldAir : Component
{
    static readonly Dictionary<string, Light> lights = new()
    {
        ["noon"] = new(new(0.75f, 0.72f, -0.22f), new Vector3(1, 0.88f, 0.66f) * 1.65f, new(0.80f, 0.72f, 0.58f), new Surroundings().SkyColour),
        ["evening"] = new(
            new(-0.86f, 0.52f, -0.16f), new Vector3(1, 0.72f, 0.44f) * 1.8f, new(0.86f, 0.66f, 0.50f), new Vector3(0.46f, 0.46f, 0.70f) * 0.8f),
        ["morning"] = new(
            new(0.42f, 0.74f, -0.5f), new Vector3(0.96f, 0.95f, 0.90f) * 1.4f, new(0.74f, 0.80f, 0.84f), new Vector3(0.46f, 0.58f, 0.74f) * 0.85f),
    };

    readonly Light light;

    FieldAir(Light light) => this.light = light;

    /// <summary>Reads the hour that a land marks by a group named "light_evening".</summary>
    public static FieldAir Of(ModelView land) =>
        new(lights.FirstOrDefault(light => land.Group($"light_{light.Key}") is not null).Value ?? lights["noon"]);

    protected override void Activated()
    {
        var air = Stage.Current.Picture.Surroundings;
        air.Fog = (95, 230);
        (air.FogColour, air.SkyColour) = (light.Haze, light.Sky);
        (air.SunDirection, air.SunColour) = (Vector3.Normalize(light.Sun), light.Colour);
    }

    protected override void Deactivated()
    {
        var (air, usual) = (Stage.Current.Picture.Surroundings, new Surroundings());
        (air.Fog, air.FogColour, air.SkyColour, air.SunDirection, air.SunColour) =
            (usual.Fog, usual.FogColour, usual.SkyColour, usual.SunDirection, usual.SunColour);
    }

    /// <param name="Sun">Towards it.</param>
    sealed record Light(Vector3 Sun, Vector3 Colour, Vector3 Haze, Vector3 Sky);
}

/*
 * Registers the particle effects for victory, defeat and earned experience as asset factories,
 * each under a path built from its name. Register() has to run before a screen asks for one of
 * them. The screens and the factories meet only through the three name constants.
 */
namespace Kelvarn.Battle;

using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.UI;

/// <summary>What flies about on the screens that tell the end of a battle, by the names that they ask for.</summary>
static class ResultEffects
{
    public const string Victory = "VictoryFullscreen", Defeat = "DefeatFullscreen", Experience = "XPBar";

    static readonly Colour[]
        streamers = [Palette.Amber, Palette.Blue, Palette.Gleam, Palette.Text],
        ashes = [Colour.Hex("4A443E"), Colour.Hex("8A837A"), Colour.Hex("B4ACA0"), Colour.Hex("FF8A3C")],
        light = [Palette.Blue, Colour.Hex("D8ECFF")];

    public static void Register()
    {
        // The parts come from a lambda and not from a ready list, so each call of the factory
        // builds components of its own.
        Register(Victory, () =>
        [
            Moments.Flash(620, Palette.Amber),
            new Flakes
            {
                Place = Place.Fill, Burst = 90, Most = 90, Colours = streamers, Speed = (150, 800), Pieces = (14, 32),
                Life = (2.6f, 4.6f), Drag = 1.8f, Pull = new(0, -380),
            },
        ]);
        Register(Defeat, () =>
        [
            new Flakes
            {
                Place = Place.Fill, Burst = 12, Rate = 14, Duration = 8, Most = 70, Colours = ashes, Speed = (10, 50), Pieces = (9, 20),
                Life = (3.5f, 6), Drag = 0.5f, Pull = new(8, -60),
            },
        ]);
        // It comes a second before what is new in the bar does.
        Register(Experience, () =>
        [
            new Flakes
            {
                // At 60 a second for 0.7 seconds about 42 flakes come out, just under the limit of
                // 45.
                Place = Place.Fill, Delay = 1, Duration = 0.7f, Rate = 60, Most = 45, Colours = light, Spread = 25, Speed = (50, 150),
                Pieces = (7, 15), Life = (0.5f, 1.1f),
            },
        ]);
    }

    /// <summary>
    /// "XPBar", for example, is registered as "FX/UI/XPBar/FX_Prefab_0".
    /// </summary>
    static void Register(string key, Func<IReadOnlyList<Component>> parts) => Assets.Current.Register(
        $"FX/UI/{key}/FX_Prefab_0", () => new Holder { Place = Place.Fill, IsFree = true, Children = parts() });
}

/*
 * Puts a ShaderHelper into the stage and reads its effect from the surroundings of the picture,
 * which outlive it; so the tests also look at what remains once it is destroyed.
 */
namespace Kelvarn.Tests;

using Kelvarn.Base;
using Kelvarn.Engine;

/// <summary>Wind and light over a base.</summary>
public sealed class WeatherTests : GameFixture
{
    Surroundings Air => Stage.Picture.Surroundings;

    [Fact]
    public void No_wind_is_stronger_than_a_storm_and_none_blows_backwards()
    {
        // Strengths 2 and 3 must give the same force, so the limit is reached at 2 or below.
        var storm = Blow(strength: 2, speed: 1).Force;
        Assert.Equal(storm, Blow(strength: 3, speed: 1).Force);
        Assert.True(Blow(strength: 0.06f, speed: 1).Force < storm);
        Assert.Equal(1, Blow(strength: 1, speed: -1).Gust);

        (float Force, float Gust) Blow(float strength, float speed)
        {
            var air = Stage.Instantiate(() => new ShaderHelper { WindStrength = strength, WindSpeed = speed });
            Frames(3);
            // The wind is read before the helper is destroyed, and it is destroyed so that the
            // next call measures its own helper alone.
            var wind = (Air.Wind.Length(), Air.Gust);
            air.Object.Destroy();
            return wind;
        }
    }

    [Fact]
    public void Whoever_leaves_the_base_by_night_finds_the_usual_light_elsewhere()
    {
        var day = Air.SunColour;
        var air = Stage.Instantiate(() => new ShaderHelper { NightTime = true });
        Assert.True(Air.IsNight);
        Assert.True(Air.SunColour.Length() < day.Length() / 2);

        air.NightTime = false;
        Assert.Equal((false, day), (Air.IsNight, Air.SunColour));

        // Destroyed while it is still night, the helper itself has to bring back the daylight;
        // nobody resets NightTime first.
        air.NightTime = true;
        air.Object.Destroy();
        Assert.Equal((false, day), (Air.IsNight, Air.SunColour));
    }
}

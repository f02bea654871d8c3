namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Light and air over a base. However high one flies, it is clear down to the ground, and only the hills lie in haze; small clouds
/// draw their shadows over it, and the wind comes in gusts.
/// </summary>
public sealed class ShaderHelper : Component, IUpdated
{
    /// <summary>Metres of a high tree, whose top gives way to the wind as a whole.</summary>
    const float HighestTree = 8;

    static readonly Surroundings usual = new();

    /// <summary>The sun has gone, the moon is up, and behind the windows there is light.</summary>
    public bool NightTime
    {
        get;
        set
        {
            field = value;
            if (IsRunning)
                SetNightTime(value);
        }
    }

    public Vector3 WindDirection { get; init; } = new(1.5f, 0, 0.7f);

    /// <summary>How fast gusts follow each other, up to 5.</summary>
    public float WindSpeed { get; init; } = 1;

    /// <summary>Metres that each metre of a tree gives way, up to 2.</summary>
    public float WindStrength { get; init; } = 0.06f;

    /// <summary>How much of the sunlight clouds take where they are.</summary>
    public float CloudShadows { get; init; } = 0.42f;

    static Surroundings Air => Stage.Current.Picture.Surroundings;

    public void Update() => SetWind(WindDirection, WindStrength, WindSpeed);

    protected override void Activated()
    {
        (Air.Fog, Air.Clouds) = ((125, 330), CloudShadows);
        SetNightTime(NightTime);
    }

    protected override void Deactivated()
    {
        (Air.Fog, Air.Clouds, Air.Wind, Air.Gust) = (usual.Fog, usual.Clouds, usual.Wind, usual.Gust);
        SetNightTime(false);
    }

    static void SetNightTime(bool isNight)
    {
        Air.IsNight = isNight;
        (Air.SunColour, Air.SkyColour, Air.GroundColour, Air.FogColour) = isNight
            ? (new(0.13f, 0.19f, 0.32f), new(0.055f, 0.085f, 0.165f), new(0.025f, 0.03f, 0.05f), new(0.09f, 0.13f, 0.21f))
            : (usual.SunColour, usual.SkyColour, usual.GroundColour, usual.FogColour);
    }

    static void SetWind(Vector3 windDirection, float windStrength, float windSpeed)
    {
        var time = Math.Clamp(windSpeed, 0, 5) * (float)(Stage.Current.Time.Now % 3600);
        var slow = MathF.Cos(time);
        Air.Wind = Vector3.Normalize(windDirection) * Math.Clamp(windStrength, 0, 2) * HighestTree;
        Air.Gust = slow * slow * MathF.Cos(1.2f * time) * MathF.Cos(0.8f * time) + 0.03f * MathF.Sin(10 * time);
    }
}

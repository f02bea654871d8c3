namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>
/// Over a base the air is clear down to the ground, however high one flies: only the hills lie in haze. Small clouds draw their
/// shadows over it.
/// </summary>
sealed class ClearAir : Component
{
    protected override void Activated()
    {
        var air = Stage.Current.Picture.Surroundings;
        (air.Fog, air.Clouds) = ((125, 330), 0.42f);
    }

    protected override void Deactivated()
    {
        var (air, usual) = (Stage.Current.Picture.Surroundings, new Surroundings());
        (air.Fog, air.Clouds) = (usual.Fog, usual.Clouds);
    }
}

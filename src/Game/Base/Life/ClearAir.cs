namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>Over a base the air is clear down to the ground, however high one flies: only the hills lie in haze.</summary>
sealed class ClearAir : Component
{
    protected override void Activated() => Stage.Current.Picture.Surroundings.Fog = (125, 330);

    protected override void Deactivated() => Stage.Current.Picture.Surroundings.Fog = new Surroundings().Fog;
}

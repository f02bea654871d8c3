namespace Kelvarn.AI.Projectiles;

/// <summary>Looks of missiles that those who show them treat in a way of their own.</summary>
public static class AmmoTypes
{
    public const string AssaultAmmo = "Assault";
    public const string CrusierAmmo = "Cruiser";
    public const string DestroyerAmmo = "Destroyer";
    public const string APCAmmo = "APC";
    public const string DroneAmmo = "Drone";
    public const string WagonAmmo = "FlameWagon";
    public const string CycleAmmo = "GatlingCycle";
    public const string JeepAmmo = "MortarJeep";
    public const string RocketAmmo = "RocketJeep";
}

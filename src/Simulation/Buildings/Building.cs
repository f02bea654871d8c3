/*
 * Turns a SpawnBuilding order into a target with a fixed place and size, whose health falls as
 * hits come in. BuildingCollection steps it while it stands: each step updates every weapon and
 * then lets Defend fire it or drop its target. Damage changes Health and queues events at once,
 * but the building stays listed until the collection's next pass clears it away.
 */
namespace Kelvarn.AI.Buildings;

using System.Numerics;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Weapons;

/// <summary>A building of the defender: it stands in the way, takes hits and may carry weapons.</summary>
public sealed class Building : ITarget, IDamageable
{
    const string Gate = "Gate";

    readonly Battlefield battlefield;
    readonly float maxHealth;

    public Building(SpawnBuilding spawn, Battlefield battlefield, IReadOnlyList<IWeapon> weapons)
    {
        this.battlefield = battlefield;
        Weapons = weapons;
        (Id, Layer, Role, TargetCategory) = (spawn.Id, spawn.Layer, spawn.Role, spawn.TargetCategory);
        // The order gives the lower corner, so half the size is added to get the centre: XPos 10
        // with Width 4 gives x = 12.
        Position = new Vector3(spawn.XPos + spawn.Width * 0.5f, 0, spawn.ZPos + spawn.Length * 0.5f);
        // A gate is as wide as its wall, but only its door can be hit.
        Radius = spawn.Category == Gate ? 1 : spawn.Width * 0.5f;
        Health = maxHealth = spawn.Health;
    }

    public AIGuid Id { get; }

    public IReadOnlyList<IWeapon> Weapons { get; }

    public Vector3 Position { get; }

    /// <summary>It looks at the attacker.</summary>
    public Vector3 Forward => -Vector3.UnitZ;

    public int Layer { get; }

    public float Radius { get; }

    public BattleRole Role { get; }

    public string TargetCategory { get; }

    public TargetType OwnType => TargetType.Ground;

    // No class is strong against walls.
    public IReadOnlyList<string> TargetTags => [];

    public float Health { get; private set; }

    /// <summary>
    /// Without the check, a building spawned with zero health would divide 0 by 0 and report NaN.
    /// </summary>
    public float HealthPercentage => maxHealth > 0 ? Health / maxHealth : 0;

    public bool IsDead => Health <= 0;

    public bool Targetable => Health > 0;

    public bool TargetableBySpecial => TargetableCategory.IsTargetableBySpecial(TargetCategory);

    public bool Blinded => false;

    public float ChargePercentage => 0;

    public float Power => 0;

    public void Update(float dt)
    {
        foreach (var weapon in Weapons)
        {
            weapon.FireRateBuff = 1;
            weapon.Update(Position, Forward, dt);
            Defend.UpdateAction(battlefield, weapon);
        }
    }

    public void Damage(Damage damage)
    {
        // A fallen building can be hit again before the collection clears it; such hits change
        // nothing and raise no events.
        if (IsDead)
            return;
        // Caps the loss at what is left: with 30 health, a hit of 50 takes 30 and Health ends at
        // exactly 0.
        var lost = Math.Min(Health, damage.Amount);
        Health -= lost;
        battlefield.Events.Enqueue(new BuildingDamaged(Id, Health, HealthPercentage, lost));
        battlefield.Events.Enqueue(new DamageDealt(damage.DamagerId, damage.Amount));
    }

    /// <summary>Nothing affects a building.</summary>
    public void Buff(BuffType buffType, float amount, AIGuid owner)
    {
    }
}

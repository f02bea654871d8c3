/*
 * Turns the hero's turret to a start angle, then damages enemies inside a triangle that swings to
 * and fro until the duration is over. The clock stands still until the turret has reached the
 * start, so the wind-up counts from there. After it, checks at intervals strike whoever is inside
 * and send the turret to the other end once it has arrived. The struck area follows the clock, not
 * the turret's real direction.
 */
namespace Kelvarn.AI.Abilities;

using System.Numerics;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Weapons;
using Kelvarn.Definitions;

/// <summary>A cone of frost sweeps back and forth before the hero's turret.</summary>
public sealed class ArcticBlastSpecialAbility : SpecialAbility<ArcticBlastSpecialAbilityData>
{
    readonly Turret turret;
    readonly LastingBuff sweep;
    readonly Vector3[] cone = new Vector3[3];
    readonly List<ITarget> inCone = [];
    readonly Dictionary<AIGuid, float> lastHits = [];

    bool isFired;
    bool isAtFarEnd;
    float time;
    float lastCheck;

    ArcticBlastSpecialAbility(AbilityUse use, Turret turret) : base(use)
    {
        this.turret = turret;
        sweep = Lasting(BuffType.TurnSpeed);
    }

    // From the end of the wind-up on, between 0 and the whole angle and back.
    float CurrentAngle
    {
        get
        {
            var way = (time - Data.WindupDelay) * Data.SweepSpeed;
            // With Angle 60 and SweepSpeed 30, at 3 after the wind-up way is 90: one turn is
            // complete, rest is 30, and the result is 60 - 30 = 30, on the way back.
            var turns = Math.Abs(Data.Angle) > float.Epsilon ? (int)((double)way / Data.Angle) : 0;
            var rest = way - Data.Angle * turns;
            return turns % 2 == 0 ? rest : Data.Angle - rest;
        }
    }

    /// <summary>Only turrets can spray frost.</summary>
    public static ArcticBlastSpecialAbility? Build(AbilityUse use) =>
        use.Owner.Weapon is Turret turret ? new(use, turret) : null;

    public override void Update(float deltaTime)
    {
        if (!isFired)
        {
            TurnToStart();
            return;
        }
        time += deltaTime;
        if (time > Data.WindupDelay && time - lastCheck > Data.CheckingInterval)
        {
            lastCheck = time;
            Spray();
            if (turret.IsAimed())
            {
                isAtFarEnd = !isAtFarEnd;
                turret.TargetToPoint(PointAt(isAtFarEnd ? Data.Angle : 0));
            }
        }
        if (time > Data.WindupDelay + Data.Duration)
            End();
    }

    // The turret looks for a target of its own again.
    protected override void GiveBack()
    {
        turret.TargetToPoint(Vector3.Zero);
        if (!Hero.IsDead)
            Hero.AttackTo(AIGuid.Default);
    }

    void TurnToStart()
    {
        if (Hero.IsDead)
        {
            End();
            return;
        }
        // This method runs again on each step until the turret is aimed, so a weapon already held
        // is not taken and pointed anew.
        if (!Weapon.IsHeld)
        {
            Weapon.Take();
            turret.TargetToPoint(PointAt(0));
        }
        if (!turret.IsAimed())
            return;
        isFired = true;
        Fire();
        sweep.Give(Hero, Data.SweepSpeed);
    }

    void Spray()
    {
        // Both far corners lie at Range from the hero, so midway between them the triangle reaches
        // less far: with Range 10 and RangeAngle 60 about 8.7.
        cone[0] = Hero.Position;
        cone[1] = PointAt(CurrentAngle + Data.RangeAngle / 2);
        cone[2] = PointAt(CurrentAngle - Data.RangeAngle / 2);
        Use.TargetLocator.FindTargetsInPolygon(cone, Enemies, inCone);
        foreach (var enemy in inCone)
        {
            // Each enemy has its own last hit, so checks may come more often than DamageInterval;
            // one not yet in the table is struck at once.
            if (!enemy.TargetableBySpecial
                || (lastHits.TryGetValue(enemy.Id, out var lastHit) && time - lastHit <= Data.DamageInterval))
            {
                continue;
            }
            lastHits[enemy.Id] = time;
            Strike(enemy, BaseDamage * Data.DamageMultiplier, DamageCause.ArcticBlast);
        }
    }

    // 0 is straight ahead. Heroes of the first column sweep to one side, all others to the other.
    Vector3 PointAt(float angle)
    {
        var (sin, cos) = Math.SinCos(double.DegreesToRadians(angle));
        var x = Hero.Layer == 1 ? Data.Range : -Data.Range;
        var z = Hero.Role == BattleRole.Attacker ? Data.Range : -Data.Range;
        return Hero.Position + new Vector3(x * (float)sin, 0, z * (float)cos);
    }
}

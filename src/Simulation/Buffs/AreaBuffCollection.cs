namespace Kelvarn.AI.Buffs;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Targets;

/// <summary>A circle whose ground affects everybody who stands in it: fire, smoke.</summary>
/// <param name="RoleToApply">The sides that it affects.</param>
public sealed record AreaBuff(Vector3 Position, float Radius, Buff Buff, BattleRole RoleToApply)
{
    /// <summary>Whom the circle follows; nobody when it stays in its place.</summary>
    public ITarget? Owner { get; init; }
}

/// <summary>The affected circles on the field, in the order they came.</summary>
public sealed class AreaBuffCollection(Battlefield battlefield, TargetLocator targetLocator)
{
    readonly List<AreaBuff> areaBuffs = [];
    readonly List<ITarget> reached = [];

    public void AddAreaBuff(AreaBuff areaBuff)
    {
        areaBuffs.Add(areaBuff);
        var buff = areaBuff.Buff;
        battlefield.Events.Enqueue(
            new GroundAffected(buff.Owner, buff.Type, areaBuff.Position, areaBuff.Radius, buff.Lifetime));
    }

    public void Update(float dt)
    {
        foreach (var area in areaBuffs)
        {
            if (area.Buff.Update(dt))
                Apply(area);
        }
        areaBuffs.RemoveAll(area => area.Buff.Lifetime <= 0);
    }

    void Apply(AreaBuff area)
    {
        targetLocator.FindTargetsInRadius(area.Owner?.Position ?? area.Position, area.Radius, area.RoleToApply, reached);
        foreach (var target in reached)
            area.Buff.ApplyBuff((IDamageable)target);
    }
}

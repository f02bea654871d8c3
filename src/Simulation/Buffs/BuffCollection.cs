namespace Kelvarn.AI.Buffs;

/// <summary>The effects on single targets, in the order they came.</summary>
public sealed class BuffCollection
{
    readonly List<(IDamageable Target, Buff Buff)> buffs = [];

    public void AddBuff(IDamageable target, Buff buff) => buffs.Add((target, buff));

    public void Update(float deltaTime)
    {
        foreach (var (target, buff) in buffs)
        {
            if (buff.Update(deltaTime))
                buff.ApplyBuff(target);
        }
        buffs.RemoveAll(entry => entry.Buff.Lifetime <= 0);
    }
}

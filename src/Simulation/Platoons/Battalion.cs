namespace Kelvarn.AI.Platoons;

using System.Diagnostics.CodeAnalysis;
using Kelvarn.AI.Events;

/// <summary>The platoons of both sides, in the order they took the field.</summary>
public sealed class Battalion(Battlefield battlefield)
{
    readonly List<PlatoonEntity> platoons = [];
    readonly Dictionary<AIGuid, List<PlatoonEntity>> kills = [];
    readonly List<PlatoonEntity> destroyed = [];

    public IReadOnlyList<PlatoonEntity> GetPlatoons() => platoons;

    /// <summary>Whom each killer destroyed, in order, over the whole battle.</summary>
    public IReadOnlyDictionary<AIGuid, List<PlatoonEntity>> GetKills() => kills;

    public void AddPlatoon(PlatoonEntity platoon) => platoons.Add(platoon);

    // One by one: adding the whole list would ask for memory at every search for a target.
    public void FlattenTargets(List<ITarget> targets)
    {
        foreach (var platoon in platoons)
            targets.Add(platoon);
    }

    /// <summary>Finds a platoon by its own id or by that of one of its members.</summary>
    public bool TryGetTarget(AIGuid targetId, [MaybeNullWhen(false)] out ITarget target)
    {
        foreach (var platoon in platoons)
        {
            if (platoon.Id == targetId || platoon.Members.Any(member => member.Id == targetId))
            {
                target = platoon;
                return true;
            }
        }
        target = null;
        return false;
    }

    public void RememberPlaces()
    {
        foreach (var platoon in platoons)
            platoon.RememberPlace();
    }

    public void Update(float deltaTime)
    {
        foreach (var platoon in platoons)
        {
            platoon.Update(deltaTime);
            if (platoon.Members.Count == 0)
                Bury(platoon);
        }
        foreach (var platoon in destroyed)
            platoons.Remove(platoon);
        destroyed.Clear();
    }

    void Bury(PlatoonEntity platoon)
    {
        battlefield.Events.Enqueue(new PlatoonDestroyed(platoon.PlatoonId, platoon.Role));
        destroyed.Add(platoon);
        platoon.RememberPlace();
        if (!kills.TryGetValue(platoon.Killer, out var victims))
            kills[platoon.Killer] = victims = [];
        victims.Add(platoon);
    }
}

namespace Kelvarn.AI.Gamehost.Components;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Engine;

/// <summary>The middle of a platoon as it is seen: what abilities do to it is shown here, and their missiles aim at it.</summary>
public sealed class PlatoonBehaviour : Component, ILateUpdated
{
    /// <summary>The share of a gap that it closes in a second.</summary>
    const float Haste = 5;

    readonly IReadOnlyList<Troop> troops;
    Vector3 offset;
    int currentMemberCount;

    public PlatoonBehaviour(IPlatoon platoon, IReadOnlyList<Troop> troops)
    {
        (Platoon, this.troops, currentMemberCount) = (platoon, troops, troops.Count);
        Name = "Platoon";
        // Nobody looks at it before an ability reaches it.
        Enabled = false;
    }

    public IPlatoon Platoon { get; }

    /// <summary>From now on it keeps up with them.</summary>
    public SceneObject Watch()
    {
        if (!Enabled)
            (Object.LocalPosition, Enabled) = (GetCenterPosition(), true);
        return Object;
    }

    /// <summary>Between all who stand; where the last of them fell when nobody does.</summary>
    public Vector3 GetCenterPosition()
    {
        var (sum, count) = (Vector3.Zero, 0);
        for (var i = 0; i < troops.Count; i++)
        {
            if (troops[i].Enabled)
                (sum, count) = (sum + troops[i].Object.Position, count + 1);
        }
        return count > 0 ? sum / count : troops[^1].Object.Position;
    }

    public void LateUpdate()
    {
        var center = GetCenterPosition();
        // When somebody falls the middle leaps, but not what is seen there.
        if (Platoon.Members.Count != currentMemberCount)
            (currentMemberCount, offset) = (Platoon.Members.Count, Object.Position - center);
        offset *= 1 - Math.Clamp(Stage.Current.Time.Delta * Haste, 0, 1);
        Object.LocalPosition = center + offset;
    }
}

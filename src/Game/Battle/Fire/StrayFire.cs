namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>
/// Where few fight, the field between them would be still. Shots that were meant for somebody go astray there: tracers cross it,
/// shells burst on free ground, and what they hit burns for a while. Nobody is ever hurt by them.
/// </summary>
sealed class StrayFire : Component, IUpdated
{
    /// <summary>So many make enough noise themselves.</summary>
    const int Many = 16;

    /// <summary>Metres of free ground around a shell, and seconds for which its hole burns.</summary>
    const float Clearance = 4.6f, Burning = 5;

    const double Breath = 0.28;

    static readonly Colour ownTracer = Colour.Hex("FFE9A0"), enemyTracer = Colour.Hex("FF8468");

    readonly Random random = new();
    readonly Queue<(Vector3 Place, double Until)> fires = [];
    double nextTracers, nextShell, nextBreath;

    public required Blasts Blasts { get; init; }

    public required Func<Crowd> Crowd { get; init; }

    /// <summary>Told which sound a shell makes.</summary>
    public required Action<string> Struck { get; init; }

    public void Update()
    {
        var now = Stage.Current.Time.Now;
        while (fires.TryPeek(out var first) && first.Until < now)
            fires.Dequeue();
        if (now >= nextBreath)
        {
            nextBreath = now + Breath;
            foreach (var (place, until) in fires)
                Blasts.Burn(place, 0.5f + 0.5f * (float)(until - now) / Burning);
        }
        var standing = Crowd().Standing;
        if (standing.Count >= Many)
            return;
        if (now >= nextTracers)
        {
            nextTracers = now + Between(0.08f, 0.3f);
            Trace(standing);
        }
        if (now >= nextShell)
        {
            nextShell = now + Between(0.45f, 1.1f);
            Shell(standing);
        }
    }

    /// <summary>Two and two, from one side past somebody of the other.</summary>
    void Trace(IReadOnlyList<Troop> standing)
    {
        if (standing.Count == 0)
            return;
        var (from, to) = (Any(standing), Any(standing));
        for (var i = 0; i < 4 && from.PlatoonMember.Role == to.PlatoonMember.Role; i++)
            to = Any(standing);
        var colour = from.PlatoonMember.Role == BattleRole.Attacker ? ownTracer : enemyTracer;
        var (start, end) = (from.Object.Position + new Vector3(0, 1.8f, 0), to.Object.Position + new Vector3(Between(-3.5f, 3.5f), 0.4f, 0));
        var way = end - start;
        if (from.PlatoonMember.Role == to.PlatoonMember.Role || way.LengthSquared() < 16)
            return;
        var side = Vector3.Normalize(new Vector3(way.Z, 0, -way.X)) * 0.35f;
        for (var i = 0; i < 4; i++)
            Blasts.Tracer(start + side * (i % 2 * 1.6f), end + side * (i % 2 * 1.6f), colour, i / 2 * 0.12f);
    }

    /// <summary>It bursts between those who fight, where nobody stands.</summary>
    void Shell(IReadOnlyList<Troop> standing)
    {
        var (least, most) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var i = 0; i < standing.Count; i++)
        {
            least = Vector3.Min(least, standing[i].Object.Position);
            most = Vector3.Max(most, standing[i].Object.Position);
        }
        var place = new Vector3(Between(least.X, most.X), 0, Between(least.Z - 3, most.Z + 9));
        for (var i = 0; i < standing.Count; i++)
        {
            var away = standing[i].Object.Position - place;
            if (away.X * away.X + away.Z * away.Z < Clearance * Clearance)
                return;
        }
        if (random.Next(3) != 0)
        {
            Blasts.Explode(place, 0.85f);
            fires.Enqueue((place + new Vector3(0, 0.2f, 0), Stage.Current.Time.Now + Burning));
        }
        else
        {
            Blasts.Burst(place, Between(1, 1.35f));
        }
        Struck(DefinitionSystem.Instance.Tables.GameConfig.Get(GameConfigKey.battle_tap_hit_sfx, absent: ""));
    }

    Troop Any(IReadOnlyList<Troop> standing) => standing[random.Next(standing.Count)];

    float Between(float least, float most) => least + (most - least) * random.NextSingle();
}

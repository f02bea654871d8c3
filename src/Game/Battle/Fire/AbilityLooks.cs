namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.Engine;

/// <summary>How a hero's ability looks: on himself, on whom it reaches, and on the ground that it changes.</summary>
sealed class AbilityLooks : Component, IUpdated
{
    static readonly Colour gold = Colour.Hex("FFD060"), green = Colour.Hex("8CE04A"), ice = Colour.Hex("BFEFFF"),
        spark = Colour.Hex("CFE4FF"), rage = Colour.Hex("FF6A4A"), venom = Colour.Hex("9CC23A"), smoke = Colour.Hex("8E8A86");

    readonly List<Patch> patches = [];

    /// <summary>Everybody on the field sees that something has begun.</summary>
    readonly Ripple wave = new() { Reach = (2, 34), Width = 2.6f, Life = 0.6f };

    public AbilityLooks() => Children = [wave];

    public required Blasts Blasts { get; init; }

    /// <summary>A crown of light around who uses it; it can be seen over the whole field.</summary>
    public void Use(Vector3 place, bool isOwn)
    {
        wave.Object.LocalPosition = place;
        wave.Colour = isOwn ? gold : rage;
        wave.Begin();
        Crown(place, 3, gold, 14);
        Blasts.Flash(place + new Vector3(0, 2, 0), 15, gold, 0.5f);
        for (var i = 0; i < 3; i++)
            Blasts.Spike(place, new Vector3(0, 9 - 2 * i, 0), 0.5f + 0.5f * i, gold, 0.3f + 0.08f * i, isLight: true);
    }

    public void Hit(Vector3 place, DamageCause cause)
    {
        switch (cause)
        {
            case DamageCause.TargetingHeal or DamageCause.ScrapHeap:
                Crown(place, 1.8f, green, 9);
                Blasts.Flash(place + Vector3.UnitY, 6, green, 0.5f);
                break;
            case DamageCause.ArmorUp or DamageCause.Defender or DamageCause.PhalanxAlly or DamageCause.FirewallAlly
                or DamageCause.AmmoDumpAlly or DamageCause.DamageBuff or DamageCause.DamageBuffAlly or DamageCause.Berserker
                or DamageCause.CriticalChanceBuffAlly or DamageCause.CounterProtection or DamageCause.Reflector:
                Crown(place, 1.8f, gold, 9);
                Blasts.Flash(place + Vector3.UnitY, 6, gold, 0.5f);
                break;
            case DamageCause.Freezing or DamageCause.ArcticBlast or DamageCause.AttackSpeedDebuff:
                Crown(place, 1.5f, ice, 9);
                Blasts.Flash(place + Vector3.UnitY, 5, ice, 0.4f);
                break;
            case DamageCause.ThunderStorm or DamageCause.ThunderStormStun or DamageCause.Overload or DamageCause.OverloadStun
                or DamageCause.Lockdown or DamageCause.CrowdControl or DamageCause.DrainCharge or DamageCause.LaserFocus:
                Strike(place);
                break;
            case DamageCause.TroopPoison or DamageCause.ChokingFog or DamageCause.BlidingSmoke or DamageCause.ScumSlinger
                or DamageCause.DamageOverTime:
                Cloud(place, 1.4f, cause == DamageCause.BlidingSmoke ? smoke : venom, 6);
                break;
            case DamageCause.Bullet or DamageCause.StrafingRun or DamageCause.DeadEye or DamageCause.SneakAttack:
                Blasts.Spark(place + Vector3.UnitY, 1.6f);
                break;
            default:
                Blasts.Burst(place, 0.9f);
                break;
        }
    }

    /// <param name="seconds">Of the battle's own time.</param>
    public void Cover(BuffType effect, Vector3 center, float radius, float seconds)
    {
        var until = Stage.Current.Time.Now + seconds;
        patches.Add(new Patch { Effect = effect, Center = center, Radius = radius, Until = until });
    }

    public void Update()
    {
        var now = Stage.Current.Time.Now;
        for (var i = patches.Count - 1; i >= 0; i--)
        {
            var patch = patches[i];
            if (now >= patch.Until)
            {
                patches.RemoveAt(i);
                continue;
            }
            if (now < patch.Next)
                continue;
            // The golden angle fills it evenly, however large it is.
            var (sin, cos) = MathF.SinCos(patch.Count * 2.4f);
            var away = MathF.Sqrt((patch.Count * 7 % 16 + 0.5f) / 16) * patch.Radius;
            var place = patch.Center + new Vector3(cos * away, 0.2f, sin * away);
            patch.Next = now + 0.25 / Math.Max(1, patch.Radius);
            patch.Count++;
            switch (patch.Effect)
            {
                case BuffType.OnFire:
                    Blasts.Smoulder(place, 0.7f);
                    break;
                case BuffType.Heal or BuffType.HealFlat:
                    Blasts.Spike(place, new Vector3(0, 1.6f, 0), 0.3f, green, 0.6f, isLight: true);
                    break;
                case BuffType.SmokeScreen or BuffType.SmokeBlinding:
                    Cloud(place, 1.1f, smoke, 1);
                    break;
                case BuffType.Freezing or BuffType.Stun:
                    Blasts.Spike(place, new Vector3(0, 1.1f, 0), 0.5f, ice, 0.8f);
                    break;
                default:
                    Blasts.Spike(place, new Vector3(0, 1.3f, 0), 0.25f, gold, 0.5f, isLight: true);
                    break;
            }
        }
    }

    void Crown(Vector3 place, float radius, Colour colour, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            var way = new Vector3(cos, 0, sin);
            Blasts.Spike(place + way * radius, way * 0.7f + new Vector3(0, 2.2f, 0), 0.42f, colour, 0.55f, isLight: true);
        }
    }

    void Cloud(Vector3 place, float size, Colour colour, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var way = new Vector3(cos, 0.6f, sin) * (count > 1 ? size * 0.7f : 0);
            Blasts.Lump(place + way, 0.5f * size, colour, Colour.Mix(colour, Colour.White, 0.35f), 1.6f,
                way * 0.5f + Vector3.UnitY * 0.5f, 1.9f);
        }
    }

    /// <summary>Lightning, in three bends.</summary>
    void Strike(Vector3 place)
    {
        ReadOnlySpan<Vector3> bends = [new(0.6f, 11, 0), new(-0.7f, 7.5f, 0.3f), new(0.6f, 4, -0.3f), Vector3.Zero];
        for (var i = 1; i < bends.Length; i++)
            Blasts.Spike(place + bends[i], bends[i - 1] - bends[i], 0.75f, spark, 0.22f, isLight: true);
        Blasts.Flash(place + Vector3.UnitY, 9, spark, 0.3f);
        Blasts.Spark(place + Vector3.UnitY, 1.8f);
    }

    sealed class Patch
    {
        public BuffType Effect { get; init; }

        public Vector3 Center { get; init; }

        public float Radius { get; init; }

        public double Until { get; init; }

        public double Next { get; set; }

        public int Count { get; set; }
    }
}

/*
 * Turns the names and zones of hero abilities into spikes, lumps, flashes and fires, nearly all of
 * them drawn by the Blasts that must be given when it is made. It works along two paths. Register
 * ties names to factories, and an AbilityEffect made by one finds the existing AbilityLooks when
 * it starts and calls back into it with its own position, once. Cover instead records a patch of
 * ground, from which Update goes on sending out small effects until its time is up. Use stands
 * apart from both and announces over the whole field that an ability has begun.
 */
namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Buffs;
using Kelvarn.Engine;

/// <summary>How a hero's ability looks: on himself, on whom it reaches, and on the ground that it changes.</summary>
sealed class AbilityLooks : SystemComponent<AbilityLooks>, IUpdated
{
    static readonly Colour gold = Colour.Hex("FFD060"), green = Colour.Hex("8CE04A"), ice = Colour.Hex("BFEFFF"),
        spark = Colour.Hex("CFE4FF"), rage = Colour.Hex("FF6A4A"), venom = Colour.Hex("9CC23A"), smoke = Colour.Hex("8E8A86");

    /// <summary>Metres from which on one sees the edge of a place where an ability works.</summary>
    const float SmallestRange = 3;

    /// <summary>
    /// Cover adds to it and Update takes out what has run out. Patches may overlap, even with the
    /// same effect, and each then sends out its own effects.
    /// </summary>
    readonly List<Patch> patches = [];

    /// <summary>Everybody on the field sees that something has begun.</summary>
    readonly Ripple wave = new() { Reach = (2, 34), Width = 2.6f, Life = 0.6f };

    public AbilityLooks() => Children = [wave];

    public required Blasts Blasts { get; init; }

    /// <summary>Whoever uses his ability is seen over the whole field.</summary>
    public void Use(Vector3 place, bool isOwn)
    {
        // There is one wave for everybody, so a second use moves and recolours the same one. Its
        // colour alone tells the sides apart, as the flash below is gold for both.
        wave.Object.LocalPosition = place;
        wave.Colour = isOwn ? gold : rage;
        wave.Begin();
        // The ground would cut off a light so large that stood in it.
        Blasts.Flash(place + Blasts.Near * 7, 13, gold, 0.5f);
    }

    /// <summary>Makes all looks known by the names that abilities call for: on who uses them, and on whom they reach.</summary>
    public static void Register()
    {
        var assets = Assets.Current;
        // The colour inside the call paints the look itself. The second one, where given, adds the
        // child named "Projectile" that AbilityEffects searches for to send sparks to the targets.
        // So "blast" has something that flies, while "drop" passes no second colour and has
        // nothing.
        assets.Register("FX/SpecialAbilities/blast/FX_Prefab_0", Once((looks, at) => looks.Call(at, rage), rage));
        assets.Register("FX/SpecialAbilities/drop/FX_Prefab_0", Once((looks, at) => looks.Call(at, gold)));
        assets.Register("FX/SpecialAbilities/fire/FX_Prefab_0", Once((looks, at) => looks.Call(at, rage), rage));
        assets.Register("FX/SpecialAbilities/frost/FX_Prefab_0", Once((looks, at) => looks.Call(at, ice), ice));
        assets.Register("FX/SpecialAbilities/mine/FX_Prefab_0", Once((looks, at) => looks.Call(at, smoke)));
        assets.Register("FX/SpecialAbilities/poison/FX_Prefab_0", Once((looks, at) => looks.Call(at, venom), venom));
        assets.Register("FX/SpecialAbilities/rage/FX_Prefab_0", Once((looks, at) => looks.Call(at, rage)));
        assets.Register("FX/SpecialAbilities/repair/FX_Prefab_0", Once((looks, at) => looks.Call(at, green)));
        assets.Register("FX/SpecialAbilities/shield/FX_Prefab_0", Once((looks, at) => looks.Call(at, gold)));
        assets.Register("FX/SpecialAbilities/shot/FX_Prefab_0", Once((looks, at) => looks.Call(at, spark), spark));
        assets.Register("FX/SpecialAbilities/smoke/FX_Prefab_0", Once((looks, at) => looks.Call(at, smoke), smoke));
        assets.Register("FX/SpecialAbilities/storm/FX_Prefab_0", Once((looks, at) => looks.Call(at, spark), spark));
        assets.Register("FX/SpecialAbilities/blast_hit/FX_Prefab_0", Once((looks, at) => looks.Blasts.Burst(at, 1.1f)));
        assets.Register("FX/SpecialAbilities/drop_hit/FX_Prefab_0", Once((looks, at) => looks.Blasts.Burst(at, 0.9f)));
        assets.Register("FX/SpecialAbilities/fire_hit/FX_Prefab_0", Once((looks, at) => looks.Burn(at)));
        assets.Register("FX/SpecialAbilities/frost_hit/FX_Prefab_0", Once((looks, at) => looks.Freeze(at)));
        assets.Register("FX/SpecialAbilities/mine_hit/FX_Prefab_0", Once((looks, at) => looks.Blasts.Burst(at, 1)));
        assets.Register("FX/SpecialAbilities/poison_hit/FX_Prefab_0", Once((looks, at) => looks.Cloud(at, 2.2f, venom, 9, 2.2f)));
        assets.Register("FX/SpecialAbilities/rage_hit/FX_Prefab_0", Once((looks, at) => looks.Touch(at, 1.8f, rage)));
        assets.Register("FX/SpecialAbilities/repair_hit/FX_Prefab_0", Once((looks, at) => looks.Touch(at, 1.8f, green)));
        assets.Register("FX/SpecialAbilities/shield_hit/FX_Prefab_0", Once((looks, at) => looks.Touch(at, 1.8f, gold)));
        assets.Register("FX/SpecialAbilities/shot_hit/FX_Prefab_0", Once((looks, at) => looks.Blasts.Spark(at + Vector3.UnitY, 1.8f)));
        assets.Register("FX/SpecialAbilities/smoke_hit/FX_Prefab_0", Once((looks, at) => looks.Cloud(at, 2.4f, smoke, 9, 2.2f)));
        assets.Register("FX/SpecialAbilities/storm_hit/FX_Prefab_0", Once((looks, at) => looks.Strike(at)));
        // AbilityEffects loads this name in its constructor, whatever abilities there are, and
        // shows it where called troops arrive. The name has to stay the same in both places.
        assets.Register("FX/SpecialAbilities/SpawnedTroop/FX_Prefab_0", Once((looks, at) => looks.Touch(at, 2, gold)));
        assets.Register("FX/SpecialAbilities/frost_stream/FX_Prefab_0", static () => new AbilityStream(ice));
        // Sparks fly to whoever gathers force, until he lets it go.
        assets.Register("FX/SpecialAbilities/gather/FX_Prefab_0", static () => new Particles
        {
            Shape = EmitterShape.Ball,
            Extent = new(5.5f),
            Most = 120,
            Rate = 110,
            Speed = (-6, -5),
            Size = (0.6f, 1.2f),
            Life = (0.8f, 1),
            Colours = [gold.Fade(0), gold, Colour.White],
            Glows = true,
        });

        // Gives back a factory, so each use gets a component of its own. No AbilityLooks is
        // captured here: the effect asks for the existing one when it starts, which lets Register
        // run before there is any, and without one nothing is shown.
        static Func<Component> Once(Action<AbilityLooks, Vector3> show, Colour? sparks = null) => () => new AbilityEffect(show, sparks);
    }

    /// <param name="seconds">Of the battle's own time.</param>
    public void Cover(BuffType effect, Vector3 center, float radius, float seconds)
    {
        // Kept as a point in time and not as a remainder, so Update only has to compare it with
        // the same clock.
        var until = Stage.Current.Time.Now + seconds;
        var patch = new Patch { Effect = effect, Center = center, Radius = radius, Until = until };
        // Sparks set many small fires, often in the same place.
        if (radius >= SmallestRange && !patches.Exists(other => other.Effect == effect && Vector3.Distance(other.Center, center) < radius / 2))
        {
            // With a radius of 6, a patch of the same effect 2 metres away keeps this one from
            // getting an edge, one exactly 3 metres away doesn't. The patch itself is added below
            // in either case.
            patch.Range = new RangeInWorldUI { Thickness = 0.22f };
            patch.Range.Object.LocalPosition = center with { Y = 0 };
            AddChildren(patch.Range);
            patch.Range.ShowRange(true, radius, 0.75f, ColourOf(effect));
        }
        patches.Add(patch);
    }

    public void Update()
    {
        var now = Stage.Current.Time.Now;
        // Backwards, because RemoveAt moves up only the patches behind the removed one, and those
        // have had their turn.
        for (var i = patches.Count - 1; i >= 0; i--)
        {
            var patch = patches[i];
            if (now >= patch.Until)
            {
                // Small or crowded patches have no edge to destroy.
                patch.Range?.Object.Destroy();
                patches.RemoveAt(i);
                continue;
            }
            if (now < patch.Next)
                continue;
            // The golden angle fills it evenly, however large it is.
            var (sin, cos) = MathF.SinCos(patch.Count * 2.4f);
            // As 7 and 16 share no divisor, sixteen effects in a row use sixteen different
            // distances. The root gives outer rings their larger share of the area. The first four
            // lie at about 0.18, 0.68, 0.95 and 0.59 of the radius, and the furthest at 0.98, so
            // none leaves the patch.
            var away = MathF.Sqrt((patch.Count * 7 % 16 + 0.5f) / 16) * patch.Radius;
            var place = patch.Center + new Vector3(cos * away, 0.2f, sin * away);
            // A radius of 5 gives one every 0.05 seconds; a radius of 1 or less gives one every
            // 0.25, and the lower limit also keeps zero out of the division. It counts from now,
            // so a slow frame shows one effect and doesn't catch up on those it missed.
            patch.Next = now + 0.25 / Math.Max(1, patch.Radius);
            patch.Count++;
            switch (patch.Effect)
            {
                case BuffType.OnFire:
                    Blasts.Burn(place, 0.7f);
                    break;
                case BuffType.Heal or BuffType.HealFlat:
                    Blasts.Spike(place, new Vector3(0, 1.6f, 0), 0.3f, green, 0.6f, isLight: true);
                    break;
                case BuffType.SmokeScreen or BuffType.SmokeBlinding:
                    // A count of 1 puts the lump right on the chosen place, without the usual
                    // shift to the side.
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

    /// <summary>
    /// Groups the effects as the switch in Update does. A new kind needs a case in both, or its
    /// edge and its effects fall back to gold.
    /// </summary>
    static Colour ColourOf(BuffType effect) => effect switch
    {
        BuffType.OnFire => rage,
        BuffType.Heal or BuffType.HealFlat => green,
        BuffType.SmokeScreen or BuffType.SmokeBlinding => smoke,
        BuffType.Freezing or BuffType.Stun => ice,
        _ => gold,
    };

    void Call(Vector3 place, Colour colour)
    {
        // Fourteen spikes in a ring, then three from one foot that reach 9, 7 and 5 upwards, while
        // the number after the vector grows from 0.5 to 1.5.
        Crown(place, 3, colour, 14);
        for (var i = 0; i < 3; i++)
            Blasts.Spike(place, new Vector3(0, 9 - 2 * i, 0), 0.5f + 0.5f * i, colour, 0.3f + 0.08f * i, isLight: true);
    }

    void Touch(Vector3 place, float radius, Colour colour)
    {
        Crown(place, radius, colour, 9);
        Blasts.Flash(place + Blasts.Near * 3, 4.5f, colour, 0.35f);
    }

    /// <summary>
    /// Spreads the spikes evenly over a full circle, 40 degrees apart when there are nine. Each
    /// leans outwards by 0.7 for 2.2 of height.
    /// </summary>
    void Crown(Vector3 place, float radius, Colour colour, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            var way = new Vector3(cos, 0, sin);
            Blasts.Spike(place + way * radius, way * 0.7f + new Vector3(0, 2.2f, 0), 0.42f, colour, 0.55f, isLight: true);
        }
    }

    /// <summary>It stands in flames from all sides.</summary>
    void Burn(Vector3 place)
    {
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            // The factor applies to the height too, so the six fires burn 1.7 metres from the
            // middle and about half a metre above it.
            Blasts.Burn(place + new Vector3(cos, 0.3f, sin) * 1.7f, 1.4f);
        }
        Blasts.Flash(place + Vector3.UnitY + Blasts.Near * 2, 6, rage, 0.4f);
    }

    /// <summary>Crystals shoot up around it and hold it for a moment.</summary>
    void Freeze(Vector3 place)
    {
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The remainders make the crystals look irregular, yet they come out the same each
            // time. Heights run from 2.4 to 4.8 and distances from 2.5 to 3.1; the second crystal,
            // for one, is 4.4 high and stands 2.95 away.
            var (away, height) = (new Vector3(cos, 0, sin), 2.4f + 0.4f * (i * 5 % 7));
            Blasts.Spike(place + away * (2.5f + 0.15f * (i * 3 % 5)), away * 0.8f + Vector3.UnitY * height, 1.3f, ice, 1.5f + 0.08f * i);
        }
        Cloud(place, 2.2f, ice, 6, 1.2f);
        Blasts.Flash(place + Vector3.UnitY + Blasts.Near * 2, 6, ice, 0.4f);
    }

    void Cloud(Vector3 place, float size, Colour colour, int count, float seconds = 1.6f)
    {
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // A single lump stays where it is put, several move out by 0.7 of the size. The turn
            // of 2.4 radians spreads them without depending on how many there are.
            var way = new Vector3(cos, 0.6f, sin) * (count > 1 ? size * 0.7f : 0);
            Blasts.Lump(place + way, 0.5f * size, colour, Colour.Mix(colour, Colour.White, 0.35f), seconds,
                way * 0.5f + Vector3.UnitY * 0.5f, 1.9f);
        }
    }

    /// <summary>Lightning, in three bends, each with a branch that ends in the air; it leaps on over the ground.</summary>
    void Strike(Vector3 place)
    {
        // From the top down. The last one is zero, so that the lightning ends exactly at the
        // place.
        ReadOnlySpan<Vector3> bends = [new(0.9f, 13, 0), new(-1.1f, 8.5f, 0.4f), new(0.9f, 4.4f, -0.4f), Vector3.Zero];
        for (var i = 1; i < bends.Length; i++)
        {
            var way = bends[i - 1] - bends[i];
            // Drawn from the lower bend up to the one before it, which joins the sections without
            // gaps.
            Blasts.Spike(place + bends[i], way, 1.2f, spark, 0.34f, isLight: true);
            // It starts at the upper bend and falls only 0.55 of the section's height. The first
            // one therefore drops from 13 to about 10.5, and even the last, from 4.4, ends almost
            // 2 metres above the place.
            Blasts.Spike(place + bends[i - 1], new Vector3(-way.X * 0.9f, -way.Y * 0.55f, way.Z + 0.5f), 0.5f, spark, 0.26f, isLight: true);
        }
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The lengths take turns at 2.2, 2.5 and 2.8, with just a slight rise, so that they
            // run flat over the ground.
            Blasts.Spike(place + new Vector3(0, 0.3f, 0), new Vector3(cos, 0.12f, sin) * (2.2f + 0.3f * (i % 3)), 0.35f, spark, 0.4f, isLight: true);
        }
        Blasts.Flash(place + Vector3.UnitY * 2 + Blasts.Near * 2, 11, spark, 0.35f);
        Blasts.Spark(place + Vector3.UnitY, 1.8f);
    }

    sealed class Patch
    {
        public BuffType Effect { get; init; }

        public Vector3 Center { get; init; }

        public float Radius { get; init; }

        public double Until { get; init; }

        /// <summary>
        /// Zero at first, so a new patch shows something at its first update and waits only after
        /// that.
        /// </summary>
        public double Next { get; set; }

        /// <summary>
        /// How many effects it has sent out. Angle and distance of the next one follow from it
        /// alone.
        /// </summary>
        public int Count { get; set; }

        /// <summary>Where it ends.</summary>
        public RangeInWorldUI? Range { get; set; }
    }
}

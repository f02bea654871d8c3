/*
 * Invents a person for a name that no table describes. The name is hashed into a seed, and Meet
 * draws sex, age, colours, build, clothes and expression from it one after another. All draws
 * share one state, so their order is part of the result: adding, removing or moving one changes
 * the faces of strangers already known. The faction never influences a draw; it only selects the
 * colours and some of the hair and headgear, so the same name in another faction keeps its
 * features. The functions handed to the person draw nothing themselves and can be called
 * repeatedly.
 */
namespace Kelvarn.Content.Portraits;

using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>
/// People of whom only the name and the faction are known. The name decides everything else, always in the same way.
/// </summary>
sealed class Strangers(string name, string faction)
{
    /// <summary>
    /// Ordered from light to dark, because Meet compares the index: above 3, the last three count
    /// as dark. A new entry moves that border or changes the remainder in Choose, and with it
    /// existing faces.
    /// </summary>
    static readonly string[] skins = ["E3B195", "D9A07E", "C98A66", "B5764E", "9A6340", "7A4A30", "5C3826"];
    /// <summary>
    /// The position matters: 0 and 1 are the dark shades open to all skins, 0 to 4 serve the
    /// lighter skins, and 5 and 6 are kept for the old.
    /// </summary>
    static readonly string[] hairs = ["1C1614", "3A2A20", "5E3B24", "A8743A", "C2562A", "8C8A86", "D8D4CA"];
    /// <summary>
    /// The first two are the dark browns, the only ones that dark skins draw. The limit of 5 in
    /// Meet is written out and must follow the length of this list.
    /// </summary>
    static readonly string[] eyes = ["3B2417", "4A3526", "5A86A8", "4E8A4A", "8A6A2A"];

    // FNV-1a, then xorshift: the same on every machine.
    uint state = name.Aggregate(2166136261u, (hash, letter) => (hash ^ letter) * 16777619);

    /// <summary>
    /// Advances the shared state by one step and returns a number from 0 to count - 1. A count of 0
    /// would throw a division by zero.
    /// </summary>
    int Choose(int count)
    {
        // The three steps must run in this order, since each one works on the result of the step
        // before.
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        // Dropping the low 8 bits leaves 24, at most 16777215, so the cast to int cannot turn
        // negative and neither can the remainder.
        return (int)(state >> 8) % count;
    }

    /// <summary>
    /// Takes one of 1000 even steps with both ends included: for 0.7 to 1, a draw of 0 gives 0.7
    /// and a draw of 999 gives 1. The product is a float before it is divided, so no fraction is
    /// lost.
    /// </summary>
    float Between(float least, float most) => least + (most - least) * Choose(1000) / 999;

    /// <summary>
    /// Meant for one call on each object: a second call goes on from the advanced state and yields
    /// somebody else. Find creates a new Strangers each time, which is why a name keeps its face.
    /// </summary>
    public Person Meet()
    {
        var isWoman = Choose(2) == 0;
        // About one in three is old, from 0.7 to 1; the rest are exactly 0 or 0.4. Hair turns pale
        // only above 0.8, so somebody of 0.75 has an old face and coloured hair.
        var age = Choose(3) == 0 ? Between(0.7f, 1) : Choose(2) * 0.4f;
        // Kept as an index and not only as a colour, because it also limits the choice of hair and
        // eyes further down.
        var tone = Choose(skins.Length);
        var skin = Colour.Hex(skins[tone]);
        // Dark skins have dark hair, old people white.
        var hair = Colour.Hex(age > 0.8f ? hairs[5 + Choose(2)] : hairs[Choose(tone > 3 ? 2 : 5)]);
        // Turns a draw of 0 or 1 into -1 or 1. The pose, the ponytail, the beret and the scar all
        // use this one value, so they agree on a side.
        var side = Choose(2) * 2 - 1;
        // The two branches take different numbers of draws, 8 for a woman and 9 for a man, who
        // also draws Brow. All later choices therefore depend on the first one.
        var build = isWoman
            ? new Build
            {
                Width = Between(0.92f, 1), Jaw = Between(0.86f, 0.97f), Chin = Between(0.84f, 0.96f), Cheeks = Between(1, 1.1f),
                NoseLength = Between(0.76f, 0.98f),
                NoseWidth = Between(0.8f, 1.1f), Hump = Choose(2) * 0.4f, Neck = Between(0.76f, 0.9f),
            }
            : new Build
            {
                Width = Between(0.95f, 1.1f), Jaw = Between(0.95f, 1.22f), Chin = Between(0.98f, 1.24f),
                Cheeks = Between(0.98f, 1.08f), NoseLength = Between(0.9f, 1.25f),
                NoseWidth = Between(0.95f, 1.4f), Hump = Between(0, 1), Neck = Between(1, 1.4f), Brow = Between(1, 1.15f),
            };
        // The draws for hair, gear and clothes happen here, Wears before Dress, and before those
        // in the initialiser below. What comes back are functions with the choices already fixed.
        var (wears, dress) = (Wears(isWoman, side), Dress(isWoman));
        // An initialiser runs from top to bottom, so even sorting these properties would change
        // faces. Turn and Body share side with opposite signs: for -1 the head turns by -25 to -14
        // and the shoulders by 6 to 14. Only women draw for Lipstick; men get null.
        return new Person
        {
            Build = build, Skin = skin, Hair = hair, Eyes = Colour.Hex(eyes[Choose(tone > 3 ? 2 : 5)]),
            EyeSize = isWoman ? Between(1.08f, 1.2f) : Between(0.96f, 1.06f), Open = Between(0.7f, 1), Slant = Between(0, 0.35f),
            BrowWidth = isWoman ? Between(0.65f, 1) : Between(1, 1.6f), BrowTilt = Between(-0.6f, 0.3f),
            BrowHeight = Between(-0.008f, 0.016f),
            Smile = Between(0, 1), Smirk = Choose(3) == 0 ? 0.5f : 0, Laughs = Choose(6) == 0,
            Lips = isWoman ? Between(0.7f, 1.2f) : Between(0.3f, 0.8f),
            Lipstick = isWoman ? Colour.Mix(skin, Colour.Hex("A02A32"), Between(0.35f, 0.8f)) : null,
            Age = age, Turn = Between(14, 25) * side, Body = Between(-14, -6) * side, Tilt = Between(-5, 5), Wears = wears,
            Dress = dress,
        };
    }

    Func<Head, Person, Solid> Wears(bool isWoman, int side)
    {
        // Drawn from left to right; women skip the draw for a beard and get 0, which means none.
        // The seed, 0 to 89, varies the hair and also decides details elsewhere, such as the scar
        // and the colour of a headcloth.
        var (cut, gear, beard, seed) = (Choose(5), Choose(6), isWoman ? 0 : Choose(6), Choose(90));
        // Gear 0 and 1 are the numbers for caps, hoods and berets. The hair methods use this to
        // leave out a mohawk, bun or topknot that would stick through.
        var hasFullCap = gear < 2;
        // The brackets around the choice of hair are needed: + binds tighter than ?:, so without
        // them gear, beard and scar would be added to the men's branch only. A scar appears when
        // the seed is divisible by 5, for 18 of the 90 values.
        return (head, person) => (isWoman
                ? LongHair(head, person.Hair, cut, hasFullCap, side, seed)
                : ShortHair(head, person, cut, hasFullCap, seed))
            + Gear(head, gear, side, seed)
            + Beard(head, person.Hair, beard, seed)
            + (seed % 5 == 0
                ? Wear.Scar(head, person.Skin, (0.19f * side, 0.62f), (0.17f * side, 0.42f), (0.13f * side, 0.26f))
                : Solid.Nothing);
    }

    /// <summary>
    /// Under a full cap only cut 1 changes, losing its braid on top; the curtains and the tail hang
    /// lower and stay. The x values of the tail are multiplied by side, which mirrors it.
    /// </summary>
    static Solid LongHair(Head head, Colour hair, int cut, bool hasFullCap, int side, int seed) => cut switch
    {
        0 => Hair.Crop(head, hair, 0.05f, 0.04f, 0.74f, 0.1f, seed)
            + Hair.Curtain(hair, 0.74f, -0.12f, 0.385f, 62, 0.05f, 0.05f, seed, 0.02f),
        1 when hasFullCap => Hair.Crop(head, hair, 0.045f, 0.03f, 0.80f, 0.15f, seed),
        1 => Hair.Crop(head, hair, 0.045f, 0.03f, 0.80f, 0.15f, seed)
            + Hair.Braid(hair, 4, (0, 1.16f, 0.20f, 0.17f), (0.09f, 1.14f, 0.24f, 0.12f)),
        2 => Hair.Crop(head, hair, 0.05f, 0.05f, 0.78f, 0.35f, seed)
            + Hair.Tail(
                hair, 2, (-0.08f * side, 0.70f, 0.40f, 0.09f), (-0.2f * side, 0.74f, 0.52f, 0.10f),
                (-0.38f * side, 0.70f, 0.58f, 0.18f), (-0.5f * side, 0.50f, 0.58f, 0.18f),
                (-0.54f * side, 0.26f, 0.54f, 0.12f), (-0.5f * side, 0.08f, 0.5f, 0.02f)),
        3 => Hair.Crop(head, hair, 0.05f, 0.04f, 0.72f, 0.05f, seed)
            + Hair.Curtain(hair, 0.74f, 0.12f, 0.385f, 64, 0.02f, 0.05f, seed, 0.01f),
        _ => Hair.Crop(head, hair, 0.055f, 0.06f, 0.77f, 0.4f, seed),
    };

    /// <summary>
    /// A cut whose condition fails falls through to the last arm, a plain short crop: cut 0 outside
    /// the DuneRaiders or under a cap, and cut 3 under a cap. Cut 1 is bald in either case.
    /// </summary>
    Solid ShortHair(Head head, Person person, int cut, bool hasFullCap, int seed) => cut switch
    {
        0 when !hasFullCap && faction == "DuneRaiders" =>
            Hair.Mohawk(head, person.Hair, Colour.Mix(person.Hair, person.Skin, 0.5f), 0.24f),
        1 => Solid.Nothing,
        2 => Hair.Crop(head, person.Hair, 0.055f, 0.06f, 0.78f, 0.35f, seed),
        3 when !hasFullCap => Hair.Crop(head, person.Hair, 0.03f, 0.03f, 0.83f, 0.12f, seed)
            + Hair.Braid(person.Hair, 6, (0, 1.10f, 0.16f, 0.11f)),
        _ => Hair.Crop(head, person.Hair, 0.025f, 0.03f, 0.82f, 0.2f, seed),
    };

    Solid Gear(Head head, int gear, int side, int seed)
    {
        // IronOrder has no arm of its own and shares the last colour with any faction not listed.
        var cloth = Colour.Hex(
            faction switch { "NewMilitia" => "4F6B33", "DuneRaiders" => "9A5A34", "ArdentLegion" => "2F62A8", _ => "7A2420" });
        // Arms that name a faction must stand above the general arm for the same number, which
        // would otherwise take their cases. An ArdentLegion member with gear 1 gets the fur cap
        // for an even seed and falls through to the beret for an odd one. Gear 5 is bare-headed.
        return (faction, gear) switch
        {
            ("NewMilitia", 0) => Wear.CrewCap(head, Colour.Hex("5A3B26"), Colour.Hex("7E5E3C")),
            ("DuneRaiders", 0) => Wear.Headcloth(head, Colour.Hex(seed % 2 == 0 ? "C9A878" : "8A4A38"), Colour.Hex("3A2A20")),
            ("ArdentLegion", 0) => Wear.PeakedCap(head, Colour.Hex("24406E"), cloth, Colour.Hex("D9A441")),
            ("IronOrder", 0) => Wear.PeakedCap(head, Colour.Hex("1E1F24"), Colour.Hex("8E1F16"), Colour.Hex("B9B4A4")),
            ("ArdentLegion", 1) when seed % 2 == 0 => Wear.FurCap(head, Colour.Hex("3F5F86"), Colour.Hex("8A7A68")),
            ("DuneRaiders", 1) => Wear.Hood(head, cloth.Dark(0.25f), 0.12f),
            (_, 1) => Wear.Beret(head, cloth, Colour.Hex("D9A441"), side),
            (_, 2) => Wear.Goggles(head, Colour.Hex("6C7478"), Colour.Hex("2B2D2A"), 0.835f),
            (_, 3) => Wear.Headphones(Colour.Hex("3A4248"), Colour.Hex("2B2D2A"), 0.41f, 1.10f, microphone: true),
            ("DuneRaiders", 4) => Wear.Band(head, cloth, 0.76f, 0.86f, 0.075f),
            (_, 4) => Wear.Glasses(head, Colour.Hex("22252A")),
            _ => Solid.Nothing,
        };
    }

    /// <summary>
    /// Of the six values a man can draw, 0, 4 and 5 end in the last arm, so about half of the men
    /// have no beard.
    /// </summary>
    static Solid Beard(Head head, Colour hair, int beard, int seed) => beard switch
    {
        1 => Hair.Beard(head, hair, 0.045f, 0.46f, 0.05f, 0.2f, seed) + Hair.Moustache(head, hair, 0.9f, -0.03f, 0.14f),
        2 => Hair.Moustache(head, hair, 1.1f, -0.02f, 0.16f),
        3 => Hair.Goatee(head, hair, 0.025f, 0.05f) + Hair.Moustache(head, hair, 0.6f, -0.07f, 0.13f),
        _ => Solid.Nothing,
    };

    /// <summary>
    /// Like Wears, makes its draws now and returns a function that only uses the captured results;
    /// the person passed in has no influence on the clothes.
    /// </summary>
    Func<Person, Solid> Dress(bool isWoman)
    {
        // One draw serves several details: extra picks the coat, with 0 for the first colour and 1
        // or 2 for the second, and for kind 1 also the colour and last argument of the scarf.
        var (kind, extra) = (Choose(4), Choose(3));
        var wide = isWoman ? 0.87f : 1.05f;
        // The last arm has a single coat, so there extra shows only in the scarf.
        var (coat, trim, light) = faction switch
        {
            "NewMilitia" => (Colour.Hex(extra == 0 ? "59663A" : "6B5A3A"), Colour.Hex("476B2C"), Colour.Hex("C9B48C")),
            "DuneRaiders" => (Colour.Hex(extra == 0 ? "4A3A30" : "A98A5C"), Colour.Hex("96502C"), Colour.Hex("D8CDB4")),
            "ArdentLegion" => (Colour.Hex(extra == 0 ? "24406E" : "39434A"), Colour.Hex("2F62A8"), Colour.Hex("D4D6D2")),
            _ => (Colour.Hex("26272C"), Colour.Hex("8E1F16"), Colour.Hex("8A8A88")),
        };
        // The switch binds tighter than +, so the torso is part of each outfit and the arms only
        // add to it. A NewMilitia scarf with extra 0 takes the green trim over the first coat;
        // with 1 or 2 it takes the light colour over the second.
        return person => Clothes.Torso(coat, wide) + kind switch
        {
            0 => Clothes.Lapels(light, trim.Dark(0.3f)) + Clothes.Shoulders(trim, wide, wide),
            1 => Clothes.Scarf(extra == 0 ? trim : light, 0.09f, 2, extra) + Clothes.Strap(Colour.Hex("5A3B26"), 1),
            2 => Clothes.HighCollar(trim, 0.15f, 16) + Clothes.Epaulettes(trim, 2, Colour.Hex("D9A441")),
            _ => Clothes.Lapels(trim, light) + Clothes.Strap(Colour.Hex("5A3B26"), -1),
        };
    }
}

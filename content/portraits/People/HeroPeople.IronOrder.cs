/*
 * Describes the people of one faction, a named hero and a common soldier, each as a set of
 * measures and colours plus two functions that build solids. When the class is initialised, the
 * static field all joins this table with those of the other factions, and Find looks names up in
 * the result. The measures are fixed when the table is built, while Wears and Dress run only when
 * someone calls them. Wears takes hair and skin colour from the person passed in, so hair and scar
 * match whoever is drawn.
 */
namespace Kelvarn.Content.Portraits;

using Kelvarn.Engine;

/// <summary>They count: black, red, and a peaked cap.</summary>
static partial class HeroPeople
{
    /// <summary>
    /// Each read builds a new dictionary; lookups use the joined copy in all. A key repeated inside
    /// this initialiser silently replaces the earlier entry, but a key that another faction's table
    /// also holds makes ToDictionary throw while the class is initialised, and Find then fails for
    /// all names. Properties left out keep the defaults of Person: Crow sets no Tilt and gets 0,
    /// the soldier sets no EyeSize and gets 1.
    /// </summary>
    static Dictionary<string, Person> IronOrder => new()
    {
        ["Crow"] = new()
        {
            Build = new()
            {
                Width = 0.98f, Jaw = 1.0f, Chin = 1.15f, Cheeks = 1.12f, NoseLength = 1.25f, Hump = 1, Neck = 1.05f,
                Length = 1.04f, Brow = 1.15f,
            },
            Skin = Colour.Hex("B9A79C"), Hair = Colour.Hex("17151A"), Eyes = Colour.Hex("E0382A"), Open = 0.6f, EyeSize = 1.05f,
            Slant = 0.35f, BrowWidth = 1.2f, BrowTilt = -0.9f, BrowHeight = -0.008f,
            Smile = -0.2f, Smirk = 0.4f, Lips = 0.2f, Age = 0.7f, Turn = -18, Body = 8, Nod = 6,
            Wears = (h, p) =>
                Wear.PeakedCap(h, Colour.Hex("1E1F24"), Colour.Hex("8E1F16"), Colour.Hex("B9B4A4"))
                    + Hair.Crop(h, p.Hair, 0.02f, 0, 0.84f, 0.1f)
                    + Wear.Scar(h, p.Skin, (0.20f, 0.62f), (0.17f, 0.42f), (0.12f, 0.24f), (0.10f, 0.12f))
                    + Hair.Goatee(h, p.Hair, 0.02f, 0.05f),
            Dress = p =>
                Clothes.Torso(Colour.Hex("26272C"), 1.08f) + Clothes.HighCollar(Colour.Hex("17181C"), 0.26f, 26)
                    + Clothes.Epaulettes(Colour.Hex("8E1F16"), 2, Colour.Hex("B9B4A4"))
                    + Clothes.Shoulders(Colour.Hex("3A3B42"), 1.2f, 1.1f),
        },
        ["IronOrderSoldier"] = new()
        {
            Build = new() { Jaw = 1.1f, Neck = 1.2f },
            Skin = Colour.Hex("B9A79C"), Hair = Colour.Hex("17151A"), Eyes = Colour.Hex("B8483A"), Open = 0.6f, BrowWidth = 1.2f,
            BrowTilt = -0.7f, Smile = -0.3f, Turn = -18, Body = 8, Nod = 4,
            Wears = (h, p) =>
                Hats.Helmet(h, Colour.Hex("26272C"), Colour.Hex("17181C"))
                    + Wear.Respirator(h, Colour.Hex("26272C"), Colour.Hex("8E1F16"))
                + h.Patch(Colour.Hex("8E1F16"), 0.14f, (-0.06f, 0.90f), (0.06f, 0.90f), (0.06f, 0.83f), (-0.06f, 0.83f)),
            Dress = p =>
                Clothes.Torso(Colour.Hex("26272C"), 1.1f) + Clothes.HighCollar(Colour.Hex("17181C"), 0.2f, 20)
                    + Clothes.Shoulders(Colour.Hex("3A3B42"), 1.2f, 1.1f),
        },
    };
}

namespace Kelvarn.Troops;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Map;

/// <summary>
/// Who will shoot at whom first, painted on the ground: a golden band from each of the player's, a red dotted line from each enemy.
/// </summary>
static class SquadAims
{
    /// <summary>Lines of both sides between the same two don't cover each other.</summary>
    const float Aside = 0.75f;

    /// <summary>What stands written at the feet of an enemy lies before him.</summary>
    const float HeroNote = 3.6f, TroopNote = 2.3f;

    static readonly Colour gold = Colour.Hex("FFB21E"), bed = Colour.Hex("7A4E10"), red = Colour.Hex("E8402C");

    public static Mesh Draw(IEnumerable<(SquadPlace From, SquadPlace To)> lines)
    {
        var sheet = new MeshSheet();
        foreach (var (from, to) in lines)
        {
            if (from.IsEnemy)
                new Line(sheet, Before(from) + new Vector2(Aside, 0), to.At + new Vector2(Aside, to.Half + 0.5f)).AddDots();
            else
                new Line(sheet, from.At + new Vector2(-Aside, from.Half + 0.7f), Before(to) - new Vector2(Aside, 0.3f)).AddBand();
        }
        return sheet.ToMesh();
    }

    static Vector2 Before(SquadPlace enemy) => enemy.At - new Vector2(0, enemy.Half + (enemy.IsHero ? HeroNote : TroopNote));

    sealed class Line
    {
        readonly MeshSheet sheet;
        readonly Vector2 from, ahead, aside;
        readonly float length;

        public Line(MeshSheet sheet, Vector2 from, Vector2 to)
        {
            (this.sheet, this.from, length) = (sheet, from, Vector2.Distance(from, to));
            ahead = (to - from) / MathF.Max(length, 0.01f);
            aside = new(ahead.Y, -ahead.X);
        }

        /// <summary>Chevrons on a dark bed, which stands out on grass and sand alike.</summary>
        public void AddBand()
        {
            const float half = 0.5f, step = 1, head = 1.5f;
            Add(bed, 0.12f, (-0.2f, -half * 1.2f), (-0.2f, half * 1.2f), (length - 1.4f, half * 1.2f), (length - 1.4f, -half * 1.2f));
            Add(bed, 0.12f, (length - 1.75f, -half * 2.6f), (length + 0.3f, 0), (length - 1.75f, half * 2.6f));
            for (var at = 0f; at < length - head - step; at += step)
            {
                var tone = Colour.Mix(Colour.Mix(gold, Colour.Black, 0.18f), gold, at / length);
                Add(tone, 0.18f, (at, -half), (at + 0.53f, -half), (at + 0.98f, 0), (at + 0.45f, 0));
                Add(tone, 0.18f, (at, half), (at + 0.53f, half), (at + 0.98f, 0), (at + 0.45f, 0));
            }
            AddHead(gold, head, half * 2.1f);
        }

        public void AddDots()
        {
            const float half = 0.15f, step = 0.9f, head = 1.3f;
            for (var at = 0f; at < length - head - step / 2; at += step)
                Add(red, 0.18f, (at, -half), (at + step / 2, -half), (at + step / 2, half), (at, half));
            AddHead(red, head, 0.55f);
        }

        void AddHead(Colour colour, float head, float half) =>
            Add(Colour.Mix(colour, Colour.White, 0.15f), 0.18f, (length - head, -half), (length, 0), (length - head, half));

        void Add(Colour colour, float up, params ReadOnlySpan<(float Along, float Across)> corners)
        {
            for (var i = 2; i < corners.Length; i++)
            {
                var (a, b, c) = (At(corners[0], up), At(corners[i - 1], up), At(corners[i], up));
                var isAbove = Vector3.Cross(b - a, c - a).Y > 0;
                sheet.Add(a, isAbove ? b : c, isAbove ? c : b, Vector3.UnitY, colour);
            }
        }

        Vector3 At((float Along, float Across) corner, float up)
        {
            var place = from + ahead * corner.Along + aside * corner.Across;
            return new(place.X, up, place.Y);
        }
    }
}

/*
 * Draws a face from vector shapes, with nothing stored but a name and a side. Features hashes the
 * name once, when the portrait is constructed, and draws every trait from that hash; Paint lays
 * the background, sets up a coordinate system of 100 units and lets Figure paint the person in
 * layers. Two portraits are equal when features and side agree, even if the names differ.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>
/// It decides nothing but the colour of the uniform; the face stays the same on either side.
/// </summary>
public enum Side
{
    Own,
    Enemy,
    Ally,
    Neutral,
}

/// <summary>
/// The face of someone whom the game knows by name only. The name is the seed: it always gives the same face, hair and headgear;
/// the uniform shows the side.
/// </summary>
public sealed class Portrait(string name, Side side = Side.Own) : DrawnSprite, IEquatable<Portrait>
{
    /// <summary>
    /// The hash picks by index and by length, so adding, removing or reordering entries here or in
    /// hairs gives known names other faces.
    /// </summary>
    static readonly string[] skins = ["F0C9A4", "E3B083", "C98F62", "A66F47", "7E5134", "5C3A26"];
    static readonly string[] hairs = ["2B211C", "4A3324", "7A5230", "A8793F", "C9A25E", "8C8A86", "B5502E"];

    readonly Features features = new(name);

    /// <summary>For pictures that are made before the game runs.</summary>
    public void PaintOn(SKCanvas canvas, float width, float height) => Paint(canvas, new(width, height));

    /// <summary>
    /// Features is a record, so == compares its values and not the reference.
    /// </summary>
    public bool Equals(Portrait? other) => other is not null && other.features == features && other.Side == side;

    Side Side => side;

    public override bool Equals(object? other) => Equals(other as Portrait);

    public override int GetHashCode() => HashCode.Combine(features, side);

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        // The background is measured in the size of the canvas, so it has to come before the
        // figure's translation and scale.
        PaintGround(canvas, size);
        // The figure is drawn in a square of 100 that stands on the lower edge.
        var scale = Math.Min(size.X / 90, size.Y / 92);
        // The last call acts on a point first: the foot of the figure, (50,100), goes to the
        // origin, is scaled, and lands at the middle of the lower edge. At 180 by 184 the scale is
        // 2, and the canvas shows x from 5 to 95 and y from 8 to 100; a canvas of another shape
        // shows more on one axis.
        canvas.Translate(size.X / 2, size.Y);
        canvas.Scale(scale);
        canvas.Translate(-50, -100);
        new Figure(canvas, features, Uniform(side)).Draw();
    }

    static void PaintGround(SKCanvas canvas, Vector2 size)
    {
        // Light behind the head, dark outside. At 100 by 100 the centre is (50,45) and the radius
        // 62; the lower corners, about 74 away, get the plain dark colour through Clamp.
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(
                new(size.X / 2, size.Y * 0.45f),
                Math.Max(size.X, size.Y) * 0.62f,
                [new(0xFF5B6B74), new(0xFF2B353B)],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawPaint(paint);
    }

    static SKColor Uniform(Side side) => side switch
    {
        Side.Own => new(0xFF3A5F96),
        Side.Enemy => new(0xFF9A3F2E),
        Side.Ally => new(0xFF58803A),
        _ => new(0xFF6E6B60),
    };

    /// <summary>What a name decides.</summary>
    sealed record Features
    {
        public Features(string name)
        {
            // FNV-1a: the same on every machine and in every version.
            var hash = 2166136261u;
            // Each UTF-16 unit goes in whole, and the product wraps at 32 bits.
            foreach (var letter in name)
                hash = (hash ^ letter) * 16777619;
            // Every call moves the hash on by one xorshift step and takes the remainder, 0 to
            // count - 1. The picks therefore depend on their order: a call that is inserted, moved
            // or removed below changes all traits after it. The remainder is taken unsigned, so it
            // can't be negative.
            int Choose(int count)
            {
                hash ^= hash << 13;
                hash ^= hash >> 17;
                hash ^= hash << 5;
                return (int)(hash % (uint)count);
            }
            Skin = SKColor.Parse(skins[Choose(skins.Length)]);
            Hair = SKColor.Parse(hairs[Choose(hairs.Length)]);
            HairCut = Choose(5);
            // Of the seven draws, 0 to 3 end as 0 or 1 and leave the head bare; 4, 5 and 6 give 2,
            // 3 and 4, so each headgear comes once in seven.
            Headgear = Math.Max(Choose(7) - 2, 0);
            // Long hair goes without a beard and also skips the draw, so the traits below then
            // take earlier steps of the hash. Of the five values, 0 and 1 paint nothing.
            Beard = HairCut == 3 ? 0 : Choose(5);
            Width = Choose(4);
            HasGlasses = Choose(6) == 0;
            HasScar = Choose(6) == 0;
            Rank = 1 + Choose(3);
        }

        public SKColor Skin { get; }

        public SKColor Hair { get; }

        /// <summary>0 shorn, 1 short, 2 side parting, 3 long, 4 bald.</summary>
        public int HairCut { get; }

        /// <summary>0 and 1 bare, 2 peaked cap, 3 beret, 4 helmet.</summary>
        public int Headgear { get; }

        /// <summary>2 moustache, 3 full beard, 4 stubble.</summary>
        public int Beard { get; }

        /// <summary>
        /// 0 to 3 units, added to half the width of the face.
        /// </summary>
        public int Width { get; }

        public bool HasGlasses { get; }

        public bool HasScar { get; }

        /// <summary>
        /// 1 to 3, the number of golden dots on the uniform.
        /// </summary>
        public int Rank { get; }
    }

    /// <summary>Paints one person, from the back to the front.</summary>
    sealed class Figure(SKCanvas canvas, Features features, SKColor uniform)
    {
        /// <summary>
        /// From 17.5 to 20.5. Head, hair and headgear are laid out from it around the middle line x
        /// = 50, so they grow together.
        /// </summary>
        readonly float half = 17.5f + features.Width;

        SKColor Shadow => Mix(features.Skin, SKColors.Black, 0.24f);

        public void Draw()
        {
            // Long hair falls behind the neck and shoulders, so this part comes before the body;
            // DrawHair adds the part above the forehead later.
            if (features.HairCut == 3)
                Fill(features.Hair, $"""
                    M{50 - half - 4},42 C{50 - half - 6},66 {50 - half - 5},76 {50 - half + 2},80
                    L{50 + half - 2},80 C{50 + half + 5},76 {50 + half + 6},66 {50 + half + 4},42 Z
                    """);
            DrawBody();
            DrawHead();
            DrawFace();
            DrawHair();
            DrawHeadgear();
        }

        void DrawBody()
        {
            // A darker, slightly larger shape first, so that its rim stays visible around the
            // uniform. The uniform is cut out down to (50,92) for the neck, and the collar then
            // covers the edges of the cut.
            Fill(Mix(uniform, SKColors.Black, 0.25f), $"M8,100 C9,84 20,79 38,74 L62,74 C80,79 91,84 92,100 Z");
            Fill(uniform, $"M11,100 C12,86 22,81 39,76 L50,92 L61,76 C78,81 88,86 89,100 Z");
            Fill(Shadow, $"M41,62 L59,62 L60,77 C55,83 45,83 40,77 Z");
            Fill(Mix(uniform, SKColors.White, 0.14f), $"M39,74 L33,80 L45,92 L50,84 Z M61,74 L67,80 L55,92 L50,84 Z");
            Fill(new(0xFFD9A441), $"M14,88 L27,83 L28,86 L14,91 Z M86,88 L73,83 L72,86 L86,91 Z");
            // Rank 3 puts dots at x = 68, 73 and 78.
            for (var i = 0; i < features.Rank; i++)
                Circle(new(0xFFF3B63F), 68 + i * 5, 94, 1.7f);
        }

        void DrawHead()
        {
            // The ears are circles whose inner parts the face covers afterwards. At half = 17.5
            // the left one reaches from 27.5 to 35.5, and the face begins at 32.5.
            Circle(Shadow, 50 - half - 1, 47, 4);
            Circle(Shadow, 50 + half + 1, 47, 4);
            // Control points closer to the middle than the cheeks narrow the face towards the
            // chin.
            var jaw = half * 0.72f;
            Fill(features.Skin, $"""
                M{50 - half},38 C{50 - half},20 {50 + half},20 {50 + half},38
                L{50 + half - 0.5f},50 C{50 + half - 1},60 {50 + jaw},67 50,68
                C{50 - jaw},67 {50 - half + 1},60 {50 - half + 0.5f},50 Z
                """);
            // The light comes from the upper left.
            Fill(Shadow.WithAlpha(90), $"""
                M{50 + half},36 L{50 + half - 0.5f},50 C{50 + half - 1},60 {50 + jaw},67 50,68
                C60,63 62,52 60,36 Z
                """);
        }

        void DrawFace()
        {
            // Distance of each eye from the middle: at half = 17.5 it is 8.05, so they stand at
            // 41.95 and 58.05. Brows and glasses use it too and stay aligned.
            var eye = half * 0.46f;
            foreach (var x in new[] { 50 - eye, 50 + eye })
            {
                Fill(new(0xFFF4F1EA), $"""
                    M{x - 3.6f},46 C{x - 2},43.8 {x + 2},43.8 {x + 3.6f},46
                    C{x + 2},47.8 {x - 2},47.8 {x - 3.6f},46 Z
                    """);
                Circle(new(0xFF2A211C), x, 45.9f, 1.6f);
            }
            var brow = Mix(features.Hair, SKColors.Black, 0.3f);
            Fill(brow, $"""
                M{50 - eye - 5},41.8 L{50 - eye + 4.2f},41 L{50 - eye + 4},43 L{50 - eye - 4.6f},43.4 Z
                M{50 + eye + 5},41.8 L{50 + eye - 4.2f},41 L{50 + eye - 4},43 L{50 + eye + 4.6f},43.4 Z
                """);
            Fill(Shadow, $"M50,45 L53.6,54 C52.5,55.6 48.6,55.6 47.4,54.2 L50.4,53.4 Z");
            // The full beard and the stubble come before the mouth, which would vanish under them;
            // the moustache comes after it and hangs over the lip.
            if (features.Beard == 3)
                Fill(features.Hair, $"""
                    M{50 - half + 0.5f},48 C{50 - half + 3},56 41,55.5 44,56.5 C47,55.6 53,55.6 56,56.5
                    C59,55.5 {50 + half - 3},56 {50 + half - 0.5f},48
                    C{50 + half},62 58,71 50,71 C42,71 {50 - half},62 {50 - half + 0.5f},48 Z
                    """);
            else if (features.Beard == 4)
                Fill(features.Hair.WithAlpha(70), $"""
                    M{50 - half + 0.5f},51 C44,57 56,57 {50 + half - 0.5f},51
                    C{50 + half - 1},61 60,67.5 50,68 C40,67.5 {50 - half + 1},61 {50 - half + 0.5f},51 Z
                    """);
            Fill(Mix(features.Skin, new(0xFF8A2F28), 0.5f), $"M44.5,60 C48,58.9 52,58.9 55.5,60 C53,62.4 47,62.4 44.5,60 Z");
            if (features.Beard == 2)
                Fill(features.Hair, $"M42,59.4 C44,55.6 48,55.6 50,57 C52,55.6 56,55.6 58,59.4 C54,58.8 46,58.8 42,59.4 Z");
            if (features.HasScar)
                Line(Mix(features.Skin, SKColors.White, 0.4f), 1.2f, 60, 48, 63, 56);
            if (features.HasGlasses)
            {
                foreach (var x in new[] { 50 - eye, 50 + eye })
                    Ring(new(0xFF20262A), x, 46, 5.4f);
                // The bridge ends 5 units from the middle of each lens, just inside the ring of
                // 5.4, so no gap is left.
                Line(new(0xFF20262A), 1.2f, 50 - eye + 5, 45, 50 + eye - 5, 45);
            }
        }

        void DrawHair()
        {
            // One unit wider than the face on each side, so that no skin shows beside the hair.
            var (left, right) = (50 - half - 1, 50 + half + 1);
            // The declared type matters: with var the arms would become plain strings, already
            // formatted by the current culture, before Fill could choose the invariant one.
            FormattableString? shape = features.HairCut switch
            {
                0 => $"M{left + 1},41 C{left + 1},17 {right - 1},17 {right - 1},41 L{right - 3},36 C{right - 5},30 {left + 5},30 {left + 3},36 Z",
                1 => $"M{left},43 C{left - 3},14 {right + 3},14 {right},43 L{right - 3},35 C62,30 54,32 48,29 C42,33 {left + 6},31 {left + 3},36 Z",
                2 => $"M{left},44 C{left - 4},16 44,12 56,15 C{right + 1},17 {right + 2},30 {right},44 L{right - 3},35 C58,35 46,33 41,26 C39,32 {left + 4},33 {left + 3},38 Z",
                3 => $"M{left - 1},50 C{left - 6},12 {right + 6},12 {right + 1},50 L{right - 2},38 C60,36 50,32 46,26 C43,32 {left + 4},36 {left + 2},40 Z",
                _ => null,
            };
            // Bald heads have no shape here, but the hair colour still serves their brows and
            // beard.
            if (shape is not null)
                Fill(features.Hair, shape);
        }

        void DrawHeadgear()
        {
            // One unit wider than the hair on each side, so that the headgear encloses it.
            var (left, right) = (50 - half - 2, 50 + half + 2);
            var dark = Mix(uniform, SKColors.Black, 0.35f);
            switch (features.Headgear)
            {
                case 2:
                    Fill(uniform, $"M{left - 4},26 C{left},10 {right},10 {right + 4},26 L{right},33 L{left},33 Z");
                    Fill(dark, $"M{left},28 L{right},28 L{right},34 L{left},34 Z");
                    Fill(new(0xFF14181B), $"M{left + 1},34 L{right - 1},34 C{right - 4},40 {left + 4},40 {left + 1},34 Z");
                    Circle(new(0xFFF3B63F), 50, 24, 3);
                    break;
                case 3:
                    Fill(uniform, $"M{left},32 C{left - 4},14 48,9 {right + 3},17 C{right + 10},22 {right + 6},31 {right},32 Z");
                    Fill(dark, $"M{left},30 L{right},30 L{right},34 L{left},34 Z");
                    Circle(new(0xFFF3B63F), 40, 24, 2.8f);
                    break;
                case 4:
                    // Only 30 percent of the uniform's colour remains, so helmets look alike but
                    // still hint at the side.
                    Fill(Mix(uniform, new(0xFF6B7346), 0.7f), $"""
                        M{left - 3},36 C{left - 5},8 {right + 5},8 {right + 3},36
                        C{right - 4},32 {left + 4},32 {left - 3},36 Z
                        """);
                    Line(new(0xFF2B2D2A), 1.6f, left - 1, 36, left + 3, 58);
                    Line(new(0xFF2B2D2A), 1.6f, right + 1, 36, right - 3, 58);
                    break;
            }
        }

        /// <summary>
        /// Takes the outline unformatted so that numbers are always written with a point. In a
        /// culture with decimal commas 43.8 would become 43,8, which path data reads as two
        /// numbers. Callers must pass an interpolated string, not a finished one.
        /// </summary>
        void Fill(SKColor colour, FormattableString outline)
        {
            using var path = SKPath.ParseSvgPathData(FormattableString.Invariant(outline));
            using var paint = new SKPaint { IsAntialias = true, Color = colour };
            canvas.DrawPath(path, paint);
        }

        void Circle(SKColor colour, float x, float y, float radius)
        {
            using var paint = new SKPaint { IsAntialias = true, Color = colour };
            canvas.DrawCircle(x, y, radius, paint);
        }

        void Ring(SKColor colour, float x, float y, float radius)
        {
            // The stroke lies half inside and half outside the radius: a lens of 5.4 covers 4.8 to
            // 6.
            using var paint = new SKPaint { IsAntialias = true, Color = colour, Style = SKPaintStyle.Stroke, StrokeWidth = 1.2f };
            canvas.DrawCircle(x, y, radius, paint);
        }

        void Line(SKColor colour, float width, float x, float y, float toX, float toY)
        {
            using var paint = new SKPaint
            {
                IsAntialias = true,
                Color = colour,
                StrokeWidth = width,
                StrokeCap = SKStrokeCap.Round,
            };
            canvas.DrawLine(x, y, toX, toY, paint);
        }

        /// <summary>
        /// Moves each channel by the share of the way and cuts off the fraction: 200 towards black
        /// at 0.25 gives 150. The share has to lie between 0 and 1 to keep the channels within a
        /// byte; the alpha is that of the first colour.
        /// </summary>
        static SKColor Mix(SKColor from, SKColor to, float share) => new(
            (byte)(from.Red + (to.Red - from.Red) * share),
            (byte)(from.Green + (to.Green - from.Green) * share),
            (byte)(from.Blue + (to.Blue - from.Blue) * share),
            from.Alpha);
    }
}

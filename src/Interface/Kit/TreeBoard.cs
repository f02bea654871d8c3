namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>Leads from a place of a tree to one further down that needs it. Columns and rows count from 0.</summary>
/// <param name="IsLit">What it comes from is there.</param>
public readonly record struct TreeLine((int Column, int Row) From, (int Column, int Row) To, bool IsLit);

/// <summary>
/// Things that need each other, in three columns with lines between them: <see cref="TreeCell"/> by cell, from the upper left. A
/// place without one shows half an idea.
/// </summary>
public sealed class TreeBoard : Element
{
    public const int Columns = 3;

    const float CellHeight = 174, Across = 22, Down = 34, SideEdge = 16, EndEdge = 22;

    readonly Lines lines = new() { Inset = 0, IsFree = true, TakesPointer = false };

    public TreeBoard(IReadOnlyList<Element?> cells)
    {
        Object.Add(new GridLayout
        {
            Columns = Columns,
            Cell = new(0, CellHeight),
            Spacing = Across,
            RowSpacing = Down,
            Padding = new Edges(SideEdge, EndEdge),
        });
        AddChildren(lines);
        var gaps = 0;
        foreach (var cell in cells)
            AddChildren(cell ?? new Holder { Children = [new Image(Draft.Next(gaps++)) { Inset = new(4, 30), TakesPointer = false }] });
        lines.IsTaken = [.. cells.Select(cell => cell is not null)];
    }

    public IReadOnlyList<TreeLine> Branches
    {
        set => lines.Show(value);
    }

    // The light runs down the tree when it is opened.
    protected override void Started() => Tweens.Value(this, 0, 1, 0.9f, reach => lines.Reach = reach);

    sealed class Lines : Graphic
    {
        static readonly Colour dark = Colour.Hex("4A565D");

        IReadOnlyList<TreeLine> all = [];

        public IReadOnlyList<bool> IsTaken { get; set; } = [];

        /// <summary>How far down lines are lit, 0 to 1.</summary>
        public float Reach
        {
            get;
            set
            {
                field = value;
                MarkLook();
            }
        }

        public void Show(IReadOnlyList<TreeLine> lines)
        {
            if (all.SequenceEqual(lines))
                return;
            all = lines;
            MarkLook();
        }

        protected override void Build(Shape shape)
        {
            shape.SnapsCorners = true;
            var lowest = Box.Area.Top - Box.Area.Height * Reach;
            foreach (var line in all)
                Draw(line, 14, Palette.Edge, float.MinValue);
            foreach (var line in all)
                Draw(line, 6, dark, float.MinValue);
            foreach (var line in all.Where(line => line.IsLit))
                Draw(line, 6, Palette.Amber, lowest);

            void Draw(TreeLine line, float width, Colour colour, float lowest)
            {
                var (from, to) = (Middle(line.From) - new Vector2(0, CellHeight / 2 - 4), Middle(line.To) + new Vector2(0, CellHeight / 2 - 6));
                // It changes columns where no cell hides it.
                var turn = IsFreeBetween(line) ? to.Y + Down / 2 + 6 : from.Y - Down / 2 - 4;
                Rule(from.X, from.X, from.Y, turn - width / 2);
                Rule(Math.Min(from.X, to.X), Math.Max(from.X, to.X), turn + width / 2, turn - width / 2);
                Rule(to.X, to.X, turn + width / 2, to.Y);

                void Rule(float left, float right, float top, float bottom)
                {
                    bottom = Math.Max(bottom, lowest);
                    if (top > bottom)
                        shape.Add(new(new(left - width / 2, bottom), new(right + width / 2, top)), colour);
                }
            }
        }

        Vector2 Middle((int Column, int Row) place)
        {
            var area = Box.Area;
            var width = (area.Width - 2 * SideEdge - (Columns - 1) * Across) / Columns;
            return new(
                area.Left + SideEdge + place.Column * (width + Across) + width / 2,
                area.Top - EndEdge - place.Row * (CellHeight + Down) - CellHeight / 2);
        }

        bool IsFreeBetween(TreeLine line)
        {
            for (var row = line.From.Row + 1; row < line.To.Row; row++)
            {
                if (IsTaken[row * Columns + line.From.Column])
                    return false;
            }
            return true;
        }
    }
}

/// <summary>A drawing that somebody has begun, in thin pale lines.</summary>
public sealed class Draft : DrawnSprite
{
    const float Width = 180, Height = 110;

    /// <summary>A tank from the side, with its length.</summary>
    static readonly Draft tank = new(
        "M0,62 L14,48 L128,48 L150,60 L140,84 L22,84 Z M30,48 L40,26 L96,26 L108,48 M104,36 L176,30 L176,35 L106,42"
        + " M52,26 L52,18 L72,18 L72,26 M30,84 m-9,-9 a9,9 0 1 0 18,0 a9,9 0 1 0 -18,0 m23,0 a9,9 0 1 0 18,0 a9,9 0 1 0 -18,0"
        + " m23,0 a9,9 0 1 0 18,0 a9,9 0 1 0 -18,0 m23,0 a9,9 0 1 0 18,0 a9,9 0 1 0 -18,0"
        + " M0,104 L176,104 M0,99 L0,109 M176,99 L176,109");

    /// <summary>A shell in section.</summary>
    static readonly Draft shell = new(
        "M6,20 L96,20 L112,28 L150,38 Q172,44 150,50 L112,60 L96,68 L6,68 Z M14,20 L14,68 M96,20 L96,68 M112,28 L112,60"
        + " M0,44 L178,44 M6,88 L164,88 M6,83 L6,93 M164,83 L164,93 M128,8 L140,32 M128,8 L174,8");

    readonly string path;

    Draft(string path) => this.path = path;

    /// <summary>One after the other for places that follow each other.</summary>
    public static Draft Next(int place) => place % 2 == 0 ? tank : shell;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        using var outline = SKPath.ParseSvgPathData(path);
        using var line = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 1.6f,
            Color = new SKColor(0x70CFE6FF),
        };
        var scale = Math.Min(size.X / Width, size.Y / Height);
        canvas.Translate((size.X - Width * scale) / 2, (size.Y - Height * scale) / 2);
        canvas.Scale(scale);
        canvas.DrawPath(outline, line);
    }
}

/// <summary>The paper on which drafts are made: blue, with fine squares, lit from above.</summary>
public sealed class DraftPaper : DrawnSprite
{
    public static readonly DraftPaper Sheet = new();

    const float Square = 21;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        using var light = SKShader.CreateRadialGradient(
            new(size.X / 2, size.Y * 0.26f), size.Y * 0.8f, [new(0xFF3A5468), new(0xFF141D25)], SKShaderTileMode.Clamp);
        using var ground = new SKPaint { Shader = light };
        canvas.DrawPaint(ground);
        using var line = new SKPaint { IsAntialias = true, StrokeWidth = 1 };
        for (var i = 0; i * Square < Math.Max(size.X, size.Y); i++)
        {
            line.Color = i % 5 == 0 ? new(0x2ACFE6FF) : new(0x12CFE6FF);
            canvas.DrawLine(0, i * Square + 3, size.X, i * Square + 3, line);
            canvas.DrawLine(i * Square + 5, 0, i * Square + 5, size.Y, line);
        }
    }
}

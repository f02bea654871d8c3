namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>How many of some steps are done: a small field for each, or a bar when there are too many.</summary>
public sealed class Steps : Graphic
{
    const int MostFields = 12;
    const float Gap = 2;

    (int Done, int Count) steps;

    public Steps() => (Height, TakesPointer) = (8, false);

    public void Show(int done, int count)
    {
        if (steps == (done, count))
            return;
        steps = (done, count);
        MarkLook();
    }

    protected override void Build(Shape shape)
    {
        var (done, count) = steps;
        if (count < 1)
            return;
        shape.SnapsCorners = true;
        var area = Box.Area;
        if (count > MostFields)
        {
            Field(0, 1, Palette.Edge);
            Field(0, (float)done / count, Palette.Amber);
            return;
        }
        for (var i = 0; i < count; i++)
            Field((float)i / count, (i + 1f) / count, i < done ? Palette.Amber : Palette.Edge);

        void Field(float from, float to, Colour colour)
        {
            var gap = count > MostFields ? 0 : Gap;
            var (left, right) = (area.Left + from * (area.Width + gap), area.Left + to * (area.Width + gap) - gap);
            if (right > left)
                shape.Add(new(new(left, area.Bottom), new(right, area.Top)), colour);
        }
    }
}

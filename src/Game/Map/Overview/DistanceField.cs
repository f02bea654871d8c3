namespace Kelvarn.Map;

/// <summary>How far each cell of a grid lies from the nearest one of some kind.</summary>
static class DistanceField
{
    const float Aslant = 1.4f;

    /// <returns>In cells, and nearly exact.</returns>
    public static float[,] To(int columns, int rows, Func<int, int, bool> isGoal)
    {
        var field = new float[columns, rows];
        for (var i = 0; i < columns; i++)
        {
            for (var j = 0; j < rows; j++)
                field[i, j] = isGoal(i, j) ? 0 : columns + rows;
        }
        // Once from each corner: every way is made of steps that one of both passes has seen.
        for (var i = 0; i < columns; i++)
        {
            for (var j = 0; j < rows; j++)
                field[i, j] = Nearest(i, j, -1);
        }
        for (var i = columns - 1; i >= 0; i--)
        {
            for (var j = rows - 1; j >= 0; j--)
                field[i, j] = Nearest(i, j, 1);
        }
        return field;

        float Nearest(int i, int j, int way)
        {
            var best = MathF.Min(field[i, j], MathF.Min(At(i + way, j), At(i, j + way)) + 1);
            return MathF.Min(best, MathF.Min(At(i + way, j + way), At(i + way, j - way)) + Aslant);
        }

        float At(int i, int j) => i < 0 || j < 0 || i >= columns || j >= rows ? float.MaxValue : field[i, j];
    }
}

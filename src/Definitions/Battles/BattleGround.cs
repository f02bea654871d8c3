namespace Kelvarn.Definitions;

/// <summary>A row of cells across all fields of battle.</summary>
/// <param name="row">Its key is how far from the attacker's side it lies.</param>
public sealed class BattleGroundRow(Row row)
{
    const char Blocked = '#';

    public int Z { get; } = int.Parse(row.Key, System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>Where nobody can go.</summary>
    public IReadOnlyList<int> BlockedCells { get; } =
        [.. row.Text("Cells").Index().Where(cell => cell.Item == Blocked).Select(cell => cell.Index)];
}

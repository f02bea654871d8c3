namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>Where the contents of a crate hang in the air: the first on top, the others below it, however many there are.</summary>
static class CrateSlots
{
    const float Largest = 190;

    /// <summary>Heroes, their blueprints and their parts are shown larger than the rest.</summary>
    public static bool IsGreat(CrateRewardItem reward) =>
        reward.RewardType == CrateRewardItem.HeroPartType || HasFace(reward);

    /// <summary>A hero, or what calls him.</summary>
    public static bool HasFace(CrateRewardItem reward) =>
        reward.RewardType == CrateRewardItem.HeroType
        || DefinitionSystem.Instance.Tables.InventoryItems.Find(reward.RewardItem)?.IsBlueprint() == true;

    /// <param name="area">How wide and high the air over the crate is.</param>
    /// <returns>For each the middle of its place from the middle of the lower edge, and its size.</returns>
    public static IEnumerable<(Vector2 Place, float Room)> For(int count, Vector2 area)
    {
        var rows = RowsOf(count);
        var height = area.Y / rows.Length;
        for (var row = 0; row < rows.Length; row++)
        {
            var width = area.X / rows[row];
            var room = Math.Min(Math.Min(width, height) * 0.92f, Largest);
            for (var i = 0; i < rows[row]; i++)
                yield return (new((i - (rows[row] - 1) / 2f) * Math.Min(width, room * 1.7f), area.Y - (row + 1) * height), room);
        }
    }

    static int[] RowsOf(int count)
    {
        if (count <= 0)
            return [];
        if (count <= 3)
            return count == 1 ? [1] : count == 2 ? [2] : [1, 2];
        if (count <= 7)
            return count % 2 == 1 ? [1, .. Enumerable.Repeat(2, count / 2)] : [.. Enumerable.Repeat(2, count / 2)];
        // Rows grow with the number, so that each still has its place.
        var columns = (int)MathF.Ceiling(MathF.Sqrt(count * 1.1f));
        var full = Enumerable.Repeat(columns, count / columns);
        return count % columns == 0 ? [.. full] : [count % columns, .. full];
    }
}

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
        if (count is > 2 and <= 7)
        {
            foreach (var slot in Fan(count, area))
                yield return slot;
            yield break;
        }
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

    /// <summary>A few spread like the light: wide apart, and what is alone on top larger than the rest.</summary>
    static IEnumerable<(Vector2 Place, float Room)> Fan(int count, Vector2 area)
    {
        var (alone, pairs) = (count % 2, count / 2);
        var height = area.Y / (pairs + alone * 1.15f);
        var room = Math.Min(Math.Min(height, area.X * 0.36f), Largest);
        if (alone > 0)
            yield return (new(0, area.Y - height * 1.15f), Math.Min(height * 1.15f, Largest * 1.15f));
        for (var i = 0; i < count - alone; i++)
        {
            var row = i / 2;
            // The lowest stand nearer to the crate.
            var aside = area.X / 2 - room / 2 - row * room * 0.08f;
            yield return (new(i % 2 == 0 ? -aside : aside, area.Y - height * (row + 1 + alone * 1.15f)), room);
        }
    }

    static int[] RowsOf(int count)
    {
        if (count <= 2)
            return count <= 0 ? [] : [count];
        // Rows grow with the number, so that each still has its place.
        var columns = (int)MathF.Ceiling(MathF.Sqrt(count * 1.1f));
        var full = Enumerable.Repeat(columns, count / columns);
        return count % columns == 0 ? [.. full] : [count % columns, .. full];
    }
}

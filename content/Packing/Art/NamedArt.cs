namespace Kelvarn.Content.Art;

using Kelvarn.Definitions;

/// <summary>A thing that the game will ask for.</summary>
/// <param name="Row">Where it is named: "inventoryItems, oil, Asset_Name".</param>
/// <param name="IsWhole">It needs all its looks; of others, one may have only the first.</param>
readonly record struct NamedArt(AssetKind Kind, string Key, string Row, bool IsWhole = false)
{
    /// <summary>What battles name by themselves.</summary>
    public static IEnumerable<NamedArt> OfBattles => BattleArt.All.Select(each => new NamedArt(each.Kind, each.Key, "battles", IsWhole: true));
}

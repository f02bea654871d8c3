/*
 * Fetches the small pictures that a battle's interface needs, by handing each request to Show of a
 * kind in AssetKinds. The methods differ in the kind and in which of its Names they pass, so the
 * order of those names matters here.
 */
namespace Miravoll.Utility;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Assets;

/// <summary>Which kind of fighter beats which.</summary>
public static class RPSAsset
{
    public static bool IsRPSSpriteReady(string key) => AssetKinds.Strengths.IsReady(key);

    /// <summary>
    /// Index 0 is the active picture and 1 the inactive one; the bounty picture below takes 2, so
    /// the kind has to hold at least three names.
    /// </summary>
    public static AssetId GetRPSSprite(string key, int uniqueId, bool active, Action<Sprite?> completeAction) =>
        AssetKinds.Strengths.Show(key, uniqueId, completeAction, AssetKinds.Strengths.Names[active ? 0 : 1]);

    public static AssetId GetRPSSpriteForBounty(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Strengths.Show(key, uniqueId, completeAction, AssetKinds.Strengths.Names[2]);
}

/// <summary>An enemy camp that can't be attacked.</summary>
public static class PveGrayOutlineAsset
{
    public static AssetId GetSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.EnemyCamps.Show(key, uniqueId, completeAction);

    public static void UnLoadSprite(string key) { }
}

/// <summary>An enemy camp that can be attacked.</summary>
public static class PveRedOutlineAsset
{
    /// <summary>
    /// Same kind and key as the gray outline, which passes no name; only the second name makes the
    /// difference.
    /// </summary>
    public static AssetId GetSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.EnemyCamps.Show(key, uniqueId, completeAction, AssetKinds.EnemyCamps.Names[1]);
}

public static class BattleButtonAsset
{
    public static AssetId GetButtonSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.BattleButtons.Show(key, uniqueId, completeAction);
}

/*
 * Loads music and sounds by key through Hear, which takes the usual name of the kind, and reads
 * mixers as plain text from the resources.
 */
namespace Miravoll.Utility;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Miravoll.Assets;

public static class BGMAsset
{
    public static AssetId GetBGMAudioData(string key, Action<AudioData?> completeAction) =>
        AssetKinds.Music.Hear(key, completeAction);
}

public static class SFXAsset
{
    public static AssetId GetSFXAudioData(string key, Action<AudioData?> completeAction) =>
        AssetKinds.Sounds.Hear(key, completeAction);
}

/// <summary>
/// The resource is a text with one group on each line. Empty lines are dropped, so "A\n\nB" gives A
/// and B, and a text that couldn't be loaded gives null rather than an empty list.
/// </summary>
public static class MixerAsset
{
    /// <summary>Answers with the names of the groups that can be turned up and down by themselves.</summary>
    public static void GetMixer(string key, Action<IReadOnlyList<string>?> completeAction) =>
        AssetSystem.Instance.LoadResourceAsset<string>(
            AssetKinds.Mixers.PathOf(key),
            AssetKinds.Mixers.Name,
            groups => completeAction(groups?.Split('\n', StringSplitOptions.RemoveEmptyEntries)));
}

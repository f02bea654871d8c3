namespace Kelvarn.Content;

using System.Text.Json;
using Kelvarn.Engine;

/// <summary>A sound as the game knows it by name: what can be heard of it, and how it is played.</summary>
/// <param name="AudioClips">One of them is heard at a time.</param>
/// <param name="AudioMixerGroupName">The group that it is turned up and down with; empty for the usual one.</param>
public sealed record AudioData(IReadOnlyList<Sound> AudioClips, string AudioMixerGroupName, bool Loops)
{
    /// <summary>How it is written in the content: the clips are assets beside it.</summary>
    public sealed record Sheet(IReadOnlyList<string> Clips, string Group = "", bool Loops = false)
    {
        /// <summary>Nothing when it can't be read.</summary>
        public static Sheet? Read(string? text)
        {
            try
            {
                return text is null ? null : JsonSerializer.Deserialize<Sheet>(text) is { Clips.Count: > 0 } sheet ? sheet : null;
            }
            catch (JsonException error)
            {
                Log.Error("[AudioData] a sound's description is broken", error);
                return null;
            }
        }
    }
}

namespace Kelvarn.Convoys;

using System.Globalization;
using Quorvel.App;

/// <summary>What things on the map say of a convoy: whose it is, which, and how often it has changed.</summary>
public sealed record ConvoyNodeData(string Id, long PlayerId, long ConvoyId, int Version)
{
    public static IReadOnlyDictionary<string, List<ConvoyNodeData>> None { get; } = new Dictionary<string, List<ConvoyNodeData>>();

    /// <param name="key">Player, convoy and version, like 12_3_1. What is missing or no number counts as 0.</param>
    public ConvoyNodeData(string key) : this(key, Part(key, 0), Part(key, 1), (int)Part(key, 2))
    {
    }

    /// <summary>A squad of a lesson.</summary>
    public static ConvoyNodeData CreateTutorialConvoy(string convoyId, int version) => new(
        string.Create(CultureInfo.InvariantCulture, $"{Manager.LocalPlayer?.Key ?? 0}_{convoyId}_{version}"));

    public bool IsPlayerOwnedConvoy() => Manager.LocalPlayer?.Key == PlayerId;

    /// <summary>The key that it had before its last change.</summary>
    public string GetPreviousVersion() => KeyOf(PlayerId, ConvoyId, Version - 1);

    public static string KeyOf(long player, long convoy, int version) =>
        string.Create(CultureInfo.InvariantCulture, $"{player}_{convoy}_{version}");

    /// <summary>By the kind of journey.</summary>
    public static IReadOnlyDictionary<string, List<ConvoyNodeData>> DecodeConvoys(
        IReadOnlyDictionary<string, IReadOnlyList<string>>? rawConvoys) => rawConvoys is null or { Count: 0 }
        ? None
        : rawConvoys.ToDictionary(kind => kind.Key, kind => kind.Value.Select(key => new ConvoyNodeData(key)).ToList());

    static long Part(string key, int index) =>
        key.Split('_').ElementAtOrDefault(index) is { } part
        && long.TryParse(part, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
            ? number
            : 0;
}

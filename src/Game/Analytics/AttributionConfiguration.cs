namespace Kelvarn.Analytics;

using System.Text.Json;
using Kelvarn.Engine;

/// <summary>How the game is known to the service that tells from where players come.</summary>
/// <param name="Environment">"Production", or anything else for trying things out.</param>
public sealed record AttributionConfiguration(string AppToken, string Environment)
{
    const string AssetPath = "AttributionConfiguration";

    public bool IsProduction => Environment == "Production";

    /// <summary>None when it is missing or can't be read; then nothing is tracked.</summary>
    public static AttributionConfiguration? Load()
    {
        try
        {
            return Assets.Current.Find<string>($"Texts/{AssetPath}") is { } text
                ? JsonSerializer.Deserialize<AttributionConfiguration>(text)
                : null;
        }
        catch (JsonException error)
        {
            Log.Error("[AttributionSystem] the configuration can't be read", error);
            return null;
        }
    }
}

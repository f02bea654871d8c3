namespace Kelvarn.Tutorial;

/// <summary>What the player is doing, and where he stands: what lessons ask for before they begin.</summary>
public sealed class GameContext
{
    /// <summary>The player has beaten another one, and rankings become interesting.</summary>
    public const string LeaderboardKey = "leaderboard_tutorial_ready";

    readonly Dictionary<string, long> values = [];
    readonly Dictionary<string, bool> flags = [];

    /// <summary>The scene that he is in.</summary>
    public string SceneContext { get; set; } = "None";

    /// <summary>The plot that he has chosen in his base; empty when he has chosen none.</summary>
    public string BuildingSelectionContext { get; set; } = "";

    /// <summary>What kind of tile he has chosen on the map, and whose it is.</summary>
    public string TileSelectionContext { get; set; } = "tile_selection";

    /// <summary>The screen or button that he has chosen last; empty once it has closed.</summary>
    public string UISelectionContext { get; set; } = "ui_selection";

    /// <summary>Numbers that follow from what he has, by their names.</summary>
    public IDictionary<string, long> GenericContext => values;

    /// <summary>The same for what is so or isn't.</summary>
    public IDictionary<string, bool> GenericFlags => flags;

    /// <summary>0 for what nobody has counted.</summary>
    public long GetValue(string key) => values.GetValueOrDefault(key);

    public bool GetFlag(string key) => flags.GetValueOrDefault(key);
}

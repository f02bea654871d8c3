namespace Kelvarn.Tutorial;

using Kelvarn.Definitions;

/// <summary>What the player is doing, and where he stands: what lessons ask for before they begin.</summary>
public sealed class GameContext
{
    /// <summary>The player has beaten another one, and rankings become interesting.</summary>
    public const string LeaderboardKey = "leaderboard_tutorial_ready";

    /// <summary>What a lesson is told while the player sees that a scout is back.</summary>
    public const string FogScoutReadyKey = "FogScoutReady";

    /// <summary>What lessons may ask for before anything is known of the player.</summary>
    readonly Dictionary<string, long> values = new() { ["equiped_tank_health"] = 100 };
    readonly Dictionary<string, bool> flags = new() { ["in_alliance"] = false, ["research_completed"] = false };
    readonly List<HeroDefinition> heroesReadyToUnlock = [];
    bool isChanged;

    /// <summary>The scene that he is in.</summary>
    public string SceneContext { get; internal set; } = "None";

    public string ViewContext { get; internal set; } = "None";

    /// <summary>The plot that he has chosen in his base; empty when he has chosen none.</summary>
    public string BuildingSelectionContext { get; internal set; } = "";

    /// <summary>What kind of tile he has chosen on the map, and whose it is; empty once he has left it.</summary>
    public string TileSelectionContext { get; internal set; } = "tile_selection";

    /// <summary>The land under the fog that he has chosen.</summary>
    public string RegionSelectionContext { get; internal set; } = "region_selection";

    /// <summary>The screen or button that he has chosen last; empty once it has closed.</summary>
    public string UISelectionContext { get; internal set; } = "ui_selection";

    /// <summary>Levels that he has gained since he was last told.</summary>
    public int NewPlayerLevels { get; internal set; }

    /// <summary>Heroes whose dog tags he has, and who haven't come yet.</summary>
    public IReadOnlyList<HeroDefinition> HeroesReadyToUnlock => heroesReadyToUnlock;

    /// <summary>Numbers that follow from what he has, by their names.</summary>
    public IReadOnlyDictionary<string, long> GenericContext => values;

    /// <summary>The same for what is so or isn't.</summary>
    public IReadOnlyDictionary<string, bool> GenericFlags => flags;

    /// <summary>0 for what nobody has counted.</summary>
    public long GetValue(string key) => values.GetValueOrDefault(key);

    public bool GetFlag(string key) => flags.GetValueOrDefault(key);

    internal void Set(string key, long value)
    {
        isChanged |= !values.TryGetValue(key, out var known) || known != value;
        values[key] = value;
    }

    /// <summary>What was reached once isn't taken back.</summary>
    internal void Reach(string key, long value) => Set(key, Math.Max(value, GetValue(key)));

    internal void Set(string key, bool isSo)
    {
        isChanged |= !flags.TryGetValue(key, out var known) || known != isSo;
        flags[key] = isSo;
    }

    internal void Remove(string flag) => isChanged |= flags.Remove(flag);

    /// <summary>Whether a number or a mark has changed since this was asked last.</summary>
    internal bool TakeChange()
    {
        var wasChanged = isChanged;
        isChanged = false;
        return wasChanged;
    }

    internal void SetHeroesReadyToUnlock(IEnumerable<HeroDefinition> heroes)
    {
        heroesReadyToUnlock.Clear();
        heroesReadyToUnlock.AddRange(heroes);
    }
}

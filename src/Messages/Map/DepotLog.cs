namespace Kelvarn.Map;

using Kelvarn.Convoys;
using Kelvarn.Documents;

/// <summary>What the service remembers of a war depot. Moments are milliseconds since 1970.</summary>
[Document]
public sealed partial record DepotLog(
    // How much of each resource nobody has begun to dig out.
    [Key("stock")] IReadOnlyDictionary<string, int> Stock,
    // In each lane the first comes first.
    [Key("squads")] IReadOnlyList<DepotSquad> Squads,
    [Key("last_wave")] long LastWave,
    // When somebody else looks by.
    [Key("next_visit")] long NextVisit,
    // How many lanes the wave under way has reached.
    [Key("lanes_struck")] int LanesStruck = 0,
    // When nothing was left any more; 0 while something is.
    [Key("depleted")] long Depleted = 0,
    // How many squads have ever come: each has its number.
    [Key("squads_come")] int SquadsCome = 0);

/// <summary>A squad in a war depot.</summary>
[Document]
public sealed partial record DepotSquad(
    [Key("lane")] int Lane,
    // 0 for the computer's.
    [Key("player")] long Player,
    // The alliance for which it came.
    [Key("alliance")] string Alliance,
    // By their places in battle.
    [Key("units")] IReadOnlyDictionary<string, SquadUnit> Units,
    [Key("arrival")] long Arrival,
    [Key("id")] int Id = 0,
    // The heroes and troops that are a player's own, by their places. The people of the world come with others.
    [Key("heroes")] IReadOnlyDictionary<string, string>? Heroes = null,
    [Key("troops")] IReadOnlyDictionary<string, string>? Troops = null,
    // When it digs; 0 while it waits.
    [Key("begin")] long Begin = 0,
    [Key("end")] long End = 0,
    // What it digs out without any bonus.
    [Key("share")] IReadOnlyDictionary<string, int>? Share = null,
    [Key("paces")] IReadOnlyList<DiggingPace>? Paces = null,
    // The attacks that it has beaten off.
    [Key("defended")] int Defended = 0,
    // What it can carry home of each resource, if that is more than everybody digs out there.
    [Key("load")] IReadOnlyDictionary<string, int>? Load = null)
{
    public bool IsComputer => Player == 0;

    /// <summary>Somebody plays it, and waits for it to come home.</summary>
    public bool IsPlayed => Heroes is not null;

    public bool IsDigging => End > 0;
}

/// <summary>From some moment on a squad digs so much faster, in percent.</summary>
[Document]
public sealed partial record DiggingPace([Key("since")] long Since, [Key("bonus")] float Bonus);

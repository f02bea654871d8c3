namespace Kelvarn.Definitions;

using Kelvarn.MapTypes;

/// <summary>The land on which a lesson may play: where the player lives, what stands around him, and who his neighbours are.</summary>
public sealed class TutorialMapDefinition(Row row)
{
    public string MapId { get; } = row.Text("map_name");

    public string MapType { get; } = row.Link("map_type", "maps");

    public Coord PlayerPosition { get; } = new(row.Int("player_position_x"), row.Int("player_position_y"));

    public IReadOnlyList<TutorialSpawn> Spawns { get; } = [.. row["spawns"].Items.Select(TutorialSpawn.Read)];

    public IReadOnlyList<TutorialPlayerBase> PlayerBases { get; } = [.. row["player_bases"].Items.Select(TutorialPlayerBase.Read)];
}

/// <summary>A camp or a field.</summary>
/// <param name="TuningId">Its row in the tables.</param>
/// <param name="Type">"resource" or "pve_generic".</param>
/// <param name="Defenses">Who defends it, by their places.</param>
public sealed record TutorialSpawn(string TuningId, string Type, Coord Position, IReadOnlyDictionary<string, PVEDefenseSlot> Defenses)
{
    public static TutorialSpawn Read(Row row) => new(
        row.Link("id", "pve_generic", "resourceTile"),
        row.Text("type"),
        new Coord(row.Int("x"), row.Int("y")),
        row.Find("defense_slots").EntriesOrNone.ToDictionary(slot => slot.Key, slot => new PVEDefenseSlot(
            slot.Int("type", -1), slot.Int("lvl", -1), slot.Int("count", -1), slot.Int("tier", -1), slot.Int("collection", -1))));
}

public sealed record TutorialPlayerBase(string Name, int Level, string CommanderKey, string BaseLayout, Coord Position)
{
    public static TutorialPlayerBase Read(Row row) => new(
        row.Text("name"), row.Int("level"), row.Link("commander_key", "heroes"), row.Text("base_layout"), new Coord(row.Int("x"), row.Int("y")));
}

public sealed class TutorialMapTable : ITuningTable
{
    /// <summary>Nothing before the load.</summary>
    public TutorialMapDefinition? Definition { get; private set; }

    public void Load(TuningReader tuning, Tables tables)
    {
        if (tuning.Read("tutorial_map") is { IsMap: true } asset)
            Definition = new TutorialMapDefinition(asset);
    }
}

namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Adds what the player has seen to what is known of him, by the names of the events.</summary>
[Script("track_player_events")]
public sealed partial record TrackPlayerEvents([OtherKeys] IReadOnlyDictionary<string, int>? Events) : IScript<string>;

/// <summary>The player has read an announcement.</summary>
[Script("announcement_track")]
public sealed partial record TrackAnnouncement([Key("announcement_key")] string AnnouncementKey) : IScript<string>;

/// <summary>When the player read each announcement, in milliseconds since 1970.</summary>
[Document]
public sealed partial record SeenAnnouncements([Key("announcements")] IReadOnlyDictionary<string, long> Times);

/// <summary>Puts something to gather on the map, for tests.</summary>
[Script("spawn_resource")]
public sealed partial record SpawnResource(
    [Key("target")] Tile Target, [Key("resource_tile_id")] string ResourceId) : IScript<string>;

/// <summary>Gives a player another base, for tests.</summary>
[Script("override_player")]
public sealed partial record OverridePlayer([Key("player_key")] long PlayerKey, [Key("base_type")] string BaseType)
    : IScript<string>;

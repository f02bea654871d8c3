namespace Kelvarn
{
    using Kelvarn.Commander;
    using Kelvarn.Definitions;
    using Kelvarn.MapTypes;

    /// <summary>What is known of another player's base.</summary>
    public sealed record OtherPlayerBase
    {
        /// <summary>What a winner may carry off.</summary>
        public IReadOnlyList<InventoryItem> UnProtectedResources { get; init; } = [];

        public IReadOnlyList<InventoryItem> Resources { get; init; } = [];

        /// <summary>What his buildings have produced since he was there.</summary>
        public Dictionary<string, List<InventoryItem>> NotYetCollectedResources { get; init; } = [];

        /// <summary>When it was seen, in milliseconds since 1970.</summary>
        public long TimeStamp { get; init; }

        public Coord Location { get; init; }

        public List<EquipmentItemsData> EquipmentItems { get; init; } = [];

        public string CommanderKey { get; init; } = "";

        public int BaseCMP { get; init; }
    }

    /// <summary>A base to try things out on.</summary>
    public sealed record DeveloperBase(string Name, string Path);
}

namespace Kelvarn.Profile
{
    using Kelvarn.Power;

    /// <summary>Another player, with all that makes him strong.</summary>
    public sealed record OtherPlayerProfile(PlayerProfileData PlayerProfile, string CommanderKey, PlayerPower PlayerPowerProfile);
}

namespace Kelvarn.Player;

using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Quorvel.App;
using Quorvel.Extension;

/// <summary>Whether the player is a VIP now, and of which level.</summary>
public sealed class PlayerVIP
{
    /// <summary>The item that counts the points.</summary>
    public const string InventoryKey = "vip";

    public enum VIPState
    {
        Active,
    }

    public int Level { get; set; }

    /// <summary>More points lead no further.</summary>
    public bool IsAtTop => Level >= DefinitionSystem.Instance.Tables.VIPLevels.Highest?.Level;

    public long InventoryVIPPoints { get; set; }

    /// <summary>The points when he last looked at them.</summary>
    public long PreviousVIPPoints { get; set; }

    /// <summary>In milliseconds since 1970.</summary>
    public long ExpirationVIPTime { get; set; }

    public void UpdatePlayerVIP()
    {
        var status = Manager.LocalPlayer.Read<VIPStatus>();
        (PreviousVIPPoints, ExpirationVIPTime) = (status.PreviousPoints, status.Expiration);
        InventoryVIPPoints = Inventory.GetCount(InventoryKey, 0);
        Level = DefinitionSystem.Instance.GetVIPLevelByPoints(InventoryVIPPoints)?.Level ?? 0;
    }

    /// <summary>More of it would bring nothing.</summary>
    public bool IsNeedless(InventoryItemDefinition? item) => IsAtTop && item?.ItemType == InventoryItemDefinition.VIPPointPack;

    public IReadOnlyList<Tickable> GetTickableStates()
    {
        if (!IsVIPActive())
            return [];
        var now = Manager.ServerNowUtc;
        var state = new State<VIPState>("vip", VIPState.Active, now, ExpirationVIPTime, 0, ExpirationVIPTime - now);
        return [new Tickable("vip", state)];
    }

    public bool IsVIPActive() => Manager.ServerNowUtc < ExpirationVIPTime;

    public long VIPSecondsLeft() => IsVIPActive() ? (ExpirationVIPTime - Manager.ServerNowUtc) / 1000 : 0;
}

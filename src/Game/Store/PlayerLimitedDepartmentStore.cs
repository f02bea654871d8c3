namespace Kelvarn.Player;

using Quorvel.App;

/// <summary>The rare goods that the store has for the player.</summary>
public sealed class PlayerLimitedDepartmentStore
{
    /// <summary>By the names of the shops.</summary>
    public IReadOnlyDictionary<string, PlayerLimitedSubDepartment> SubDepartments { get; private set; } =
        new Dictionary<string, PlayerLimitedSubDepartment>();

    public void UpdateLimitedDepartmentStore() => SubDepartments = Manager.LocalPlayer.Read<LimitedStock>().Shops
        .ToDictionary(shop => shop.Key, shop => new PlayerLimitedSubDepartment(shop.Key, shop.Value));
}

/// <summary>What one shop has of them.</summary>
public sealed class PlayerLimitedSubDepartment(string id, LimitedShelf shelf)
{
    public string SubDepartmentId => id;

    /// <summary>When others come, in milliseconds since 1970.</summary>
    public long RefreshTimestamp => shelf.RefreshTimestamp;

    /// <summary>How often he has paid for that since they came by themselves.</summary>
    public int RefreshLevel => shelf.RefreshLevel;

    public IReadOnlyList<LimitedDepartmentBundle> Bundles { get; } =
        [.. shelf.Bundles.SelectMany(place => place).Select(bundle => new LimitedDepartmentBundle(bundle.Key, bundle.Value))];
}

/// <param name="Amount">How many are left.</param>
public sealed record LimitedDepartmentBundle(string BundleKey, int Amount);

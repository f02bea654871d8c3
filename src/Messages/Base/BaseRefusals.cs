namespace Kelvarn.Base;

/// <summary>Refusals that screens tell apart from others.</summary>
public static class BaseRefusals
{
    /// <summary>The player has no room for more.</summary>
    public const string StorageFull = "storage_full";
}

namespace Quorvel.App;

/// <summary>The player who has logged in.</summary>
public sealed class LocalPlayer(InfoPlayer info)
{
    public long Key => info.PKey;
}

namespace Kelvarn.UI;

/// <summary>Whom the interface serves.</summary>
public static class Host
{
    /// <summary>Nothing in a game that never told.</summary>
    public static IHost? Current => Game.Current.Find<IHost>();
}

namespace Quorvel.App;

/// <summary>The client's session with the service.</summary>
public sealed class Manager
{
    /// <summary>The session, if there is one.</summary>
    public static Manager? RawInstance => Kelvarn.Game.Current.Find<Manager>();

    internal LocalPlayer? Player { get; set; }
}

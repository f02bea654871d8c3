namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Holds what was copied last within a scene, for whoever wants to put it elsewhere.</summary>
public sealed class CopySystem : SystemComponent<CopySystem>
{
    /// <summary>What kind of thing it is.</summary>
    public string Type { get; set; } = "";

    public string Data { get; set; } = "";
}

namespace Kelvarn.Map;

/// <summary>The world map.</summary>
public static class LOD2Map
{
    /// <summary>The sounds that can be heard on it at any time.</summary>
    public static IReadOnlyList<string> sfxLOD2Defaults { get; } =
        ["LOD2_Airplane_Scouting", "LOD2_Base_Relocation", "LOD2_Clear_Fog"];
}

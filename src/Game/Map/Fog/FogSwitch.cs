namespace Kelvarn.Map;

using Kelvarn.Engine;

/// <summary>Whoever looks for faults on the map can take its fog away.</summary>
public static class FogSwitch
{
    const string DebugFogKey = "FoWDebugDisabled";

    public static bool IsOff
    {
        get => Preferences.Current.GetInt(DebugFogKey) == 1;
        set => Preferences.Current.SetInt(DebugFogKey, value ? 1 : 0);
    }
}

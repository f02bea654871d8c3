namespace Kelvarn.Battle;

using Kelvarn.Engine;

/// <summary>What battles ask for by name and that is made here.</summary>
static class BattleTemplates
{
    public static void Register()
    {
        // All lands look the same from above as far as armies drive in.
        foreach (var land in (ReadOnlySpan<string>)["Generic", "grasslands", "desert", "arctic"])
            Assets.Current.Register($"Models/Battle_Ambient/Battle_{land}/BattleSceneSystem_Transform", () => new BattleSceneSystem());
    }
}

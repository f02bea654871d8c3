namespace Kelvarn.Battle;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>What battles ask for by name and that is made here.</summary>
static class BattleTemplates
{
    public static void Register()
    {
        AbilityLooks.Register();
        ShotLooks.Register();
        ResultEffects.Register();
        Assets.Current.Register(
            "FX/SpecialEntities/TrapMineExplosion/FX_Prefab_0", () => new AbilityEffect((looks, at) => looks.Blasts.Explode(at, 1.2f)));
        Assets.Current.Register("FX/UI/AutoBattle/FX_Prefab_0", () => new AutoBattleGlow());
        Assets.Current.Register("FX/BattleTap/Valid/FX_Prefab_0", () => new Ripple { Colour = Palette.Amber });
        Assets.Current.Register("FX/BattleTap/Invalid/FX_Prefab_0", () => new Ripple { Colour = Palette.Text });
        // All lands look the same from above as far as armies drive in.
        foreach (var land in (ReadOnlySpan<string>)["Generic", "grasslands", "desert", "arctic"])
        {
            foreach (var field in (ReadOnlySpan<string>)["", "_2", "_3"])
                Assets.Current.Register($"Models/Battle_Ambient/Battle_{land}{field}/BattleSceneSystem_Transform", () => new BattleSceneSystem());
        }
    }
}

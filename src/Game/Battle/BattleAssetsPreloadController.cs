namespace Kelvarn.Battle;

using Kelvarn.Content;

/// <summary>Loads the music and the sounds of a battle.</summary>
public sealed class BattleAssetsPreloadController : AssetsPreloadController
{
    static readonly string[] sounds =
    [
        "Battle_Gate_Destruction", "Battle_Airplane_Flyby_End", "Battle_Airplane_Flyby_Start", "Battle_Status_Screen",
        "Battle_TanksArtillery_Rolling", "Battle_Hero_Take_Damage", "Battle_Defeat", "Battle_Victory",
    ];

    protected override IEnumerable<LoadGroup> Groups => [Music(BattleController.GetBattleBGM()), Sounds([.. sounds, .. InterfaceSounds.OfBattle])];
}

namespace Kelvarn.Battle;

using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>Who says what when a battle is over, as names of sounds; empty for nobody.</summary>
readonly record struct OutcomeVoices(string Victory, string Defeat)
{
    public string For(bool isVictory) => isVictory ? Victory : Defeat;

    /// <summary>Where nobody in particular speaks, somebody does who always does.</summary>
    public static OutcomeVoices Of(BattleData battle)
    {
        var definitions = DefinitionSystem.Instance;
        var config = definitions.Tables.GameConfig;
        var (victory, defeat) = battle.BattleType switch
        {
            BattleType.PVECampaign when definitions.GetCampaignMissionDefinition(battle.BattleTuningName) is { } mission =>
                (mission.VictoryVO, mission.DefeatVO),
            BattleType.PVEGenericBattle when definitions.GetPveGenericDefinition(battle.BattleTuningName) is { } camp =>
                (camp.VictoryVO, camp.DefeatVO),
            BattleType.PlayerBase => (Configured(GameConfigKey.pvp_victory_vo), Configured(GameConfigKey.pvp_defeat_vo)),
            BattleType.WarDepot when definitions.Tables.WarDepots.WarDepots.Find(battle.BattleTuningName) is { } depot =>
                (depot.VictoryVO, depot.DefeatVO),
            _ => ("", ""),
        };
        return new(
            victory.Length > 0 ? victory : Configured(GameConfigKey.default_victory_vo),
            defeat.Length > 0 ? defeat : Configured(GameConfigKey.default_defeat_vo));

        string Configured(GameConfigKey key) => config.Get(key, absent: "");
    }
}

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
        var config = DefinitionSystem.Instance.Tables.GameConfig;
        var target = battle.Target;
        return new(
            target is { VictoryVoice: { Length: > 0 } victory } ? victory : Configured(GameConfigKey.default_victory_vo),
            target is { DefeatVoice: { Length: > 0 } defeat } ? defeat : Configured(GameConfigKey.default_defeat_vo));

        string Configured(GameConfigKey key) => config.Get(key, absent: "");
    }
}

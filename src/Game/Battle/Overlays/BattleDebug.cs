namespace Kelvarn.Battle;

using Kelvarn.Engine;

/// <summary>What those who build the game can have drawn over a battle. It stays switched from one battle to the next.</summary>
public static class BattleDebug
{
    public const string TOWER_RANGE_KEY = "battle_debug_tower_range";
    public const string UNIT_RANGE_KEY = "battle_debug_unit_range";
    public const string UNIT_DESTINATION_KEY = "battle_debug_unit_destination";
    public const string UNIT_TARGET_KEY = "battle_debug_unit_target";
    public const string SPECIAL_ATTACK_RANGE_KEY = "battle_debug_special_attack_range_key";
    public const string ALL_BATTLE_DEBUG_OPTIONS = "battle_debug_all_battle_debug_options";

    /// <summary>What a battle remarks on itself.</summary>
    public const string TEXT_KEY = "BDT";

    /// <returns>Whether it is on from now on.</returns>
    public static bool ToggleBattleDebugOption(string option)
    {
        Preferences.Current.SetInt(option, Preferences.Current.GetInt(option) == 0 ? 1 : 0);
        return ActiveBattleDebugOption(option);
    }

    public static bool ActiveBattleDebugOption(string option) => Preferences.Current.GetInt(option) == 1;
}

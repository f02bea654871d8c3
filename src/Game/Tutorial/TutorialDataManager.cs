/*
 * Lays the state that the tables hold for a lesson's checkpoint over the player's current one.
 * ApplyStateData looks the state up through GetTutorialData and hands each filled part to
 * PlayerSystem, which does the changing.
 */
namespace Kelvarn.Tutorial;

using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>Prepares the player's state for a lesson. It lasts until the service tells of the real one.</summary>
public static class TutorialDataManager
{
    public static TutorialData? GetTutorialData(string tuningDataKey, string? checkpointId) =>
        DefinitionSystem.Instance.Tables.TutorialStates.Find(tuningDataKey, checkpointId);

    /// <summary>A checkpoint changes only what it mentions, but always the army of the battle that follows.</summary>
    public static void ApplyStateData(string tuningDataKey, string tuningDataChekpoint)
    {
        // A checkpoint without a state changes nothing, not even the army of the battle.
        if (GetTutorialData(tuningDataKey, tuningDataChekpoint) is not { } state)
            return;
        var player = PlayerSystem.Instance;
        if (state.Buildings.Count > 0)
            player.ApplyTutorialBuildings(state.Buildings, additive: true);
        if (state.Heroes.Count > 0)
            player.ApplyTutorialHeroes(state.Heroes, additive: true);
        if (state.UncoveredRegions.Count > 0)
            player.ApplyTutorialRegions(state.UncoveredRegions, additive: true);
        if (state.Items.Count > 0)
            player.ApplyInventoryItems(state.Items);
        if (state.Parts.Count > 0)
            player.ApplyInventoryParts(state.Parts);
        if (state.Troops.Count > 0)
            player.ApplyTutorialTroops(state.Troops, additive: true);
        if (state.Scouts.Count > 0)
            player.ApplyTutorialScoutAdditive(state.Scouts);
        if (state.Convoys > 0)
            player.ApplyTutorialConvoys(state.Convoys, additive: true);
        // The level goes along only with experience: a state with level 5 and experience 0 leaves
        // both as they are.
        if (state.Experience > 0)
            player.ApplyTutorialPlayerExperience(state.Experience, state.Level, additive: false);
        if (state.BuildingStates.Count > 0)
            player.ApplyTutorialBuildingState(state.BuildingStates);
        if (state.BattleConvoys.Count > 0)
            player.ApplyTutorialBattleConvoys(state.BattleConvoys);
        // Has no check for an empty list, unlike the calls above: a checkpoint that names no
        // battle troops must pass that on, too.
        player.ApplyTutorialBattleTroops(state.BattleTroops);
    }
}

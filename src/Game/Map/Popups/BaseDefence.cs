namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

/// <summary>How a player's base is defended, and what lies in it unprotected.</summary>
sealed record BaseDefence(BattleDefinition Definition, Loot Unprotected)
{
    /// <summary>Asks the service. The popup waits for the answer before it opens.</summary>
    /// <param name="arrived">Told nothing when there is no answer.</param>
    public static void Ask(Popup popup, long player, Action<BaseDefence?> arrived)
    {
        var answer = popup.GetPreloadCallback(popup.Object.Id, arrived);
        Manager.LocalPlayer!.Lookup<MsgPackMap>(player, "battle_pvp_generic", (profile, error) =>
        {
            if (profile is null)
                Log.Warning($"[BaseDefence] {player}: {error.Name()}");
            answer(profile is null
                ? null
                : new BaseDefence(BattleDefinition.ReadProfile(profile), DefendedBase.Read(profile).Unprotected));
        });
    }

    /// <summary>The battle that an attack on it would be.</summary>
    /// <param name="time">The seconds until the squad is there.</param>
    public BattleData ToBattle(PlayerMapMetadata home, long time)
    {
        var battle = BattleData.Create(
            home.Id, home.Level, Definition.Arena, home.Origin, BattleType.PlayerBase, time, BattleData.MapScene, "");
        battle.SetEnemyPVPData(Definition.Name, Definition.CommanderKey, Definition.GuildName, Definition.CommandCenterLevel);
        battle.SetDefenderData(Definition.DefenseBuildings, Definition.DefenseSlots, Definition.DefenseBonuses);
        return battle;
    }
}

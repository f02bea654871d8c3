namespace Kelvarn.Systems;

using System.Numerics;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.Player;

// The first battle: the player fights it with an army that the lesson gives him.
public sealed partial class BattleSystem
{
    const string TutorialBattleId = "TutorialBattleId";

    /// <summary>Nothing when the mission has no defence.</summary>
    public BattleData? LoadTutorialBattleData(Coord gameCoord, CampaignsMissionDefinition missionDefinition) =>
        DefinitionSystem.Instance.Tables.Battles.Get(missionDefinition.Layout) is { } defence
            ? BattleData.Create(
                MapSystem.Instance.GetPVECampaignEntity(gameCoord)?.Id ?? 0,
                defence,
                gameCoord,
                BattleType.PVECampaign,
                CalculateBattleTravelTime(gameCoord, new Dictionary<string, long>()),
                missionDefinition.EndBattleScene,
                missionDefinition.CampaignMissionId)
            : null;

    /// <summary>Puts the army of the lesson into the attacker's places, in its order. Whoever fits nowhere stays at home.</summary>
    public static void LoadTutorialArmy(BattleData battleData)
    {
        var (tables, player) = (DefinitionSystem.Instance.Tables, PlayerSystem.Instance);
        if (tables.BattleArenas.Get(battleData.ArenaId) is not { } arena)
            return;
        var (army, rules) = (player.TutorialBattleTroops, OwnArmy.Rules);
        Dictionary<string, PlatoonData> heroes = [], platoons = [];
        Dictionary<string, Vector3> positions = [];
        var (power, hero, front, support) = (0, 0, 0, 0);
        foreach (var (place, slot) in arena.OffenseSlots)
        {
            positions[slot.Slot] = new Vector3(slot.PosX, 0, slot.PosY);
            PlatoonData? platoon;
            if (slot.Type == PlatoonSlotType.Hero)
            {
                platoon = hero < army.Heroes.Count ? MakeHero(army.Heroes[hero], slot.Layer) : null;
                hero++;
                if (platoon is not null)
                    heroes[place] = platoon;
            }
            else
            {
                var isFront = slot.Type == PlatoonSlotType.FrontUnit;
                platoon = isFront
                    ? MakeTroop(army.FrontTroops.ElementAtOrDefault(front), slot)
                    : MakeTroop(army.SupportTroops.ElementAtOrDefault(support), slot);
                (front, support) = isFront ? (front + 1, support) : (front, support + 1);
                if (platoon is not null)
                    platoons[place] = platoon;
            }
            power += (int)(platoon?.Stats.Power ?? 0);
        }
        battleData.SetAttackerData(power, heroes, platoons, positions);

        PlatoonData? MakeHero(string key, int layer) =>
            player.PlayerHeroes.HeroesByDefinitionKey.TryGetValue(key, out var owned) ? PlatoonData.FromHeroInstance(owned, layer)
            : tables.Heroes.ContainsKey(key) ? PlatoonData.FromHeroKey(rules, key, 1, 1, 1, [], 1, layer, new Dictionary<string, float>())
            : null;

        PlatoonData? MakeTroop(TutorialTroop? troop, PlatoonSlot slot) =>
            troop is not null && tables.Troops.Find(troop.Key) is { } definition
                && slot.Type.Contains(definition.BattleSlotType, StringComparison.Ordinal)
                ? PlatoonData.FromTroopName(rules, troop.Key, troop.Level, troop.Tier, 1, slot.Layer, player.PlayerBonuses.Bonuses)
                : null;
    }

    public void RunTutorialBattleAction(string battleAction, Action? onComplete)
    {
        switch (battleAction)
        {
            case "ResumeBattle":
                ResumeCurrentBattle(onComplete);
                break;
            case "PauseBattle":
                PauseCurrentBattle(onComplete);
                break;
            default:
                Log.Error($"The battle action {battleAction} isn't supported");
                break;
        }
    }

    public static void TutorialStartBattle(Action<StartedBattle>? successCallback) =>
        successCallback?.Invoke(new StartedBattle(TutorialBattleId));

    /// <summary>It brings what the lesson has laid ready, wherever it was.</summary>
    public static void TutorialEndBattle(Action<BattleEndResult>? successCallback, Coord coord) =>
        successCallback?.Invoke(new BattleEndResult(PlayerSystem.Instance.TutorialCrateRewards, 0, 0, 0, 0));
}

namespace Kelvarn.Debug;

using Kelv.Systems;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>A battle of a sample player against a mission: up and down choose which.</summary>
public sealed class SampleBattleScene : Component, IUpdated
{
    /// <summary>Who fights in which place.</summary>
    static readonly Dictionary<string, string> army = new()
    {
        ["slot_0"] = "Hero-Anvil",
        ["slot_1"] = "Hero-Vesper",
    };

    int mission = 20;
    Component? battle;

    public SampleBattleScene() => Children =
    [
        new SampleBase(Open),
        new BattleSystem(),
        new FullscreenSystem(),
        new PopupSystem(),
        new BackKey(),
        new TopHudSystem(),
        new BottomHudSystem(),
    ];

    /// <summary>Nothing of it is still being loaded.</summary>
    public bool IsComplete => battle is not null && !Game.Current.Errands.AnyUnderway;

    public void Update()
    {
        if (Keys.WasPressed(Key.Up))
            Show(mission + 1);
        if (Keys.WasPressed(Key.Down))
            Show(mission - 1);
    }

    void Show(int number)
    {
        mission = Math.Clamp(number, 1, 30);
        Open();
    }

    void Open()
    {
        var tables = DefinitionSystem.Instance.Tables;
        var target = tables.CampaignMissions.Values.ElementAt(mission - 1);
        var defence = tables.Battles.Values.ElementAt(mission - 1);
        var data = BattleData.Create(
            1, defence, new(100, 100), BattleType.PVECampaign, 0, BattleData.MapScene, target.CampaignMissionId);
        var slots = tables.BattleArenas.Get(defence.Arena)!.OffenseSlots;
        var fighters = slots.Values.ToDictionary(slot => slot.Slot, slot => new BattleArenaSlot(
            slot.Slot, Choose(slot), defence.Level) { Count = 1, Health = 1, Tier = 1 + mission / 15 });
        var squad = LineUp.Place(new ArmyRules(tables), slots, fighters, new Dictionary<string, float>());
        data.SetAttackerData(squad.Power, squad.Heroes, squad.Platoons, squad.Positions);
        BattleSystem.Instance.InitializeBattleData("", data);
        battle?.Object.Destroy();
        TopHudSystem.Instance.ShowHUD("battleHud", true);
        BottomHudSystem.Instance.ShowHUD("battleHud", true);
        battle = new BattleScene();
        AddChildren(battle);

        string Choose(PlatoonSlot slot) => army.GetValueOrDefault(slot.Slot)
            ?? tables.Troops.Values.First(troop => troop.BattleSlotType == slot.Type && troop.Faction == "NewMilitia").TroopName;
    }
}

namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.PVEGenericBase;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.Tutorial;
using Lingrel;
using Quorvel.App;

/// <summary>A camp of the computer that the player can attack.</summary>
public sealed class AttackPVEPopup : TargetPopup
{
    const string PopupKey = "pve_popup";

    public override void StartPopup()
    {
        GameContextSystem.Existing?.UISelect(PopupKey);
        base.StartPopup();
        MapSystem.Instance.MapEventHandler.Subscribe(this, change =>
        {
            if (change.Coord == GameCoord)
                LoadData();
        });
        LoadData();
    }

    public override void OnAttackClicked()
    {
        if (!ZoneMasteryWarningPopupController.Forbids(MapZoneGroupDefinition.PVE_GENERIC) && !HasUnresolvedBattle())
            ChooseSquad();
    }

    /// <summary>Whether the player's best squad is a match for those who hold it.</summary>
    public static bool IsFair(MapPVEGenericBase camp) =>
        DefinitionSystem.Instance.GetPveGenericDefinition(camp.TuningId) is { } kind && Prepare(camp, kind, time: 0) is { } battle
        && BestSquad.GetPower(battle) >= PowerBalance.FairShare * battle.DefensePower;

    protected override void Destroyed()
    {
        GameContextSystem.Existing?.UIClosed(PopupKey);
        base.Destroyed();
    }

    static BattleData? Prepare(MapPVEGenericBase camp, PveGenericDefinition kind, long time)
    {
        if (DefinitionSystem.Instance.GetBattleVariationDefinition(kind.Layout) is not { } layout)
            return null;
        var battle = BattleData.Create(
            camp.Id, kind.Level, layout.Arena, camp.Origin, BattleType.PVEGenericBattle, time, BattleData.MapScene, camp.TuningId);
        battle.SetDefenderData(layout.DefenseBuildings, layout.GetDefenseSlots(camp.DefenseSlots), layout.DefenseBonuses);
        return battle;
    }

    /// <summary>Somebody else may take it meanwhile.</summary>
    void LoadData()
    {
        var definitions = DefinitionSystem.Instance;
        if (MapSystem.Instance.GetPveGenericTileData(GameCoord) is not { } camp || camp.IsBaseDestroyed()
            || definitions.GetPveGenericDefinition(camp.TuningId) is not { } kind)
        {
            Complete();
            return;
        }
        Panel.Title = Phrase.Key("TARGET_TITLE", Phrase.Key(kind.LocalizationKey).InCapitals, kind.Level);
        var loot = definitions.GetRecipeDefinition(kind.LootReward)?.Output ?? [];
        var time = BattleSystem.CalculateBattleTravelTime(GameCoord, loot.ToDictionary(item => item.Id, item => item.Count));
        if (Prepare(camp, kind, time) is not { } battle)
        {
            Complete();
            return;
        }
        var victories = camp.Attackers.GetValueOrDefault($"{Manager.LocalPlayer?.Key}");
        // The first of its kind that falls to the player brings something more.
        var first = PlayerSystem.Instance.PlayerObjectives.GetObjectiveProgress(kind.Key) == 0
            ? definitions.GetRecipeDefinition(kind.FirstRewardBundle)?.Output ?? []
            : [];
        Show(battle, [.. loot, .. first], camp.Rewards.ElementAtOrDefault(Math.Min(victories, camp.Rewards.Count - 1)));
    }
}

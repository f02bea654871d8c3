namespace Kelvarn.Service.Battles;

using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Quorvel;

/// <summary>What the computer holds and players attack: who defends it, and what its fall brings.</summary>
/// <param name="Key">The mission, or the kind of camp.</param>
/// <param name="Level">How strong it is.</param>
/// <param name="Reward">The crate for whoever takes it.</param>
/// <param name="Points">What it adds to his fame.</param>
sealed record Target(
    string Key,
    string Arena,
    IReadOnlyDictionary<string, BattleArenaSlot> Defenders,
    IReadOnlyDictionary<string, float> Bonuses,
    int Level,
    string Reward,
    int Points);

sealed class Targets(Land land, Rules rules) : IPart
{
    Tables Tables => rules.Tables;

    public Target? FindMission(string key) =>
        Tables.CampaignMissions.Find(key) is { } mission && Tables.Battles.Find(mission.Layout) is { } defence
            ? new Target(
                key, defence.Arena, defence.DefenseSlots, defence.DefenseBonuses, mission.Level, mission.BattleReward, mission.ActivityPoints)
            : null;

    /// <summary>Nothing for a camp that fell or is gone.</summary>
    public Target? FindCamp(long key) =>
        ReadCamp(key) is { } camp
        && Tables.PveGeneric.Find(camp.TuningId) is { } kind
        && camp.Attackers.Values.Sum() < kind.MaxAttack
        && Tables.BattleVariations.Find(kind.Layout) is { } layout
            ? new Target(
                kind.Key,
                layout.Arena,
                layout.GetDefenseSlots(camp.Defence.ToDictionary(slot => slot.Key, slot => new PVEDefenseSlot(
                    slot.Value.Type, slot.Value.Level, slot.Value.Count, slot.Value.Tier, slot.Value.Collection))),
                layout.DefenseBonuses,
                kind.Level,
                kind.LootReward,
                kind.ActivityPoints)
            : null;

    /// <summary>Everybody sees that the camp was taken.</summary>
    public void TakeCamp(long key, Player winner)
    {
        if (ReadCamp(key) is not { } camp)
            return;
        var site = land.Find(AreaEntityType.ELEMENT, key)!;
        var attackers = camp.Attackers.ToDictionary();
        attackers[$"{winner.Key}"] = attackers.GetValueOrDefault($"{winner.Key}") + 1;
        land.Put(site with { Card = Document.ToBytes(camp with { Attackers = attackers }) });
    }

    CampOnMap? ReadCamp(long key) =>
        land.Find(AreaEntityType.ELEMENT, key) is { } site && Document.Read<NodeOnMap>(site.Card).Kind == NodeOnMap.Camp
            ? Document.Read<CampOnMap>(site.Card)
            : null;
}

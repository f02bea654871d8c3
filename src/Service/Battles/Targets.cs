namespace Kelvarn.Service.Battles;

using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Miravoll.Utility;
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
    int Points)
{
    /// <summary>What stands on the field, by its places.</summary>
    public IReadOnlyDictionary<string, BattleArenaSlot> Buildings { get; init; } = new Dictionary<string, BattleArenaSlot>();

    /// <summary>What the field adds to whoever attacks there, besides his own bonuses.</summary>
    public IReadOnlyDictionary<string, float> FieldBonuses { get; init; } = new Dictionary<string, float>();
}

sealed class Targets(Land land, Rules rules) : IScripts
{
    Tables Tables => rules.Tables;

    public Target? FindMission(string key) =>
        Tables.CampaignMissions.Find(key) is { } mission && Tables.Battles.Find(mission.Layout) is { } defence
            ? new Target(
                key, defence.Arena, defence.DefenseSlots, defence.DefenseBonuses, mission.Level, mission.BattleReward, mission.ActivityPoints)
            {
                Buildings = defence.DefenseBuildings,
            }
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
                layout.GetDefenders(camp.Defence),
                layout.DefenseBonuses,
                kind.Level,
                kind.LootReward,
                kind.ActivityPoints)
            {
                Buildings = layout.DefenseBuildings,
            }
            : null;

    /// <summary>Fills a crate for each victory that the camp is good for, so that players see what they fight for.</summary>
    public Answer<string> Roll(Turn turn, RollCampCrates order)
    {
        if (ReadCamp(order.EntityKey) is not { } camp || Tables.PveGeneric.Find(camp.TuningId) is not { } kind)
            return new Refused("camp_fell");
        var finds = Tables.GetContents(kind.RewardBundle);
        if (camp.Crates.Count == 0 && finds.Count > 0)
        {
            var random = new QVRandom((int)(Math.Abs(order.EntityKey) % int.MaxValue));
            Put(order.EntityKey, camp with
            {
                Crates =
                [
                    .. Enumerable.Range(0, kind.MaxAttack).Select(_ => finds[random.Range(0, finds.Count)])
                        .Select(find => new Crate(kind.RewardBundle, [new Reward(find.Id, find.Count, find.Type)])),
                ],
            });
        }
        return "ok";
    }

    /// <summary>Everybody sees that the camp was taken.</summary>
    /// <returns>What the winner finds there, and more when it is the first of its kind that falls to him.</returns>
    public Crate? TakeCamp(long key, Player winner)
    {
        if (ReadCamp(key) is not { } camp)
            return null;
        IReadOnlyList<RecipeComponent> first = [];
        if (Tables.PveGeneric.Find(camp.TuningId) is { } kind)
        {
            winner.Count(Deeds.CampsOf(kind.Faction));
            if (winner.GetCount(kind.Key) == 0)
                first = Tables.GetContents(kind.FirstRewardBundle);
        }
        var (name, before) = ($"{winner.Key}", camp.Attackers.GetValueOrDefault($"{winner.Key}"));
        Put(key, camp with { Attackers = camp.Attackers.With(name, before + 1) });
        var found = camp.Crates.ElementAtOrDefault(Math.Min(before, camp.Crates.Count - 1));
        return new Crate(
            found?.Name ?? "", [.. found?.Rewards ?? [], .. first.Select(more => new Reward(more.Id, more.Count, more.Type))]);
    }

    void Put(long key, CampOnMap camp) => land.Put(land.Find(AreaEntityType.ELEMENT, key)! with { Card = Document.ToBytes(camp) });

    CampOnMap? ReadCamp(long key) =>
        land.Find(AreaEntityType.ELEMENT, key) is { } site && Document.Read<NodeOnMap>(site.Card).Kind == NodeOnMap.Camp
            ? Document.Read<CampOnMap>(site.Card)
            : null;
}

namespace Kelvarn.Service.Battles;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Base;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Miravoll.Utility;
using Quorvel;

/// <summary>Camps of the computer on the map, which fall when they have been taken often enough.</summary>
sealed class CampBattles(Land land, Rules rules) : IScripts, IBattleKind
{
    /// <summary>With this one all parts are as good as they can be in their camp.</summary>
    const int HighestWorkshop = 30;

    Tables Tables => rules.Tables;

    public string Type => OpenBattle.Camp;

    public string Defeat => "Defeat_PVE_Attack";

    /// <summary>Nothing for a camp that fell or is gone.</summary>
    public Target? Find(long key) =>
        Read(key) is { } camp && Tables.PveGeneric.Find(camp.TuningId) is { } kind && camp.Attackers.Values.Sum() < kind.MaxAttack
            ? Describe(kind, camp.Defence)
            : null;

    /// <summary>How a camp stands, or its ruins.</summary>
    public CampOnMap? Read(long key) =>
        land.Find(AreaEntityType.ELEMENT, key) is { } site && Document.Read<NodeOnMap>(site.Card).Kind == NodeOnMap.Camp
            ? Document.Read<CampOnMap>(site.Card)
            : null;

    /// <summary>Whether it stands where the player lives: nobody comes home from elsewhere, or from nowhere at once.</summary>
    public bool IsReachable(Player player, long key) =>
        land.Find(AreaEntityType.ELEMENT, key) is { } site && player.Areas.Contains(site.Area);

    /// <summary>Whoever fights there when it falls to somebody else has won all the same.</summary>
    Target? IBattleKind.Find(Turn turn, OpenBattle battle) =>
        battle.Standing is { } camp && Tables.PveGeneric.Find(camp.TuningId) is { } kind ? Describe(kind, camp.Defence) : Find(battle.TargetKey);

    Target? Describe(PveGenericDefinition kind, IReadOnlyDictionary<string, CampSlot> defence) =>
        Tables.BattleVariations.Find(kind.Layout) is { } layout
            ? new Target(
                kind.Key,
                layout.Arena,
                layout.GetDefenders(defence),
                layout.DefenseBonuses,
                kind.Level,
                kind.LootReward,
                kind.ActivityPoints)
            {
                Buildings = layout.DefenseBuildings,
            }
            : null;

    Spoils IBattleKind.End(Turn turn, Fight fight)
    {
        var spoils = fight.EndAgainstHold(turn);
        return spoils.Crate is { } crate && Take(fight.Battle.TargetKey, turn.Player, fight.Battle.Standing) is { } found
            ? spoils with { Crate = crate with { Rewards = [.. crate.Rewards ?? [], .. found.Rewards ?? []] } }
            : spoils;
    }

    /// <summary>Fills a crate for each victory that the camp is good for, so that players see what they fight for.</summary>
    public Answer<string> Roll(Turn turn, RollCampCrates order)
    {
        if (Read(order.EntityKey) is not { } camp || Tables.PveGeneric.Find(camp.TuningId) is not { } kind)
            return new Refused("camp_fell");
        if (camp.Crates.Count == 0 && Tables.GetContents(kind.RewardBundle) is { Count: > 0 } all)
        {
            var random = new QVRandom((int)(Math.Abs(order.EntityKey) % int.MaxValue));
            var finds = Sort(all, turn.Player.Get<HomeBase>().Levels().GetValueOrDefault("Workshop"), random);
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

    /// <summary>Parts of heroes are as many as all else, and better ones the more often the higher the player's workshop is.</summary>
    List<RecipeComponent> Sort(IReadOnlyList<RecipeComponent> finds, int workshop, QVRandom random)
    {
        var parts = finds.Where(find => find.Type == RecipeComponent.Key_type_hero_part)
            .GroupBy(part => Tables.HeroParts.Find(part.Id)?.Rarity).OrderBy(rarity => rarity.Key).ToList();
        var others = finds.Where(find => find.Type != RecipeComponent.Key_type_hero_part).ToList();
        if (parts.Count == 0 || (others.Count > 0 && random.Range(0, 2) == 0))
            return others;
        var rarity = 0;
        while (rarity + 1 < parts.Count && random.Range(0, HighestWorkshop) < workshop)
            rarity++;
        return [.. parts[rarity]];
    }

    /// <summary>Everybody sees that the camp was taken.</summary>
    /// <param name="before">As he found it, by which he is paid when its ruins are gone by now.</param>
    /// <returns>What the winner finds there, and more when it is the first of its kind that falls to him.</returns>
    public Crate? Take(long key, Player winner, CampOnMap? before = null)
    {
        var now = Read(key);
        if ((now ?? before) is not { } camp)
            return null;
        IReadOnlyList<RecipeComponent> first = [];
        if (Tables.PveGeneric.Find(camp.TuningId) is { } kind)
        {
            winner.Count(Deeds.CampsOf(kind.Faction));
            if (winner.GetCount(kind.Key) == 0)
                first = Tables.GetContents(kind.FirstRewardBundle);
        }
        var (name, victories) = ($"{winner.Key}", camp.Attackers.GetValueOrDefault($"{winner.Key}"));
        if (now is not null)
            Put(key, camp with { Attackers = camp.Attackers.With(name, victories + 1) });
        var found = camp.Crates.ElementAtOrDefault(Math.Min(victories, camp.Crates.Count - 1));
        return new Crate(
            found?.Name ?? "", [.. found?.Rewards ?? [], .. first.Select(more => new Reward(more.Id, more.Count, more.Type))]);
    }

    void Put(long key, CampOnMap camp) => land.Put(land.Find(AreaEntityType.ELEMENT, key)! with { Card = Document.ToBytes(camp) });
}

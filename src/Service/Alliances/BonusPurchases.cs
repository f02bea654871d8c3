namespace Kelvarn.Service.Alliances;

using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>Sells alliances bonuses for what their members have put aside. Every member has them, as long as he is one.</summary>
sealed class BonusPurchases(Roster players) : IScripts
{
    public Answer<string> Buy(MemberTurn turn, PurchaseGuildBonus order)
    {
        var (member, alliance, tables, _) = turn;
        if (!turn.May(TuningGuildPermission.PurchaseBonus))
            return MemberTurn.Forbidden;
        if (order.TreeKey != turn.Rules.GuildResearchTreeKey
            || tables.ResearchTrees.Find(order.TreeKey) is not { } tree
            || tree.Slots.GetValueOrDefault(order.SkillPosition) is not { } slot)
            return new Refused("unknown_research", Error.INVALID_ARG_VALUE);
        var skills = alliance.Get<GuildStudies>().Skills;
        if (tables.Research.Find($"{slot.researchGroup}_{Reached(slot.slotId) + 1}") is not { } next
            || !ResearchRules.IsOpen(tables, next, tree, slot, member.Get<HomeBase>().Levels(), needed => Reached(needed) > 0))
            return new Refused("research_locked");
        if (!alliance.TryTake(next.GetResearchCost(tables)))
            return new Refused("not_enough_resources");
        alliance.Set(new GuildStudies(skills.With(slot.slotId, new StudiedSkill(next.Key))));
        foreach (var key in alliance.Members)
            Share(alliance, players.Get(key), order.TreeKey);
        return "ok";

        int Reached(string place) => tables.Research.Find(skills.GetValueOrDefault(place)?.SkillKey ?? "")?.ResearchLevel ?? 0;
    }

    /// <summary>Gives a player the bonuses of his alliance, and takes those of the one before.</summary>
    /// <param name="alliance">None when he is in none any more.</param>
    public static void Share(Alliance? alliance, Player player, string treeKey)
    {
        var studies = player.Get<Studies>();
        var skills = alliance?.Get<GuildStudies>().Skills;
        if (skills is { Count: > 0 })
            player.Set(studies with { Trees = studies.Trees.With(treeKey, skills) });
        else if (studies.Trees.ContainsKey(treeKey))
            player.Set(studies with { Trees = studies.Trees.Without(treeKey) });
    }
}

namespace Kelvarn.Service.Players.Profiles;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Rankings;
using Kelvarn.Service.Scripts;

/// <summary>What the profile screen shows.</summary>
sealed class FullProfile(
    AllianceBook alliances, MostHonouredAlliances honoured, Standings standings, Rules rules, TimeProvider time) : IProfile
{
    public string Type => "player_profile";

    public IDocument Describe(Player player)
    {
        var progress = player.Get<Progress>();
        return new PlayerProfile(
            new BasicInformation(
                player.Key,
                player.Info.Name,
                player.GetFace(),
                progress.Level,
                progress.Experience,
                player.Get<HomeBase>().CommandCenterLevel(),
                player.Inventory.Count("vip")),
            player.LastActive,
            alliances.Of(player) is { } alliance ? Describe(player, alliance) : null,
            new BattleStats(
                player.GetCount("successful_pvp_attack"),
                player.GetCount("failed_pvp_attack"),
                player.GetCount("successful_pvp_defense"),
                player.GetCount("failed_pvp_defense"),
                player.GetCount("successful_pve_attack"),
                player.GetCount("failed_pve_attack"),
                standings.FindRank(player),
                standings.FindBestRank(player)),
            new ArmyStats(
                player.Get<HeroCamp>().Heroes.Count,
                player.GetCount("troop_lost"),
                TroopFamily.All.SelectMany(family => family.Statistics).ToDictionary(trained => trained, player.GetCount)),
            DescribeBase(player));
    }

    /// <summary>What his alliance adds depends on his standing in it, which is his own affair.</summary>
    Dictionary<string, float> DescribeBase(Player player)
    {
        var bonuses = new Turn(player, rules.Tables, time.Now).GetBonuses(withAlliance: false);
        var stats = rules.Tables.ResearchBonuses.Keys.ToDictionary(bonus => bonus, bonus => bonuses.GetValueOrDefault(bonus));
        foreach (var skill in HomeSkill.All)
            stats[skill.Name] = skill.Bonuses.Max(bonus => bonuses.GetValueOrDefault(bonus));
        stats[BaseStats.Regions] = player.GetCount(Deeds.RegionsScouted);
        return stats;
    }

    GuildInformation Describe(Player player, Alliance alliance)
    {
        var ranks = honoured.Read(player.Areas.FirstOrDefault() ?? "").Select(other => other.Key).ToList();
        var facts = alliance.Facts;
        return new GuildInformation(alliance.Id, facts.Name, facts.Tag, ranks.IndexOf(alliance.Id) + 1);
    }
}

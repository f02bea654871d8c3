namespace Kelvarn.Service.Cheats;

using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Events;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Scripts;

/// <summary>Whether this service was started for those who build the game.</summary>
public sealed record DeveloperMode(bool IsOn = false);

/// <summary>Does what the developers' menu asks for. For everybody else there is no such script.</summary>
sealed class Cheats : IScripts
{
    const int Reputation = 500;
    const int AllianceResources = 500;
    const int EventPoints = 100;

    readonly DeveloperMode mode;
    readonly Dictionary<string, Action<Turn>> options;

    public Cheats(DeveloperMode mode, AllianceBook alliances, AdviserMail adviser, Scores scores)
    {
        this.mode = mode;
        options = new()
        {
            ["im_rich"] = Goods.Fill,
            ["im_poor"] = Goods.Empty,
            ["gold_rush"] = turn => turn.Player.Inventory.Add("gold", 1000),
            ["speedy"] = Goods.AddSpeedUps,
            ["einstein"] = Careers.ResearchAll,
            ["level_up_player"] = Careers.LevelUp,
            ["repair_all_heroes"] = Forces.RepairHeroes,
            ["add_all_heroes_parts"] = Goods.AddParts,
            ["instantly_train_troops"] = Forces.TrainTroops,
            ["reset_inventory_troops"] = Forces.ResetTroops,
            ["unlock_all_heroes"] = Forces.UnlockHeroes,
            ["engineering_master"] = Goods.AddBlueprints,
            ["reset_heroes_level"] = turn => Forces.ChangeHeroes(turn, (hero, _) => hero with { XP = 0 }),
            ["reset_heroes_tier"] = turn => Forces.ChangeHeroes(turn, (hero, kind) => hero with { Tier = kind.TierStart }),
            ["add_guild_reputation"] = turn => turn.EarnReputation(Reputation),
            ["add_guild_resources"] = AddResources,
            ["complete_all_campaings"] = Careers.CompleteCampaigns,
            ["daily_login_clear_streak"] = turn =>
                Careers.ChangeLogins(turn, state => state with { LoginStreakCount = 0, ActiveStreakIndex = 0 }),
            ["daily_login_increase_streak_count"] = turn =>
                Careers.ChangeLogins(turn, state => state with { LoginStreakCount = state.LoginStreakCount + 1 }),
            ["daily_login_reward_enable_reward"] = turn =>
                Careers.ChangeLogins(turn, state => state with { NextAvailable = Math.Min(state.NextAvailable, turn.Now - 1) }),
            ["tutorial_mail_reset"] = turn => adviser.BeginAnew(turn.Player),
            ["send_next_tutorial_mail"] = turn => adviser.SendNext(turn.Player),
            ["complete_zone_mastery_objectives"] = Careers.CompleteZone,
            ["reset_zone_mastery_objectives"] = Careers.ResetZone,
            ["add_points_to_active_events"] = turn => scores.Add(turn.Player, EventPoints),
        };

        void AddResources(Turn turn)
        {
            foreach (var item in turn.Tables.InventoryItems.Values.Where(item => item.IsGuildResource))
                alliances.Of(turn.Player)?.Store(item.ItemKey, AllianceResources);
        }
    }

    public Answer<string> Run(Turn turn, Cheat order)
    {
        if (!mode.IsOn)
            return new Refused("unknown_script");
        if (!options.TryGetValue(order.Option, out var option))
            return new Refused("unknown_option");
        option(turn);
        return "ok";
    }
}

/*
 * Builds the rules that a service under test plays by, from tables filled in memory instead of
 * from a package. Make sets a few numbers of the game's configuration one by one and loads the
 * guild table through a TuningReader, then hands both to Rules. Each call begins with new tables,
 * so no test shares them with another.
 */
namespace Kelvarn.Tests;

using global::MessagePack;
using Kelvarn.Definitions;
using Kelvarn.Service;

/// <summary>Few rules, but enough to live together.</summary>
static class WorldRules
{
    public static Rules Make()
    {
        var tables = new Tables();
        tables.GameConfig.Add(GameConfigKey.cc_req_join_alliance, 0);
        tables.GameConfig.Add(GameConfigKey.cc_req_start_alliance, 0);
        tables.GameConfig.Add(GameConfigKey.free_instant_complete_time, 2);
        tables.GameConfig.Add(GameConfigKey.gather_scaling_time, 3600);
        // The JSON becomes MessagePack, which the reader expects, and the same stream content is
        // given whatever is asked for. The three role names at the top must be ids in "roles". A
        // right that a role lacks is left out there.
        tables.Guild.Load(new TuningReader(_ => new MemoryStream(MessagePackSerializer.ConvertFromJson("""
            {
                "maxSize": 60, "ownerRole": "leader", "highestNonOwnerRole": "general", "defaultRole": "recruit",
                "max_active_guild_invitations": 1, "guild_invitation_expiration_days": 7, "guild_rejoin_cooldown_days": 1,
                "guild_gift_expiration_days": 3, "guild_research_tree_key": "shared",
                "help": {
                    "percent_reduction": 0.1, "extra_amount": 60,
                    "honor_reward": 10, "max_honor_reward": 15, "honor_reward_refresh_hours": 24
                },
                "roles": [
                    { "id": "leader", "meta": { "rank_order": 0 }, "kick": true, "promote": true, "demote": true, "invite": true,
                        "manage_applications": true, "purchase_bonus": true, "disband": true, "change_name_tag": true, "change_message": true },
                    { "id": "general", "meta": { "rank_order": 1 }, "kick": true, "promote": true, "change_message": true },
                    { "id": "officer", "meta": { "rank_order": 2 }, "kick": true },
                    { "id": "recruit", "meta": { "rank_order": 3 } }
                ]
            }
            """))));
        return new Rules(tables);
    }
}

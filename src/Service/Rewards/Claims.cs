namespace Kelvarn.Service.Rewards;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>
/// Rewards on their way to players. Whatever somebody wins is owed to him until he takes it, and then it is his, once:
/// <code>
/// Claims.Owe(turn.Player, Claims.GuildGift, gift.Key, gift.Reward);   // when he has won it
/// claims.Take(turn, Claims.GuildGift, order.GiftKey);                 // when he asks for it
/// </code>
/// </summary>
public sealed class Claims(IEnumerable<IGift> gifts) : IPart
{
    public const string Tutorial = "tutorial";
    public const string GuildGift = "guild_gift";
    public const string BattleStars = "battle_stars";

    /// <summary>Crates that are opened by their own names.</summary>
    public const string HeldCrate = "crate";

    readonly Dictionary<string, IGift> gifts = gifts.ToDictionary(gift => gift.Type);

    /// <param name="kind">What he has won it for.</param>
    /// <param name="reward">The key of a crate, or of a recipe whose output he gets.</param>
    public static void Owe(Player player, string kind, string key, string reward, int count = 1)
    {
        var owed = player.Get<OwedClaims>().All;
        var name = $"{kind}/{key}";
        player.Set(new OwedClaims(owed.With(name, new OwedClaim(reward, (owed.GetValueOrDefault(name)?.Count ?? 0) + count))));
    }

    /// <summary>Gives him what he is owed, and tells what that was.</summary>
    public Answer<Crate> Take(Turn turn, string kind, string key, int count = 1)
    {
        var name = $"{kind}/{key}";
        var owed = turn.Player.Get<OwedClaims>().All;
        if (count < 1 || owed.GetValueOrDefault(name) is not { } claim || claim.Count < count)
            return new Refused("nothing_to_claim");
        turn.Player.Set(new OwedClaims(
            claim.Count == count ? owed.Without(name) : owed.With(name, claim with { Count = claim.Count - count })));
        var crate = Fill(turn.Tables, claim.Reward, count);
        Give(turn, crate);
        return crate;
    }

    /// <summary>Makes everything in a crate the player's.</summary>
    public void Give(Turn turn, Crate crate)
    {
        foreach (var reward in List(crate))
        {
            if (gifts.TryGetValue(reward.Type, out var gift))
                gift.Give(turn, reward);
            else
                Log.Error($"[Claims] nobody can give a {reward.Type}");
        }
    }

    /// <summary>All that is in a crate and in those inside it.</summary>
    public static IEnumerable<Reward> List(Crate crate) => (crate.Rewards ?? []).Concat((crate.Nodes ?? [])
        .Where(node => node.Type != "crate")
        .Select(node => new Reward(node.Id, node.Count, node.Type)));

    /// <summary>A crate with what comes out of it, or what a recipe gives; crates inside are opened too.</summary>
    /// <param name="multiplier">How many times.</param>
    public static Crate Fill(Tables tables, string key, long multiplier = 1)
    {
        List<CrateNode> nodes = [];
        Add(key, "root", multiplier, [key]);
        return nodes.Exists(node => node.Type == "crate")
            ? new Crate(Key: key, NodeId: "root", Nodes: nodes)
            : new Crate(key, [.. nodes.Select(node => new Reward(node.Id, node.Count, node.Type))]);

        void Add(string source, string parent, long times, IReadOnlyList<string> around)
        {
            foreach (var part in Draw(source, times))
            {
                if (!part.IsCrate)
                {
                    nodes.Add(new CrateNode(part.Type, parent, part.Id, part.Count));
                    continue;
                }
                // A crate that holds itself would never be empty.
                if (around.Contains(part.Id))
                    continue;
                var id = $"{parent}/{nodes.Count}";
                nodes.Add(new CrateNode("crate", parent, part.Id, NodeId: id, IsOpened: new MsgPackValue(true)));
                Add(part.Id, id, part.Count, [.. around, part.Id]);
            }
        }

        // Where there are odds, players have been told them.
        IEnumerable<RecipeComponent> Draw(string source, long times) => tables.BundleDropRates.Find(source) is { } odds
            ? odds.Draw(times, Random.Shared)
            : tables.GetContents(source).Select(part => part with { Count = part.Count * times });
    }
}

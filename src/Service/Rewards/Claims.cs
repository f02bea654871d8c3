namespace Kelvarn.Service.Rewards;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>
/// Rewards that players win. What one of them holds is the output of a recipe or what comes out of a crate:
/// <code>
/// return claims.Give(turn, mission.Reward);   // The player sees what he got.
/// </code>
/// </summary>
public sealed class Claims(IEnumerable<IGift> gifts) : IPart
{
    /// <summary>What comes out of crates that have odds. A measurement sets one that throws the same each time.</summary>
    public static Random Chance { get; set; } = Random.Shared;

    readonly Dictionary<string, IGift> gifts = gifts.ToDictionary(gift => gift.Type);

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

    /// <summary>Fills a crate and makes everything in it the player's.</summary>
    /// <inheritdoc cref="Fill"/>
    public Crate Give(Turn turn, string key, long multiplier = 1)
    {
        var crate = Fill(turn.Tables, key, multiplier);
        Give(turn, crate);
        return crate;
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
            ? odds.Draw(times, Chance)
            : tables.GetContents(source).Select(part => part with { Count = part.Count * times });
    }
}

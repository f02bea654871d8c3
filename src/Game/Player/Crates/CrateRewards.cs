namespace Kelvarn.Crates.Serialization;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;

/// <summary>A crate with what the player got out of it: rewards, and further crates.</summary>
public sealed class CrateRewards
{
    const string DefaultRootName = "root";

    /// <summary>What kind of crate it is.</summary>
    public string CrateId { get; private init; } = "";

    public string InstanceId { get; private init; } = "";

    /// <summary>The objective that it is the reward for.</summary>
    public string ObjectiveKey { get; private init; } = "";

    public bool Opened { get; private init; }

    public List<CrateRewardItem> RewardItems { get; } = [];

    public List<CrateRewards> Crates { get; } = [];

    public static CrateRewards Decode(Crate? crate)
    {
        if (crate is { Name: { } name })
        {
            var plain = new CrateRewards
            {
                CrateId = name,
                InstanceId = DefaultRootName,
                ObjectiveKey = crate.ObjectiveKey ?? "",
                Opened = true,
            };
            plain.RewardItems.AddRange((crate.Rewards ?? []).Select(CrateRewardItem.Decode));
            return plain;
        }
        if (crate is not { Key: { } key })
            return new CrateRewards();
        var root = new CrateRewards
        {
            CrateId = key,
            InstanceId = crate.NodeId ?? "",
            ObjectiveKey = crate.ObjectiveKey ?? "",
            Opened = true,
        };
        root.Fill((crate.Nodes ?? []).GroupBy(node => node.ParentId).ToDictionary(group => group.Key, group => group.ToList()));
        return root;
    }

    /// <summary>One crate with all of these in it that hold something.</summary>
    public static CrateRewards DecodeCrates(IEnumerable<Crate> crates) => UnifyCrates(crates.Select(Decode));

    /// <inheritdoc cref="DecodeCrates"/>
    public static CrateRewards UnifyCrates(IEnumerable<CrateRewards?> crates)
    {
        var root = new CrateRewards { CrateId = "unified_crate", InstanceId = DefaultRootName, Opened = true };
        root.Crates.AddRange(crates.OfType<CrateRewards>().Where(crate => crate.Crates.Count > 0 || crate.RewardItems.Count > 0));
        return root;
    }

    /// <summary>What comes out of a recipe, so that it can be shown as a reward. Crates that come out are left out.</summary>
    public static CrateRewards RecipeAsCrate(string recipeId, long multiplier)
    {
        var output = DefinitionSystem.Instance.GetRecipeDefinition(recipeId)?.Output ?? [];
        return Open(
            recipeId, output.Where(component => !component.IsCrate).Select(component => CrateRewardItem.Decode(component, multiplier)));
    }

    /// <summary>A crate that the player has opened, with these things in it.</summary>
    public static CrateRewards Open(string crateId, IEnumerable<CrateRewardItem> contents)
    {
        var crate = new CrateRewards { CrateId = crateId, InstanceId = DefaultRootName, Opened = true };
        crate.RewardItems.AddRange(contents);
        return crate;
    }

    /// <summary>Hands out each parent's nodes once, so that crates which lie in each other come to an end.</summary>
    void Fill(Dictionary<string, List<CrateNode>> nodesByParent)
    {
        if (!nodesByParent.Remove(InstanceId, out var nodes))
            return;
        foreach (var node in nodes)
        {
            if (node.Type == "crate")
            {
                Crates.Add(new CrateRewards
                {
                    CrateId = node.Id,
                    InstanceId = node.NodeId ?? "",
                    Opened = node.IsOpened is not null,
                });
            }
            else
            {
                RewardItems.Add(new CrateRewardItem(node.Id, node.Count, node.Type));
            }
        }
        Crates.ForEach(crate => crate.Fill(nodesByParent));
    }
}

/// <summary>Something that the player got.</summary>
/// <param name="RewardItem">Which item, part, hero, gift or troop.</param>
public sealed record CrateRewardItem(string RewardItem, long Quantity, string RewardType)
{
    public const string InventoryType = "item";
    public const string HeroPartType = "hero_part";
    public const string HeroType = "hero";
    public const string GuildGift = "guild_gift";
    public const string TroopType = "troop_contract";

    public static CrateRewardItem Decode(Reward reward) => new(reward.Id, reward.Count, reward.Type);

    public static CrateRewardItem Decode(RecipeComponent component, long multiplier) =>
        new(component.Id, component.Count * multiplier, component.Type);
}

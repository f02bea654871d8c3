/*
 * Checks how a crate that is sent as a flat list of nodes becomes a tree of rewards, and how the
 * spoils of a battle are added up. Item and Nested build the nodes, and Show writes a decoded
 * crate as text, its items before its inner crates, so that one string compares the whole tree.
 */
namespace Kelvarn.Tests;

using Kelvarn.Crates.Serialization;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Systems;

public class CrateTests
{
    static CrateNode Item(string parent, string id) => new("item", parent, id, Count: 2);

    static CrateNode Nested(string parent, string node) => new("crate", parent, "box", NodeId: node);

    static string Show(CrateRewards crate)
    {
        var content = crate.RewardItems.Select(item => item.RewardItem).Concat(crate.Crates.Select(Show));
        return $"{crate.InstanceId}({string.Join(' ', content)})";
    }

    /// <summary>
    /// The nodes come unsorted, and b and c name each other as parent. The walk goes a, b, c and
    /// ends at b's second turn, which stays empty. Gold hangs from a parent that is not in the tree
    /// and so is missing.
    /// </summary>
    [Fact]
    public void Crates_hold_what_names_them_as_its_parent_and_end_when_they_lie_in_each_other()
    {
        CrateNode[] nodes =
        [
            Item("b", "steel"), Nested("a", "b"), Item("a", "oil"), Item("b", "silver"), Nested("b", "c"), Nested("c", "b"),
            Item("nowhere", "gold"),
        ];
        var sent = Document.ToBytes(new Crate(Key: "chest", NodeId: "a", Nodes: nodes));

        Assert.Equal("a(oil b(steel silver c(b())))", Show(CrateRewards.Decode(Document.Read<Crate>(sent))));
    }

    [Fact]
    public void What_was_taken_from_a_base_is_counted_once()
    {
        // The 300 oil of the loot is in the crate already: 50 + 300 makes 350, not 650.
        var crate = new Crate("spoils", [new Reward("oil", 50, "item"), new Reward("medals", 20, "item"), new Reward("oil", 300, "item"), new Reward("steel", 40, "item")]);
        var won = BattleEndResult.Decode(new EndedBattle(crate, new Loot(Oil: 300, Steel: 40)));
        Assert.Equal([("oil", 350), ("medals", 20), ("steel", 40)], won.Stack().Select(item => (item.RewardItem, item.Quantity)));
    }
}

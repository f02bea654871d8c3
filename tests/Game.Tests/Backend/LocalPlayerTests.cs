/*
 * Feeds a LocalPlayer with messages as the service would send them and checks both its state and
 * what its listeners are told. Two listeners, one for the player and one for his groups, write
 * into the same list, so the order between them is tested too. Hear empties that list, runs one
 * step and returns what was added.
 */
namespace Kelvarn.Tests;

using MessagePack;
using Quorvel;
using Quorvel.App;

public class LocalPlayerTests : GameFixture
{
    readonly LocalPlayer player;
    readonly List<string> heard = [];

    public LocalPlayerTests()
    {
        // The player has key 7. Messages about another key are told apart by it.
        player = new LocalPlayer(new InfoPlayer(7, "1", "NOT SET", 0), Map(("a", 1), ("b", 2)), null, ["wolves"], null);
        player.Register(new Ear(heard));
        player.RegisterPlayerGroup(new GroupEar(heard));
    }

    sealed class Ear(List<string> heard) : IPlayerDelegate
    {
        public void OnPlayerUpdated() => heard.Add("updated");

        public void OnPlayerUpdatedRaw(Dictionary<string, object> properties) =>
            heard.Add(string.Join(' ', properties.Keys.Order()));

        public void OnPlayerReset() => heard.Add("reset");

        public void OnPlayerDispatch(string type, object? data) => heard.Add($"{type} {data}");

        public void OnGroupUpdated(string name) => heard.Add($"{name} updated");

        public void OnGroupDispatch(string name, string type, object? data) => heard.Add($"{name}: {type} {data}");
    }

    sealed class GroupEar(List<string> heard) : IPlayerGroupDelegate
    {
        public void OnPlayerJoinedGroup(string name) => heard.Add($"joined {name}");

        public void OnPlayerLeftGroup(string name) => heard.Add($"left {name}");
    }

    static byte[] Map(params (string Key, object? Value)[] entries) =>
        MessagePackSerializer.Serialize(entries.ToDictionary(entry => entry.Key, entry => entry.Value));

    string[] Hear(Action happens)
    {
        heard.Clear();
        happens();
        // A copy is returned, because the next call empties the list.
        return [.. heard];
    }

    [Fact]
    public void What_the_service_says_about_the_player_is_taken_over_and_told()
    {
        using var log = Log.Capture();
        var stranger = new InfoPlayer(8, "1", "Ann", 0);
        var map = new Dictionary<string, object> { ["x"] = 5 };
        // The raw call gets all properties that now hold, not just the changed ones: "a" is listed
        // though it wasn't sent, and "b" is gone.
        Assert.Equal(["a c", "updated"], Hear(() => player.OnPlayerUpdate(null, Map(("b", null), ("c", map)), null, null, null)));
        // A path that leads through something other than a map gives null.
        Assert.Equal((5, null, null), (player.Property("c", "x"), player.Property("a", "x"), player.Property("c", "x", "y")));
        // The value is converted to the type of the default, so 1 becomes 1L or true. The default
        // comes back when the property is missing or, like the map "c", can't be converted.
        Assert.Equal((1L, true, 3f), (player.Property("a", 0L), player.Property("a", false), player.Property("none", 3f)));
        Assert.Equal(2, player.Property("c", 2));

        // An update for key 8 is dropped whole, its properties included.
        Assert.Empty(Hear(() => player.OnPlayerUpdate(stranger, Map(("d", 1)), null, null, null)));
        Assert.Empty(Hear(() => player.OnPlayerUpdate(null, null, null, null, null)));
        // Without properties the raw call is left out.
        Assert.Equal(["updated"], Hear(() => player.OnPlayerUpdate(new InfoPlayer(7, "1", "Zoë", 3), null, null, null, null)));
        Assert.Equal(("Zoë", true, 3), (player.Name, player.IsNameSet, player.Rank));
        // The byte 4 is the number 4 in MessagePack.
        Assert.Equal(["hello 4"], Hear(() => player.OnPlayerDispatch("hello", [4])));
        // A reset replaces the properties instead of adding to them, and without a list of groups
        // none remain.
        Assert.Equal(["z", "reset"], Hear(() => player.OnPlayerReset(null, Map(("z", 1)), null, null, null)));
        Assert.Empty(player.Groups);
    }

    [Fact]
    public void Only_his_own_comings_and_goings_change_his_groups()
    {
        Assert.Equal(["joined bears", "updated"], Hear(() => player.OnPlayerGroupJoined("bears", 7, "")));
        // Joining twice or leaving twice tells nobody anything.
        Assert.Empty(Hear(() => player.OnPlayerGroupJoined("bears", 7, "")));
        // When somebody else leaves, the group counts as updated, but the player stays in it.
        Assert.Equal(["bears updated"], Hear(() => player.OnPlayerGroupLeft("bears", 8, "")));
        Assert.Equal(["left wolves", "updated"], Hear(() => player.OnPlayerGroupLeft("wolves", 7, "")));
        Assert.Empty(Hear(() => player.OnPlayerGroupLeft("wolves", 7, "")));
        Assert.Equal(["bears"], player.Groups);
        // 0xC3 is true in MessagePack.
        Assert.Equal(["bears: war True"], Hear(() => player.OnGroupDispatch("bears", "war", [0xC3])));
    }
}

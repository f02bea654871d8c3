/*
 * Checks the chat system's word filter, message routing, unread counts and sending. The test class
 * is also the driver: its interface methods write what the system asks of them into heard, and the
 * event subscriber writes there too, so one list shows which calls came and in what order. The
 * driver must be set before a test runs, because the bad words, the joined flag and the count come
 * from it.
 */
namespace Kelvarn.Tests;

using Quorvel;
using XKCore;

public sealed class ChatTests : GameFixture, IChatSystemDriver
{
    readonly ChatSystem system;
    readonly List<string> heard = [];
    bool isJoined;

    public ChatTests()
    {
        system = Stage.Instantiate(() => new ChatSystem());
        system.InitSystem();
        system.SetDriver(this);
    }

    /// <summary>
    /// The driver's words include an empty one, which must cover nothing, and ab and bc, which
    /// overlap in abc. Covering ab first would break up bc and leave the c in sight, so all three
    /// letters are covered only if both words are looked for in the unchanged text.
    /// </summary>
    [Theory]
    [InlineData("Hello XyZ world", "Hello *** world")]
    [InlineData("abc", "***")]
    [InlineData("xyzxyz ab", "****** **")]
    [InlineData("", "")]
    public void Bad_words_are_covered(string text, string shown) => Assert.Equal(shown, ChatSystem.FilterBadWords(text, '*'));

    [Fact]
    public void Lines_of_rooms_and_channels_are_kept_and_told()
    {
        system.NewMessageEvent.Subscribe(this, line => heard.Add($"{line.ChatName}: {line.Message.Text}"));
        system.OnChatRoomMessage("hall", Line("hello"));
        system.OnChatChannelMessage("wolves", Line("attack"));
        // A private line is neither kept nor told, so psst is missing from the expected list.
        system.OnChatPrivateMessage(Line("psst"));
        Assert.Equal(["keep hello", "hall: hello", "keep attack", "wolves: attack"], heard);
    }

    [Fact]
    public void Only_who_takes_part_has_anything_to_read_and_nobody_says_nothing()
    {
        // The driver would answer 3 here as well; the system gives 0 until the chat is joined.
        Assert.Equal(0, system.GetPipNotifications("hall"));
        isJoined = true;
        Assert.Equal(3, system.GetPipNotifications("hall"));
        system.SendChatMessage("hall", "   ");
        system.SendChatMessage("hall", "hi");
        Assert.Equal(["say hi"], heard);
    }

    void IChatSystemDriver.SendChatMessage(string chatName, string messageToSend) => heard.Add($"say {messageToSend}");

    IReadOnlyList<string> IChatSystemDriver.GetBadWords() => ["xyz", "", "ab", "bc"];

    void IChatSystemDriver.AddMessage(string chatName, ChatMsg msg) => heard.Add($"keep {msg.Text}");

    bool IChatSystemDriver.IsChatJoined(string chatName) => isJoined;

    IReadOnlyList<T>? IChatSystemDriver.GetMessages<T>(string chatName) => null;

    void IChatSystemDriver.JoinChat(string chatName, Event<ChatSystem> onMessagesReceivedEvent) { }

    void IChatSystemDriver.LeaveChat(string chatName) { }

    void IChatSystemDriver.LeaveRoomsOnUnregister() { }

    void IChatSystemDriver.LeaveChannelsOnUnregister() { }

    void IChatSystemDriver.ResetPipNotifications(string chatName) { }

    int IChatSystemDriver.GetPipNotifications(string chatName) => 3;

    static ChatMsg Line(string text) => new() { Player = new ChatPlayer("Ann", 7), Text = text };
}

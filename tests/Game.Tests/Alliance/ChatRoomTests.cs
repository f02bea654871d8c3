namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Scripts;
using Kelvarn.Systems;
using Kelvarn.UI;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.DependencyInjection.Extensions;
using Quorvel;
using Quorvel.App;
using Quorvel.Protocol;

/// <summary>The player lives in an area and talks with those around him.</summary>
public sealed class ChatRoomTests : HomeGame
{
    readonly ChatSystem chat;

    public ChatRoomTests()
    {
        Stage.Instantiate(() => new AssetSystem());
        Stage.Instantiate(() => new EmojiSystem { EmojiData = new EmojiData("😀\tFFB02E M0 0h32v32z") });
        chat = Stage.Instantiate(() => new ChatSystem());
        Frames(1);
        var hasHistory = false;
        chat.HistoryEvent.Subscribe(this, _ => hasHistory = true);
        chat.Register();
        Until(() => hasHistory);
    }

    protected override void AddParts(IServiceCollection parts) => parts
        .AddSingleton<IBeginning, Neighbourhood>()
        // The neighbours would talk as soon as they have all moved in, and how long that takes is up to the machine.
        .RemoveAll<IHappening>();

    ChatRoom Room => chat.MainChatRoom!;

    void Hear(string said, ulong time = 1_900_000_000) => Manager.LocalChat.OnChatMessage(ChatSource.Room, Room.RoomName, new ChatMsg
    {
        Player = new ChatPlayer("Ann", 99), Text = $"/commanderKey Hero-Anvil /message {said}", Time = time,
    });

    ChatRoomController Open()
    {
        var page = new ChatRoomController();
        Stage.Instantiate(() => new Canvas { Children = [page] });
        page.Load(new ChatRoomPayload(Room, new ChatFullscreenController()));
        Frames(3);
        return page;
    }

    sealed class Neighbourhood : IBeginning
    {
        public void Begin(Turn turn) =>
            turn.Player.Set(new Places(new Dictionary<string, Kelvarn.Player.BaseSite> { ["1"] = new("Northmark", "home", X: 5, Y: 5) }));
    }

    [Fact]
    public void What_the_player_says_comes_back_from_the_service_and_stays_there()
    {
        chat.SendRoomMessage(Room.RoomName, " ");
        chat.SendRoomMessage(Room.RoomName, "/" + new string('a', 198) + "😀 and more");
        Until(() => Room.GetMessages().Count > 0);
        var line = Assert.Single(Room.GetMessages());
        Assert.Equal((new string('a', 198), true, 0), (line.UserMessage, line.IsMe, Room.UnreadCount));

        chat.UnRegister();
        Assert.Empty(chat.Rooms);
        chat.Register();
        Until(() => Room?.GetMessages().Count > 0);
        Assert.Equal(line.UserMessage, Assert.Single(Room.GetMessages()).UserMessage);
    }

    [Fact]
    public void An_open_conversation_goes_on_after_a_lost_connection()
    {
        Open();
        var hasHistory = false;
        chat.HistoryEvent.Subscribe(this, _ => hasHistory = true);
        chat.UnRegister();
        chat.Register();
        Until(() => hasHistory);
        Hear("back again");
        Assert.Equal((1, 0), (Room.GetMessages().Count, chat.TotalPipNotifications));
    }

    [Fact]
    public void A_room_keeps_its_newest_lines_and_counts_those_that_nobody_has_read()
    {
        for (var i = 0; i < 103; i++)
            Hear($"{i}");
        Assert.Equal((100, "3", 103, 103), (Room.GetMessages().Count, Room.GetMessages().First().UserMessage, Room.UnreadCount, chat.TotalPipNotifications));
        Open();
        Assert.Equal(0, chat.TotalPipNotifications);
    }

    [Fact]
    public void New_lines_of_others_wait_below_and_the_players_own_is_shown()
    {
        for (var i = 0; i < 30; i++)
            Hear($"line {i}");
        var page = Open();
        var list = page.Object.FindAll<InfinityVerticalScrollRect>().Single();
        var button = page.Object.FindAll<ActionButton>(inactiveToo: true).Single(each => each.Name == "NewMessages");
        Assert.False(button.Active);
        Hear("news");
        Frames(3);
        Assert.Equal((true, 1), (button.Active, chat.TotalPipNotifications));
        Assert.True(list.Share.Y < 0.999f);
        button.Click();
        Frames(3);
        Assert.Equal((false, 0), (button.Active, chat.TotalPipNotifications));

        chat.SendRoomMessage(Room.RoomName, "mine");
        Until(() => Room.GetMessages().Last().IsMe);
        Frames(3);
        Assert.True(list.Share.Y >= 0.999f);
        Assert.False(button.Active);
    }

    [Fact]
    public void Days_stand_before_the_first_line_and_after_long_pauses()
    {
        const int hour = 3600;
        foreach (var hours in new[] { 0, 1, 24, 47 })
            Hear($"{hours}", 1_900_000_000 + (ulong)(hours * hour));
        var page = Open();
        var rows = page.Object.FindAll<InfinityVerticalScrollRect>().Single().Cells
            .Select(cell => cell.Object.Find<TimestampMessageController>() is null ? "line" : "day");
        Assert.Equal("day line line line day line", string.Join(' ', rows));
    }

    [Fact]
    public void A_full_room_scrolls_without_allocating()
    {
        for (var i = 0; i < 100; i++)
        {
            Hear((i % 5) switch
            {
                0 => $"a long line with a face 😀 that needs more than one row on the screen, number {i}",
                1 => $"we meet at X:{i} Y:7",
                _ => $"line {i}",
            });
        }
        var list = Open().Object.FindAll<InfinityVerticalScrollRect>().Single();
        Scroll();
        Scroll();
        Assert.NotEmpty(list.Cells);
        // Timers tick on and messages of the service fall into some rounds. Rows that allocate would cost far more, and in each.
        Assert.InRange(Allocations.Of(Scroll), 0, 1000);

        void Scroll()
        {
            for (var way = 100; way >= -100; way--)
            {
                list.Share = new(0, Math.Abs(way) / 100f);
                Frames(1, 0.02);
            }
        }
    }
}

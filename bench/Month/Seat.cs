namespace Kelvarn.Bench;

using System.Net.WebSockets;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Service;
using Kelvarn.Service.Accounts;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Sessions;
using Kelvarn.Wire;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

/// <summary>
/// A player at the real service, which runs in this process. He drives its clock, asks without a socket and may look into everything.
/// </summary>
sealed class Seat : IAsyncDisposable
{
    readonly string folder;
    readonly DrivenClock clock;
    readonly ServiceHost host;
    readonly World world;
    readonly Roster players;
    readonly Rules rules;
    Session? session;

    Seat(string folder, DrivenClock clock, ServiceHost host, Rules rules)
    {
        (this.folder, this.clock, this.host, this.rules) = (folder, clock, host, rules);
        (world, players) = (Part<World>(), Part<Roster>());
        Key = world.Do(() => Part<AccountBook>().Found(new Claim("visitor", null, Password.Of("", new PasswordCost(1))))!.Value).Result;
    }

    public Tables Tables => rules.Tables;

    public DateTimeOffset Now => clock.GetUtcNow();

    public long Milliseconds => Now.ToUnixTimeMilliseconds();

    public long Key { get; }

    /// <summary>What the player has studied and earned, as totals.</summary>
    public IReadOnlyDictionary<string, float> Bonuses => See(turn => turn.GetBonuses());

    public static async Task<Seat> Open(DateTimeOffset start)
    {
        var folder = Directory.CreateTempSubdirectory("month").FullName;
        var clock = new DrivenClock(start);
        var rules = Rules.Load(folder);
        return new Seat(folder, clock, await ServiceHost.Start(folder, clock, Task.FromResult(rules)), rules);
    }

    public void Come() => world.Do(() =>
    {
        // Nobody is at the other end, so what the service says goes nowhere.
        session = new Session(world, new FrameSocket(new ClientWebSocket(), 0));
        var secret = $"{Milliseconds}";
        Part<Tickets>().Add(secret, Key, TimeSpan.FromMinutes(1));
        Part<LogInRequests>().LogIn(session, new ReqPlayerLogin(World.GameKey, Key, secret));
        Part<AreaRequests>().Enter(session, new ReqAreaEnter(Part<Land>().Areas[0].Name, 0));
    }).Wait();

    public void Go() => world.Do(() => session!.Ended.Raise(session)).Wait();

    public void Wait(double seconds) => WaitUntil(Now.AddSeconds(seconds));

    public void WaitUntil(DateTimeOffset moment)
    {
        clock.Set(moment);
        // What is due by then happens now, and not when the service gets round to it.
        See(_ => true);
    }

    public T Part<T>() where T : notnull => host.Parts.GetRequiredService<T>();

    public T See<T>(Func<Turn, T> look) => world.Do(() => look(new Turn(players.Get(Key), Tables, Milliseconds))).Result;

    public T Get<T>() where T : IDocument<T> => See(turn => turn.Player.Get<T>());

    public long Count(string item) => See(turn => turn.Player.Inventory.Count(item));

    public int Done(string deed) => See(turn => turn.Player.GetCount(deed));

    /// <summary>How much of a good he can have.</summary>
    public long RoomFor(string item) => See(turn => turn.Player.Inventory.Room(item) + turn.Player.Inventory.Count(item));

    /// <param name="book">Gets each item that it brought or took, with how much.</param>
    /// <returns>Why not; nothing when it was done.</returns>
    public string? Run<TReply>(IScript<TReply> script, out TReply? reply, Action<string, long>? book = null)
    {
        var data = (MsgPackMap)Document.ReadValue(Ask<ScriptRequests, RspPlayerRequest>((scripts, asking) =>
        {
            var before = book is null ? [] : Stock();
            var answer = scripts.Run(asking, new ReqPlayerRequest(script.ScriptName, Document.ToBytes(script)));
            foreach (var ((item, count), had) in (book is null ? [] : Stock()).Zip(before.Values).Where(item => item.First.Value != item.Second))
                book!(item, count - had);
            return answer;
        }).Data!)!;
        data.Find("response", out var response);
        var isDone = data.GetValue("result") is true;
        reply = isDone ? script.ReadReply(response) : default;
        return isDone ? null : $"{data.GetValue("response")}";

        Dictionary<string, long> Stock() => Tables.InventoryItems.Keys.ToDictionary(item => item, players.Get(Key).Inventory.Count);
    }

    /// <summary>Asks the part of the service that answers requests of this kind.</summary>
    public TReply Ask<TRequests, TReply>(Func<TRequests, Session, TReply> request) where TRequests : IRequests =>
        world.Do(() => request(Part<TRequests>(), session!)).Result;

    /// <summary>Whether an army would win two of three battles.</summary>
    public bool Wins(IReadOnlyDictionary<string, BattleArenaSlot> army, Target target)
    {
        var (own, wins, losses) = (Bonuses, 0, 0);
        while (wins < 2 && losses < 2)
        {
            if (Umpire.Decide(new ArmyRules(Tables), $"try {wins} {losses} {Milliseconds}", army, own, target).Wins)
                wins++;
            else
                losses++;
        }
        return wins == 2;
    }

    public async ValueTask DisposeAsync()
    {
        await host.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }
}

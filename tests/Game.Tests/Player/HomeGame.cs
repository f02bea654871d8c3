namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Service;
using Kelvarn.Service.Accounts;
using Kelvarn.Systems;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;
using Quorvel.App;
using Quorvel.Extension;
using MessagePackSerializer = global::MessagePack.MessagePackSerializer;

/// <summary>A player who has come home: logged in, his tables loaded, everything about him read.</summary>
public class HomeGame : ServedGame, IPackageStore
{
    public HomeGame()
    {
        Game.Set<IPackageStore>(this);
        Game.Set(new SecureStorage(Folder));
        Game.Set(new Preferences(Path.Combine(Folder, "preferences.json")));
        Game.Set(new Quorvel.App.Assets(Folder));
        (Manager.ServerIP, Manager.GameID, Manager.StageID, Manager.AutoReconnect) = ("127.0.0.1", "Kelvarn", "live", false);
        Serve();
        Stage.Instantiate(() => new DefinitionSystem());
        Player = Stage.Instantiate(() => new PlayerSystem());
        Requests = Stage.Instantiate(() => new RequestSystem());
        Assert.Equal(Error.NONE, Await<Error>(done => Manager.Start(error => done(error))));
        Assert.Equal(Error.NONE, Await<Error>(done => DefinitionSystem.Instance.LoadGameConfig(error => done(error))));
        Await<bool>(done => DefinitionSystem.Instance.LoadDefinitions((_, step, steps, _) =>
        {
            if (step == steps)
                done(true);
        }));
        Assert.Equal(Error.NONE, Await<Error>(done => Inventory.Init(error => done(error))));
        Player.Register();
        Player.ReloadLocalData();
    }

    public PlayerSystem Player { get; }

    public RequestSystem Requests { get; }

    /// <summary>Waits for an answer, and for what comes with it.</summary>
    public T Await<T>(Action<Action<T>> ask)
    {
        List<T> answers = [];
        ask(answers.Add);
        Until(() => answers.Count > 0);
        Frames(2, seconds: 0);
        return Assert.Single(answers);
    }

    /// <summary>What a request came to: the service's words, for and against.</summary>
    public string Ask(Action<Action<string>, Action<string>> request) =>
        Await<string>(done => request(done, error => done("refused: " + error)));

    /// <summary>The service says that these properties changed.</summary>
    public void Tell(params (string Key, object? Value)[] properties) =>
        Manager.LocalPlayer!.OnPlayerUpdate(null, MessagePackSerializer.Serialize(Tuning.Map(properties)), null, null, null);

    /// <summary>The service dies without a chance to save anything, unless it is dead already, and another one takes its place.</summary>
    public void KillService()
    {
        if (Service is not null)
        {
            var (alive, dead) = (Path.Combine(Folder, "service"), Path.Combine(Folder, "dead"));
            // Nothing else is written while the world does this.
            Service.Parts.GetRequiredService<World>().Do(() =>
            {
                Directory.CreateDirectory(dead);
                foreach (var file in Directory.GetFiles(alive))
                    File.Copy(file, Path.Combine(dead, Path.GetFileName(file)));
            }).GetAwaiter().GetResult();
            StopService();
            Directory.Delete(alive, recursive: true);
            Directory.Move(dead, alive);
        }
        Serve();
    }

    /// <summary>What the service shall have besides.</summary>
    protected virtual void AddParts(IServiceCollection parts) { }

    void Serve() => StartService(parts => AddParts(parts
        .AddSingleton(new PasswordCost(1))
        .AddSingleton(new Rules(HomeTables.Load()))));

    void IPackageStore.SyncPackageManifestAndAssets(string packageName, ReqDel onLoad, ReqProgressDel? onProgress) =>
        onLoad(Error.NONE);

    Stream? IPackageStore.ReadStream(string packageName, string assetName, int platformFlag) =>
        HomeTables.Assets.FirstOrDefault(asset => asset.Asset == assetName) is { Asset: not null } found
            ? new MemoryStream(MessagePackSerializer.Serialize(found.Content))
            : new MemoryStream([0x80]);
}

namespace Kelvarn.Systems;

using Kelvarn.Backend;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Lingrel;
using Quorvel;
using Quorvel.App;

/// <summary>
/// Knows all that the player has and does. It keeps a part for each subject, reads all of them anew whenever the service says
/// that the player changed or something that takes time has ended, and then tells the screens.
/// </summary>
public sealed partial class PlayerSystem
    : SystemComponent<PlayerSystem>, IPlayerDelegate, IMailboxDelegate, ITickerHandler, IUpdated
{
    const string TagKey = "alliance";

    static readonly string[] rewardMails = ["system_reward", "feature_reward", "tutorial_mail"];

    readonly (string Name, Action Read)[] readings;
    readonly Ticker ticker;

    // Whom it last looked at, and whether he was in an alliance.
    (long? Player, bool IsInGuild) membership;

    // As his account was told last.
    string? notedName;

    public PlayerSystem()
    {
        Children = [new ClientRoutineSystem()];
        readings = ListReadings();
        ticker = new Ticker(this, this);
        PlayerChangedEvent.Subscribe(this, _ => PlayerCommander.UpdateCommanderData());
        PlayerChangedEvent.Subscribe(this, _ => NoteName());
    }

    /// <summary>Something about the player may be different: whoever shows it looks again.</summary>
    public Event<PlayerSystem> PlayerChangedEvent { get; } = new();

    public Event<PlayerSystem> AllianceChangedEvent { get; } = new();

    /// <summary>The player's alliance is no more, or he was sent away.</summary>
    public Event<PlayerSystem> GuildDisbandedEvent { get; } = new();

    /// <summary>Empty until the service has told it.</summary>
    public string PlayerName { get; set; } = "";

    /// <summary>As he reads it himself: whoever hasn't chosen a name yet is called by his rank.</summary>
    public static Phrase ShownName => Manager.LocalPlayer is { IsNameSet: true, Name: { } name }
        ? Markup.Plain(name)
        : Phrase.Key("BUILDING_REQUIREMENT_PLAYER_LABEL");

    /// <summary>What is worth telling him while he waits.</summary>
    public IReadOnlyList<HintDefinition> AvailableHints { get; private set; } = [];

    /// <summary>Reads everything for the first time, one subject a frame, and tells how far it is.</summary>
    public void FetchPlayerData(WorkerProgress onProgress)
    {
        var worker = WorkerFactory.CreateWorker(WorkerFactory.WorkerType.Routine, Object)!;
        foreach (var (name, read) in readings)
            worker.AddTask(name, read);
        worker.AddTask("UpdateTickables", UpdateTickables);
        worker.AddTask("TriggerPlayerUpdate", TriggerPlayerUpdate);
        worker.Run(onProgress);
    }

    /// <summary>Begins to follow the player and his mail.</summary>
    public void Register()
    {
        Manager.LocalPlayer?.Register(this);
        Manager.LocalMailbox?.Register(this);
    }

    public void Unregister()
    {
        Manager.LocalPlayer?.Unregister(this);
        Manager.LocalMailbox?.Unregister(this);
    }

    public void ReloadLocalData()
    {
        UpdatePlayerDataAt();
        UpdateTickables();
        TriggerPlayerUpdate();
    }

    public void OnPlayerUpdated() => ReloadLocalData();

    public void OnPlayerUpdatedRaw(Dictionary<string, object> properties) { }

    public void OnPlayerReset() { }

    public void OnPlayerDispatch(string type, object? data)
    {
        switch (type)
        {
            case "battle_attackers":
                PlayerDefense.ProcessAttacker(data);
                break;
            case "guild_exit":
                GuildDisbandedEvent.Raise(this);
                break;
        }
    }

    public void OnGroupUpdated(string name)
    {
        Try("UpdateGuildData", PlayerAlliance.UpdateGuildData);
        AllianceChangedEvent.Raise(this);
    }

    public void OnGroupDispatch(string name, string type, object? data) { }

    public void OnMailReceived(InfoMailHead head) => ReloadLocalData();

    public void OnMailRemoved(long mailKey) => ReloadLocalData();

    public void OnMailUpdated() => ReloadLocalData();

    public void OnCompleteTickable(Tickable tickable)
    {
        ReloadLocalData();
        tickable.OnCompleted?.Invoke();
    }

    public void OnPlayerScriptMessage(string type, object? data) => Log.Info($"Not Implemented type={type} data={data}");

    /// <summary>Asks the service what the player is called.</summary>
    public void UpdatePlayerName()
    {
        // What is known already stays while nobody can answer.
        if (!Manager.IsOnline)
            return;
        Manager.LocalPlayer?.Lookup<MsgPackMap>(Manager.LocalPlayer.Key, "player_profile", (profile, error) =>
        {
            if (error == Error.NONE && profile is not null
                && PlayerProfile.Read(profile).Basics.PlayerName is { Length: > 0 } name)
                PlayerName = name;
        });
    }

    /// <summary>The player has seen the missions of the day, which some screens mark.</summary>
    public void ViewDailyMissions() => PlayerChangedEvent.Raise(this);

    public void Update() => PlayerWarDepots.Update();

    /// <summary>Whoever chooses among accounts knows them by the names of their players.</summary>
    void NoteName()
    {
        if (Manager.LocalPlayer is not { IsNameSet: true, Name: { } name } || name == notedName)
            return;
        notedName = name;
        IOSiCloudPlayerAccountHandler.PlayerChanged();
    }

    void UpdateTickables()
    {
        // One that fails doesn't stop the others' time.
        List<Tickable> running = [];
        Add(PlayerHomebase.GetTickableStates);
        Add(PlayerSpecialOps.GetTickableStates);
        Add(PlayerTroopContracts.GetTickableStates);
        Add(PlayerTroops.GetTickableStates);
        Add(PlayerResearch.GetTickableStates);
        Add(PlayerGatherMobilizations.GetTickableStates);
        Add(PlayerBattleTrack.GetTickableStates);
        Add(PlayerRepairQueue.GetTickableStates);
        Add(PlayerDefense.GetTickableStates);
        Add(PlayerScout.GetTickableStates);
        Add(() => PlayerConvoys.Tickables);
        Add(PlayerVIP.GetTickableStates);
        Add(PlayerEvents.GetTickableStates);
        ticker.UpdateTicker(running);

        void Add(Func<IEnumerable<Tickable>> list) => Try("UpdateTickables", () => running.AddRange(list()));
    }

    void UpdatePlayerActiveHints() => AvailableHints =
    [
        .. DefinitionSystem.Instance.GetHintDefinitions().Values.Where(hint =>
            (hint.ActivateOnObjective.Length == 0 || PlayerObjectives.IsObjectiveClaimed(hint.ActivateOnObjective))
            && (hint.DeactivateOnObjective.Length == 0 || !PlayerObjectives.IsObjectiveClaimed(hint.DeactivateOnObjective))),
    ];

    void TriggerPlayerUpdate()
    {
        var before = membership;
        // Noted first: whatever follows may lead here again.
        membership = (Manager.LocalPlayer?.Key, PlayerAlliance.IsPlayerMemberGuild());
        if (membership != before)
        {
            Try("UpdateGuildData", PlayerAlliance.UpdateGuildData);
            // Another player hasn't joined or left anything.
            if (membership.Player == before.Player)
                Try("CheckForMail", CheckForMail);
        }
        PlayerChangedEvent.Raise(this);
    }

    /// <summary>An invitation has done its work when the player joins, and counts no more when he leaves. Rewards stay.</summary>
    static void CheckForMail()
    {
        if (Manager.LocalMailbox is not { } mailbox)
            return;
        var done = mailbox.Info.Mail.FirstOrDefault(mail =>
            mail.Title.Contains(TagKey, StringComparison.Ordinal) && !rewardMails.Contains(mail.Tags?.ElementAtOrDefault(2)));
        if (done is not null)
            mailbox.Delete(done.MailKey, null);
    }
}

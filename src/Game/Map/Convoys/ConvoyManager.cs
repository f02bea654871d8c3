namespace Kelvarn.Map;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>
/// Shows who travels over the map. What stands there names the convoys that come and go; the service is asked for those of one
/// player at a time, and only as many are drawn as the game can show without a stutter.
/// </summary>
public sealed class ConvoyManager : SystemComponent<ConvoyManager>, IUpdated
{
    /// <summary>Tiles that the player can see from the middle of his view, along each axis.</summary>
    const float Sight = 17;

    // Seconds between two looks at who is to be drawn, and between two questions to the service.
    const float VisibilityUpdateTime = 1, RequestUpdateTime = 0.1f;

    /// <summary>Milliseconds for which the end of a battle is something new.</summary>
    const long News = 3000;

    readonly Dictionary<(long Owner, string Id), ConvoyController> convoys = [];
    readonly HashSet<string> convoyVersions = [];
    readonly List<long> playersToBeRequested = [];
    readonly int convoyVisibleCount = DefinitionSystem.Instance.Tables.GameConfig.Get<int>(GameConfigKey.convoy_visible_count);
    bool activeRequest;

    public required CameraControllerLOD2 CameraController { get; init; }

    static PlayerSystem Player => PlayerSystem.Instance;

    public void Update()
    {
        var middle = CameraController.ViewportToGround();
        foreach (var convoy in convoys.Values)
            convoy.CheckLineStatus(middle, Sight * LOD2Map.Space.Size);
    }

    protected override void Started()
    {
        UpdatePlayerConvoys();
        // Those who live near come first.
        var bases = MapSystem.Instance.GetAllPVPEntities();
        var here = CameraController.GetCurrentCoordInFocus().GetValueOrDefault();
        foreach (var convoy in MapSystem.Instance.Convoys.Values.OrderBy(convoy => Coord.Distance(bases.GetValueOrDefault(convoy.PlayerId), here)))
            UpdateConvoyNodeData(convoy);
        MapSystem.Instance.MapEventHandler.Subscribe(this, change =>
        {
            foreach (var convoy in MapSystem.Instance.GetTileAt(change.Coord).Convoys.Values.SelectMany(convoys => convoys))
                UpdateConvoyNodeData(convoy);
        });
        Player.PlayerChangedEvent.Subscribe(this, _ => UpdatePlayerConvoys());
        StartRoutine(FollowAll());
        StartRoutine(RequestAll());
    }

    IEnumerator<Wait> RequestAll()
    {
        while (true)
        {
            RequestNext();
            yield return Wait.For(RequestUpdateTime);
        }
    }

    IEnumerator<Wait> FollowAll()
    {
        while (true)
        {
            // Nobody tells when strangers arrive.
            Remove(convoys.Where(convoy => !convoy.Value.IsPlayerOwnedConvoy && convoy.Value.ConvoyData.IsExpired()));
            UpdateConvoyVisibility();
            yield return Wait.For(VisibilityUpdateTime);
        }
    }

    void UpdatePlayerConvoys()
    {
        if (Manager.LocalPlayer is { } player)
            Load(player.Key, [.. Player.PlayerConvoys.Convoys.Values]);
    }

    /// <summary>Something on the map tells of a convoy, or of a change of one.</summary>
    void UpdateConvoyNodeData(ConvoyNodeData convoy)
    {
        if (convoy.IsPlayerOwnedConvoy() || !convoyVersions.Add(convoy.Id))
            return;
        convoyVersions.Remove(convoy.GetPreviousVersion());
        if (!playersToBeRequested.Contains(convoy.PlayerId))
            playersToBeRequested.Add(convoy.PlayerId);
    }

    void RequestNext()
    {
        if (activeRequest || !Manager.IsOnline || playersToBeRequested is not [var player, ..])
            return;
        playersToBeRequested.RemoveAt(0);
        activeRequest = true;
        RequestSystem.LoadPlayerConvoys(player, Player.PlayerLocation.HomeAreaId, Answer, _ =>
        {
            activeRequest = false;
            // Behind the others, who may have more luck.
            if (!playersToBeRequested.Contains(player))
                playersToBeRequested.Add(player);
        });

        void Answer(IReadOnlyList<Convoy> answer)
        {
            activeRequest = false;
            if (IsAlive)
                Load(player, [.. answer.Where(convoy => !convoy.IsExpired() || convoys.ContainsKey((player, convoy.Id)))]);
        }
    }

    /// <summary>All that a player has on his way. Whatever else was his is over.</summary>
    void Load(long owner, IReadOnlyList<Convoy> current)
    {
        var ids = current.Select(convoy => convoy.Id).ToHashSet();
        Remove(convoys.Where(convoy => convoy.Key.Owner == owner && !ids.Contains(convoy.Key.Id)));
        foreach (var convoy in current)
        {
            if (!convoys.TryGetValue((owner, convoy.Id), out var controller))
            {
                convoys.Add((owner, convoy.Id), controller = new ConvoyController(owner, this));
                // Whoever sets out for home has just fought.
                if (convoy.Type == Journey.BattleReturn && Manager.ServerNowUtc - convoy.States[0].InitialTime < News)
                    LOD2Map.Existing?.ShowBattle(convoy.Origin);
            }
            controller.Load(convoy);
        }
        UpdateConvoyVisibility();
    }

    void Remove(IEnumerable<KeyValuePair<(long, string), ConvoyController>> gone)
    {
        foreach (var (key, convoy) in gone.ToList())
        {
            convoy.DestroyLineAndVehicle();
            convoys.Remove(key);
        }
    }

    /// <summary>Those that are drawn stay so until they arrive or leave the view; free places go to the player's own first.</summary>
    void UpdateConvoyVisibility()
    {
        var count = 0;
        foreach (var convoy in convoys.Values)
        {
            convoy.Active = convoy.Active && convoy.LineIsInFrustum && convoy.IsCurrentStateVisible();
            count += convoy.Active ? 1 : 0;
        }
        foreach (var isOwn in new[] { true, false })
        {
            foreach (var convoy in convoys.Values)
            {
                if (count >= convoyVisibleCount)
                    return;
                if (convoy.Active || convoy.IsPlayerOwnedConvoy != isOwn || !convoy.LineIsInFrustum || !convoy.IsCurrentStateVisible())
                    continue;
                convoy.Active = true;
                count++;
            }
        }
    }
}

/// <summary>Taps on vehicles of the map.</summary>
public sealed class ConvoyInputHandler : Component, IInputHandler
{
    public InputState OnTap(PointerInfo info)
    {
        if (info.HitGO?.FindAbove<ConvoyVehicleController>() is not { } vehicle)
            return InputState.Unhandled;
        vehicle.OnConvoyClicked();
        return InputState.Handled;
    }
}

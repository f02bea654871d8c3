namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>A war depot: beside its name stands who heads each lane, and a red arc shows when the enemy is near.</summary>
public sealed class WarDepotTile(WarDepotEntity depot) : MapTileView(depot), IUpdated
{
    /// <summary>Metres above the ground at which it is written when the enemy comes again.</summary>
    const float WaveHeight = 4;

    bool? wasDepleted;
    WarDepotWaveAttackLine? waveAttackLine;
    MapTimer? wave;

    /// <summary>When his time has come, it takes a moment until one hears of the next wave.</summary>
    public void Update()
    {
        if (wave is { Timer: { } timer } && wave.Active != timer.GetRemainingTime() > 0)
            wave.Active = !wave.Active;
    }

    protected override void Started()
    {
        PlayerSystem.Instance.PlayerWarDepots.WarDepotChangedEvent.Subscribe(this, UpdateWarDepot);
        Show(PlayerSystem.Instance.PlayerWarDepots.TryGetWarDepot(depot.GroupId, out var known) ? known : null);
    }

    void UpdateWarDepot(string groupId)
    {
        if (groupId == depot.GroupId && PlayerSystem.Instance.PlayerWarDepots.TryGetWarDepot(groupId, out var data))
            Show(data);
    }

    void Show(WarDepotData? data)
    {
        if (Tables.WarDepots.WarDepots.Get(depot.TuningId) is not { } definition)
            return;
        var isDepleted = data is { Active: false } or { DepletedTime: > 0 } && data.DepletedTime < Manager.ServerNowUtc;
        if (wasDepleted != isDepleted)
            Build(isDepleted ? definition.TileDepletedAsset : definition.TileNormalAsset, isDepleted);
        wasDepleted = isDepleted;
        Sign(new MapLabel(Phrase.Key(definition.LocalizationKey), Palette.DarkSteel, definition.WarDepotLevel)
        {
            Front = 8,
            Dots = data is null ? [] : [.. Enumerable.Range(0, WarDepotData.WarDepotNodes).Select(lane =>
                data.TryGetOccupant(lane, 0, out var first) ? first.GetSide().ToColour() : (Colour?)null)],
        });
        if (data is null)
            return;
        ShowNextWave(data);
        var isNew = waveAttackLine is null;
        if (isNew)
            AddChildren(waveAttackLine = new WarDepotWaveAttackLine());
        waveAttackLine!.SetWarDepotData(data);
        if (isNew)
            waveAttackLine.LoadLine(depot.Area);
    }

    /// <summary>Only whoever has a squad there has to know.</summary>
    void ShowNextWave(WarDepotData data)
    {
        var (now, left) = (Manager.ServerNowUtc, data.GetWaveRemainingTime());
        if (!data.OccupantsByPlayerKey.Contains(Manager.LocalPlayer?.Key ?? 0) || left <= 0)
        {
            wave?.Object.Destroy();
            wave = null;
            return;
        }
        if (wave is null)
        {
            wave = new MapTimer("attack", Palette.Red) { Name = "NextWave", Target = Object.Position + new Vector3(0, WaveHeight, 0) };
            wave.Attach(this);
        }
        wave.Timer = State<WarDepotState>.Create("", WarDepotState.Permanent, now, now + left, 0, left);
    }
}

namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>A war depot: beside its name stands who heads each lane, and a red arc shows when the enemy is near.</summary>
public sealed class WarDepotTile(WarDepotEntity depot) : MapTileView(depot)
{
    bool? wasDepleted;
    WarDepotWaveAttackLine? waveAttackLine;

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
        var isNew = waveAttackLine is null;
        if (isNew)
            AddChildren(waveAttackLine = new WarDepotWaveAttackLine());
        waveAttackLine!.SetWarDepotData(data);
        if (isNew)
            waveAttackLine.LoadLine(depot.Area);
    }
}

namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel;

/// <summary>A dotted arc down to a depot, out of the direction from which the enemy comes, when his next wave is near.</summary>
public sealed class WarDepotWaveAttackLine : Component, IUpdated
{
    const float Height = 10;

    /// <summary>Metres from point to point: only with a single one the arc ends at the depot.</summary>
    const float segmentLength = 1;

    readonly Polyline line;
    WarDepotData? warDepotData;
    int points;
    long showTime;

    public WarDepotWaveAttackLine()
    {
        var red = Colour.Hex("E8452F");
        AddChildren(line = new Polyline { Width = 1.3f, Start = red.Fade(0.2f), End = red, WidthAlong = Dot });

        // Of four points two lie in a gap.
        float Dot(float share) => (int)MathF.Round(share * (points - 1)) % 4 < 2 ? 1 : 0;
    }

    public void SetWarDepotData(WarDepotData data) => warDepotData = data;

    public void LoadLine(Point4i area)
    {
        var tables = DefinitionSystem.Instance.Tables;
        showTime = tables.GameConfig.Get<long>(GameConfigKey.wave_attack_reminder_seconds) * 1000;
        var monument = tables.MapMonuments.All.Values.FirstOrDefault()?.MonumentLocation ?? default;
        var depot = new Vector2((int)((area.W - 1) * 0.5f + area.X), (int)((area.H - 1) * 0.5f + area.Y));
        var way = new Vector2(monument.X, monument.Y) - depot;
        if (way != Vector2.Zero)
        {
            var start = depot + Vector2.Normalize(way) * tables.GameConfig.Get<int>(GameConfigKey.wave_attack_line_length);
            var target = LOD2Map.Space.TileCoordToWorldCoord(depot);
            UpdateLineTo(LOD2Map.Space.TileCoordToWorldCoord(start), target, LOD2Map.Instance.HeightAt(target));
        }
        Update();
    }

    public void UpdateLineTo(Vector3 origin, Vector3 target, float tileElevation)
    {
        var way = target - origin;
        var length = way.Length();
        if (length == 0)
            return;
        points = (int)(length / segmentLength) + 1;
        line.Set([.. Enumerable.Range(0, points).Select(point => (origin + way / length * point * segmentLength) with
        {
            Y = tileElevation + Height - point * point * Height / (length * length),
        })]);
    }

    public void Update() => line.Active = warDepotData?.GetWaveRemainingTime() is >= 1 and var left && left < showTime;
}

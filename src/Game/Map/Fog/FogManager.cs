namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>What floats over the fog: scouts at work, and signs where a mission waits below it.</summary>
public sealed class FogManager : SystemComponent<FogManager>
{
    /// <summary>Metres above the ground at which signs stand on the clouds.</summary>
    const float Above = 14;

    readonly Dictionary<(FogScout Scout, Coord Region), ScoutFlight> flights = [];
    readonly Dictionary<Coord, MapSign> missions = [];

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>The middle of a region, on the ground.</summary>
    public static Vector3 GetFogRegionPosition(Coord region)
    {
        var (low, half) = (Player.PlayerMapRegion.RegionCoordToGameCoord(region), (Player.PlayerMapRegion.GetRegionSize() - 1) / 2f);
        return LOD2Map.Space.TileCoordToWorldCoord(new Vector2(low.X + half, low.Y + half));
    }

    /// <summary>Where something of a tile is to be seen: signs and planes are over the middle of land under clouds.</summary>
    public static Vector3 FindSight(Coord tile) => FogSwitch.IsOff || Player.PlayerMapRegion.IsGameCoordUncovered(tile)
        ? LOD2Map.Space.GameCoordToWorldCoord(tile)
        : GetFogRegionPosition(Player.PlayerMapRegion.GameCoordToRegionCoord(tile));

    /// <summary>Draws a frame around a region.</summary>
    /// <returns>Takes it away.</returns>
    public Action Choose(Coord region)
    {
        var (middle, half) = (
            GetFogRegionPosition(region) with { Y = FogBank.Highest + 0.5f },
            Player.PlayerMapRegion.GetRegionSize() * LOD2Map.Space.Size / 2f);
        var frame = new Polyline { IsClosed = true, Width = 0.9f, Start = Palette.Amber, End = Palette.Amber };
        frame.Set(
            middle + new Vector3(-half, 0, -half), middle + new Vector3(-half, 0, half),
            middle + new Vector3(half, 0, half), middle + new Vector3(half, 0, -half));
        AddChildren(frame);
        return frame.Object.Destroy;
    }

    /// <summary>Each scout in the air has his plane over his region; whoever has been heard flies away.</summary>
    public void ShowScoutRegions()
    {
        var busy = Player.PlayerScout.PlayerFogScouts.Values
            .Where(scout => scout.State.Name == FogScoutState.Scouting && scout.TargetQuad is not null)
            .Select(scout => (scout, scout.TargetQuad!.Value))
            .ToList();
        foreach (var gone in flights.Keys.Except(busy).ToList())
        {
            flights[gone].Leave();
            flights.Remove(gone);
        }
        foreach (var (scout, region) in busy)
        {
            if (flights.TryGetValue((scout, region), out var flight))
            {
                flight.ShowState();
                continue;
            }
            var (home, goal) = (LOD2Map.Space.GameCoordToWorldCoord(Player.PlayerLocation.HomeLocation), GetFogRegionPosition(region));
            var line = new ConvoyLineController { Colour = Palette.DarkBlue };
            flights.Add((scout, region), flight = new ScoutFlight(scout, home, goal) { Line = line });
            AddChildren(flight, line);
            line.UpdateLineTo(home, goal);
        }
    }

    /// <summary>Missions that the player could do now, if he knew the land there. Where a scout flies, his sign is enough.</summary>
    public void ShowCoveredCampaignRegions()
    {
        var (campaigns, regions) = (Player.PlayerCampaigns, Player.PlayerMapRegion);
        var covered = FindOpenMissions()
            .SelectMany(mission => campaigns.GetCoordsByMission(mission.CampaignMissionId))
            .Select(regions.GameCoordToRegionCoord)
            .Where(region => !regions.IsRegionCoordUncovered(region))
            .Except(flights.Keys.Select(flight => flight.Region))
            .ToHashSet();
        foreach (var region in missions.Keys.Except(covered).ToList())
        {
            missions[region].Object.Destroy();
            missions.Remove(region);
        }
        foreach (var region in covered.Where(region => !missions.ContainsKey(region)))
            missions.Add(region, Mark(region, "missions"));
    }

    /// <summary>Points the player to a region that he should scout.</summary>
    /// <param name="location">A tile of it.</param>
    public void ShowCallToActionCoveredFogGizmo(Coord location)
    {
        var region = Player.PlayerMapRegion.GameCoordToRegionCoord(location);
        if (!missions.ContainsKey(region))
            missions.Add(region, Mark(region, "scout"));
    }

    /// <summary>The missions of all campaigns that wait for the player to win them.</summary>
    public static IEnumerable<CampaignsMissionDefinition> FindOpenMissions()
    {
        var campaigns = Player.PlayerCampaigns;
        return DefinitionSystem.Instance.GetCampaignDefinitionList()
            .Where(campaign => campaigns.IsCampaignActive(campaign.CampaignId))
            .SelectMany(campaign => DefinitionSystem.Instance.GetMissionsForCampaign(campaign.CampaignId))
            .Where(mission => campaigns.GetMissionState(mission.CampaignMissionId) == "unlocked");
    }

    protected override void Started()
    {
        Player.PlayerChangedEvent.Subscribe(this, _ => ShowAll());
        ShowAll();
    }

    void ShowAll()
    {
        ShowScoutRegions();
        ShowCoveredCampaignRegions();
    }

    MapSign Mark(Coord region, string icon)
    {
        var sign = new MapSign(icon, Tone.Amber)
        {
            Name = $"Fog_{icon}",
            Target = GetFogRegionPosition(region) with { Y = Above },
            Clicked = () => ScoutPopupController.Open(Player.PlayerMapRegion.RegionCoordToGameCoord(region)),
        };
        sign.Attach(this);
        return sign;
    }
}

namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>The player's own base: the only one that stands there as a model, far larger than it is, in a ring of light.</summary>
public sealed class LOD3PlayerBaseController() : PointOfInterestControllerBase(PointOfInterestDefinition.BasePlayerType)
{
    const float ModelScale = 0.025f, Ring = 0.125f;

    readonly AssetIdUtility loadedAssets = new();

    public override void Setup()
    {
        CreatePointOfInterest(Player.PlayerLocation.HomeLocation, () => PointOfInterestInfo.Of(
            Definition!,
            PlayerSystem.ShownName,
            Player.PlayerHeroes.CommanderHero?.Thumbnail ?? "",
            Player.PlayerLocation.HomeLocation,
            "PlayerBase",
            HeroAsset.GetCommanderHeroAvatarSprite));
        Object.Position = Pins[0].Target;
        PinRoom.Current.Home = (Pins[0].Target, Ring);
        AddChildren(MakeRing(Ring, 0.04f, Palette.Blue.Fade(0.35f)), MakeRing(Ring + 0.02f, 0.009f, Colour.White.Fade(0.9f)));
        var level = DefinitionSystem.Instance.Lod1Definitions.GetTuningBuildingLevel("CommandCenter", Player.PlayerHomebase.GetCommandCenterLevel());
        loadedAssets.Add(BuildingLOD2Asset.GetBuildingObject(level?.AssetName ?? "", (_, template) =>
        {
            if (!IsAlive || template?.Make() is not ModelView home)
                return;
            home.Paint = Palette.DarkBlue;
            home.Object.LocalScale = new Vector3(ModelScale);
            AddChildren(home);
        }));
    }

    protected override void Destroyed()
    {
        loadedAssets.UnLoadAssets();
        PinRoom.Current.Home = null;
    }

    static Polyline MakeRing(float radius, float width, Colour colour)
    {
        const int sides = 40;
        var ring = new Polyline { IsClosed = true, Width = width, Start = colour, End = colour };
        ring.Set([.. Enumerable.Range(0, sides).Select(side => MathF.SinCos(side * MathF.Tau / sides))
            .Select(way => new Vector3(way.Cos, 0, way.Sin) * radius)]);
        return ring;
    }
}

/// <summary>The missions that wait for the player.</summary>
public sealed class LOD3CampaignController() : ChangingPointsController<Coord>(PointOfInterestDefinition.CampaignGenericType)
{
    /// <summary>Whoever looks for faults can see more of them.</summary>
    const string debugCampaignVisibilityKey = "CampaignVisibility";

    const int Claimed = 1, Unlocked = 2, All = 3;

    public PointOfInterestController? GetPointOfInterestByCoord(Coord coord) => Find(coord);

    protected override IEnumerable<Thing> FindThings()
    {
        var (definitions, campaigns) = (DefinitionSystem.Instance, Player.PlayerCampaigns);
        var visibility = Preferences.Current.GetInt(debugCampaignVisibilityKey);
        return from campaign in definitions.GetCampaignDefinitionList()
               where IsCampaignShown(campaign.CampaignId)
               from mission in definitions.GetMissionsForCampaign(campaign.CampaignId)
               where IsMissionShown(campaigns.GetMissionState(mission.CampaignMissionId))
               where campaigns.GetCoordsByMission(mission.CampaignMissionId).Count > 0
               // The first missions wait beside every home: only the nearest is meant.
               let place = campaigns.GetClosestCoordsByMission(mission.CampaignMissionId)
               group (campaign.Icon, Mission: mission) by place into here
               select new Thing(here.Key, here.Key, () => Tell(here.First().Mission, here.Key), here.First().Icon);

        bool IsCampaignShown(string campaign) => visibility switch
        {
            All => true,
            Unlocked => campaigns.IsCampaignClaimed(campaign) || campaigns.IsCampaignUnlocked(campaign),
            Claimed => campaigns.IsCampaignClaimed(campaign),
            _ => campaigns.IsCampaignActive(campaign),
        };

        bool IsMissionShown(string state) => visibility switch
        {
            All => true,
            Unlocked => state != "locked",
            Claimed => state is "completed" or "claimed",
            _ => state == "unlocked",
        };
    }

    PointOfInterestInfo Tell(CampaignsMissionDefinition mission, Coord place) => PointOfInterestInfo.Of(
        Definition!, Phrase.Key(mission.LocalizationKey), mission.ThumbnailSprite, place, "Campaign", PveRedOutlineAsset.GetSprite);
}

/// <summary>What everybody gives directions by.</summary>
public sealed class LOD3CapitalController() : PointOfInterestControllerBase(PointOfInterestDefinition.CapitalType)
{
    public override void Setup()
    {
        foreach (var monument in DefinitionSystem.Instance.Tables.MapMonuments.All.Values.Where(monument => IsSeen(monument.MonumentLocation)))
        {
            CreatePointOfInterest(monument.MonumentLocation, () => PointOfInterestInfo.Of(
                Definition!,
                Phrase.Key("DROPPING_SOON_HEADER"),
                monument.MonumentName,
                monument.MonumentLocation,
                "Capital",
                PointOfInterestAsset.GetPointOfInterestSprite));
        }
    }
}

public sealed class LOD3ScoutController() : ChangingPointsController<string>(PointOfInterestDefinition.ScoutType)
{
    protected override IEnumerable<Thing> FindThings()
    {
        var half = Player.PlayerMapRegion.GetRegionSize() / 2;
        foreach (var scout in Player.PlayerScout.PlayerFogScouts.Values)
        {
            if (scout.State.Name != FogScoutState.Scouting || scout.TargetQuad is not { } region)
                continue;
            var corner = Player.PlayerMapRegion.RegionCoordToGameCoord(region);
            var middle = new Coord(corner.X + half, corner.Y + half);
            yield return new Thing(scout.Key, middle, () => PointOfInterestInfo.Of(
                Definition!,
                Phrase.Key(scout.State.IsExpired() ? "QUEUE_SCOUTING_COMPLETE" : "QUEUE_SCOUTING_INPROGRESS"),
                "plane",
                middle,
                "Scout",
                PointOfInterestAsset.GetPointOfInterestSprite));
        }
    }
}

namespace Kelvarn.Missions;

using System.Globalization;
using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>The missions of a campaign along a road through its land. The last one is that of its master.</summary>
public sealed class CampaignMissionListController : Holder
{
    readonly Backdrop land = new() { Place = Place.Fill };
    readonly Image shade = new() { TakesPointer = false, Active = false };
    readonly List<Marker> markers = [];
    string campaign = "";

    public CampaignMissionListController()
    {
        (Place, Name) = (Place.Fill, "Road");
        Object.Add(new Mask());
        AddChildren(land, shade);
    }

    public void Load(CampaignsMissionDefinition chosen, Action<string, string> missionClicked)
    {
        if (campaign != chosen.CampaignId)
            Show(campaign = chosen.CampaignId);
        foreach (var marker in markers)
            marker.Load(marker.Mission == chosen, missionClicked);
        var firstLocked = markers.FindIndex(marker => marker.IsLocked);
        shade.Active = firstLocked >= 0 && firstLocked < CampaignRoute.Stops.Count;
        if (shade.Active)
            shade.Sprite = new RoadShade(firstLocked);
    }

    protected override void SizeChanged() => PlaceMarkers();

    void Show(string campaignId)
    {
        foreach (var old in markers)
            old.Object.Destroy();
        markers.Clear();
        var definitions = DefinitionSystem.Instance;
        var missions = definitions.GetMissionsForCampaign(campaignId);
        var icon = definitions.GetCampaignDefinition(campaignId)?.Icon ?? "";
        markers.AddRange(missions.Select((mission, index) => new Marker(mission, index + 1, index == missions.Count - 1 ? icon : "")));
        // The nearer ones stand before those behind them.
        AddChildren([.. Enumerable.Reverse(markers)]);
        if (definitions.GetHeaderTemplateDefinition($"{campaignId}_route") is { } route)
        {
            land.Load(
                AssetLoadMethod.Preload, (id, show) => MissionMenuBannerAsset.GetMissionMenuBannerBackgroundSprite(route.BackgroundImage, id, show));
        }
        PlaceMarkers();
    }

    /// <summary>They keep to the road however much of the picture fits in.</summary>
    void PlaceMarkers()
    {
        var room = Box.ActualSize;
        var height = Math.Max(room.Y, room.X / CampaignRoute.Proportion);
        var picture = new Vector2(height * CampaignRoute.Proportion, height);
        shade.Size = picture;
        for (var i = 0; i < markers.Count; i++)
        {
            // More missions than stops share the last stretch.
            var stop = CampaignRoute.Stops[Math.Min(i, CampaignRoute.Stops.Count - 1)];
            markers[i].Position = (stop - new Vector2(0.5f)) * picture * new Vector2(1, -1);
            // The last one bears the name of its master, which the stop before it would cover.
            if (i == markers.Count - 1)
                markers[i].Position += new Vector2(-18, 18);
        }
    }

    /// <summary>A mission on the road.</summary>
    sealed class Marker : Button
    {
        static readonly Plate disc = Round(Palette.Steel, Palette.Night, Palette.Blue, 25);
        static readonly Plate closed = Round(Palette.Steel, Palette.Night, Palette.Edge, 21);
        static readonly Plate ring = Round(Colour.Clear, Colour.Clear, Palette.Amber, 38);

        readonly Image plate = new() { TakesPointer = false };

        /// <summary>The pin stands high above its place on the road, and all of it answers.</summary>
        readonly Image touch = new() { Colour = Colour.Clear, Position = new(0, MissionPin.Tip + 2), Size = MissionPin.Solid };
        readonly Image frame = new(ring) { Size = new(76), TakesPointer = false };
        readonly Sign sign = new("lock", 22) { Colour = Palette.Quiet };
        readonly Sign check = new("check", 22) { Colour = Palette.Green, Position = new(20, -18) };
        readonly BadgeController badge;
        readonly Element label;
        readonly Label pinNumber = new("", TextKind.Title) { Size = new(72, 60), FontSize = 46, Colour = Palette.Ink, Align = Anchor.Center };
        readonly bool isLast;

        public Marker(CampaignsMissionDefinition mission, int number, string masterIcon)
        {
            (Mission, isLast, Name, Size) = (mission, masterIcon.Length > 0, mission.CampaignMissionId, new(72));
            Object.Add(new ButtonSFXController());
            badge = Object.Add(new BadgeController { Offset = new(-6, -8) });
            AddChildren(new Image { Place = Place.Fill, Colour = Colour.Clear }, touch, plate, frame);
            if (isLast)
            {
                Size = new(112);
                var master = DefinitionSystem.Instance.GetHeroDefinition(masterIcon);
                var face = new Photo { Size = new(102), Covers = new(0.5f, 0.8f), Cut = new(16) };
                AddChildren(
                    new Image(new Plate { Top = Palette.Red, Bottom = Palette.DarkRed, Cut = 18, Edge = Palette.Edge })
                    {
                        Size = new(112), TakesPointer = false,
                    },
                    face,
                    new Holder
                    {
                        Position = new(0, -62),
                        Size = new(130, 30),
                        Children =
                        [
                            new Image(new Plate { Top = Palette.Red, Bottom = Palette.DarkRed, Cut = 8 }) { Inset = 0, TakesPointer = false },
                            new Label(Phrase.Key(master?.LocalizationKey ?? ""))
                            {
                                Inset = new(6, 0), Align = Anchor.Center, InCapitals = true, Colour = Colour.White,
                            },
                        ],
                    });
                face.Load(AssetLoadMethod.Preload, (id, show) => HeroAsset.GetHeroThumbnailSprite(master?.Thumbnail ?? "", id, show));
                label = new Holder();
                sign.Position = check.Position = new(42, 42);
            }
            else
            {
                pinNumber.Value = number.ToString(CultureInfo.CurrentCulture);
                label = new Label(pinNumber.Value, TextKind.Title)
                {
                    Size = new(72, 50), Align = Anchor.Center, Colour = Colour.White, HasEdge = true,
                };
            }
            AddChildren(label, pinNumber, sign, check);
        }

        public CampaignsMissionDefinition Mission { get; }

        public bool IsLocked { get; private set; }

        static PlayerCampaigns Campaigns => PlayerSystem.Instance.PlayerCampaigns;

        public void Load(bool isChosen, Action<string, string> missionClicked)
        {
            var state = Campaigns.GetMissionState(Mission.CampaignMissionId);
            IsLocked = state == "locked";
            (plate.Sprite, plate.Size) = state switch
            {
                "locked" => ((Sprite)closed, new Vector2(42)),
                "claimed" => (disc, new(50)),
                _ => (MissionPin.Amber, MissionPin.Size),
            };
            var isNext = plate.Sprite == MissionPin.Amber;
            // Its point stands on the road.
            plate.Position = new(0, isNext ? MissionPin.Tip : 0);
            pinNumber.Position = new(0, MissionPin.Tip + MissionPin.Head);
            pinNumber.Active = touch.Active = isNext && !isLast;
            plate.Active = !isLast;
            frame.Active = isChosen && !isLast && !isNext;
            label.Active = !IsLocked && !isNext;
            sign.Active = IsLocked;
            check.Active = state == "claimed";
            badge.SetCount(state == "completed" ? 1 : 0);
            Clicked = IsLocked
                ? () => PopupSystem.Instance.ShowCustomPopup(new CampaignMissionRequirementsPopup(), Mission.CampaignMissionId)
                : () => missionClicked(Mission.CampaignId, Mission.CampaignMissionId);
        }

        static Plate Round(Colour top, Colour bottom, Colour edge, float radius) =>
            new() { Top = top, Bottom = bottom, Radius = radius, Edge = edge, EdgeWidth = 3 };
    }
}

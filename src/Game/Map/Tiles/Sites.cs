namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Missions;
using Kelvarn.PVEGenericBase;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A field; an empty one has no name any more.</summary>
public sealed class ResourceTile(ResourceInfo field) : MapTileView(field)
{
    protected override void Started()
    {
        if (Tables.ResourceTiles.Get(field.ResourceId) is not { } definition)
            return;
        Build(field.IsDepleted ? definition.DestroyedAssetName : definition.AssetName, field.IsDepleted);
        if (!field.IsDepleted)
            Sign(new MapLabel(
                Phrase.Key(definition.LocalizationKey), LabelColours.Of(TileDiplomacy.Resource), icon: Goods.SignOf(definition.Type),
                iconColour: Goods.ColourOf(definition.Type)) { Name = "Field" });
    }
}

/// <summary>A camp of the computer, whole or in ruins.</summary>
public sealed class PVEGenericBaseTile(MapPVEGenericBase camp) : MapTileView(camp)
{
    /// <summary>The player was led here, and looks at what he can do about it.</summary>
    public void HighlightBase(bool isShown = true) => Outline(isShown);

    protected override void Started()
    {
        if (Tables.PveGeneric.Get(camp.TuningId) is not { } definition)
            return;
        var isDestroyed = camp.IsBaseDestroyed();
        Build(isDestroyed ? definition.DestroyedAssetName : definition.AssetName, isDestroyed);
        if (isDestroyed)
            return;
        // News of the camp build it anew.
        if (LOD2Map.Existing?.Options?.LedTo == camp.Origin)
            HighlightBase();
        var faction = Tables.Factions.Get(definition.Faction);
        Sign(new MapLabel(
            Phrase.Key(definition.LocalizationKey), LabelColours.Of(TileDiplomacy.PVE), definition.Level,
            iconColour: Markup.ReadColour(faction?.Color ?? ""),
            emblem: faction is null ? null : (id, show) => Faction.GetSprite(faction.Icon, id, tinteable: true, show))
        {
            Name = "Camp", Front = 4.6f,
        });
    }
}

/// <summary>Where a mission of a campaign waits; one that is done is a ruin without a name.</summary>
public sealed class CampaignTile(PVECampaignEntity place) : MapTileView(place)
{
    /// <summary>Seconds.</summary>
    const float HintTime = 3;

    (string Mission, bool IsDone, bool IsOpen, bool IsGone)? shown;
    Phrase before;
    MapLabel? hint;

    protected override void Started()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Show());
        Show();
    }

    /// <summary>What one has won elsewhere may open it.</summary>
    void Show()
    {
        var campaigns = PlayerSystem.Instance.PlayerCampaigns;
        var mission = campaigns.GetActiveMission(place.MissionTuningKeys);
        if (Tables.CampaignMissions.Get(mission) is not { } definition)
            return;
        var (isDone, isOpen) = (campaigns.IsCampaignMissionDone(mission), campaigns.IsMissionUnlocked(mission));
        // The first missions wait near every home. Nobody wants their ruins everywhere.
        var isGone = place.MissionTuningKeys.Count > 1 && campaigns.IsMissionClaimed(mission);
        before = isOpen ? default : DescribeBefore(definition);
        if (shown == (definition.CampaignMissionId, isDone, isOpen, isGone))
            return;
        shown = (definition.CampaignMissionId, isDone, isOpen, isGone);
        if (isGone || isDone)
            Unsign();
        if (isGone)
        {
            Unbuild();
            return;
        }
        Build(isDone ? definition.DestroyedAssetName : definition.AssetName, isDone);
        CheckUnlockMission();
        if (isDone)
            return;
        Sign(new MapLabel(
            Phrase.Key(definition.LocalizationKey), LabelColours.Of(TileDiplomacy.PVE), icon: isOpen ? "missions" : "lock",
            iconColour: isOpen ? null : Palette.Quiet,
            emblem: isOpen && Tables.Campaigns.Get(definition.CampaignId) is { } campaign
                ? (id, show) => CampaignIconAsset.GetCampaignIconSprite(campaign.Icon, id, show)
                : null) { Front = 4.6f });
    }

    /// <summary>One that the player can fight now stands out.</summary>
    public void CheckUnlockMission()
    {
        var campaigns = PlayerSystem.Instance.PlayerCampaigns;
        Outline(campaigns.GetMissionState(campaigns.GetActiveMission(place.MissionTuningKeys)) == "unlocked");
    }

    /// <summary>Says for a moment what comes first.</summary>
    public void ShowUnlockText()
    {
        if (before.IsEmpty || hint is { IsAlive: true })
            return;
        hint = new MapLabel(before, LabelColours.Of(TileDiplomacy.PVE), icon: "lock")
        {
            Target = Object.Position, Offset = 0.07f, Width = 420, IsAnswer = true,
        };
        hint.Attach(this);
        Tweens.After(hint, HintTime, hint.Object.Destroy);
    }

    static Phrase DescribeBefore(CampaignsMissionDefinition mission) =>
        Tables.CampaignMissions.Find(mission.Prerequisite) is { } earlier
            ? Phrase.Key("CAMPAIGN_MISSION_UNLOCKED_TILE_POPUP", Phrase.Key(earlier.LocalizationKey))
        : Tables.Campaigns.Get(mission.CampaignId) is { } campaign ? CampaignRequirementsPopup.Describe(campaign)
        : default;
}

/// <summary>Something that people give directions by.</summary>
public sealed class MonumentTile(MonumentEntity monument) : MapTileView(monument)
{
    protected override void Started()
    {
        if (Tables.Monuments.Get(monument.TuningId) is not { } definition)
            return;
        Build(definition.AssetName);
        Sign(new MapLabel(Phrase.Key(definition.LocalizationKey), LabelColours.Of(TileDiplomacy.PVE), icon: "star") { Front = 8 });
    }
}

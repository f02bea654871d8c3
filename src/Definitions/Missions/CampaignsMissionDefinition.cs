/*
 * Describes campaign missions, the moments at which somebody speaks in them, and what each kind of
 * mission shows before it is unlocked. A mission learns its campaign from its own key, and
 * CampaignMissionTable groups the missions by it while they are added. The names in
 * CampaignBookmarkType serve as column names too, so a mission reads its dialogues by them.
 * Whether the campaign itself is enabled plays no part here.
 */
namespace Kelvarn.Definitions;

/// <summary>One mission of a campaign: a battle against a position of the computer.</summary>
public sealed class CampaignsMissionDefinition(Row row)
{
    // The scenes to which a battle may lead back.
    public const string LOD2 = "LOD2Scene";
    public const string LOD1 = "LOD1Scene";

    public string CampaignMissionId { get; } = row.Key;
    /// <summary>
    /// Cut from the key at its last underscore, because a campaign's own key may hold one:
    /// campaign_1_3 belongs to campaign_1, where a cut at the first underscore would leave just
    /// campaign. A key without any underscore throws while the row is parsed, so a misnamed mission
    /// can't end up in no group.
    /// </summary>
    public string CampaignId { get; } = row.Key.LastIndexOf('_') is >= 0 and var end
        ? row.Key[..end]
        : throw new InvalidDataException($"'{row.Key}' belongs to no campaign.");

    public int Level { get; } = row.Int("Level");
    public int Priority { get; } = row.Int("Priority");
    public int ActivityPoints { get; } = row.Int("Activity_Points");

    /// <summary>The enemy's defence.</summary>
    public string Layout { get; } = row.Link("Layout", "battle_pve_campaigns");

    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public string AssetName { get; } = row.Art("Asset_Name", AssetKinds.MapBuildings);

    /// <summary>Where one fights.</summary>
    public string SceneAsset { get; } = row.Art("Scene_Asset", AssetKinds.BattleTerrains);

    public string ThumbnailSprite { get; } = row.Art("Thumbnail_Sprite", AssetKinds.EnemyCamps);
    public string DestroyedAssetName { get; } = row.Art("Destroyed_Asset_Name", AssetKinds.DestroyedMapBuildings);
    public string Type { get; } = row.Link("Type", "campaign_mission_types");
    public int RequiredWinCount { get; } = row.Int("Required_Win_Count");
    public string DisplayTextLocalizationKey { get; } = row.Text("Display_Text_Localization_Key");
    public string DescriptionLocalizationKey { get; } = row.Text("Description_Localization_Key");
    public string MissionReward { get; } = row.Link("Mission_Reward", "recipes");
    public string BattleReward { get; } = row.Link("Battle_Reward", "recipes");

    /// <summary>The mission whose reward has to be claimed before.</summary>
    public string Prerequisite { get; } = row.Link("Prerequisite", "pve_campaigns");

    public string EndBattleScene { get; } = row.Text("End_Battle_Scene");
    public string ActionLocalizationKey { get; } = row.Text("Action_Localization_Key");
    public string VictoryVO { get; } = row.Art("Victory_VO", AssetKinds.Sounds);
    public string DefeatVO { get; } = row.Art("Defeat_VO", AssetKinds.Sounds);
    /// <summary>
    /// Names a hero and not a dialogue, which is why Bookmarks leaves this column out although
    /// GetAllBookmarkTypes lists it.
    /// </summary>
    public string BookmarkBattleEnemyHeroKey { get; } = row.Link(CampaignBookmarkType.BattleEnemyHero, "heroes");
    public string BookmarkMissionActivateNow { get; } = row.Link(CampaignBookmarkType.MissionActiveNow, "dialogs");
    public string BookmarkMissionInspect { get; } = row.Link(CampaignBookmarkType.MissionInspect, "dialogs");
    public string BookmarkBattleBegin { get; } = row.Link(CampaignBookmarkType.BattleBegin, "dialogs");
    public string BookmarkBattleEnd { get; } = row.Link(CampaignBookmarkType.BattleEnd, "dialogs");
    public string BookmarkBattleEnemyHeroDeath { get; } = row.Link(CampaignBookmarkType.BattleEnemyHeroDeath, "dialogs");
    public string BookmarkBattleMissionActivateAfter { get; } = row.Link(CampaignBookmarkType.MissionActivateAfter, "dialogs");

    /// <summary>The dialogue for each moment of the mission, empty for those without one.</summary>
    public IReadOnlyDictionary<string, string> Bookmarks { get; } = CampaignBookmarkType.GetAllBookmarkTypes()
        .Where(moment => moment != CampaignBookmarkType.BattleEnemyHero)
        .ToDictionary(moment => moment, row.Text);
}

/// <summary>The moments of a mission at which somebody may speak.</summary>
public static class CampaignBookmarkType
{
    /// <summary>
    /// The values are the headings of the columns from which missions read, and also the keys of
    /// their Bookmarks. Changing one changes which column is read.
    /// </summary>
    public const string MissionActiveNow = "Bookmark_Mission_Activate_Now";
    public const string MissionInspect = "Bookmark_Mission_Inspect";
    public const string BattleBegin = "Bookmark_Battle_Begin";
    public const string BattleEnd = "Bookmark_Battle_End";
    public const string BattleEnemyHero = "Bookmark_Battle_Enemy_Hero";
    public const string BattleEnemyHeroDeath = "Bookmark_Battle_Enemy_Hero_Death";
    public const string MissionActivateAfter = "Bookmark_Mission_Activate_After";

    /// <summary>
    /// Mission rows build their Bookmarks from this list, so a new moment appears there only once
    /// it is added here. The entries have to differ, since ToDictionary throws on a repeated key.
    /// </summary>
    public static IReadOnlyList<string> GetAllBookmarkTypes() =>
    [
        MissionActiveNow, MissionInspect, BattleBegin, BattleEnemyHero, BattleEnemyHeroDeath, BattleEnd, MissionActivateAfter,
    ];
}

/// <summary>What is to be seen of a kind of mission before it can be played. The fields have grown apart from their names.</summary>
public sealed class CampaignsMissionTypeDefinition(Row row)
{
    public string MissionType { get; } = row.Key;
    public bool MissionVisibleBeforeUnlock { get; } = row.Flag("HUD_Pin_Visible");
    public bool LOD2TileVisibleBeforeUnlock { get; } = row.Flag("UI_Missions_Visible_Before_Unlock");
    public bool LOD2TileVisibleAfterUnlock { get; } = row.Flag("LOD2_Tile_Visible_Before_Unlock");
}

/// <summary>
/// Besides the lookup by a mission's key it keeps the missions of each campaign together, so that
/// Of needs no search through the whole table.
/// </summary>
public sealed class CampaignMissionTable()
    : Table<CampaignsMissionDefinition>("pve_campaigns", "GetCampaignMissionDefinition", row => new(row))
{
    /// <summary>
    /// The lists hold the same definitions as the table itself. Of hands out the list and not a
    /// copy, so a list fetched early still grows while missions are being added.
    /// </summary>
    readonly OrderedDictionary<string, List<CampaignsMissionDefinition>> byCampaign = [];

    /// <summary>The missions of a campaign in the order of the table; none for an unknown one.</summary>
    public IReadOnlyList<CampaignsMissionDefinition> Of(string campaign) => byCampaign.GetValueOrDefault(campaign) ?? [];

    /// <summary>
    /// The table takes the mission first: if that throws, the group stays as it was.
    /// </summary>
    protected override void Add(string key, CampaignsMissionDefinition mission)
    {
        base.Add(key, mission);
        // The first mission of a campaign creates its list, and the assignment inside the call
        // gives the dictionary and the local variable the same one. So campaign_1_1 opens a list
        // and campaign_1_2 joins it.
        if (!byCampaign.TryGetValue(mission.CampaignId, out var missions))
            byCampaign.Add(mission.CampaignId, missions = []);
        missions.Add(mission);
    }
}

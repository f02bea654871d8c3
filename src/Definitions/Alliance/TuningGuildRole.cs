namespace Kelvarn.Definitions;

/// <summary>What a member of an alliance can be.</summary>
public sealed class TuningGuildRole(Row row)
{
    public string RoleId { get; } = row.Link("id", "allianceRoles");
    public string LocalizationKey { get; } = row["meta"].Text("localization_key");

    /// <summary>A lower one stands higher.</summary>
    public int RankOrder { get; } = row["meta"].Int("rank_order");

    public string AssetName { get; } = row["meta"].Art("asset_name", AssetKinds.Ranks);

    public IReadOnlyList<string> Permissions { get; } =
        [.. TuningGuildPermission.Permissions.Where(id => row.Find(id).Value.ToObject() is true)];

    /// <summary>Whether he may change the alliance, as the backend's own roles have it: in one word, beside the permissions.</summary>
    public bool CanEdit { get; } = row.Find("edit").Value.ToObject() is true;

    public bool CheckPermission(string permission) => Permissions.Contains(permission);
}

/// <summary>Something that only some members may do.</summary>
public sealed class TuningGuildPermission(Row row)
{
    public const string DonatePermission = "donate";
    public const string GuildEventPermission = "guild_event";
    public const string WarFactoryPermission = "war_factory";
    public const string PromotePermission = "promote";
    public const string DemotePermission = "demote";
    public const string KickPermission = "kick";
    public const string InvitePermission = "invite";
    public const string Disband = "disband";
    public const string ChangeMessage = "change_message";
    public const string ChangeNameTag = "change_name_tag";
    public const string ChangeRecruitmentType = "change_recruitment_type";
    public const string ChangeLanguage = "change_language";
    public const string ManageApplications = "manage_applications";
    public const string PurchaseBonus = "purchase_bonus";

    /// <summary>All that the game knows.</summary>
    public static IReadOnlyList<string> Permissions { get; } =
    [
        DonatePermission, GuildEventPermission, WarFactoryPermission,
        PromotePermission, DemotePermission, KickPermission, InvitePermission, Disband,
        ChangeMessage, ChangeNameTag, ChangeRecruitmentType, ChangeLanguage, ManageApplications, PurchaseBonus,
    ];

    public string PermissionId { get; } = row.Key;
    public string LocalizationKey { get; } = row.Text("localization_key");
}

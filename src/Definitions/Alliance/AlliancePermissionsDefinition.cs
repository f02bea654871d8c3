/*
 * Reads what each alliance rank may change and makes the ranks findable by position as well as by
 * key. AllianceRoleTable overrides Add so that each rank added enters both the base table and
 * ByPosition, and it refuses a second rank at a position already taken.
 */
namespace Kelvarn.Definitions;

/// <summary>What members of a rank can change, as screens ask for it.</summary>
public sealed class AlliancePermissionsDefinition(Row row)
{
    /// <summary>The id of the role.</summary>
    public string RankName { get; } = row.Key;

    /// <summary>0 is the leader's.</summary>
    public int RankPosition { get; } = row.Int("Rank_Position");

    public bool DisolveAlliance { get; } = row.Flag("Dissolve_Alliance");
    public bool ChangeName { get; } = row.Flag("Change_Name");
    public bool ChangeTag { get; } = row.Flag("Change_Tag");
    public bool ChangeIcon { get; } = row.Flag("Change_Icon");
    public bool ChangeStatus { get; } = row.Flag("Change_Status");
    public bool SetPowerReq { get; } = row.Flag("Set_Power_Req");
    public bool SetExternalMessage { get; } = row.Flag("Set_External_Message");
    public bool SetInternalMessage { get; } = row.Flag("Set_Internal_Message");
    public bool CanKick { get; } = row.Flag("Can_Kick");
    public bool CanPromote { get; } = row.Flag("Can_Promote");
    public bool CanDemote { get; } = row.Flag("Can_Demote");
    public bool CanAccept { get; } = row.Flag("Can_Accept");
    public bool CanInvite { get; } = row.Flag("Can_Invite");
    public bool CanLeave { get; } = row.Flag("Can_Leave");
    public string LocalizationKey { get; } = row.Text("Localization_Key");
}

/// <summary>Screens ask by the place of a rank: no two have the same.</summary>
public sealed class AllianceRoleTable() : Table<AlliancePermissionsDefinition>("allianceRoles", "GetAlliancePermissionsDefinition", row => new(row))
{
    public TableIndex<int, AlliancePermissionsDefinition> ByPosition { get; } = new("GetAlliancePermissionsDefinition");

    protected override void Add(string key, AlliancePermissionsDefinition rank)
    {
        // Checked before anything is stored, so a refused rank ends up in neither lookup. If
        // "leader" holds position 0 and "officer" arrives with 0 too, the exception reads "officer
        // and leader have the same place."
        if (ByPosition.Find(rank.RankPosition) is { } other)
            throw new InvalidDataException($"{key} and {other.RankName} have the same place.");
        base.Add(key, rank);
        // Comes after base.Add, so if that throws, the index doesn't point to a rank that the
        // table lacks.
        ByPosition.Set(rank.RankPosition, rank);
    }
}

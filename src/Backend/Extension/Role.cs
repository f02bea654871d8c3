namespace Quorvel.Extension;

using Kelvarn;

/// <summary>What a member of an alliance is, and what he may do.</summary>
/// <param name="rank">1 for those right below the owner, and more for each step down.</param>
public sealed record Role(
    string id, int rank, bool canInvite, bool canKick, bool canPromote, bool canDemote, bool canEdit)
{
    /// <summary>The roles of a list that begins with the highest.</summary>
    /// <param name="owner">The role of the owner, who stands above all ranks.</param>
    public static Dictionary<string, Role> ReadAll(MsgPackList list, string? owner)
    {
        var roles = new Dictionary<string, Role>();
        foreach (var (index, role) in list.OfType<MsgPackMap>().Where(role => role.GetString("id", "") != owner).Index())
        {
            var id = role.GetString("id", "") ?? "";
            roles[id] = new Role(
                id, index + 1, role.IsTrue("invite"), role.IsTrue("kick"), role.IsTrue("promote"), role.IsTrue("demote"),
                role.IsTrue("edit"));
        }
        return roles;
    }
}

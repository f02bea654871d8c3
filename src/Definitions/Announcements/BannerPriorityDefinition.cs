/*
 * Takes a banner kind's name from the row's key and its rank from the "Priority" field, while the
 * constants spell the names by which code can ask for a kind.
 */
namespace Kelvarn.Definitions;

/// <summary>Which kinds of banners come first, the lowest number before all.</summary>
public sealed class BannerPriorityDefinition(Row row)
{
    public const string ACTIVE_EVENTS = "Active_Events";
    public const string ACTIVE_SALES = "Active_Sales";
    public const string DAILY_MISSIONS = "Daily_Missions";
    public const string UPCOMING_EVENTS = "Upcoming_Events";
    public const string ENDED_EVENTS = "Ended_Events";
    public const string PACK_SALES = "Pack_Sales";

    public string BannerName { get; } = row.Key;
    public int Priority { get; } = row.Int("Priority");
}

/*
 * Gets the pictures for objectives, deeds, campaigns, mission menus, events and announcements. All
 * go through Show without tellsWhenShown: an object that has the picture already gets no callback,
 * only the default id. Whoever waits for the callback to go on must look at that id first.
 */
namespace Miravoll.Utility;

using System.Globalization;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Assets;

/// <summary>
/// The card is look 1 and the scene look 2 of the same kind, so the order of the kind's names
/// matters here. One object that changes between icon, card and scene loads each time, because the
/// look is part of what is recorded.
/// </summary>
public static class ObjectiveAsset
{
    public static AssetId GetObjectiveSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Objectives.Show(key, uniqueId, completeAction);

    /// <summary>More than twice as wide as high.</summary>
    public static AssetId GetObjectiveCardSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Objectives.Show(key, uniqueId, completeAction, AssetKinds.Objectives.Names[1]);

    /// <summary>Those who are at it, in their land.</summary>
    public static AssetId GetObjectiveSceneSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Objectives.Show(key, uniqueId, completeAction, AssetKinds.Objectives.Names[2]);

    /// <param name="counter">Under which the deed is counted.</param>
    public static AssetId GetDeedSprite(string counter, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Deeds.Show(counter, uniqueId, completeAction);

    /// <summary>
    /// The card is look 1 of the deed, under the same path as its icon.
    /// </summary>
    public static AssetId GetDeedCardSprite(string counter, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Deeds.Show(counter, uniqueId, completeAction, AssetKinds.Deeds.Names[1]);
}

public static class CampaignIconAsset
{
    public static AssetId GetCampaignIconSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Campaigns.Show(key, uniqueId, completeAction);
}

public static class MissionMenuBannerAsset
{
    public static AssetId GetMissionMenuBannerBackgroundSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.MissionBanners.Show(key, uniqueId, completeAction);
}

public static class EventAsset
{
    public static AssetId GetEventHudButtonSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.EventButtons.Show(key, uniqueId, completeAction);

    /// <summary>
    /// Takes the same sort of key as the button above, but from another kind, so the two are looked
    /// up separately.
    /// </summary>
    public static AssetId GetEventIconSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Events.Show(key, uniqueId, completeAction);

    /// <summary>
    /// The key is built from the number: milestone 3 asks for "Milestone_Rank_3". The invariant
    /// culture keeps the player's language settings out of it, as the key must match a stored name.
    /// </summary>
    public static AssetId GetEventMilestoneIconSprite(int milestone, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.EventMilestones.Show(
            string.Create(CultureInfo.InvariantCulture, $"Milestone_Rank_{milestone}"), uniqueId, completeAction);
}

public static class AnnouncementBackgroundAsset
{
    public static AssetId GetAnnouncementBackgroundSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Announcements.Show(key, uniqueId, completeAction);
}

/*
 * Shows one promotion at a time out of ten named layouts. The constructor registers a factory for
 * each name with the content director, and each public Load method then picks a name, wraps its
 * definition and the close action in a payload, and passes both to LoadContent. Missions and
 * events come in pairs, so their names are put together by Arranged, while a sale or a pack has a
 * single layout. A name built here has to match a registered one exactly, so a new kind of page
 * needs both a definition and a Load method.
 */
namespace Kelvarn.News;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Missions;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>
/// A page of <see cref="PromotionalPopupController"/>. Whatever is promoted has a layout for words on the left and one
/// for words on the right.
/// </summary>
public sealed class PromotionalPopupItemController : Holder
{
    readonly ContentDirector contentController;

    public PromotionalPopupItemController() => AddChildren(contentController = new ContentDirector
    {
        Definitions =
        [
            new("mission_a", () => new MissionReminderController(beginsLeft: true)),
            new("mission_b", () => new MissionReminderController(beginsLeft: false)),
            new("active_event_a", () => new ActiveEventPromotionalBannerController(beginsLeft: true)),
            new("active_event_b", () => new ActiveEventPromotionalBannerController(beginsLeft: false)),
            new("upcoming_event_a", () => new UpcomingEventPromotionalBannerController(beginsLeft: true)),
            new("upcoming_event_b", () => new UpcomingEventPromotionalBannerController(beginsLeft: false)),
            new("ended_event_a", () => new EndedEventPromotionalBannerController(beginsLeft: true)),
            new("ended_event_b", () => new EndedEventPromotionalBannerController(beginsLeft: false)),
            new("sale", () => new SalePromotionController()),
            new("pack", () => new PackPromotionController()),
        ],
    });

    public void LoadDailyMissionsReminder(Action closeAction)
    {
        // A null look is allowed here, since Arranged turns it into "mission_b".
        var look = DefinitionSystem.Instance.GetHeaderTemplateDefinition(PlayerSystem.Instance.PlayerDailyMissions.Template);
        contentController.LoadContent(Arranged("mission", look), new MissionReminderPayload(null, closeAction));
    }

    public void LoadActiveEvents(EventDefinition eventDef, HeaderTemplateDefinition templateDef, Action closeAction)
    {
        LoadEvent("active_event", eventDef, templateDef, closeAction);
        // Without an existing RequestSystem the event is still shown, only not marked. Upcoming
        // and ended events skip this step altogether.
        RequestSystem.Existing?.MarkPromoAsSeen(eventDef.EventId);
    }

    public void LoadUpcomingEvents(EventDefinition eventDef, HeaderTemplateDefinition templateDef, Action closeAction) =>
        LoadEvent("upcoming_event", eventDef, templateDef, closeAction);

    public void LoadEndedEvents(EventDefinition eventDef, HeaderTemplateDefinition templateDef, Action closeAction) =>
        LoadEvent("ended_event", eventDef, templateDef, closeAction);

    public void LoadActiveSales(FlashSaleDefinition flashSaleDefinition, Action closeAction)
    {
        contentController.LoadContent("sale", new SaleDescriptionBannerPayload(flashSaleDefinition, closeAction));
        RequestSystem.Existing?.MarkPromoAsSeen(flashSaleDefinition.SaleKey);
    }

    public void LoadPacks(StoreMainPack storeMainPack, Action closeAction) =>
        contentController.LoadContent("pack", new PackMoreInfoContentPayload(storeMainPack, () =>
        {
            // The popup closes before the store opens at its shield section. The page gets this
            // combined action in place of the bare closeAction.
            closeAction();
            StoreWays.Open(StoreMainDefinition.Shield);
        }));

    /// <summary>
    /// "active_event" with BeginsLeft true gives "active_event_a", the layout built with
    /// beginsLeft: true; with false, or with no look at all, it gives "active_event_b".
    /// </summary>
    static string Arranged(string page, HeaderTemplateDefinition? look) => page + (look?.BeginsLeft == true ? "_a" : "_b");

    void LoadEvent(string page, EventDefinition contest, HeaderTemplateDefinition look, Action closeAction) =>
        contentController.LoadContent(Arranged(page, look), new EventPromotionalBannerPayload(contest, closeAction));
}

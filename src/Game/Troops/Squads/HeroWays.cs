namespace Kelvarn.Troops;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Tells why a hero can't be sent, and leads to where that can be changed.</summary>
static class HeroWays
{
    /// <returns>Whether he can; otherwise the player has been told.</returns>
    public static bool MaySend(PlayerHeroData hero)
    {
        if (hero.State == HeroState.Traveling)
            Explain("ATTACK_SQUAD_TRAVELING_HERO_TITLE_POPUP_TEXT", "ATTACK_SQUAD_TRAVELING_HERO_BODY_POPUP_TEXT", () =>
                Destinations.QueueManager(QueueManagerDefinition.OstrennManager));
        else if (hero.State == HeroState.Idle && !hero.CanFight())
            Explain("ATTACK_SQUAD_REPAIR_HERO_TITLE_POPUP_TEXT", "ATTACK_SQUAD_REPAIR_HERO_BODY_POPUP_TEXT", Destinations.HeroRepair);
        else if (hero.State == HeroState.Idle)
            return true;
        else
            Refusal.Show("hero_busy");
        return false;
    }

    static void Explain(string title, string text, Action go) => PopupSystem.Instance.ShowStandardPopup(
        title, text, dualAction: true, "ATTACK_SQUAD_POPUP_GO_BUTTON_TEXT", go, "GENERIC_CANCEL_CAPS");
}

namespace Kelvarn.Tutorial;

using System.Globalization;
using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>
/// Tells the player that his shield has ended. With the one that he has from the beginning he learns what that means; of others he
/// hears when they ended without him.
/// </summary>
public sealed class ShieldNews
{
    const string Id = "shield_gone", Note = "shield_expiration";

    /// <summary>Before the key of a player: which shield's end he has been told of last.</summary>
    const string ToldShield = "ToldShieldEnd_";

    /// <summary>Stands there until he has learned of the end of his first one.</summary>
    const string First = "first";

    /// <summary>The end of the shield that the player has seen running.</summary>
    long running;

    /// <summary>He will still learn what it means to have no shield any more: no note needs to tell it.</summary>
    public static bool IsFirst => !TutorialSystem.AreOff && Told == First;

    static string Told
    {
        get => Preferences.Current.GetString(Key);
        set => Preferences.Current.SetString(Key, value);
    }

    static string Key => $"{ToldShield}{Manager.LocalPlayer?.Key}";

    static PlayerShield Shield => PlayerSystem.Instance.PlayerShield;

    static string End => Shield.ShieldExpirationTimestamp.ToString(CultureInfo.InvariantCulture);

    /// <summary>Whoever has played for long has got used to it, also where nobody has noted yet what he was told.</summary>
    static bool IsBeginner
    {
        get
        {
            var (player, tables) = (PlayerSystem.Instance, DefinitionSystem.Instance.Tables);
            var item = tables.InventoryItems.Find(tables.GameConfig.Get(GameConfigKey.starter_shield_item_key, absent: ""));
            return Shield.HasActiveShield() && (!player.PlayerTutorial.IsMainTutorialCompleted
                || Shield.ShieldExpirationTimestamp <= player.PlayerTutorial.Beginning + item?.Value * 1000L);
        }
    }

    /// <summary>Something about the player has changed.</summary>
    public void Follow()
    {
        if (Shield.ShieldExpirationTimestamp == 0)
            return;
        if (Shield.HasActiveShield())
            running = Shield.ShieldExpirationTimestamp;
        // Who wants no lessons finds out by himself.
        if (Told.Length == 0 || (TutorialSystem.AreOff && !Shield.HasActiveShield()))
            Told = IsBeginner ? First : End;
    }

    public void Check(AutomaticViews views)
    {
        if (Shield.ShieldExpirationTimestamp == 0 || Shield.HasActiveShield() || Told == End || !views.TryTake(Id))
            return;
        if (IsFirst)
        {
            // Much else comes before it, and the game may have ended by then.
            views.Add(Id, 6, Explain);
            return;
        }
        Told = End;
        views.Release(Id);
        if (Shield.ShieldExpirationTimestamp != running && Shield.ShieldExpirationTimestamp != Shield.ShieldDeactivationTimestamp)
            NotificationsSystem.Instance.ScheduleNotification(Note);
    }

    static void Explain()
    {
        Told = End;
        NotificationsSystem.Instance.UnScheduleNotification(NotificationsSystem.CreateNotificationId(Note));
        var hasGate = BuildingWays.FirstOf("Gate") is { IsLevelZero: false };
        PopupSystem.Instance.ShowStandardPopup(
            "NOTICE_SHIELD_GONE",
            hasGate ? "SHIELD_GONE_TEXT" : "SHIELD_GONE_WITHOUT_GATE_TEXT",
            dualAction: hasGate,
            hasGate ? "BUILDING_INTERACTION_DEFENSE" : PopupSystem.GenericOkCapsKey,
            hasGate ? static () => BuildingWays.GoToBuilding("Gate") : null,
            PopupSystem.GenericOkCapsKey);
    }
}

/*
 * Fills a fullscreen with a list of developer options and two buttons at its foot, for the debug
 * texts and the battle test. Started builds the list and starts the clock in the title. The
 * entries of the cheats table are sent to the service by name through ActivateCheat, while the
 * other options call preferences, switches and systems directly. Options whose text shows a state
 * are added through AddSpecialOption, so that a tap can rewrite its own row.
 */
namespace Kelvarn.Debug;

using System.Globalization;
using Kelv.Systems;
using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Services.Gamehost;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;
using Cheat = Kelvarn.Player.Cheat;

/// <summary>All that those who build the game can give themselves, switch or open.</summary>
public sealed class CheatOptionsFullscreenController : Fullscreen
{
    /// <summary>
    /// Holds a number from 0 to 3, which ToggleCampaignVisibility moves on and
    /// GetCampaignVisibilityText puts into words.
    /// </summary>
    const string CampaignVisibility = "CampaignVisibility";
    const string ShowIntroVideo = "ShowIntroVideo";
    const string LastAssetCopyVersion = "LastAssetCopyVersion";

    /// <summary>What the service gives, by the name under which it knows it.</summary>
    static readonly (string Title, string Description, string Name)[] cheats =
    [
        ("I'm rich", "Extra gold and resources", "im_rich"),
        ("I'm poor", "Remove all gold and resources", "im_poor"),
        ("Gold rush", "Get 1000 gold", "gold_rush"),
        ("Speedy", "Get speedups", "speedy"),
        ("Einstein", "Unlock and maximize all research levels", "einstein"),
        ("Level Up!", "Give enough experience to move your player to the next level", "level_up_player"),
        ("Repair all Heroes", "Instant repair all heroes", "repair_all_heroes"),
        ("Get Heroes parts", "Obtain x10 of all Heroes parts", "add_all_heroes_parts"),
        ("Instantly train troops", "Instantly train one platoon of each unit type", "instantly_train_troops"),
        ("Reset troops", "Restore troops to default", "reset_inventory_troops"),
        ("Unlock all heroes", "", "unlock_all_heroes"),
        ("Engineering Master", "As the best engineer ever you can build about everything, get 1000 of each blueprint", "engineering_master"),
        ("Reset heroes level", "Reset all heroes to experience level 1", "reset_heroes_level"),
        ("Reset heroes tier", "Reset all heroes to minimum tier level", "reset_heroes_tier"),
        ("Get Guild Reputation", "Get 500 Guild Reputation", "add_guild_reputation"),
        ("Get Guild Resources", "Get 500 of each Guild Resource", "add_guild_resources"),
        ("Complete all Campaigns", "Complete all Campaigns", "complete_all_campaings"),
        ("DailyLogin - Clear Streak ", "Sets login streak back to zero", "daily_login_clear_streak"),
        ("DailyLogin - Increase Streak", "Increases login streak by one", "daily_login_increase_streak_count"),
        ("DailyLogin - Enable Reward", "Enables next reward to be collected", "daily_login_reward_enable_reward"),
        ("Zidoze Emails - Reset", "Reset to the first day's mail", "tutorial_mail_reset"),
        ("Zidoze Emails - Deliver Next", "Deliver the next day's mail", "send_next_tutorial_mail"),
        ("Zone Mastery - Complete", "Complete current Zone Mastery objectives", "complete_zone_mastery_objectives"),
        ("Zone Mastery - Reset", "Reset most recent Zone Mastery objectives completed", "reset_zone_mastery_objectives"),
        ("Events - Add points", "Add points to all active events", "add_points_to_active_events"),
    ];

    readonly ScreenFrame frame;
    /// <summary>
    /// New options are appended here, so they stand in the order in which PopulateCheats adds them.
    /// </summary>
    readonly VerticalLayout cheatListContainer;
    /// <summary>
    /// Has no label until Started calls DescribeBattleDebugText.
    /// </summary>
    readonly ActionButton battleDebugText;

    public CheatOptionsFullscreenController() => Children =
    [
        frame = new ScreenFrame
        {
            Icon = "code",
            Title = "Developer",
            Close = OnCloseClicked,
            Children =
            [
                new ScrollView
                {
                    Place = Place.Fill,
                    Children = [cheatListContainer = new VerticalLayout { Padding = 12, Spacing = 4 }],
                },
            ],
            Foot =
            [
                battleDebugText = new ActionButton(Tone.Grey)
                {
                    Name = "BattleDebugText", Clicked = ToggleBattleDebugText, Grow = new(1, 0),
                },
                new ActionButton
                {
                    Name = "BattleTest", Icon = "attack", Label = "Battle test", Clicked = OpenBattleTestScene, Grow = new(1, 0),
                },
            ],
        },
    ];

    /// <summary>
    /// Passes through to the frame and keeps no copy. UpdateTime overwrites it again and again, so
    /// of a title set from outside while the clock runs nothing lasts beyond the next round.
    /// </summary>
    public string Title
    {
        get => frame.Title.ToString();
        set => frame.Title = value;
    }

    /// <summary>
    /// The property has the name of its type. C# takes Preferences.Current as the static member of
    /// the type, and calls such as Preferences.GetInt as going to the instance that this returns.
    /// </summary>
    static Preferences Preferences => Preferences.Current;

    public void AddOption(string title, string description, Action selectedAction) =>
        cheatListContainer.AddChildren(
            new CheatOptionController { Title = title, Description = description, ClickedAction = selectedAction });

    /// <summary>
    /// For options that show a state: the action gets the row on each tap and can give it a new
    /// Description, as the fog option does. An action passed to AddOption gets no row.
    /// </summary>
    public void AddSpecialOption(string title, string description, Action<CheatOptionController> selectedAction)
    {
        var option = new CheatOptionController { Title = title, Description = description };
        option.SetUpSpecialOption(selectedAction);
        cheatListContainer.AddChildren(option);
    }

    /// <param name="callback">Called when the service has done it. What it refuses stands in the log.</param>
    public static void ActivateCheat(string cheatName, Action? callback = null) =>
        RequestSystem.Instance.SendRequest(new Cheat(cheatName), _ => callback?.Invoke(), _ => { });

    /// <returns>1 when the map is shown without fog from now on.</returns>
    public static int ToggleFog()
    {
        // The switch is flipped first, because the lines below pass on and return its new state.
        // It holds the negative, so MapSystem gets the reverse: IsOff true becomes false, for no
        // fog. Where a map doesn't exist its call is skipped, and the switch changes all the same.
        FogSwitch.IsOff = !FogSwitch.IsOff;
        MapSystem.Existing?.ToggleFog(!FogSwitch.IsOff);
        LOD2Map.Existing?.RenewFog();
        return FogSwitch.IsOff ? 1 : 0;
    }

    public static int ToggleCampaignVisibility()
    {
        // Steps through 0, 1, 2, 3 and back to 0, since 3 + 1 is out of range. A negative number
        // in the preferences is caught too: -5 becomes -4 and then 0.
        var next = Preferences.GetInt(CampaignVisibility) + 1;
        if (next is < 0 or > 3)
            next = 0;
        Preferences.SetInt(CampaignVisibility, next);
        return next;
    }

    /// <summary>
    /// 0 has no case of its own and shares the last text with any number outside 1 to 3.
    /// </summary>
    public static string GetCampaignVisibilityText(int value) => value switch
    {
        1 => "Only completed",
        2 => "Completed or unlocked",
        3 => "All",
        _ => "Only unlocked",
    };

    /// <summary>Forgets the player and all settings of this data folder. The question comes first: nothing brings him back.</summary>
    public static void BailOut() => PopupSystem.Instance.ShowStandardPopupRaw(
        "Bail Out!",
        "This forgets your account and all settings, and ends the game. Your player can't be brought back.",
        dualAction: true,
        Phrase.Key("GENERIC_YES_CAP"),
        () =>
        {
            // Runs on the yes button; no action is passed for the no button. The window is closed
            // last, after the account and the settings have been cleared.
            Manager.ClearCachedAccount();
            Preferences.DeleteAll();
            Stage.Current.Window.Close();
        },
        Phrase.Key("GENERIC_NO_CAP"));

    public void OnCloseClicked() => Close();

    public void OpenBattleTestScene()
    {
        Close();
        StateSystem.Instance.LoadScene(SceneState.BATTLE_TEST);
    }

    /// <summary>
    /// The label is made anew from what BattleDebug reports after the switch, so it doesn't depend
    /// on a count of taps kept here.
    /// </summary>
    public void ToggleBattleDebugText()
    {
        BattleDebug.ToggleBattleDebugOption(BattleDebug.TEXT_KEY);
        DescribeBattleDebugText();
    }

    protected override void Started()
    {
        DescribeBattleDebugText();
        PopulateCheats();
        StartRoutine(UpdateTime());
    }

    void PopulateCheats()
    {
        // The loop variables are new in each round, so each lambda keeps the name of its own row.
        // No callback is passed, so the row doesn't change when the service has answered.
        foreach (var (title, description, name) in cheats)
            AddOption(title, description, () => ActivateCheat(name));
        // The player's name is read once, while the list is being built.
        AddOption(
            $"Bail Out! {PlayerSystem.ShownName}", "Shuffle off this mortal coil and quit the game.", BailOut);
        AddOption("Soft Reset", "Simulate Tuning Update", () => StateSystem.Instance.ForceRestart());
        AddOption("Intro Video", "Play Intro Video on next Startup", () =>
        {
            // This just leaves a mark for the next start, so it is saved at once.
            Preferences.SetInt(ShowIntroVideo, 1);
            Preferences.Save();
        });
        AddOption("Copy Assets", "Copy Assets on next Startup", () =>
        {
            // The key is removed instead of set, so that the next start finds no version. It is
            // saved at once for the same reason as the mark for the video.
            Preferences.Delete(LastAssetCopyVersion);
            Preferences.Save();
        });
        // The first text reads the switch without changing it, the later ones use what ToggleFog
        // returns. While there is fog the row says "Disable Fog"; a tap returns 1, and it says
        // "Enable Fog".
        AddSpecialOption("Toggle Fog", DescribeFog(FogSwitch.IsOff ? 1 : 0), row => row.Description = DescribeFog(ToggleFog()));
        AddOption(
            "Toggle touch marks", "Marks every click and finger, for films of the game", GamehostInputFeedbackService.ToggleInputFeedback);
        // Without an FPSSystem a tap does nothing; the version option below treats its system in
        // the same way.
        AddOption("Toggle FPS counter", "", () => FPSSystem.Existing?.ToggleFPS());
        AddOption(
            "Toggle Show Version Information",
            "Toogles current version inforamtion on screen",
            () => VersionSystem.Existing?.ToggleVersionInfo());
        // The first text comes from the kept number, and a tap shows the one that follows: 0 says
        // "Only unlocked", and after the tap 1 says "Only completed".
        AddSpecialOption(
            "LOD3 Campaign Visibility",
            GetCampaignVisibilityText(Preferences.GetInt(CampaignVisibility)),
            row => row.Description = GetCampaignVisibilityText(ToggleCampaignVisibility()));
        AddOption(
            "Cms bundles list",
            "Shows loaded cmsbundles and the reference count",
            () => FullscreenSystem.Instance?.ShowFullscreen(new CmsBundlesDebugListController()));
        // Each tap makes a new popup, whose Started reads the dialogue keys afresh.
        AddOption(
            "Show Dialogue Tool",
            "Use this Tool to test story dialogues between Heroes",
            () => PopupSystem.Instance.ShowCustomPopup(new CheatDialogPopupController()));
    }

    void DescribeBattleDebugText() =>
        battleDebugText.Label = $"Debug texts: {(BattleDebug.ActiveBattleDebugOption(BattleDebug.TEXT_KEY) ? "on" : "off")}";

    /// <summary>Says what the next tap does.</summary>
    static string DescribeFog(int isOff) => isOff == 0 ? "Disable Fog" : "Enable Fog";

    IEnumerator<Wait> UpdateTime()
    {
        // The first word is the fixed part in front of the clock. It must be taken before the
        // loop, which writes the time into the same title. "Developer" stays whole, while a title
        // of several words would be cut to its first.
        var name = Title.Split(' ')[0];
        // The loop has no end of its own. The yield hands control back in each round; without it
        // the first step of the routine would never return.
        while (true)
        {
            Title = $"{name} - {StateSystem.Instance.ServerDateTime.ToString(CultureInfo.CurrentCulture)}";
            yield return Wait.For(1);
        }
    }
}

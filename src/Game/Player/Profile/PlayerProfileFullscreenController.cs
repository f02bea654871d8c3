namespace Kelvarn.Profile;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Settings;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>Who a player is. On his own profile the player also finds his settings.</summary>
public sealed class PlayerProfileFullscreenController : Fullscreen<long>
{
    const string ProfileTab = "profile", SettingsTab = "settings", HelpTab = "help";

    static readonly (string Id, string Title, Func<Content> Make, bool IsPrivate)[] pages =
    [
        (ProfileTab, "PLAYER_PROFILE_TAB", () => new ProfileController(), false),
        ("stats", "PLAYER_PROFILE_STATS_TAB", () => new StatsController(), false),
        (SettingsTab, "PLAYER_PROFILE_SETTINGS_TAB", () => new SettingsController(), true),
        (HelpTab, "PLAYER_PROFILE_HELP_TAB", () => new HelpController(), true),
    ];

    readonly VerticalLayout frame;
    readonly ContentDirector contentController;
    readonly VerticalLayout failure;
    string openTab = "";
    bool hasFailed;
    PlayerProfileData? playerProfileData;

    public PlayerProfileFullscreenController() => Children =
    [
        frame = new VerticalLayout
        {
            Place = Place.Fill,
            Children =
            [
                new Image(Plates.Screen) { Inset = 0, IsFree = true },
                new Holder
                {
                    Grow = new(0, 1),
                    Children =
                    [
                        contentController = new ContentDirector
                        {
                            Definitions = [.. pages.Select(page => new ContentDefinition(page.Id, page.Make))],
                        },
                        failure = new VerticalLayout
                        {
                            Place = Place.Fill,
                            Active = false,
                            Align = Anchor.Center,
                            Padding = new Edges(120, 0),
                            Children =
                            [
                                new EmptyNote("person", Phrase.Key("PLAYER_PROFILE_MISSING")),
                                new ActionButton { Name = "TryAgain", Label = Phrase.Key("GENERIC_TRY_AGAIN_CAPS"), Clicked = TryAgain },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    /// <summary>Opens the screen again from which the player came; without it he leaves for the world.</summary>
    public Action? Back { get; init; }

    bool IsOwn => Data == Manager.LocalPlayer?.Key;

    /// <param name="playerKey">The player himself without one.</param>
    /// <param name="back">Opens the screen again from which the player came.</param>
    public static void Open(long? playerKey = null, Action? back = null)
    {
        if ((playerKey ?? Manager.LocalPlayer?.Key) is { } key)
            FullscreenSystem.Instance?.ShowFullscreen(new PlayerProfileFullscreenController { Back = back }, key);
    }

    public override void StartFullScreen()
    {
        // There is nothing to read again before the game explains anything.
        var hasHelp = DefinitionSystem.Instance.Tables.TutorialPopups.Count > 0;
        var shown = pages.Where(page => (IsOwn || !page.IsPrivate) && (hasHelp || page.Id != HelpTab)).ToArray();
        var tabs = new Tabs
        {
            Name = "Tabs",
            Height = 66,
            Grow = new(1, 0),
            Names = [.. shown.Select(page => Phrase.Key(page.Title))],
            Chosen = index => Open(shown[index].Id),
        };
        var header = new HorizontalLayout
        {
            Height = 66,
            Children =
            [
                new Image(Plates.ScreenHeader) { Inset = 0, IsFree = true, TakesPointer = false },
                tabs,
                new CloseButton { Clicked = Back ?? Close },
            ],
        };
        frame.AddChildren(header);
        header.Object.SiblingIndex = 1;
        tabs.Value = 0;
        if (IsOwn)
            PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => PlayerUpdate());
        PlayerUpdate();
    }

    public override void Reload(long newData) { }

    public override bool LeavePage()
    {
        Back?.Invoke();
        return Back is not null;
    }

    /// <summary>Asks anew what is known of the player.</summary>
    public void PlayerUpdate() => PlayerProfileData.GetPlayerProfile(Data, profile =>
    {
        // What is shown already stays when nothing new comes.
        if (!IsAlive || profile is null && playerProfileData is not null)
            return;
        hasFailed = profile is null;
        playerProfileData = profile;
        // Nobody is thrown out of the settings, nor to the top of the help.
        if (openTab is not (SettingsTab or HelpTab))
            Open(openTab);
    });

    void TryAgain()
    {
        failure.Active = hasFailed = false;
        PlayerUpdate();
    }

    void Open(string tab)
    {
        openTab = tab;
        failure.Active = hasFailed && tab is not (SettingsTab or HelpTab);
        if (tab is SettingsTab or HelpTab)
            contentController.LoadContent(tab);
        else if (playerProfileData is null)
            contentController.UnLoadContent();
        else
            contentController.LoadContent(tab, playerProfileData);
    }
}

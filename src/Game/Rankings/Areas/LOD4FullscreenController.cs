namespace Kelvarn.Rankings;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel;
using Quorvel.App;

/// <summary>The areas of the world: the player's own, and those to which he could move.</summary>
public sealed class LOD4FullscreenController : Fullscreen, IUpdated
{
    const string AREA_LEADERBOARD_KEY = "area_population";
    const string MIGRATION_FAIL_TITLE = "LOD4_TITLE_POPUP_SERVER_MIGRATION_FAIL";

    readonly LOD4ServerListItemController currentServerItem;
    readonly LOD4BatchedScrollController scrollController;
    readonly HorizontalLayout ways;
    readonly ActionButton migrate;
    LOD4ServerData? selectedServerData;

    public LOD4FullscreenController() => Children =
    [
        new ScreenFrame
        {
            Icon = "world",
            Title = Phrase.Key("OVERVIEW_AREAS"),
            Info = OnInfoClicked,
            Close = OnCloseClicked,
            Children =
            [
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new VerticalLayout
                        {
                            Padding = new Edges(12, 10, 12, 0),
                            Spacing = 8,
                            Children =
                            [
                                new Label(Phrase.Key("LOD4_TEXT_OWN_AREA"), TextKind.Button) { Height = 32, Colour = Palette.Amber },
                                currentServerItem = new LOD4ServerListItemController { Active = false },
                                new ReadingLine
                                {
                                    Height = 56,
                                    Spacing = 12,
                                    Children =
                                    [
                                        new Label(Phrase.Key("LOD4_TEXT_OTHER_AREAS"), TextKind.Button) { Colour = Palette.Amber, Grow = new(1, 0) },
                                        new Choice
                                        {
                                            Name = "Sort",
                                            Width = 300,
                                            Words =
                                            [
                                                .. new[]
                                                {
                                                    "LOD4_SORT_POPULATION_ASCENDING", "LOD4_SORT_POPULATION_DESCENDING", "LOD4_SORT_RANK_ASCENDING",
                                                    "LOD4_SORT_RANK_DESCENDING", "LOD4_SORT_CONTINENT_ASCENDING", "LOD4_SORT_CONTINENT_DESCENDING",
                                                }.Select(key => Phrase.Key(key)),
                                            ],
                                            Chosen = index => scrollController!.OnSortOrderChanged(index),
                                        },
                                    ],
                                },
                            ],
                        },
                        new Holder { Grow = new(0, 1), Children = [scrollController = new LOD4BatchedScrollController { Selected = OnItemSelected }] },
                        ways = new HorizontalLayout
                        {
                            Padding = new Edges(12, 12, 12, 0),
                            Spacing = 12,
                            Active = false,
                            Children =
                            [
                                new ActionButton(Tone.Grey)
                                {
                                    Name = "Top",
                                    Icon = "up",
                                    Label = Phrase.Key("LOD4_BUTTON_TOP").InCapitals,
                                    Grow = new(1, 0),
                                    Clicked = OnTop100Clicked,
                                },
                                new ActionButton(Tone.Grey)
                                {
                                    Name = "OwnRank",
                                    Icon = "pin",
                                    Label = Phrase.Key("LOD4_BUTTON_OWN_RANK").InCapitals,
                                    Grow = new(1, 0),
                                    Clicked = GoToYourRank,
                                },
                            ],
                        },
                        new HorizontalLayout
                        {
                            Padding = 12,
                            Children =
                            [
                                migrate = new ActionButton
                                {
                                    Name = "Migrate",
                                    Icon = "relocate",
                                    Label = Phrase.Key("LOD4_BUTTON_MIGRATE_SERVER"),
                                    Grow = new(1, 0),
                                    Height = 68,
                                    IsInteractable = false,
                                    Clicked = OnMigrateClicked,
                                },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    static PlayerSystem Player => PlayerSystem.Instance;

    public static void Open() => FullscreenSystem.Instance?.ShowFullscreen(new LOD4FullscreenController());

    public override void StartFullScreen()
    {
        scrollController.Load();
        Leaderboard.GetEntityInfo(AREA_LEADERBOARD_KEY, Player.PlayerLocation.HomeAreaId, ascOrder: false, includeProfile: true, (entity, error) =>
        {
            if (!IsAlive || error != Error.NONE || entity is null || LOD4ServerData.Read(entity) is not { } own)
                return;
            currentServerItem.Active = true;
            currentServerItem.Load(own, isSelected: false, isOpen: true);
            // He lives there, however full it is.
            currentServerItem.IsInteractable = false;
        });
    }

    public void OnItemSelected(LOD4ServerData area) => (selectedServerData, migrate.IsInteractable) = (area, true);

    /// <summary>Whoever is on his way wouldn't find home.</summary>
    public void OnMigrateClicked()
    {
        if (selectedServerData is not { } chosen)
            return;
        if (IsSomebodyOut())
        {
            PopupSystem.Instance.ShowStandardPopup(
                MIGRATION_FAIL_TITLE, "LOD4_TEXT_POPUP_SERVER_MIGRATION_FAIL", dualAction: false, "GENERIC_OK_CAPS");
            return;
        }
        if (Player.PlayerScout.PlayerFogScouts.Values.Any(scout => scout.IsBack))
        {
            PopupSystem.Instance.ShowStandardPopup(
                MIGRATION_FAIL_TITLE,
                "LOD4_TEXT_POPUP_SERVER_MIGRATION_NEWS",
                dualAction: true,
                "ATTACK_SQUAD_POPUP_GO_BUTTON_TEXT",
                GoToScout,
                "GENERIC_CANCEL_CAPS");
            return;
        }
        PopupSystem.Instance.ShowCustomPopup(new MigratePopupController(), new MigratePopupInfo(
            currentServerItem.ServerData?.Name ?? Player.PlayerLocation.HomeAreaName, chosen, OnCloseClicked));
    }

    /// <summary>To the beginning of the list.</summary>
    public void OnTop100Clicked() => scrollController.RequestTop100();

    /// <summary>To where the player's own area would stand in it.</summary>
    public void GoToYourRank() => scrollController.GoToYourRank();

    // Both would lead nowhere as long as all can be seen.
    public void Update() => ways.Active = scrollController.IsLong;

    public void OnInfoClicked() => MigratePopupController.ShowInfo();

    public void OnCloseClicked() => Close();

    public override void OnComplete() => LOD3System.Existing?.DisableAnimator();

    /// <summary>To the land that he has seen.</summary>
    void GoToScout()
    {
        LOD3System.Existing?.TryClose();
        Close();
        ActionsSystem.Instance?.Action("FindFogTile", "", null);
    }

    static bool IsSomebodyOut() =>
        Player.PlayerScout.PlayerFogScouts.Values.Any(scout => !scout.State.IsExpired())
        || Player.PlayerConvoys.ReturnedConvoys < Player.PlayerConvoys.TotalConvoys
        // They are no column until they leave.
        || Player.PlayerWarDepots.GetCurrentWarDepots().Count > 0
        || Player.PlayerWarFactories.WarFactories.Count > 0;
}

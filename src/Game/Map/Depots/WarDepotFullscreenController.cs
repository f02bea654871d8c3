/*
 * Runs the screen of one war depot, from choosing a lane to choosing a place to showing what can
 * be done there. StartFullScreen looks the depot up and hands LoadSlotController to the list of
 * lanes; LoadSlotController hands LoadSlotContent to the list of places; LoadSlotContent picks the
 * content and the buttons. The chosen lane and place, the depot data and the squad being picked
 * are fields that the button handlers read too. Changes arrive through WarDepotChangedEvent, and
 * Refresh asks for new data after a request. Update keeps the countdown to the next wave.
 */
namespace Kelvarn.Map;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <param name="WarDepotID">The depot's group.</param>
public sealed record WarDepotFullscreenInfo(string WarDepotID);

/// <summary>
/// A war depot: its lanes, the places of the chosen one, and whoever stands in the chosen place. The player sends his squad into a free
/// one, calls it back or has another take its place; he attacks whoever isn't his friend.
/// </summary>
public sealed partial class WarDepotFullscreenController : Fullscreen<WarDepotFullscreenInfo>, IUpdated
{
    /// <summary>
    /// The OffenseSlots of this arena give both the number in required and the slots that Send
    /// fills, so the two have to name the same arena.
    /// </summary>
    const string ArenaId = "arena_0";

    /// <summary>How far the lower part rises to show the lists for a new squad, and in how many seconds.</summary>
    const float Extension = 232, ExtensionTime = 0.5f;

    static readonly Plate shade = new() { Top = Palette.Shade(65), Bottom = Colour.Clear };
    static readonly Plate ground = new() { Top = Palette.Steel, Bottom = Palette.Night };

    readonly DepotWindow field;
    /// <summary>
    /// Made before the constructor runs, so the tree can take them in. Index counts from 0 and is
    /// compared with the chosen lane to place the arrow.
    /// </summary>
    readonly WarDepotNodeController[] lanes =
        [.. Enumerable.Range(0, WarDepotData.WarDepotNodes).Select(lane => new WarDepotNodeController { Name = $"Node{lane}", Height = 440, Index = lane })];

    readonly Label coords, warDepotNameText, levelText, waveText;
    readonly Sign waveSign;
    readonly DiggingLine digging;
    readonly Holder squadHolder;
    readonly ContentDirector squadContentController;
    readonly WarDepotOccupantsController occupants;
    readonly WarDepotSlotsController warDepotSlotsController;
    readonly HorizontalLayout twoButtons;
    readonly ActionButton attackButton, reinforceButton, deployButton, replaceButton;
    readonly DepotNotice notice = new();

    /// <summary>
    /// The selection that Send reads. It is null while an occupied place is merely looked at, so a
    /// squad on show can't be sent by mistake.
    /// </summary>
    WarDepotAllySquadContent? squad;
    WarDepotEnemySquadContent? enemySquad;
    /// <summary>
    /// Null until StartFullScreen finds the depot. The lane and place callbacks are handed out only
    /// after that, which is why they use it without a check.
    /// </summary>
    WarDepotData? warDepotData;
    int selectedNodeIndex;
    int selectedSlotIndex;
    int required;
    SlotMode mode;
    /// <summary>
    /// The seconds last written to the screen. It starts at 0, in step with waveSign, which starts
    /// hidden.
    /// </summary>
    long secondsToWave;

    /// <summary>
    /// The fields are filled in while the tree is built. The button groups all fill one Holder and
    /// lie on top of each other, so ShowOnly has to keep at most one of them active.
    /// </summary>
    public WarDepotFullscreenController() => Children =
    [
        new Image(Plates.Screen) { Place = Place.Fill },
        field = new DepotWindow { Name = "Field", Place = Place.FillTop, Height = 700 },
        new Image(shade) { Place = Place.FillTop, Height = 130, TakesPointer = false },
        new Image(Plates.FadeToSteel) { Place = Place.FillTop, Position = new(0, -560), Height = 140, TakesPointer = false },
        new HorizontalLayout { Name = "Nodes", Place = Place.FillTop, Position = new(0, -134), Height = 426, Children = lanes },
        new VerticalLayout
        {
            Place = Place.FillTop,
            Size = new(-110, 110),
            Position = new(-35, -10),
            Spacing = 2,
            Children =
            [
                new ReadingLine
                {
                    Height = 46,
                    Spacing = 12,
                    Children =
                    [
                        warDepotNameText = new Label("", TextKind.Title) { Name = "DepotName", HasEdge = true, InCapitals = true, FontSize = 36 },
                        levelText = new Label("", TextKind.Title) { HasEdge = true, Colour = Palette.Amber, FontSize = 36 },
                    ],
                },
                new ReadingLine
                {
                    Height = 30,
                    Spacing = 8,
                    Children =
                    [
                        new Sign("pin", 22) { Colour = Palette.Quiet },
                        coords = new Label { HasEdge = true },
                        new Holder { Width = 12 },
                        waveSign = new Sign("timer", 22) { Colour = Palette.Quiet, Active = false },
                        waveText = new Label { Name = "Wave", HasEdge = true },
                    ],
                },
                digging = new DiggingLine(),
            ],
        },
        new PictureButton("close") { Name = "Close", Place = Place.TopRight, Position = new(-12, -12), Clicked = OnCloseClicked },
        new VerticalLayout
        {
            Place = Place.Fill,
            Children =
            [
                new Holder { Grow = new(0, 1) },
                new Holder
                {
                    Height = OccupyingForceItemController.Tall + 10,
                    Children = [occupants = new WarDepotOccupantsController { Name = "Lanes", Inset = new(10, 0, 10, 10) }],
                },
                new Lower
                {
                    Children =
                    [
                        warDepotSlotsController = new WarDepotSlotsController(),
                        squadHolder = new Holder
                        {
                            Height = WarDepotAllySquadContent.Shown,
                            Children =
                            [
                                squadContentController = new ContentDirector
                                {
                                    Definitions =
                                    [
                                        new("squadContent", () => new WarDepotAllySquadContent()),
                                        new("enemy", () => new WarDepotEnemySquadContent()),
                                    ],
                                },
                            ],
                        },
                        new Holder
                        {
                            Height = 72,
                            Children =
                            [
                                attackButton = Make("Attack", "attack", "SQUAD_MANAGEMENT_ATTACK_TEXT", OnAttackClicked),
                                deployButton = Make("Deploy", "mine", "WAR_DEPOT_DEPLOY_BUTTON", OnDeployClicked),
                                reinforceButton = Make("Reinforce", "reinforce", "WAR_DEPOT_REINFORCE_BUTTON", OnReinforceClicked),
                                replaceButton = Make("Replace", "repeat", "WAR_DEPOT_REPLACE_BUTTON", OnReplaceClicked),
                                twoButtons = new HorizontalLayout
                                {
                                    Place = Place.Fill,
                                    Spacing = 12,
                                    Children =
                                    [
                                        new ActionButton(Tone.Grey)
                                        {
                                            // This one only opens the selection; replaceButton,
                                            // which bears the same words, asks for confirmation
                                            // and sends.
                                            Name = "StartReplace", Height = 72, Icon = "repeat",
                                            Label = Phrase.Key("WAR_DEPOT_REPLACE_BUTTON").InCapitals,
                                            Clicked = OnStartReplaceClicked, Grow = new(1, 0),
                                        },
                                        new ActionButton(Tone.Grey)
                                        {
                                            Name = "Recall", Height = 72, Icon = "retreat",
                                            Label = Phrase.Key("WAR_DEPOT_RECALL_BUTTON").InCapitals, Clicked = OnRecallClicked,
                                            Grow = new(1, 0),
                                        },
                                    ],
                                },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    public enum SlotMode
    {
        /// <summary>
        /// Also the starting value of mode, so a first call of SetCompactMode returns at once and
        /// leaves the height alone.
        /// </summary>
        Compact = 0,
        Extended = 1,
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    IEnumerable<Element> ButtonGroups => [attackButton, deployButton, reinforceButton, replaceButton, twoButtons];

    /// <summary>
    /// Worked out anew at each reading, so it follows the selection; whoever has to wait for an
    /// answer must keep a copy.
    /// </summary>
    string SlotKey => WarDepot.NameOfSlot(selectedNodeIndex, selectedSlotIndex);

    public override void StartFullScreen()
    {
        ShowOnly(null);
        Player.PlayerWarDepots.WarDepotChangedEvent.Subscribe(this, UpdateWarDepot);
        if (!Player.PlayerWarDepots.TryGetWarDepot(Data.WarDepotID, out warDepotData))
            return;
        coords.Phrase = Phrase.Key("LOCATION_BOX", warDepotData.Position.X, warDepotData.Position.Y);
        // Zero when the arena has no definition. The buttons then count as complete, but Send
        // stops for want of the arena.
        required = DefinitionSystem.Instance.GetBattleArenaDefinition(ArenaId)?.OffenseSlots.Count ?? 0;
        if (warDepotData.Definition is { } definition)
        {
            warDepotNameText.Phrase = Phrase.Key(definition.LocalizationKey);
            levelText.Phrase = Phrase.Key("HUD_LEVEL", definition.WarDepotLevel);
        }
        field.Load(warDepotData);
        digging.Load(warDepotData);
        // Loading a lane hides its arrow, so this comes before occupants receives
        // LoadSlotController, which shows the arrow of the chosen lane.
        foreach (var lane in lanes)
            lane.Load(occupants.Tap);
        occupants.Load(warDepotData, LoadSlotController, hideArrows: false);
    }

    /// <summary>Another depot takes its place.</summary>
    public override void Reload(WarDepotFullscreenInfo newData)
    {
        // Records compare by value, so asking for the depot already on show changes nothing.
        // Another id gets a new controller, and with it fresh selection, mode and countdown.
        if (newData == Data)
            return;
        Complete();
        Open(newData.WarDepotID);
    }

    public static void Open(string warDepotId) =>
        FullscreenSystem.Instance?.ShowFullscreen(new WarDepotFullscreenController(), new WarDepotFullscreenInfo(warDepotId));

    public void OnCloseClicked() => Close();

    /// <summary>
    /// Both buttons send the same request; SlotKey tells the server which place is meant, and only
    /// the wording differs.
    /// </summary>
    public void OnReinforceClicked() => OnDeployClicked();

    /// <summary>A lane was chosen.</summary>
    public void LoadSlotController(int nodeIndex)
    {
        selectedNodeIndex = nodeIndex;
        foreach (var lane in lanes)
            lane.ShowArrow(lane.Index == nodeIndex);
        warDepotSlotsController.Load(warDepotData!, nodeIndex, LoadSlotContent);
    }

    /// <summary>A place was chosen.</summary>
    public void LoadSlotContent(int index)
    {
        ShowOnly(null);
        // Comes before any height is set below: a rise still running would go on writing over the
        // new height.
        SetCompactMode();
        selectedSlotIndex = index;
        field.Choose(selectedNodeIndex, index);
        if (!warDepotData!.TryGetOccupant(selectedNodeIndex, index, out var occupant))
        {
            ShowSquadSelection();
            // The first place, index 0, is the one that digs, so it is deployed to; a squad in any
            // later one reinforces.
            ShowOnly(index == 0 ? deployButton : reinforceButton);
            UpdateButtonState();
            return;
        }
        // Forgetting the selection makes ShowSquadSelection load a new one when the player starts
        // a replacement, instead of taking the squad on show for it.
        squad = null;
        squadContentController.UnLoadContent();
        squadHolder.Height = WarDepotAllySquadContent.Shown;
        // Without an alliance of his own the player sees neither squad nor buttons for an occupied
        // place, as ShowOnly(null) above still holds.
        if (DepotSides.OwnAlliance.Length == 0)
            return;
        // Any side other than these two counts as an enemy.
        if (occupant.GetSide() is not (Side.Own or Side.Ally))
        {
            squadHolder.Height = WarDepotEnemySquadContent.Tall;
            enemySquad = squadContentController.LoadContentLegacy<WarDepotEnemySquadContent>("enemy")!;
            // Has to be set before Load, which shows no cards without a battle.
            enemySquad.BattleData = PrepareAttack(occupant);
            enemySquad.Load();
            ShowOnly(attackButton);
            return;
        }
        var allySquad = squadContentController.LoadContentLegacy<WarDepotAllySquadContent>("squadContent")!;
        allySquad.LoadSquad();
        allySquad.SetSquad(occupant.DefenseHeroes, occupant.DefenseTroops, ArenaId);
        // For an ally's squad no button is shown: it can only be looked at.
        if (occupant.IsOwn())
            ShowOnly(twoButtons);
    }

    /// <summary>Makes room for the lists of those who can join a squad.</summary>
    public void SetExtendedMode()
    {
        if (mode == SlotMode.Extended)
            return;
        mode = SlotMode.Extended;
        Tweens.Cancel(squadHolder);
        // The height goes from Chosen to Chosen + 232 in half a second. OutBack overshoots a
        // little before it settles, so the holder is briefly higher than that.
        Tweens.Value(
            squadHolder, 0, Extension, ExtensionTime, more => squadHolder.Height = WarDepotAllySquadContent.Chosen + more).Ease = Eases.OutBack;
    }

    public void SetCompactMode()
    {
        if (mode == SlotMode.Compact)
            return;
        mode = SlotMode.Compact;
        // Otherwise the rise would carry on and overwrite the height set on the next line.
        Tweens.Cancel(squadHolder);
        squadHolder.Height = WarDepotAllySquadContent.Chosen;
    }

    /// <summary>Only a whole squad is sent. Until then the buttons tell how far it is.</summary>
    public void UpdateButtonState()
    {
        // Without a selection this is 0, so the buttons stay locked as long as anything is
        // required.
        var chosen = squad?.Squad?.SelectedDataSlots.Count ?? 0;
        foreach (var (button, label) in new[]
        {
            (reinforceButton, "WAR_DEPOT_REINFORCE_BUTTON"), (deployButton, "WAR_DEPOT_DEPLOY_BUTTON"), (replaceButton, "WAR_DEPOT_REPLACE_BUTTON"),
        })
        {
            var order = Phrase.Key(label).InCapitals;
            // With 5 required and 3 chosen, the button is locked and its label carries the order,
            // 3 and 5; with the fifth chosen it unlocks and shows the order alone. All three are
            // kept up to date, whichever is visible.
            button.IsInteractable = chosen >= required;
            button.Label = chosen >= required ? order : Phrase.Key("WAR_DEPOT_SQUAD_COUNT", order, chosen, required);
        }
    }

    public void Update()
    {
        if (warDepotData is not { } depot)
            return;
        notice.Check(depot, Close);
        // Only a player with a squad in this depot gets a countdown; for others it is 0.
        // Milliseconds are cut to whole seconds, so 61,500 gives 61, and a time already past gives
        // 0.
        var left = depot.OccupantsByPlayerKey.Contains(Manager.LocalPlayer?.Key ?? 0) ? Math.Max(depot.GetWaveRemainingTime() / 1000, 0) : 0;
        if (left == secondsToWave)
            return;
        // Reached only when the whole second has changed, which spares the label a new phrase at
        // every update.
        secondsToWave = left;
        waveSign.Active = left > 0;
        waveText.Phrase = left == 0 ? "" : NextWave(left * 1000);
    }

    /// <summary>When the enemy comes again.</summary>
    public static Phrase NextWave(long milliseconds) =>
        Phrase.Key("WAR_DEPOT_NEXT_WAVE_TEXT", new Marked(TimeUtility.TimeToDisplayStringConverter(milliseconds, true)));

    /// <summary>
    /// Existing may be null when the game is being torn down, and then there is nothing left to
    /// unsubscribe from.
    /// </summary>
    protected override void Destroyed() => PlayerSystem.Existing?.PlayerWarDepots.WarDepotChangedEvent.Unsubscribe(this);

    static ActionButton Make(string name, string icon, string label, Action clicked) => new()
    {
        Name = name, Place = Place.Fill, Size = default, Icon = icon, IconSize = 32, FontSize = 30, Label = Phrase.Key(label).InCapitals, Clicked = clicked,
    };

    /// <summary>
    /// Null matches no group and so hides them all.
    /// </summary>
    void ShowOnly(Element? group)
    {
        foreach (var each in ButtonGroups)
            each.Active = each == group;
    }

    void ShowSquadSelection()
    {
        // A living selection is kept, so moving from one free place to another doesn't build it
        // again; it is still loaded afresh below.
        if (squad is not { IsAlive: true })
        {
            squadContentController.UnLoadContent();
            squad = squadContentController.LoadContentLegacy<WarDepotAllySquadContent>("squadContent")!;
        }
        squadHolder.Height = WarDepotAllySquadContent.Chosen;
        squad.OnContentClicked = SetExtendedMode;
        // Each change of heroes or troops recounts the squad, so the buttons lock and unlock as
        // the player picks.
        squad.OnHeroUpdate = squad.OnTroopUpdate = UpdateButtonState;
        squad.OnCloseSquadClicked = SetCompactMode;
        squad.Load(warDepotData!.RulesetDefinition?.MinHeroLevel ?? 0);
    }

    void Refresh()
    {
        Player.PlayerWarDepots.UpdateWarDepotCacheData();
        // It isn't one of his own yet, or no longer.
        Player.PlayerWarDepots.FetchWarDepotData(Data.WarDepotID, _ =>
        {
            // The answer itself is ignored: the lane is loaded from warDepotData, which
            // UpdateWarDepot replaces when the change event comes. The screen may have been closed
            // in the meantime, hence the check.
            if (IsAlive)
                LoadSlotController(selectedNodeIndex);
        });
    }

    void UpdateWarDepot(string groupId)
    {
        // The event names whichever depot changed, so others are passed over, as is everything
        // while no depot was found.
        if (warDepotData?.WarDepotId != groupId || !Player.PlayerWarDepots.TryGetWarDepot(groupId, out var updated))
            return;
        // Replaced before the parts below are told, since they hold callbacks that read this
        // field.
        warDepotData = updated;
        field.Load(updated);
        digging.Load(updated);
        occupants.Follow(updated);
        warDepotSlotsController.UpdateWarDepot(updated);
    }

    /// <summary>What lies below the picture, as high as it has to be.</summary>
    sealed class Lower : VerticalLayout
    {
        /// <summary>
        /// The constructor runs before the caller's Children are set, so the ground is added ahead
        /// of them.
        /// </summary>
        public Lower()
        {
            (Padding, Spacing) = (12, 10);
            Object.Add(new Image(ground));
        }
    }
}

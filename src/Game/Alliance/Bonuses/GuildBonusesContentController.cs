/*
 * Turns the research tree that alliances share into a grid of bonuses. GuildBonusData reads each
 * slot of the tree and pairs it with the level reached, or with the first level when none is. The
 * page fills its list with these records on load and again when PlayerChangedEvent is raised, and
 * a GuildBonusController draws each one. A click comes back to OnClick, which picks the page or
 * popup to open. The scroll position is kept in a static field, so it outlives the page.
 */
namespace Kelvarn.Alliance;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;

/// <summary>A bonus that all members of an alliance have.</summary>
/// <param name="CurLevel">0 until it is bought.</param>
/// <param name="CurrentResearchDefinition">The level that the alliance has; the first when it has none.</param>
public sealed record GuildBonusData(int CurLevel, int MaxLevel, ResearchTreeSlot Slot, ResearchDefinition CurrentResearchDefinition)
{
    /// <summary>
    /// A group without a highest level gets MaxLevel 0 from Read, so it counts as complete already
    /// at level 0.
    /// </summary>
    public bool IsComplete => CurLevel >= MaxLevel;

    /// <summary>The key of the tree that alliances share.</summary>
    public static string TreeKey => Tables.Guild.TuningGuild.GuildResearchTreeKey;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>All that the player's alliance has or could have, in the order of their places.</summary>
    public static IReadOnlyList<GuildBonusData> ReadAll() =>
        [.. (Tables.ResearchTrees.Find(TreeKey)?.Slots.Values ?? []).OrderBy(slot => (slot.yPos, slot.xPos)).Select(Read).OfType<GuildBonusData>()];

    /// <summary>How many the player may buy for all with what the alliance has.</summary>
    public static int CountAffordable() => PlayerSystem.Instance.PlayerAlliance is { } alliance
        && alliance.GetPlayerMemberData()?.May(TuningGuildPermission.PurchaseBonus) == true
        && alliance.GetPlayerGuildData() is { } own
            ? ReadAll().Count(bonus => !bonus.IsComplete
                && Kelvarn.Player.PlayerResearch.ResearchAvailable(bonus.CurrentResearchDefinition, bonus.Slot, TreeKey)
                && Tables.Research.Find($"{bonus.CurrentResearchDefinition.ResearchGroup}_{bonus.CurLevel + 1}") is { } next
                && next.GetResearchCost(Tables).TrueForAll(item => own.Resources.GetValueOrDefault(item.ItemName)?.Count >= item.Count))
            : 0;

    /// <summary>
    /// Gives null when nothing is reached and the group has no level 1; ReadAll drops such slots
    /// through OfType. At level 0 the definition shown is already that of level 1, so CurLevel and
    /// the definition's own level differ: a new group "x" gives CurLevel 0 with "x_1", while one at
    /// level 3 gives 3 with "x_3".
    /// </summary>
    static GuildBonusData? Read(ResearchTreeSlot slot)
    {
        var reached = PlayerSystem.Instance.PlayerResearch.GetCompletedResearchBySlot(TreeKey, slot.slotId);
        return (reached ?? Tables.Research.Find($"{slot.researchGroup}_1")) is { } shown
            ? new GuildBonusData(reached?.ResearchLevel ?? 0, Tables.Research.Highest.Find(slot.researchGroup)?.ResearchLevel ?? 0, slot, shown)
            : null;
    }
}

/// <summary>The bonuses of the player's alliance. Members with the right to it buy the next ones.</summary>
public sealed class GuildBonusesContentController : OwnGuildPage
{
    readonly ScrollList<GuildBonusData> list;

    // Where the player was when he left the list.
    static InfiniteScrollState? scrollState;

    public GuildBonusesContentController() => AddChildren(Frame = new ScreenFrame
    {
        Icon = "shield",
        Info = () => Host.LoadBonusStats(),
        Children =
        [
            list = new ScrollList<GuildBonusData>(new GridLayout { Columns = 3, Cell = new(0, 336), Spacing = 8, Padding = 14 })
            {
                // The slot identifies a bonus across reloads, since its level and definition
                // change with a purchase.
                KeyOf = bonus => bonus.Slot.slotId,
                Rows = { { () => new GuildBonusController(), (cell, bonus) => cell.Load(bonus, OnClick) } },
            },
        ],
    });

    /// <summary>
    /// Without a member record the comparison is null == true, which gives false, so the right
    /// counts as missing.
    /// </summary>
    static bool CanPurchaseBonus =>
        PlayerSystem.Instance.PlayerAlliance.GetPlayerMemberData()?.May(TuningGuildPermission.PurchaseBonus) == true;

    /// <summary>
    /// Replaces just the items and leaves the saved scroll position alone, so an update doesn't
    /// throw the player back to where he once left the list.
    /// </summary>
    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => list.Items = GuildBonusData.ReadAll());

    protected override void LoadGuild()
    {
        Frame.Title = Phrase.Key("GUILD_MENU_OPTION_GUILD_BONUSES");
        list.Items = GuildBonusData.ReadAll();
        // Comes after the items are set, because a scroll position refers to a filled list. On the
        // first visit there is none, and the list stays where it begins.
        if (scrollState is { } before)
            list.State = before;
    }

    protected override void Destroyed() => scrollState = list.State;

    /// <summary>
    /// Completeness is tested before the right to buy, so members without that right can still open
    /// a finished bonus. The popup is left for unfinished ones.
    /// </summary>
    void OnClick(GuildBonusData bonus)
    {
        if (bonus.IsComplete)
            Host.LoadBonusComplete(bonus.CurrentResearchDefinition);
        else if (CanPurchaseBonus)
            Host.LoadBonusDetails(GuildBonusData.TreeKey, bonus.Slot, bonus.CurrentResearchDefinition);
        else
            PopupSystem.Instance.ShowStandardPopup("GUILD_CANNOT_EDIT_BONUS_TITLE", "GUILD_CANNOT_EDIT_BONUS_BODY", dualAction: false);
    }
}

/// <summary>A bonus in its place: what it brings all members now, and what its next level will.</summary>
public sealed class GuildBonusController : TreeCell
{
    readonly ResearchArt art;
    readonly Label statText;
    readonly Label nextStatText;

    public GuildBonusController() : this(new ResearchArt(cutAbove: 10)) { }

    /// <summary>
    /// The base constructor needs the art before this class can set its own field. Passing it
    /// through a second constructor lets both hold the same object.
    /// </summary>
    GuildBonusController(ResearchArt art) : base(art)
    {
        this.art = art;
        AddChildren(new VerticalLayout
        {
            Place = Place.FillBottom,
            Position = new(0, 72),
            Children =
            [
                statText = new Label { Height = 50, FontSize = 42, Align = Anchor.Center, Colour = Colour.White, HasEdge = true },
                nextStatText = new Label { Height = 28, Align = Anchor.Center, Colour = Palette.Green, HasEdge = true },
            ],
        });
    }

    public void Load(GuildBonusData bonus, Action<GuildBonusData> clicked)
    {
        var research = bonus.CurrentResearchDefinition;
        (Name, Clicked) = (bonus.Slot.researchGroup, () => clicked(bonus));
        // Availability is asked for the definition shown, which at level 0 is the first level and
        // later the one already reached.
        var isNext = Kelvarn.Player.PlayerResearch.ResearchAvailable(research, bonus.Slot, GuildBonusData.TreeKey);
        ShowLevel(Phrase.Key(research.LocalizationKey), bonus.CurLevel, bonus.MaxLevel, isNext);
        art.Load(research);
        statText.Colour = bonus.CurLevel > 0 ? Colour.White : Palette.Quiet;
        // At level 0 the definition is that of level 1, whose value isn't in effect yet, so 0 is
        // written in the quiet colour instead.
        statText.Value = ResearchStep.BonusText(research, bonus.CurLevel > 0 ? research.BonusValue : 0);
        // Counts from CurLevel and not from the definition's level: at level 0 this finds "_1", at
        // level 3 "_4". Past the last level nothing is found, and the empty text clears what an
        // earlier Load wrote.
        var next = DefinitionSystem.Instance.Tables.Research.Find($"{research.ResearchGroup}_{bonus.CurLevel + 1}");
        nextStatText.Value = next is null ? "" : ResearchStep.BonusText(next, next.BonusValue);
    }
}

namespace Kelvarn.Alliance;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;

/// <param name="OnResearchSelected">Leads back to all bonuses.</param>
/// <param name="EmbassyBuildingInstance">The player's own; none when he hasn't built one.</param>
/// <param name="ResearchDefinition">The level that the alliance has; the first when it has none.</param>
public sealed record GuildBonusDetailsContentPayload(
    GuildsFullscreenController GuildsFullscreenController,
    Action OnResearchSelected,
    PlayerBuilding? EmbassyBuildingInstance,
    string TreeKey,
    ResearchTreeSlot ResearchSlot,
    ResearchDefinition ResearchDefinition);

/// <summary>The next level of a bonus: what it brings, what must be there first, and what the alliance pays for it.</summary>
public sealed class GuildBonusDetailsContentController : Content<GuildBonusDetailsContentPayload>
{
    /// <summary>The building that speaks for the alliance.</summary>
    const string Embassy = "GuildsEmbassy";

    readonly ScreenFrame frame;
    readonly ResearchBench bench;
    readonly BonusGrowth growth;
    readonly ItemList<ResearchRequirement> requirements;
    readonly HorizontalLayout cost;
    readonly ActionButton upgradeButton;
    GuildBonusDetailsContentPayload payload = null!;
    int loadedLevel;

    public GuildBonusDetailsContentController() => AddChildren(frame = new ScreenFrame
    {
        Icon = "shield",
        Title = Phrase.Key("GUILD_MENU_OPTION_GUILD_BONUSES"),
        Back = () => payload.OnResearchSelected(),
        Foot =
        [
            upgradeButton = new ActionButton
            {
                Name = "BuyBonus",
                Grow = new(1, 0),
                Icon = "upgrade",
                Label = Phrase.Key("GUILD_BONUS_BUY_LABEL"),
                Clicked = OnUpgradeClicked,
            },
        ],
        Children =
        [
            new VerticalLayout
            {
                Place = Place.Fill,
                Children =
                [
                    bench = new ResearchBench { Height = 200, Grow = new(0, 1) },
                    new VerticalLayout
                    {
                        Padding = new Edges(14, 14, 14, 0),
                        Spacing = 12,
                        Children =
                        [
                            growth = new BonusGrowth(),
                            requirements = new ItemList<ResearchRequirement>(new ReadingLine { Spacing = 10 })
                            {
                                KeyOf = requirement => requirement,
                                Rows =
                                {
                                    {
                                        () => new ResearchRequirementItemController(),
                                        (row, needed) => row.Load(needed.Key, needed.Level, needed.Type, needed.IsMet, null)
                                    },
                                },
                            },
                            cost = new HorizontalLayout { Height = 150, Spacing = 6 },
                        ],
                    },
                ],
            },
        ],
    });

    static PlayerSystem Player => PlayerSystem.Instance;

    ResearchStep Step => new(payload.EmbassyBuildingInstance!, payload.TreeKey, payload.ResearchSlot, payload.ResearchDefinition);

    /// <summary>Of the slot, as the alliance has it by now.</summary>
    int ReachedLevel =>
        Player.PlayerResearch.GetCompletedResearchBySlot(payload.TreeKey, payload.ResearchSlot.slotId)?.ResearchLevel ?? 0;

    public override void Load(GuildBonusDetailsContentPayload payload)
    {
        this.payload = payload;
        frame.Close = payload.GuildsFullscreenController.Close;
        var research = payload.ResearchDefinition;
        loadedLevel = ReachedLevel;
        (bench.Research, bench.Title, bench.Note) =
            (research, Phrase.Key(research.LocalizationKey), Phrase.Key(research.DescriptionLocalizationKey));
        Refresh();
        Player.AllianceChangedEvent.Subscribe(this, _ => Refresh());
        // Somebody has bought it, perhaps another member.
        Player.PlayerChangedEvent.Subscribe(this, _ =>
        {
            if (ReachedLevel != loadedLevel)
                payload.OnResearchSelected();
        });
    }

    void Refresh()
    {
        var step = Step;
        var next = step.Next;
        bench.Level = Phrase.Key("HUD_LEVEL", Math.Min(step.Level, step.HighestLevel));
        growth.Active = requirements.Active = cost.Active = next is not null;
        upgradeButton.IsInteractable = step.IsAvailable;
        if (next is null)
            return;
        growth.Load(step.Now, ResearchStep.BonusText(next, next.BonusValue));
        requirements.Items = [.. step.Requirements];
        foreach (var element in cost.Object.Children.ToList())
            element.Destroy();
        foreach (var item in CostOf(next))
        {
            if (DefinitionSystem.Instance.Tables.InventoryItems.Find(item.ItemName) is not { } definition)
                continue;
            var element = new GuildResourceBankElementController(definition);
            cost.AddChildren(element);
            element.SetCost(item.Count, Owned(item.ItemName));
        }
    }

    void OnUpgradeClicked()
    {
        if (Step.Next is not { } next)
            return;
        var price = CostOf(next);
        if (price.Exists(item => Owned(item.ItemName) < item.Count))
        {
            PopupSystem.Instance.ShowStandardPopup(
                "NOTENOUGHRESOURCES_POPUP_TITLE",
                "NOT_ENOUGH_GUILD_RESOURCES_BODY_TEXT",
                dualAction: true,
                okCallback: payload.GuildsFullscreenController.LoadResources,
                cancelCallback: payload.GuildsFullscreenController.LoadBonuses);
            return;
        }
        upgradeButton.IsInteractable = false;
        AllianceSystem.Instance.PurchaseGuildBonus(payload.TreeKey, payload.ResearchSlot.slotId, Embassy, (isDone, reason) =>
        {
            if (isDone)
            {
                AnalyticsSystem.Existing?.GuildBonusPurchased(
                    price, $"{Localization.Get(next.DescriptionLocalizationKey)} {next.BonusValue:P1}");
                return;
            }
            Refusal.Show(reason);
            if (IsAlive)
                Refresh();
        });
    }

    static List<InventoryItem> CostOf(ResearchDefinition level) => level.GetResearchCost(DefinitionSystem.Instance.Tables);

    static long Owned(string item) =>
        Player.PlayerAlliance.GetPlayerGuildData()?.Resources.GetValueOrDefault(item)?.Count ?? 0;
}

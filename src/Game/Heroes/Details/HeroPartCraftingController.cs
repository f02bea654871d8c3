namespace Kelvarn.Heroes;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// What a part is made of, how much of it the player has, and the way by which he has come here: a part, something that goes into
/// it, something that goes into that.
/// </summary>
public sealed class HeroPartCraftingController : VerticalLayout
{
    readonly List<PartToCraftElementController> partsToCraftList = [];
    readonly ReadingLine trail;
    readonly Sign arrow;
    readonly Button fold;
    readonly ReadingLine recipeLine;
    readonly SingleRequest crafting;
    CraftingPartDetailController? result;
    HeroPartDefinition? partToCraftDef;
    Action<string>? onPartClicked;
    bool showingPartToCraft;

    public HeroPartCraftingController()
    {
        Spacing = 8;
        crafting = new("exchange_recipe", () => Changed?.Invoke());
        fold = new Button { Name = "Fold", Height = 44, Clicked = PartToCraftClick, Layout = new ReadingLine { Spacing = 8 } };
        fold.Object.Add(new Image { Colour = Colour.Clear });
        fold.AddChildren(
            new SectionTitle(Phrase.Key("HEROES_COLLECTION_MADE_OF")) { Grow = new(1, 0) }, arrow = new Sign("drop_down", 28));
        AddChildren(
            fold,
            trail = new ReadingLine { Name = "Trail", Spacing = 4, Active = false },
            recipeLine = new ReadingLine { Name = "Recipe", Spacing = 8 });
    }

    public string HeroKey { get; set; } = "";

    /// <summary>Whether the part can be made may be another now.</summary>
    public Action? Changed { get; init; }

    /// <summary>Plays on a part that was made here.</summary>
    public string Effect { private get; init; } = "BoostCrafting";

    /// <summary>All that goes into the part is there, and it isn't being made already.</summary>
    public bool CanCraft => !crafting.IsPending
        && partToCraftDef is { } part && Player.PlayerHeroParts.CheckCraftRequirements(part.Key);

    static Tables Tables => DefinitionSystem.Instance.Tables;

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <param name="partClicked">Told the key of a part that the player wants to look into; none where he can't.</param>
    public void Load(HeroPartDefinition part, Action<string>? partClicked)
    {
        (partToCraftDef, onPartClicked) = (part, partClicked);
        var index = partsToCraftList.Count;
        var step = new PartToCraftElementController(part, index > 0) { Clicked = () => GoBack(index) };
        partsToCraftList.Add(step);
        trail.AddChildren(step);
        ShowRecipe(part);
        ShowTrail();
    }

    /// <summary>Forgets the way from some step on.</summary>
    public void ResetPartsCraft(int index)
    {
        foreach (var step in partsToCraftList.Skip(index))
            step.Object.Destroy();
        partsToCraftList.RemoveRange(index, partsToCraftList.Count - index);
    }

    public void CraftPart()
    {
        if (partToCraftDef is not { } part || !CanCraft)
            return;
        var output = Tables.Recipes.Get(part.Recipe)!.Output.ToDictionary(made => made.Id, made => made.Count);
        crafting.Send(
            (done, refused) => RequestSystem.Instance.ExchangeRecipe(part.Recipe, () => done(part.Recipe), refused),
            () =>
            {
                Report(output);
                if (!IsAlive)
                    return;
                AudioSystem.Existing?.PlaySFX("UI_Hero_Part_Crafted");
                InterfaceEffect.Play(result!, Effect, result!.Picture);
            });
    }

    /// <summary>Shows the way by which the player has come, or hides it.</summary>
    public void PartToCraftClick()
    {
        showingPartToCraft = !showingPartToCraft;
        ShowTrail();
    }

    void ShowTrail()
    {
        // Where there was only one step there is no way to show.
        (arrow.Active, fold.IsInteractable) = (partsToCraftList.Count > 1, partsToCraftList.Count > 1);
        trail.Active = showingPartToCraft && arrow.Active;
        arrow.Scale = new(1, showingPartToCraft ? -1 : 1);
    }

    void GoBack(int index)
    {
        var part = partsToCraftList[index].Part;
        if (part == partToCraftDef)
            return;
        ResetPartsCraft(index);
        onPartClicked?.Invoke(part.Key);
    }

    void ShowRecipe(HeroPartDefinition part)
    {
        foreach (var old in recipeLine.Object.Children.ToArray())
            old.Destroy();
        var inputs = part.Recipe.Length > 0 ? Tables.Recipes.Get(part.Recipe)?.Input ?? [] : [];
        foreach (var (place, input) in inputs.Index())
        {
            if (place > 0)
                recipeLine.AddChildren(new Sign("plus", 22) { Name = "Connector" });
            recipeLine.AddChildren(new CraftingPartDetailController(input, onPartClicked));
        }
        if (inputs.Count > 0)
            recipeLine.AddChildren(new Sign("forward", 30) { Name = "Connector", Colour = Palette.Amber });
        recipeLine.AddChildren(result = new CraftingPartDetailController(part));
    }

    void Report(Dictionary<string, long> output)
    {
        if (HeroOverview.Of(HeroKey) is { Owned: { } hero } shown)
            AnalyticsSystem.Existing?.HeroPartCrafted(
                hero.DefinitionKey, hero.Level, hero.Tier, hero.Collection.Level, hero.Collection.EquippedPartsCount, output,
                (int)(hero.NormalizedHP * 100), shown.Blueprints.Owned);
    }
}

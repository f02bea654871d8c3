namespace Kelvarn.Troops;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>What a research is about: the thing itself before a ground that tells its kind and whose it is.</summary>
public sealed class ResearchArt : Holder
{
    readonly Backdrop background;
    readonly Backdrop gradient;
    readonly Photo thing;
    readonly bool isOnBench;
    string shown = "";

    /// <param name="cutAbove">How much the upper left corner is cut to fit into a card.</param>
    public ResearchArt(float cutAbove = 0, float cutBelow = 0)
    {
        Object.Add(new AsyncLoadHandler { UILoadingObjectPrefab = () => new Holder { IsFree = true } });
        AddChildren(
            background = new Backdrop { Inset = 0, Cut = new(cutAbove, cutBelow) },
            gradient = new Backdrop { Inset = 0, Cut = new(cutAbove, cutBelow) },
            thing = new Photo { Inset = new(-4, -2, -4, -2) });
    }

    /// <summary>How far the thing keeps from the edges; below 0 it is larger than its ground.</summary>
    public Edges Margin
    {
        init => thing.Inset = value;
    }

    /// <summary>The ground hangs on the wall behind the thing, as a blueprint.</summary>
    public bool IsOnBench
    {
        init
        {
            isOnBench = value;
            if (!value)
                return;
            (background.Place, background.Size) = (new(new(0.03f, 0.56f), new(0.49f, 0.93f), new(0.5f)), default);
            gradient.Active = false;
        }
    }

    /// <summary>Shown from the start, by a screen that waits for its pictures.</summary>
    public ResearchDefinition? Research { get; init; }

    /// <param name="method">Whether the screen around it waits for the pictures.</param>
    public void Load(ResearchDefinition research, AssetLoadMethod method = AssetLoadMethod.AsyncLoad)
    {
        if (shown == research.BonusType || DefinitionSystem.Instance.GetResearchBonusDefinition(research.BonusType) is not { } bonus)
            return;
        shown = research.BonusType;
        if (DefinitionSystem.Instance.GetCategoryBackground(bonus.Type.ToLowerInvariant()) is { } category)
        {
            var (field, faction) = KeysOf(bonus);
            var draft = category.GetBackgroundAsset(field);
            if (isOnBench)
            {
                Show(background, draft is null ? null : $"{draft}_blue");
            }
            else
            {
                background.Colour = Markup.ReadColour(category.GetTintColor(faction) ?? "") ?? Colour.Clear;
                Show(background, draft);
                Show(gradient, category.GetBackgroundGradient(faction));
            }
        }
        Show(thing, bonus.IconAsset);

        void Show(Image image, string? key)
        {
            if (key is not null)
                image.Load(method, (id, show) => ResearchAsset.GetResearchSprite(key, id, show));
        }
    }

    protected override void Created()
    {
        if (Research is not null)
            Load(Research, AssetLoadMethod.Preload);
    }

    /// <summary>By what the ground of a bonus is found: the value that it changes, and the faction that gets it.</summary>
    static (string Field, string Faction) KeysOf(ResearchBonusDefinition bonus)
    {
        var isOfFaction = bonus is { IdentifierField: "Faction", Type: "Hero" or "Troop" };
        return (
            bonus.TargetField.Length > 0 ? bonus.TargetField.ToLowerInvariant() : CategoryBackground.defaultBackground,
            isOfFaction ? bonus.IdentifierValue.ToLowerInvariant() : CategoryBackground.defaultBackground);
    }

}

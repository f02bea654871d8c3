/*
 * Shows one thing that must be there first, a level of a building or of a research, as a card with
 * picture, name, level and a tick or a cross. Load clears what an earlier call left, then
 * ShowBuilding or ShowResearch looks up the key, sets the name and adds the picture. Whether the
 * requirement is met is decided by the caller and changes only the look and the hint. A tap turns
 * the selection over, tells the callback and, for a building, goes there.
 */
namespace Kelvarn.Troops;

using Kelvarn.Base;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// A level of a building or a research that must be there first: with a green tick when it is, red when it is missing. A tap leads
/// there.
/// </summary>
public sealed class ResearchRequirementItemController : Button
{
    const float ArtWidth = 124;

    /// <summary>
    /// Shared by the rows, since nothing in it depends on the requirement; a change to it at run
    /// time would show in each of them.
    /// </summary>
    static readonly Plate missing = new()
    {
        Top = Colour.Hex("5A2E26"),
        Bottom = Colour.Hex("38201C"),
        Cut = 12,
        Edge = Palette.Edge,
        Rim = Palette.Red,
    };

    readonly Image plate;
    readonly Holder pictures;
    readonly Label nameText;
    readonly Label levelText;
    readonly Label way;
    readonly Sign mark;
    readonly Image requirementSelect;

    public ResearchRequirementItemController()
    {
        (Height, Grow) = (112, new(1, 0));
        plate = Object.Add(new Image());
        Object.Add(new ButtonSFXController());
        Object.Add(new ReadingLine { Padding = new Edges(2, 2, 12, 2), Spacing = 12 });
        AddChildren(
            pictures = new Holder { Width = ArtWidth },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Align = Anchor.Left,
                Spacing = 2,
                Children =
                [
                    nameText = new Label("", TextKind.Button) { Height = 32 },
                    levelText = new Label { IsQuiet = true, Height = 28 },
                    way = new Label(Phrase.Key("BUILDING_QUEUE_FULL_GO_LABEL"), TextKind.Caption) { Height = 24, Colour = Palette.Amber },
                ],
            },
            mark = new Sign("check", 30) { Colour = Palette.Green },
            new Image(Plates.Frame) { Inset = 0, IsFree = true, TakesPointer = false },
            requirementSelect = new Image(Plates.Chosen) { Inset = 0, IsFree = true, TakesPointer = false, Active = false });
    }

    public enum RequirementType
    {
        ResearchRequirement,
        BuildingRequirement,
    }

    public bool IsSelected
    {
        get => requirementSelect.Active;
        private set => requirementSelect.Active = value;
    }

    /// <param name="requirementSelected">Told when it is chosen, and when it no longer is.</param>
    public void Load(
        string requirementKey,
        string requirementLevel,
        RequirementType requirementType,
        bool completed,
        Action<bool>? requirementSelected)
    {
        // The same row can be loaded for another requirement, so a choice made before must not
        // stay. The callback is not told of this.
        IsSelected = false;
        // The page shows it again whenever something about the player has changed.
        foreach (var old in pictures.Object.Children.ToArray())
            old.Destroy();
        // Keeps the type of the building for the hint and the tap. It is null for a research, and
        // also for a key that has no building level.
        var building = requirementType == RequirementType.BuildingRequirement ? ShowBuilding(requirementKey) : null;
        if (requirementType == RequirementType.ResearchRequirement)
            ShowResearch(requirementKey);
        levelText.Phrase = Phrase.Key("BUILDING_INTERACTION_LEVEL_TEXT", requirementLevel);
        plate.Sprite = completed ? Plates.Card : missing;
        mark.Icon = completed ? "check" : "close";
        mark.Colour = completed ? Palette.Green : Palette.Red;
        // The hint appears only when something is missing and a tap can lead on, by a building or
        // by a callback: a missing research loaded without a callback shows none. The cast gives
        // the string and the delegate a common type for the ?? operator.
        way.Active = !completed && (building ?? (object?)requirementSelected) is not null;
        Clicked = () =>
        {
            IsSelected = !IsSelected;
            // Told after the change, so the callback gets the new state: true at the first tap,
            // false at the second.
            requirementSelected?.Invoke(IsSelected);
            if (building is not null)
                BuildingWays.GoToBuilding(building);
        };
    }

    /// <summary>
    /// Takes the mark away without calling requirementSelected, so an owner can clear this row from
    /// within that callback and not be called again.
    /// </summary>
    public void RequirementDeselect() => IsSelected = false;

    void ShowResearch(string key)
    {
        if (DefinitionSystem.Instance.GetResearchDefinition(key) is not { } research)
            return;
        nameText.Phrase = Phrase.Key(research.LocalizationKey);
        // With Research set from the start, the art loads itself in Created and asks for its
        // pictures by Preload; no call to Load is needed.
        pictures.AddChildren(new ResearchArt(cutAbove: 10) { Inset = 0, Research = research });
    }

    /// <returns>The type of the building.</returns>
    string? ShowBuilding(string key)
    {
        var buildings = DefinitionSystem.Instance.Lod1Definitions;
        // The key names a single level, while the name and the way there belong to the building as
        // a whole, so both are reached through the level's TuningBuildingKey.
        if (buildings.GetTuningBuildingLevel(key) is not { } level)
            return null;
        nameText.Phrase = Phrase.Key(buildings.GetTuningBuilding(level.TuningBuildingKey)?.LocalizationKey ?? "");
        var picture = new Photo { Inset = new(-8, -4, -8, -4) };
        pictures.AddChildren(new Image(Plates.Stage) { Inset = 0, Cut = new(10, 0), TakesPointer = false }, picture);
        picture.Show(level);
        return level.TuningBuildingKey;
    }
}

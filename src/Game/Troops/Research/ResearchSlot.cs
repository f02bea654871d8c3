/*
 * Fills one cell of a research tree from the player's progress and the definitions. Load takes the
 * level reached, or the first level of the group when there is none, sets the tap, and ends either
 * in the locked look or in level, timer and art. IsOpen looks only at the one slot that this one
 * depends on, not further up the tree.
 */
namespace Kelvarn.Troops;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>What was tapped in a tree of researches.</summary>
/// <param name="isComplete">There is no further level.</param>
public delegate void ResearchSelected(string treeKey, ResearchTreeSlot slot, ResearchDefinition research, bool isComplete);

/// <summary>A place in a tree of researches, with the level that the player has reached there.</summary>
public sealed class ResearchSlot : TreeCell
{
    readonly ResearchArt art;

    public ResearchSlot() : this(new ResearchArt(cutAbove: 10)) { }

    /// <summary>
    /// Takes the art as a parameter so that the same object goes to the base cell and into the
    /// field; a base call cannot read a field of its own instance.
    /// </summary>
    ResearchSlot(ResearchArt art) : base(art) => this.art = art;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    static PlayerResearch Player => PlayerSystem.Instance.PlayerResearch;

    public void Load(ResearchTreeDefinition tree, ResearchTreeSlot slot, ResearchSelected slotSelected)
    {
        Name = slot.researchGroup;
        var reached = Player.GetCompletedResearchBySlot(tree.Key, slot.slotId);
        if ((reached ?? Definitions.GetResearchDefinition($"{slot.researchGroup}_1")) is not { } research)
            return;
        var highest = Definitions.GetMaxLevelResearchDefinitionByGroupKey(slot.researchGroup)?.ResearchLevel ?? 0;
        // Comparing null gives false, so a slot not yet begun is not complete. Level 5 of 5 is,
        // level 4 of 5 is not.
        var isComplete = reached?.ResearchLevel >= highest;
        // Set before the lock is looked at, so a locked slot gets its tap action too.
        Clicked = () => slotSelected(tree.Key, slot, research, isComplete);
        var title = Phrase.Key(research.LocalizationKey);
        if (reached is null && !IsOpen(tree, slot))
        {
            // The index cannot miss here: IsOpen is false only when the tree has a slot with this
            // id.
            ShowLocked(title, Phrase.Key("RESEARCH_SLOT_LOCKED_RESEARCH_REQUIRED", NameOf(tree.Slots[slot.dependencySlotId])));
            return;
        }
        // Both tree and skill must match. An expired study is passed over, and with no match the
        // timer becomes null, which clears one set by an earlier Load.
        Timer = Player.ResearchQueueByBuilding.Values.FirstOrDefault(study =>
            study.TreeKey == tree.Key && study.SkillKey == SkillIn(tree, slot) && !study.State.IsExpired())?.State;
        ShowLevel(
            title, reached?.ResearchLevel ?? 0, highest, PlayerResearch.ResearchAvailable(research, slot, tree.Key));
        art.Load(research);
    }

    /// <summary>Whether what the slot depends on has been researched.</summary>
    public static bool IsOpen(ResearchTreeDefinition tree, ResearchTreeSlot slot) =>
        !tree.Slots.TryGetValue(slot.dependencySlotId, out var needed)
        || Player.GetCompletedResearchBySlot(tree.Key, needed.slotId) is not null;

    static string SkillIn(ResearchTreeDefinition tree, ResearchTreeSlot slot) =>
        Player.Researches.GetValueOrDefault(tree.Key)?.Skills.GetValueOrDefault(slot.slotId) ?? "";

    static string NameOf(ResearchTreeSlot slot) =>
        Localization.Get(Definitions.GetResearchDefinition($"{slot.researchGroup}_1")?.LocalizationKey ?? "");
}

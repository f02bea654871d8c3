namespace Kelvarn.Heroes;

using Kelvarn.Commander;
using Kelvarn.Definitions;

/// <summary>A hero as a card shows it, whether or not the player has it.</summary>
/// <param name="OwnedBlueprints">Its dog tags that the player holds.</param>
/// <param name="NextTierDefinition">None at the top.</param>
/// <param name="NextLevelDefinition">None at the top.</param>
/// <param name="Hero">None while the player lacks it.</param>
public sealed record HeroItemData(
    int OwnedBlueprints,
    HeroDefinition CurrentDefinition,
    HeroLevelDefinition CurrentLevelDefinition,
    HeroTierDefinition CurrentTierDefinition,
    int InStoreIndex,
    HeroTierDefinition? NextTierDefinition,
    HeroLevelDefinition? NextLevelDefinition,
    PlayerHeroData? Hero)
{
    public int Tier => Hero?.Tier ?? 1;

    public int Level => Hero?.Level ?? 1;

    public LockLevel Lock => Hero is not null ? LockLevel.Unlocked
        : OwnedBlueprints >= CurrentTierDefinition.BlueprintQuantity ? LockLevel.ReadyToUnlock
        : LockLevel.LockedByBlueprint;

    public bool ReadyToUpgrade => Hero is not null && NextLevelDefinition is not null;

    public bool ReadyToPromote =>
        Hero is not null && NextTierDefinition is not null && OwnedBlueprints >= NextTierDefinition.BlueprintQuantity;
}

namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>Shows the effects that abilities name, on the hero who uses one and on whom it reaches.</summary>
sealed class AbilityEffects : Component
{
    /// <summary>Marks troops that an ability has called.</summary>
    const string SpawnedTroop = "SpawnedTroop";

    readonly AssetIdUtility loadedAssets = new();
    readonly Dictionary<string, Template?> effects = [];

    public AbilityEffects() => Load(SpawnedTroop);

    public void Load(SpecialAbilityDefinition ability)
    {
        Load(ability.AssetName);
        Load(ability.HitAssetName);
    }

    public void ShowUse(SpecialAbilityDefinition ability, Vector3 place) => Tweens.After(
        this, ability.MainFXDelay, () => Show(ability.AssetName, place, ability.MainFXDuration));

    public void ShowHit(SpecialAbilityDefinition ability, Vector3 place) =>
        Show(ability.HitAssetName, place, ability.HitDurationFX);

    public void ShowArrival(Vector3 place) => Show(SpawnedTroop, place, 0);

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void Load(string name)
    {
        if (name.Length > 0 && effects.TryAdd(name, null))
            loadedAssets.Add(TankAsset.GetTankAbilityFX(name, (_, template) => effects[name] = template));
    }

    /// <param name="seconds">0 for as long as any takes.</param>
    void Show(string name, Vector3 place, float seconds)
    {
        if (effects.GetValueOrDefault(name)?.Make() is not { } effect)
            return;
        effect.Object.LocalPosition = place;
        AddChildren(effect);
        Tweens.After(effect, seconds > 0 ? seconds : 10, effect.Object.Destroy);
    }
}

/// <summary>An effect that happens once, where it is put.</summary>
sealed class AbilityEffect(Action<AbilityLooks, Vector3> show) : Component
{
    protected override void Started()
    {
        if (AbilityLooks.Existing is { } looks)
            show(looks, Object.Position);
    }
}

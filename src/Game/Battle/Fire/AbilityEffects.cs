namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Utility;
using Miravoll.Utility.Gamehost;

/// <summary>Shows the effects that abilities name, on the hero who uses one and on whom it reaches.</summary>
sealed class AbilityEffects : Component
{
    /// <summary>Marks troops that an ability has called.</summary>
    const string SpawnedTroop = "SpawnedTroop";

    /// <summary>The part of an effect that flies to whom it is meant for.</summary>
    const string ProjectileNodeName = "Projectile";

    /// <summary>Seconds for which an effect is seen that doesn't say how long.</summary>
    const float Usual = 10;

    readonly AssetIdUtility loadedAssets = new();
    readonly Dictionary<string, Template?> effects = [];
    readonly Dictionary<Troop, Component> uses = [];

    public AbilityEffects() => Load(SpawnedTroop);

    public void Load(SpecialAbilityDefinition ability)
    {
        foreach (var look in AbilityHit.LooksOf(ability))
            Load(look);
    }

    /// <summary>A hero's ability takes effect.</summary>
    /// <param name="targets">Whom its missiles fly to.</param>
    public void ShowUse(SpecialAbilityDefinition ability, Troop hero, IReadOnlyList<PlatoonBehaviour> targets) =>
        Tweens.After(hero, ability.MainFXDelay, () =>
        {
            var muzzle = ability.IsMuzzleFX ? Muzzle.GetMuzzlesInChildren(hero.Object).FirstOrDefault()?.Object : null;
            if (ReplaceUse(ability.AssetName, hero, muzzle ?? hero.Object, ability.MainFXDuration) is not { } effect)
                return;
            SceneObject[] places = [.. targets.Select(target => target.Watch())];
            foreach (var swarm in FindSwarms(effect.Object))
            {
                swarm.Configure();
                swarm.Targets = places;
            }
        });

    /// <summary>What stays on a hero when he has used his ability.</summary>
    public void ShowUsed(SpecialAbilityDefinition ability, Troop hero) =>
        ReplaceUse(ability.UsedAbilityAssetName, hero, hero.Object, float.MaxValue);

    /// <summary>The hero's ability is over, or he is.</summary>
    public void End(Troop hero)
    {
        if (uses.Remove(hero, out var last) && last.IsAlive)
            last.Object.Destroy();
    }

    /// <param name="offset">Beside the platoon; the effect then stays there while the platoon goes on.</param>
    public void ShowHit(AbilityHit hit, PlatoonBehaviour platoon, SceneObject? owner, Vector3 offset)
    {
        var isFixed = offset != default;
        if (Show(hit.Asset, isFixed ? Object : platoon.Watch(), hit.Duration, effect =>
        {
            effect.LocalPosition = isFixed ? platoon.GetCenterPosition() + offset : Vector3.Zero;
            // It faces whoever sent it.
            if (hit.IsAllyHit != (platoon.Platoon.Role == BattleRole.Attacker))
                effect.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        }) is not { } shown)
        {
            return;
        }
        if (owner is { IsAlive: true } && shown.Object.FindChild(ProjectileNodeName) is { } stream && stream.Find<Particles>() is not null)
        {
            var swarm = stream.Add(new ProjectileHomingMultiTarget());
            swarm.Configure();
            swarm.Targets = [owner];
        }
        if (shown.Object.Find<Animator>() is { } moves)
        {
            moves.SetTrigger("SpecialIn");
            Tweens.After(shown, hit.Duration > 0 ? hit.Duration : Usual, () => moves.SetTrigger("SpecialOut"));
        }
    }

    public void ShowArrival(Vector3 place) => Show(SpawnedTroop, Object, 0, effect => effect.LocalPosition = place);

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    static IReadOnlyList<ProjectileHomingMultiTarget> FindSwarms(SceneObject effect) =>
        ComponentUtility.GetOrAddComponentsInChildren<ProjectileHomingMultiTarget>(effect, name => name == ProjectileNodeName);

    void Load(string name)
    {
        if (name.Length > 0 && effects.TryAdd(name, null))
        {
            loadedAssets.Add(TankAsset.GetTankAbilityFX(name, (_, template) =>
            {
                if (template is null)
                    Log.Error($"Can't find special ability fx prefab - {name}");
                effects[name] = template;
            }));
        }
    }

    /// <summary>A hero shows one at a time.</summary>
    Component? ReplaceUse(string name, Troop hero, SceneObject place, float seconds)
    {
        if (Show(name, place, seconds, static _ => { }) is not { } effect)
            return null;
        End(hero);
        return uses[hero] = effect;
    }

    /// <param name="seconds">0 for as long as any takes.</param>
    Component? Show(string name, SceneObject parent, float seconds, Action<SceneObject> put)
    {
        if (effects.GetValueOrDefault(name)?.Make() is not { } effect)
            return null;
        put(effect.Object);
        effect.Object.SetParent(parent);
        if (seconds < float.MaxValue)
            Tweens.After(effect, seconds > 0 ? seconds : Usual, effect.Object.Destroy);
        return effect;
    }
}

/// <summary>An effect that happens once, where it is put.</summary>
sealed class AbilityEffect : Component
{
    readonly Action<AbilityLooks, Vector3> show;

    /// <param name="sparks">The colour of what flies from it to whom it is meant for.</param>
    public AbilityEffect(Action<AbilityLooks, Vector3> show, Colour? sparks = null)
    {
        this.show = show;
        if (sparks is not { } colour)
            return;
        Children =
        [
            new Particles
            {
                Name = "Projectile",
                Most = 12,
                Rate = 0,
                Burst = 12,
                Spread = 60,
                Speed = (9, 16),
                Size = (0.7f, 1.1f),
                Life = (1.1f, 1.6f),
                Colours = [Colour.White, colour, colour.Fade(0)],
                Glows = true,
            },
        ];
    }

    protected override void Started()
    {
        if (AbilityLooks.Existing is { } looks)
            show(looks, Object.Position);
    }
}

/*
 * Shows hero abilities from the announcement to the hit. Handle leads here: Use and Call announce
 * an ability, and Reach shows it striking a platoon. The set of called owners keeps an ability
 * from being announced twice before Use takes its owner out again. For bombing and strafing, Reach
 * hands its strike to CallAircraft, which runs it when the sortie reports its hit.
 */
namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Lingrel;

/// <summary>What heroes do with their abilities.</summary>
public sealed partial class BattleFire
{
    void Use(SpecialAbilityUsed used)
    {
        var (owner, ability, waits) = (used.Owner, used.SpecialAbility, used.NeedsActivation);
        // Some only tell when they are over.
        Call(owner, ability);
        // Call has just put the owner in, if he wasn't there yet. Taking him out lets his next
        // ability be announced; while this one still needs activation he stays in, and further
        // calls are silent.
        if (!waits)
            called.Remove(owner.Id);
        if (Units.FindTroop(owner.Id) is not { } hero)
            return;
        // Whoever gathers force shows it until he lets it go.
        if (waits != (ability.Type == SpecialAbilityType.ChargedDamage))
        {
            // Reached when just one of the two holds: a ChargedDamage ability that no longer
            // waits, or one of another type that still does. The two remaining cases go on to
            // ShowUsed.
            effects.End(hero);
            return;
        }
        effects.ShowUsed(ability, hero);
        if (ability.UsedAbilityAudioName.Length > 0)
            sounds.Call(AbilityHit.SoundOf(ability.UsedAbilityAudioName));
    }

    /// <summary>All see that a hero uses his ability, and which.</summary>
    void Call(ITarget owner, SpecialAbilityDefinition ability)
    {
        // Add returns false for an id that is already there, so a repeated call ends here.
        if (!called.Add(owner.Id))
            return;
        var (isOwn, place) = (owner.Role == BattleRole.Attacker, PlaceOf(owner));
        abilities.Use(place, isOwn);
        Units.FindTroop(owner.Id)?.LoadSpecialAbilityFX(ability);
        if (ability.CameraAnimation is { Length: > 0 } shot)
            Tweens.After(this, ability.CameraAnimationDelay, () => BattleSceneSystem.Existing?.PlayCameraAnimation(shot));
        numbers.Call(Localization.Get(ability.LocalizationKey), isOwn, place + new Vector3(0, 9, 0));
        sounds.Call(AbilityHit.SoundOf(ability.AudioAssetName));
    }

    void Reach(PlatoonBehaviour target, SpecialAbilityTargetedEvent hit, SpecialAbilityDefinition ability)
    {
        var look = AbilityHit.Of(ability, hit.TargetType);
        if (ability.Data is BombingSpecialAbilityData { DamageDelay: var delay })
            CallAircraft(target, delay, Strike);
        else if (ability.Data is StrafingSpecialAbilityData { DamageDelay: var pause })
            CallAircraft(target, pause, Strike);
        else
            Strike();

        void Strike()
        {
            // With aircraft this runs later, and the target may have died by then. The hit on it
            // is then left out, but sound and camera still play.
            if (target.IsAlive)
                effects.ShowHit(look, target, Units.PlatoonLookup.GetValueOrDefault(hit.OwnerId)?.Object, hit.Offset);
            if (look.Sound.Length > 0)
                sounds.Play(AbilityHit.SoundOf(look.Sound));
            if (ability.CameraHitAnimation.Length > 0)
                BattleSceneSystem.Existing?.PlayCameraAnimation(ability.CameraHitAnimation);
        }
    }

    /// <param name="delay">Seconds until they hit, in the battle's own time.</param>
    void CallAircraft(PlatoonBehaviour target, float delay, Action strike)
    {
        if (DefinitionSystem.Instance.GetSpecialAttackDefinition(Aircraft) is not { } look)
        {
            // Without a look for the aircraft nothing can fly, so the hit shows at once and the
            // delay is dropped.
            strike();
            return;
        }
        var role = target.Platoon.Role;
        // The delay is in battle time, and dividing by SimulationSteps gives shown time: 3 at 2
        // steps becomes 1.5. The planes belong to the side that is not the target's, hence own
        // when a defender is hit.
        var sortie = new Sortie(
            target.Platoon.PlatoonId, look, target.GetCenterPosition(), delay / Battle.SimulationSteps, isOwn: role == BattleRole.Defender);
        sortie.AttackHit.Subscribe(this, _ =>
        {
            blasts.Explode(sortie.TargetPosition, 1);
            shake.Begin(0.25f);
            strike();
        });
        AddChildren(sortie);
        Tweens.After(sortie, 8, sortie.Object.Destroy);
        Units.Show(sortie, role, look.NameInternal);
    }

    /// <summary>
    /// Null when the owner has no platoon data, is no hero, or has a key that the tables lack.
    /// Handle then skips the event.
    /// </summary>
    SpecialAbilityDefinition? AbilityOf(ITarget owner) =>
        Units.GetPlatoonData(owner.Id)?.PlatoonMetaData is BattleHeroMetaData { SpecialAbility: var key }
            ? DefinitionSystem.Instance.Tables.SpecialAbilities.Find(key)
            : null;

    /// <summary>
    /// Targets without a platoon in the lookup are left out, so the result can be shorter than the
    /// input and its indices need not match. Null gives an empty list.
    /// </summary>
    List<PlatoonBehaviour> FindPlatoons(IReadOnlyList<ITarget>? targets)
    {
        List<PlatoonBehaviour> found = [];
        foreach (var target in targets ?? [])
        {
            if (Units.PlatoonLookup.TryGetValue(target.Id, out var platoon))
                found.Add(platoon);
        }
        return found;
    }
}

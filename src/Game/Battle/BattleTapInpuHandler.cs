/*
 * Turns the player's taps into shots at defending troops and marks each accepted tap with a
 * short-lived effect. Started reads the tap settings and requests both effect templates, while
 * Update counts up the time that OnTap holds against the cooldown. An accepted tap goes to
 * ProcessTap, which picks the target, fires through Battle.Shoot and shows the effect.
 * TutorialBattleTap skips both the cooldown and the target check.
 */
namespace Kelvarn.Battle;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Systems;
using Miravoll.Utility;

/// <summary>The player joins the fight with his finger: a tap on an enemy fires a shot of his own.</summary>
public sealed class BattleTapInpuHandler : Component, IInputHandler, IUpdated
{
    const float TapTime = 3;

    readonly AssetIdUtility loadedAssets = new();
    float minDamage, maxDamage, levelScalar, cooldown, validScale, invalidScale;
    /// <summary>
    /// Counts from zero, so the first tap has to wait out the cooldown as well.
    /// </summary>
    float timeSinceLastTap;
    Template? validTap, invalidTap;

    public required BattleInstance Battle { get; init; }

    public void Update() => timeSinceLastTap += Stage.Current.Time.Delta;

    public InputState OnTap(PointerInfo info)
    {
        if (timeSinceLastTap >= cooldown)
            ProcessTap(info);
        return InputState.Unhandled;
    }

    public InputState OnDoubleTap(PointerInfo info) => OnTap(info);

    /// <summary>The shot that the player is taught: it is always fired.</summary>
    public void TutorialBattleTap(Troop troop)
    {
        Shoot(troop);
        ShowBattleTap(troop.Object.Position, valid: true);
    }

    protected override void Started()
    {
        TutorialSystem.Existing?.BattleTapInputHandlerInstance = this;
        var config = DefinitionSystem.Instance.Tables.GameConfig;
        (minDamage, maxDamage) =
            (config.Get<float>(GameConfigKey.battle_tap_min_damage), config.Get<float>(GameConfigKey.battle_tap_max_damage));
        cooldown = config.Get<float>(GameConfigKey.battle_tap_cooldown);
        (validScale, invalidScale) = (
            config.Get<float>(GameConfigKey.battle_tap_valid_fx_scale), config.Get<float>(GameConfigKey.battle_tap_invalid_fx_scale));
        // Level 1 leaves the damage as it is; with a modifier of 0.1, level 11 doubles it.
        levelScalar =
            1 + config.Get<float>(GameConfigKey.battle_tap_level_modifier) * (PlayerSystem.Instance.PlayerPower.PlayerLevel - 1);
        loadedAssets.Add(BattleTapAsset.GetValidBattleTapFX((_, template) => validTap = template));
        loadedAssets.Add(BattleTapAsset.GetInvalidBattleTapFX((_, template) => invalidTap = template));
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void ProcessTap(PointerInfo pointer)
    {
        // Restarts on a miss too, so a tap on empty ground also costs the wait.
        timeSinceLastTap = 0;
        var target = Battle.Active ? pointer.HitGO?.Find<Troop>() : null;
        var isValid = target is { PlatoonMember.Role: BattleRole.Defender };
        if (isValid)
            Shoot(target!);
        ShowBattleTap(pointer.WorldPosition, isValid);
    }

    /// <summary>
    /// Rolls evenly between the two bounds, then scales: 10 to 20 with a roll of 0.5 and a scalar
    /// of 2 gives 30.
    /// </summary>
    void Shoot(Troop troop) => Battle.Shoot(
        troop.PlatoonMember.AsTarget().Id, (minDamage + (maxDamage - minDamage) * Random.Shared.NextSingle()) * levelScalar);

    void ShowBattleTap(Vector3 place, bool valid)
    {
        // Until its template has loaded there is no effect to show, but the shot has been fired by
        // then.
        if ((valid ? validTap : invalidTap)?.Make() is not { } effect)
            return;
        effect.Object.LocalPosition = place;
        effect.Object.LocalScale = new(valid ? validScale : invalidScale);
        AddChildren(effect);
        Tweens.After(effect, TapTime, effect.Object.Destroy);
    }
}

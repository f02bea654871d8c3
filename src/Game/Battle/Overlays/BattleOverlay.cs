/*
 * Keeps a mark for each platoon and turret that spawned, and adds short-lived arrows, rings and
 * texts as events come in through Handle. Update reads the keys, then has each mark drawn anew,
 * because weapons move and change their targets. Which drawings are wanted is stored in the
 * preferences by BattleDebug; the set named shown mirrors that, filled in Started and kept in step
 * by the keys, and IsOn asks only the set.
 */
namespace Kelvarn.Battle;

using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Weapons;
using Kelvarn.Engine;
using Kelvarn.UI;
using System.Numerics;

/// <summary>Draws over the field how far weapons reach, whom units aim at and where they go. The keys from F1 on switch each.</summary>
sealed class BattleOverlay : Component, IAIEventHandler, IUpdated
{
    /// <summary>Seconds for which one sees where a unit is going, and where something struck.</summary>
    const float ArrowTime = 5, StrikeTime = 1;

    const float LineWidth = 0.15f;

    /// <summary>In the order of their keys.</summary>
    static readonly string[] options =
    [
        BattleDebug.TOWER_RANGE_KEY,
        BattleDebug.UNIT_RANGE_KEY,
        BattleDebug.UNIT_DESTINATION_KEY,
        BattleDebug.UNIT_TARGET_KEY,
        BattleDebug.SPECIAL_ATTACK_RANGE_KEY,
        BattleDebug.ALL_BATTLE_DEBUG_OPTIONS,
        BattleDebug.TEXT_KEY,
    ];

    static readonly Colour green = Colour.Hex("7BE043");

    readonly HashSet<string> shown = [];
    /// <summary>
    /// Units are keyed by platoon id, towers by the id of the building that owns the turret.
    /// </summary>
    readonly Dictionary<AIGuid, Mark> units = [], towers = [];
    int texts;

    public required UnitControllerBase Units { get; init; }

    public void StartBattle() { }

    public void ResumeBattle() { }

    public void PauseBattle() { }

    public void Handle(AIEvent evnt)
    {
        switch (evnt)
        {
            // The first member's weapon stands for the whole platoon; an empty platoon gets no
            // mark. An id may spawn only once while its mark exists, as Add throws on a duplicate.
            case PlatoonSpawned { Platoon: { Members: [var first, ..] } platoon }:
                units.Add(platoon.PlatoonId, Add(first.Weapon, platoon.Role));
                break;
            // Removing is part of the condition, so the end of a platoon without a mark is passed
            // over.
            case PlatoonDestroyed { PlatoonId: var id } when units.Remove(id, out var lost):
                lost.Object.Destroy();
                break;
            case TurretSpawned { Turret: IWeapon weapon } spawned:
                towers.TryAdd(spawned.OwnerId, Add(weapon, BattleRole.Defender));
                break;
            case BuildingDestroyed { BuildingId: var id } when towers.Remove(id, out var lost):
                lost.Object.Destroy();
                break;
            // The goal is the position of what the member's weapon aims at when the move begins.
            // Without a figure or a target there is no arrow.
            case PlatoonMemberEvent { EventType: PlatoonMemberEventType.OnMoveBegun, OwnerId: var id }
                when IsOn(BattleDebug.UNIT_DESTINATION_KEY)
                && Units.TroopLookup.GetValueOrDefault(id)?.PlatoonMember.Weapon.Target is { Position: var goal }:
                ShowArrow(goal);
                break;
            // Drawn only if the missile's owner is a known platoon whose ammunition has a splash
            // radius above zero.
            case MissileSpawned { Missile: var missile } when IsOn(BattleDebug.SPECIAL_ATTACK_RANGE_KEY)
                && Units.GetPlatoonData(missile.OwnerId)?.Ammo.SplashRadius is > 0 and var radius:
                ShowStrike(missile.TargetPos, radius);
                break;
            case DebugDrawText text when IsOn(BattleDebug.TEXT_KEY):
                // Passes 0 for the first text, 1 for the next and so on, from which each takes its
                // drift.
                AddChildren(new DebugTextFloatUp(text, texts++));
                break;
        }
    }

    public void Update()
    {
        for (var i = 0; i < options.Length; i++)
        {
            // The place in options gives the key: F1 switches tower ranges, F3 destinations, F7
            // texts. Reordering the list moves the keys.
            if (!Keys.WasPressed(Key.F1 + i))
                continue;
            if (BattleDebug.ToggleBattleDebugOption(options[i]))
                shown.Add(options[i]);
            else
                shown.Remove(options[i]);
        }
        foreach (var unit in units.Values)
            unit.Show(IsOn(BattleDebug.UNIT_RANGE_KEY), IsOn(BattleDebug.UNIT_TARGET_KEY));
        // Towers have a range option of their own but share the one for targets with the units.
        foreach (var tower in towers.Values)
            tower.Show(IsOn(BattleDebug.TOWER_RANGE_KEY), IsOn(BattleDebug.UNIT_TARGET_KEY));
    }

    /// <summary>
    /// Options left on in an earlier battle are on from the start.
    /// </summary>
    protected override void Started() => shown.UnionWith(options.Where(BattleDebug.ActiveBattleDebugOption));

    /// <summary>
    /// The option for all covers everything but the texts, which need their own switch.
    /// </summary>
    bool IsOn(string option) =>
        shown.Contains(option) || (option != BattleDebug.TEXT_KEY && shown.Contains(BattleDebug.ALL_BATTLE_DEBUG_OPTIONS));

    Mark Add(IWeapon weapon, BattleRole role)
    {
        var mark = new Mark(weapon, role == BattleRole.Attacker ? Palette.Blue : Palette.Red);
        AddChildren(mark);
        return mark;
    }

    void ShowArrow(Vector3 goal)
    {
        // The width grows from nothing at the first point to 0.8 at the second, so the line forms
        // a tip pointing down at the goal.
        var arrow = new Polyline { Width = 0.8f, WidthAlong = static share => share, Start = green, End = green };
        arrow.Set(goal + new Vector3(0, 1, 0), goal + new Vector3(0, 4, 0));
        AddChildren(arrow);
        Tweens.After(arrow, ArrowTime, arrow.Object.Destroy);
    }

    void ShowStrike(Vector3 place, float radius)
    {
        var ring = new RangeInWorldUI { Thickness = LineWidth };
        // Laid at height zero, whatever the height of the target.
        ring.Object.LocalPosition = place with { Y = 0 };
        AddChildren(ring);
        ring.ShowRange(true, radius, 0.75f, Colour.White);
        Tweens.After(ring, StrikeTime, ring.Object.Destroy);
    }

    /// <summary>The reach of a weapon, and a line to whom it aims at.</summary>
    sealed class Mark : Component
    {
        readonly IWeapon weapon;
        readonly Colour colour;
        readonly RangeInWorldUI range = new() { Thickness = LineWidth };
        readonly Polyline aim;

        public Mark(IWeapon weapon, Colour colour)
        {
            (this.weapon, this.colour) = (weapon, colour);
            Children = [range, aim = new Polyline { Width = LineWidth, Start = colour, End = colour.Fade(0.2f), Active = false }];
        }

        /// <summary>
        /// Called each frame, so ring and line follow the weapon. The line needs a target as well
        /// as its option, and runs one unit above both positions.
        /// </summary>
        public void Show(bool showsRange, bool showsTarget)
        {
            range.Object.LocalPosition = weapon.Position with { Y = 0 };
            range.ShowRange(showsRange, weapon.Range, 0.6f, colour);
            aim.Active = showsTarget && weapon.Target is not null;
            if (aim.Active)
                aim.Set(weapon.Position + Vector3.UnitY, weapon.Target!.Position + Vector3.UnitY);
        }
    }
}

namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;
using Kelvarn.Engine;

/// <summary>
/// One member of a platoon on the field. It stands where the battle says, between where its last two steps were, and knows what it
/// does there; how that looks is its controller's matter. Infantry is shown as a squad, which grows smaller with its health.
/// </summary>
public sealed class Troop : Component, IUpdated
{
    /// <summary>A shorter stop is none: it would twitch.</summary>
    const float ShortestStop = 0.15f;

    /// <summary>Seconds without a shot after which a sprayed fire has ended.</summary>
    const double LongestPause = 0.7;

    const string TracksSound = "Battle_Engine_Tracks", WheelsSound = "Battle_Engine_Wheels", RotorSound = "Battle_Engine_Rotor";

    readonly IPlatoonMember member;
    readonly PlatoonMetaData look;
    readonly ITarget health;
    BattleTroopController? troopController;
    int fullCount;
    Vector3 seenAt;
    float restsFor;
    float shine;
    double calmUntil, firesUntil;
    bool isMoving, isAiming, isStunned, isDead, isPosed;

    public Troop(IPlatoonMember member, PlatoonMetaData look)
    {
        (this.member, this.look) = (member, look);
        health = member.AsTarget();
        Name = $"Platoon Member {member.Id}";
        // A finger is broader than a soldier.
        Object.Add(new BoxCollider { Center = new(0, 1.6f, 0), Size = new(4.4f, 4, 4.4f) });
        Follow(1);
        Face(member.Direction);
    }

    public IPlatoonMember PlatoonMember => member;

    /// <summary>Nothing until its model is there.</summary>
    public BattleTroopController? TroopController => troopController;

    public bool IsSquad => look is { MovementType: "Biped", Type: PlatoonMetaDataType.Troop };

    public bool IsHero => look.Type == PlatoonMetaDataType.Hero;

    /// <summary>How much room it takes to each side.</summary>
    public float Reach { get; private set; } = 1.2f;

    /// <summary>How far it is shown beside its place.</summary>
    public Vector3 Aside => Yielded + Inward;

    /// <summary>So that it doesn't stand in another.</summary>
    public Vector3 Yielded { get; set; }

    /// <summary>So that few who fight are seen near each other.</summary>
    public Vector3 Inward { get; set; }

    /// <summary>Its side has won the battle.</summary>
    public bool HasWon { get; private set; }

    public bool IsOnFoot => look.Walks;

    public bool IsFlying => look.Flies;

    /// <summary>What is heard of it while it moves; blades beat on where it stands in the air.</summary>
    public string EngineSound => look switch
    {
        { Flies: true } => RotorSound,
        { Walks: true } => "",
        { MovementType: "Tank" } when isMoving => TracksSound,
        { MovementType: "Vehicle" } when isMoving => WheelsSound,
        _ => "",
    };

    /// <summary>What is heard without a pause while it sprays.</summary>
    public string FireSound => Stage.Current.Time.Now < firesUntil ? look.FireLoopAudioAsset : "";

    public void Update()
    {
        Follow(Stage.Current.Time.StepFraction);
        var delta = Stage.Current.Time.Delta;
        var speed = delta > 0 ? Vector3.Distance(Object.Position, seenAt) / delta : 0;
        seenAt = Object.Position;
        restsFor = speed > 0.4f ? 0 : restsFor + delta;
        SetAnimationMoving(restsFor < ShortestStop);
        if (member.Stunned != isStunned)
        {
            isStunned = member.Stunned;
            Show();
        }
        if (troopController is null)
            return;
        if (restsFor == 0)
            troopController.Speed = speed;
        if (shine > 0)
        {
            shine = MathF.Max(0, shine - delta * 5);
            troopController.Shine = shine;
        }
        while (troopController.Count > 1 && troopController.Count > MathF.Ceiling(health.HealthPercentage * fullCount))
            troopController.LoseFigure();
    }

    public void SetAnimationMoving(bool moving)
    {
        if (moving == isMoving)
            return;
        isMoving = moving;
        Show();
    }

    public void SetAnimationAiming(bool aiming)
    {
        if (aiming == isAiming)
            return;
        isAiming = aiming;
        if (!isMoving)
            Show();
        else if (!aiming)
            StopFire();
    }

    /// <returns>The ends of the barrels that fire.</returns>
    public IReadOnlyList<Muzzle> TriggerFireAnimation()
    {
        if (isDead || isStunned)
            return [];
        if (look.IsContinousShot())
            firesUntil = Stage.Current.Time.Now + LongestPause;
        return troopController?.TriggerFire(inPlace: !isMoving) ?? [];
    }

    /// <summary>Until its next shot.</summary>
    public void StopFire()
    {
        firesUntil = 0;
        troopController?.StopMuzzleFlash();
    }

    /// <summary>A hit that one should see.</summary>
    /// <param name="isHard">It throws the whole body aside.</param>
    public void TriggerDamageAnimation(bool isHard)
    {
        // A hail of bullets must not bleach it.
        if (isDead || Stage.Current.Time.Now < calmUntil)
            return;
        (shine, calmUntil) = (0.4f, Stage.Current.Time.Now + 0.5);
        if (isHard && !isMoving)
            troopController?.TriggerDamage();
    }

    /// <summary>The fight is over, and it still stands.</summary>
    public void TriggerCelebrationAnimation(bool hasWon)
    {
        (isAiming, HasWon) = (false, hasWon);
        Show();
    }

    /// <summary>It is shown here from now on, whatever the battle says.</summary>
    /// <param name="turned">About the upright axis.</param>
    public void Stand(Vector3 place, float turned)
    {
        (isPosed, seenAt, restsFor) = (true, place, ShortestStop);
        Object.LocalPosition = place;
        Object.LocalRotation = Quaternion.CreateFromYawPitchRoll(turned, 0, 0);
        SetAnimationMoving(false);
    }

    public void OnDeath()
    {
        isDead = true;
        Enabled = false;
        Object.Find<BoxCollider>()?.Remove();
        troopController?.TriggerDeath();
    }

    public void LoadSpecialAbilityFX(SpecialAbilityDefinition ability) => troopController?.TriggerSpecialAbility(ability);

    protected override void Started()
    {
        if (BattleTroopController.For(member, look) is not { } controller)
            return;
        controller.Name = $"PlatoonMember {member.Id}";
        AddChildren(controller);
        controller.Load(() =>
        {
            troopController = controller;
            (fullCount, Reach) = (controller.Count, controller.Reach);
            if (isDead)
                controller.TriggerDeath();
            else
                Show();
        });
    }

    /// <summary>Does with its body what it does on the field. Whoever is stunned does nothing.</summary>
    void Show()
    {
        if (isDead || troopController is null)
            return;
        StopFire();
        if (isStunned)
            troopController.TriggerIdle();
        else if (isMoving)
            troopController.TriggerRun();
        else if (isAiming)
            troopController.TriggerAim();
        else
            troopController.TriggerIdle();
        if (HasWon && !isMoving)
            troopController.TriggerCelebration();
    }

    void Follow(float fraction)
    {
        if (isPosed)
            return;
        Object.LocalPosition = member.PositionAt(fraction) + Aside;
        // Walls don't turn, whatever the gun on them aims at.
        if (!look.StationaryTroop)
            Face(member.DirectionAt(fraction));
    }

    void Face(Vector3 ahead)
    {
        if (ahead.X != 0 || ahead.Z != 0)
            Object.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(ahead.X, ahead.Z), 0, 0);
    }
}

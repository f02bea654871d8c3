namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>
/// One member of a platoon on the field. It stands where the battle says, between where its last two steps were. Infantry is shown
/// as a squad, which grows smaller with its health.
/// </summary>
public sealed class Troop : Component, IUpdated
{
    /// <summary>People would be too small to be seen among machines.</summary>
    const float SizeOfPeople = 1.6f, SizeOfMachines = 1.25f, SizeOfAircraft = 1;

    /// <summary>Deeper than the interface's, because the sun lies on them.</summary>
    static readonly Colour blue = Colour.Hex("2F78D6"), red = Colour.Hex("C22A1A");

    static readonly Vector3[] squad = [new(0.1f, 0, 1.1f), new(-1.15f, 0, 0.1f), new(1.2f, 0, -0.1f), new(-0.1f, 0, -1.2f)];

    readonly IPlatoonMember member;
    readonly PlatoonMetaData look;
    readonly ITarget health;
    readonly AssetIdUtility loadedAssets = new();
    readonly List<Figure> figures = [];
    readonly float size;
    Vector3 seenAt;
    float restsFor;
    float shine;
    double calmUntil;
    bool isWalking;
    int shots;

    public Troop(IPlatoonMember member, PlatoonMetaData look)
    {
        (this.member, this.look) = (member, look);
        health = member.AsTarget();
        Name = $"Platoon Member {member.Id}";
        IsSquad = look is { MovementType: "Biped", Type: PlatoonMetaDataType.Troop };
        size = look.MovementType switch { "Biped" => SizeOfPeople, "Flying" => SizeOfAircraft, _ => SizeOfMachines };
        Reach = IsSquad ? 1.8f : 1.2f;
        // A finger is broader than a soldier.
        Object.Add(new BoxCollider { Center = new(0, 1.6f, 0), Size = new(4.4f, 4, 4.4f) });
        Follow(1);
    }

    public IPlatoonMember PlatoonMember => member;

    public bool IsSquad { get; }

    /// <summary>How much room it takes to each side.</summary>
    public float Reach { get; private set; }

    /// <summary>How far it is shown beside its place, so that it doesn't stand in another.</summary>
    public Vector3 Aside { get; set; }

    public bool IsFlying => look.MovementType == "Flying";

    public void Update()
    {
        Follow(Stage.Current.Time.StepFraction);
        var delta = Stage.Current.Time.Delta;
        if (shine > 0)
        {
            shine = MathF.Max(0, shine - delta * 5);
            foreach (var figure in figures)
                figure.Shine = shine;
        }
        while (figures.Count > 1 && figures.Count > MathF.Ceiling(health.HealthPercentage * squad.Length))
        {
            figures[^1].Fall(Object.Parent!);
            figures.RemoveAt(figures.Count - 1);
        }
        // A short stop is none: it would twitch.
        var isMoving = Vector3.DistanceSquared(Object.Position, seenAt) > 0.16f * delta * delta;
        seenAt = Object.Position;
        restsFor = isMoving ? 0 : restsFor + delta;
        if (isWalking == restsFor < 0.15f || figures.Count == 0)
            return;
        isWalking = !isWalking;
        foreach (var figure in figures)
            figure.Do(isWalking ? "Walk" : "Idle");
    }

    /// <summary>A hit that one should see.</summary>
    public void Flinch()
    {
        // A hail of bullets must not bleach it.
        if (Stage.Current.Time.Now < calmUntil)
            return;
        (shine, calmUntil) = (0.4f, Stage.Current.Time.Now + 0.5);
    }

    /// <summary>Machines burn out where they fall and stay. People lie there for a while.</summary>
    public void OnDeath()
    {
        Enabled = false;
        Object.Find<BoxCollider>()?.Remove();
        foreach (var figure in figures)
        {
            if (look.MovementType == "Biped")
                figure.Fall(Object.Parent!);
            else
                figure.BurnOut();
        }
    }

    /// <summary>One of its figures fires, and its turret follows the target. The next shot is another's.</summary>
    /// <returns>The end of his barrel, if it has one.</returns>
    public Vector3? Shoot(Vector3 target)
    {
        if (figures.Count == 0)
            return null;
        var figure = figures[shots++ % figures.Count];
        if (!isWalking)
            figure.Do("Fire");
        var way = Vector3.Transform(target - Object.Position, Quaternion.Inverse(Object.LocalRotation));
        figure.TurnTurret(MathF.Atan2(way.X, way.Z));
        return figure.Muzzle;
    }

    protected override void Started()
    {
        switch (look.MovementType)
        {
            case "Biped":
                loadedAssets.AddRange(UnitAsset.GetSceneObject(look.AssetName, (_, sides) =>
                    Show(sides.GetValueOrDefault(UnitAsset.unitAssetNames[member.Role == BattleRole.Attacker ? 0 : 1]))));
                break;
            case "Flying":
                loadedAssets.Add(DroneAsset.GetSceneObject(look.AssetName, (_, template) => Show(template)));
                break;
            case "Vehicle":
                loadedAssets.Add(VehicleAsset.GetSceneObject(look.AssetName, (_, template) => Show(template)));
                break;
            default:
                loadedAssets.Add(TankAsset.GetSceneObject(look.AssetName, (_, template) => Show(template)));
                break;
        }
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void Show(Template? template)
    {
        if (!IsAlive || template is null)
            return;
        for (var i = 0; i < (IsSquad ? squad.Length : 1); i++)
        {
            var body = template.Make();
            body.Object.LocalScale = new(size);
            if (IsSquad)
                body.Object.LocalPosition = squad[i];
            AddChildren(body);
            figures.Add(new Figure(body, member.Role == BattleRole.Attacker ? blue : red, wash: 0.58f) { Pace = 0.9f + 0.07f * i });
        }
        if (!IsSquad)
            Reach = MathF.Max(Reach, figures[0].Breadth * size * 0.42f);
    }

    void Follow(float fraction)
    {
        var ahead = member.DirectionAt(fraction);
        Object.LocalPosition = member.PositionAt(fraction) + Aside;
        if (ahead.X != 0 || ahead.Z != 0)
            Object.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(ahead.X, ahead.Z), 0, 0);
    }
}

namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>People on foot. A platoon of them is shown as a squad, a hero alone.</summary>
sealed class BattleUnitController(IPlatoonMember member, PlatoonMetaData look) : BattleTroopController(member, look)
{
    const string animDeath1Key = "Death_1", animDeath2Key = "Death_2";

    /// <summary>Metres that a soldier of the field's size walks in a second at the speed of his model.</summary>
    const float Stride = 3.2f;

    const float animMinSpeed = 0.6f, animMaxSpeed = 1.4f;

    static readonly Vector3[] squad = [new(0.1f, 0, 1.1f), new(-1.15f, 0, 0.1f), new(1.2f, 0, -0.1f), new(-0.1f, 0, -1.2f)];

    /// <summary>Nobody marches in step with another.</summary>
    static readonly float[] tempers = [.. squad.Select(static _ => 0.9f + 0.2f * Random.Shared.NextSingle())];

    public override float Reach => IsSquad ? 1.8f : base.Reach;

    protected override string AnimShootKey => "Shoot";

    protected override string AnimDeathKey => Random.Shared.Next(2) == 0 ? animDeath1Key : animDeath2Key;

    /// <summary>People would be too small to be seen among machines.</summary>
    protected override float Size => 1.6f;

    protected override IReadOnlyList<Vector3> Formation => IsSquad ? squad : base.Formation;

    bool IsSquad => Look.Type == PlatoonMetaDataType.Troop;

    protected override IReadOnlyList<AssetId> LoadModel(Action<Template?> completed) =>
        UnitAsset.GetSceneObject(Look.AssetName, (_, sides) => completed(
            sides.GetValueOrDefault(UnitAsset.unitAssetNames[PlatoonMember.Role == BattleRole.Attacker ? 0 : 1])));

    protected override float Pace(int figure, float speed) =>
        speed > 0.1f ? Math.Clamp(speed / Stride, animMinSpeed, animMaxSpeed) * tempers[figure] : tempers[figure];
}

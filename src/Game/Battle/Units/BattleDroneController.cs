namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>What flies does the same in the air whether it goes somewhere or not.</summary>
sealed class BattleDroneController(IPlatoonMember member, PlatoonMetaData look) : BattleTroopController(member, look)
{
    protected override string AnimMoveKey => AnimIdleKey;

    protected override IReadOnlyList<Vector3> Formation => InTheAir;

    protected override IReadOnlyList<AssetId> LoadModel(Action<Template?> completed) =>
        [DroneAsset.GetSceneObject(Look.AssetName, (_, model) => completed(model))];
}

namespace Kelvarn.Battle;

using Kelvarn.AI.Platoons;
using Kelvarn.Engine;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>What flies does the same in the air whether it goes somewhere or not.</summary>
sealed class BattleDroneController(IPlatoonMember member, PlatoonMetaData look) : BattleTroopController(member, look)
{
    protected override string AnimMoveKey => AnimIdleKey;

    protected override float Size => 0.85f;

    protected override IReadOnlyList<AssetId> LoadModel(Action<Template?> completed) =>
        [DroneAsset.GetSceneObject(Look.AssetName, (_, model) => completed(model))];
}

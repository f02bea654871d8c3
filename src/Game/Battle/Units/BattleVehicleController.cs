namespace Kelvarn.Battle;

using Kelvarn.AI.Platoons;
using Kelvarn.Engine;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>Guns and lorries on wheels.</summary>
sealed class BattleVehicleController(IPlatoonMember member, PlatoonMetaData look) : BattleTroopController(member, look)
{
    /// <summary>Metres a second at which its wheels turn as fast as those of its model.</summary>
    const float Rolling = 3.4f;

    protected override float RecoilDistance => 0.5f;

    protected override IReadOnlyList<AssetId> LoadModel(Action<Template?> completed) =>
        [VehicleAsset.GetSceneObject(Look.AssetName, (_, model) => completed(model))];

    protected override float Pace(int figure, float speed) => speed > 0.1f ? speed / Rolling : 1;
}

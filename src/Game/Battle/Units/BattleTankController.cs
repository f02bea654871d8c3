namespace Kelvarn.Battle;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>What rolls on tracks: most heroes, and their heaviest troops.</summary>
sealed class BattleTankController(IPlatoonMember member, PlatoonMetaData look) : BattleTroopController(member, look)
{
    const string heroTakeDamageSfxPath = "Battle_Hero_Take_Damage";

    /// <summary>Somebody on foot has to be found among machines and squads.</summary>
    protected override float Size => Look.Walks ? 2.1f : base.Size;

    protected override float RecoilDistance => 0.4f;

    protected override IReadOnlyList<Vector3> Formation => Look.Flies ? InTheAir : base.Formation;

    public override void TriggerDamage()
    {
        base.TriggerDamage();
        if (Look.Type == PlatoonMetaDataType.Hero)
            AudioSystem.Existing?.PlaySFX(heroTakeDamageSfxPath, true);
    }

    protected override IReadOnlyList<AssetId> LoadModel(Action<Template?> completed) =>
        [TankAsset.GetSceneObject(Look.AssetName, (_, model) => completed(model))];
}

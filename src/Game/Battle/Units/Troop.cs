namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>One member of a platoon on the field. It stands where the battle says, in between where its last two steps were.</summary>
public sealed class Troop : Component, IUpdated
{
    /// <summary>People would be too small to be seen among machines.</summary>
    const float SizeOfPeople = 1.7f, SizeOfMachines = 1.25f;

    readonly IPlatoonMember member;
    readonly PlatoonMetaData look;
    readonly AssetIdUtility loadedAssets = new();

    public Troop(IPlatoonMember member, PlatoonMetaData look)
    {
        (this.member, this.look) = (member, look);
        Name = $"Platoon Member {member.Id}";
        Follow(1);
    }

    public IPlatoonMember PlatoonMember => member;

    /// <summary>Nothing until it has loaded.</summary>
    public ModelView? Body { get; private set; }

    public void Update() => Follow(Stage.Current.Time.StepFraction);

    /// <summary>It burns out where it fell.</summary>
    public void OnDeath()
    {
        Enabled = false;
        Body?.Tint = Colour.Hex("5A5450");
        Tweens.After(this, 5, Object.Destroy);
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
        if (!IsAlive || template?.Make() is not { } body)
            return;
        body.Object.LocalScale = new(look.MovementType == "Biped" ? SizeOfPeople : SizeOfMachines);
        AddChildren(body);
        Body = body.Object.FindAll<ModelView>().FirstOrDefault();
        Body?.Paint = member.Role == BattleRole.Attacker ? Palette.Blue : Palette.Red;
    }

    void Follow(float fraction)
    {
        var ahead = member.DirectionAt(fraction);
        Object.LocalPosition = member.PositionAt(fraction);
        if (ahead.X != 0 || ahead.Z != 0)
            Object.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(ahead.X, ahead.Z), 0, 0);
    }
}

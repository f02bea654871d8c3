namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Convoys;
using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>What is seen of a convoy on its way: the truck, or the tank of the hero who leads the squad.</summary>
public sealed class ConvoyVehicleController : Component, IUpdated
{
    const string AnimWalkKey = "Walk";

    /// <summary>Higher than the truck by so much, its time is written.</summary>
    const float TimerHeight = 3.2f;

    readonly AssetIdUtility loadedAssets = new();
    Convoy convoyData = null!;
    Vector3 targetPosition;
    Vector3 forward;
    MapTimer? timer;
    bool isOwn;

    /// <summary>The colour of whose it is.</summary>
    public required Colour Side { get; init; }

    public ConvoyVehicleController() =>
        // A finger is thick.
        Object.Add(new BoxCollider { Center = new(0, 1, 0), Size = new(5, 3, 5) });

    public void Load(Convoy convoy, Vector3 initialPosition, Vector3 ahead, bool isPlayerOwned)
    {
        (convoyData, isOwn) = (convoy, isPlayerOwned);
        Object.LocalPosition = targetPosition = initialPosition;
        forward = ahead;
        Turn();
        if (isOwn)
        {
            timer = new MapTimer(convoy.Type == Journey.Gathering ? "convoy" : "squad", Side);
            timer.Attach(this);
        }
        if (convoy.Type == Journey.Gathering)
            Assets.Current.Load<Template>(JourneyArt.ModelOf(FindGoods()), template => Stand(template, 1.15f, 0));
        else if (FindCommander() is { } hero && DefinitionSystem.Instance.GetHeroDefinition(hero) is { } leader)
            loadedAssets.Add(TankAsset.GetSceneObject(leader.Vehicle, (_, template) => Stand(template, 0.62f, 0.5f)));
    }

    /// <param name="phase">What its timer counts.</param>
    public void SetPosition(Vector3 newPosition, ITimer phase)
    {
        targetPosition = newPosition;
        timer?.Timer = phase;
    }

    /// <summary>It follows its place on the way smoothly, also when a faster journey makes that jump.</summary>
    public void Update()
    {
        var share = Math.Clamp(Stage.Current.Time.Delta, 0, 1);
        var way = (targetPosition - Object.LocalPosition) with { Y = 0 };
        if (way.LengthSquared() > 1e-6f)
        {
            forward += (Vector3.Normalize(way) - forward) * share;
            Turn();
        }
        Object.LocalPosition += (targetPosition - Object.LocalPosition) * share;
        timer?.Target = Object.LocalPosition + new Vector3(0, TimerHeight, 0);
    }

    /// <summary>Others' convoys tell the player nothing.</summary>
    public void OnConvoyClicked()
    {
        if (!isOwn)
            return;
        if (convoyData.ConvoyPayload is ResourceGatherConvoyPayload truck)
            PopupSystem.Instance.ShowCustomPopup(
                new ConvoyPopup(), new ConvoyPopupData(new Vector2(convoyData.Target.X, convoyData.Target.Y), truck.TargetTileKey));
        else
            PopupSystem.Instance.ShowCustomPopup(new TravelConvoyInfoPopup(), convoyData);
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void Turn() => Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(forward.X, forward.Z));

    void Stand(Template? template, float size, float wash)
    {
        if (!IsAlive || template?.Make() is not ModelView vehicle)
            return;
        (vehicle.Paint, vehicle.Wash) = (Side, wash);
        vehicle.Object.LocalScale = new Vector3(size);
        AddChildren(vehicle);
        vehicle.Object.Find<Animator>()?.SetTrigger(AnimWalkKey);
    }

    /// <summary>What a stranger's truck brings is known from the field, as long as that is in sight.</summary>
    string FindGoods()
    {
        var field = (convoyData.ConvoyPayload as ResourceGatherConvoyPayload)?.TargetTileKey
            ?? MapSystem.Instance.GetResouceInfo(convoyData.Target)?.ResourceId;
        return field is null ? "" : DefinitionSystem.Instance.Tables.ResourceTiles.Find(field)?.Type ?? "";
    }

    string? FindCommander() => convoyData.ConvoyPayload switch
    {
        BattleConvoyPayload squad => squad.CommanderHero,
        WarDepotConvoyPayload squad => squad.CommanderHero,
        _ => null,
    };
}

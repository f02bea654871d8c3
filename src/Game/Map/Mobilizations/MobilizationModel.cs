namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Mobilizations;
using Kelvarn.Server;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>A mobilization as the map shows it: its line, and a plane over the place or a truck on its way.</summary>
public sealed class MobilizationModel : Component
{
    const float Height = 13, TruckHeight = 1.1f, Circle = 9;

    readonly AssetIdUtility loadedAssets = new();
    readonly Vehicle vehicle = new();
    readonly MobilizationLine line;
    readonly bool isAlwaysShown;
    readonly Colour side;

    /// <param name="isAlwaysShown">Its line is seen also while it has arrived.</param>
    public MobilizationModel(Mobilization mobilization, Colour side, bool isAlwaysShown)
    {
        (Mobilization, this.isAlwaysShown, this.side) = (mobilization, isAlwaysShown, side);
        AddChildren(vehicle, line = new MobilizationLine { ArchLine = mobilization.Type != MobilizationType.Gather, Colour = side });
    }

    public Mobilization Mobilization { get; private set; }

    public void UpdateMobilizationData(Mobilization data) => Mobilization = data;

    public State<MobilizationState>? CurrentState() => Mobilization.StateAt(Manager.ServerNowUtc);

    /// <returns>Whether it goes on.</returns>
    public bool Follow(Vector3 middle, float reach)
    {
        if (CurrentState() is not { } state)
            return false;
        var (home, goal) = (LOD2Map.Space.GameCoordToWorldCoord(Mobilization.Origin), LOD2Map.Space.GameCoordToWorldCoord(Mobilization.Target));
        var isBusy = state.Name is MobilizationState.Gathering or MobilizationState.Battling;
        if (isBusy && !isAlwaysShown)
            line.Hide();
        else
            line.Show(home, goal, middle, reach);
        if (Mobilization.Type != MobilizationType.Gather)
        {
            var (sin, cos) = MathF.SinCos((float)(Stage.Current.Time.Now * 1.1 % MathF.Tau));
            vehicle.Object.LocalPosition = goal + new Vector3(sin * Circle, LOD2Map.Instance.HeightAt(goal) + Height, cos * Circle);
            vehicle.Object.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(cos, -sin), 0, -0.4f);
        }
        else if (!isBusy)
        {
            var (from, to) = state.Name == MobilizationState.travel_to_home ? (goal, home) : (home, goal);
            var place = Vector3.Lerp(from, to, Math.Clamp(state.GetNormalizedProgress(), 0, 1));
            vehicle.Object.LocalPosition = place with { Y = LOD2Map.Instance.HeightAt(place) + TruckHeight };
            vehicle.Object.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(to.X - from.X, to.Z - from.Z), 0, 0);
        }
        return true;
    }

    protected override void Started()
    {
        if (Mobilization.Type == MobilizationType.Gather)
            Kelvarn.Engine.Assets.Current.Load<Template>("Models/map_truck_steel", Stand);
        else
            loadedAssets.Add(AssetKinds.Aircraft.Load("Scouting", (_, template) => Stand(template)));

        void Stand(Template? template)
        {
            if (!IsAlive || template?.Make() is not ModelView view)
                return;
            view.Paint = side;
            vehicle.AddChildren(view);
        }
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    sealed class Vehicle : Component;
}

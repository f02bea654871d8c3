namespace Kelvarn.Player;

using Kelvarn.Mobilizations;
using Kelvarn.Server;
using Quorvel.App;

/// <summary>The player's trucks of the older kind. Today's are convoys.</summary>
public sealed class PlayerGatherMobilization
{
    public IReadOnlyDictionary<string, Mobilization> GatherMobilizations { get; private set; } = new Dictionary<string, Mobilization>();

    public int MobilizationsReadyToCollect { get; private set; }

    public void UpdateGatherMobilization()
    {
        GatherMobilizations = Manager.LocalPlayer.Read<GatherMobilizations>().All
            .ToDictionary(sent => sent.Key, sent => new Mobilization(sent.Value));
        MobilizationsReadyToCollect = GatherMobilizations.Values.Count(mobilization => mobilization.IsExpired());
    }

    /// <summary>They matter again when they are home.</summary>
    public IReadOnlyList<Tickable> GetTickableStates() =>
    [
        .. GatherMobilizations.Values
            .Select(mobilization => mobilization.States.FirstOrDefault(state => state.Name == MobilizationState.travel_to_home))
            .OfType<State<MobilizationState>>()
            .Select(home => new Tickable("resource_gather_mobilizations", home)),
    ];
}

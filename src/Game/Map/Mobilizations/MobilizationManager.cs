namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.MapTypes;
using Kelvarn.Mobilizations;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>Shows who is busy on the map besides convoys and scouts: squads that fight for bases, and trucks of the older kind.</summary>
public sealed class MobilizationManager : SystemComponent<MobilizationManager>, IUpdated
{
    /// <summary>Tiles that the player can see from the middle of his view, along each axis.</summary>
    const float Sight = 17;

    static readonly Colour underAttack = Colour.Hex("D23A22");
    static readonly Colour stranger = Colour.Hex("8B7B62");

    readonly Dictionary<string, MobilizationModel> mobilizations = [];

    public required CameraControllerLOD2 CameraController { get; init; }

    static long OwnKey => Manager.LocalPlayer?.Key ?? 0;

    /// <summary>Shows something new, or how it goes on.</summary>
    /// <param name="battleLine">Its line shows whom it threatens.</param>
    public void ManageMobilization(Mobilization mob, bool battleLine)
    {
        if (mobilizations.TryGetValue(mob.MobilizationId, out var known))
        {
            known.UpdateMobilizationData(mob);
            return;
        }
        if (mob.Origin == mob.Target || mob.IsExpired())
            return;
        var isThreat = battleLine && MapSystem.Instance.GetEntityKey(mob.Target) == OwnKey;
        var isOwn = mob.Owner == OwnKey;
        var isAlly = MapSystem.Instance.GetPlayerDiplomacy(mob.Origin) == TileDiplomacy.Friendly;
        var model = new MobilizationModel(mob, GetLineColor(isOwn, isAlly, battleLine, isThreat), isThreat || isOwn);
        mobilizations.Add(mob.MobilizationId, model);
        AddChildren(model);
    }

    public void RemoveMobilization(string mobilizationId)
    {
        if (mobilizations.Remove(mobilizationId, out var model))
            model.Object.Destroy();
    }

    /// <summary>All that lead to a tile and aren't over.</summary>
    public IReadOnlyList<Mobilization> GetMobilizationsInCoord(Coord coord) =>
        [.. mobilizations.Values.Select(model => model.Mobilization).Where(mob => mob.Target == coord && !mob.IsExpired())];

    public static Colour GetLineColor(bool belongsToPlayer, bool isAllianceMember, bool battleLine, bool playerIsTarget) =>
        belongsToPlayer ? Palette.DarkBlue
        : isAllianceMember ? Palette.DarkGreen
        : battleLine && playerIsTarget ? underAttack
        : stranger;

    public void Update()
    {
        if (mobilizations.Count == 0)
            return;
        var middle = CameraController.ViewportToGround();
        foreach (var (id, _) in mobilizations.Where(model => !model.Value.Follow(middle, Sight * LOD2Map.Space.Size)).ToList())
            RemoveMobilization(id);
    }

    protected override void Started()
    {
        foreach (var truck in PlayerSystem.Instance.PlayerGatherMobilizations.GatherMobilizations.Values)
            ManageMobilization(truck, battleLine: false);
        foreach (var home in MapSystem.Instance.GetAllMapEntities().Values.OfType<PlayerMapMetadata>())
            ShowAttacks(home);
        MapSystem.Instance.MapEventHandler.Subscribe(this, change =>
        {
            if (change.Entity is PlayerMapMetadata home)
                ShowAttacks(home);
        });
    }

    void ShowAttacks(PlayerMapMetadata home)
    {
        var attacks = home.AttackerMetas.Select(attack => Mobilization.OfAttack(home, attack)).ToList();
        foreach (var over in mobilizations.Values.Select(model => model.Mobilization)
            .Where(
                mob => mob.Type == MobilizationType.Battle && mob.Target == home.Origin
                    && !attacks.Exists(attack => attack.MobilizationId == mob.MobilizationId))
            .ToList())
            RemoveMobilization(over.MobilizationId);
        foreach (var attack in attacks)
            ManageMobilization(attack, battleLine: true);
    }
}

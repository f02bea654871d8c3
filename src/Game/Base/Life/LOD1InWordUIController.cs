namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>Tells where the armory will stand, until it does.</summary>
public sealed class LOD1InWordUIController : Component
{
    public const string ArmoryPlotId = "Armory_0";

    readonly SceneObject armoryLabel;

    public LOD1InWordUIController()
    {
        armoryLabel = HomeLife.Write(Object);
        armoryLabel.FindBelow<Lingrel.LocalizedText>()!.Phrase = Lingrel.Phrase.Key("BUILDING_ARMORY");
    }

    public void UpdateArmoryLabel() =>
        armoryLabel.Active = !PlayerSystem.Instance.PlayerHomebase.PlayerBuildingsByPlot.ContainsKey(ArmoryPlotId);

    protected override void Started()
    {
        UpdateArmoryLabel();
        if (armoryLabel.Active)
            PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateArmoryLabel());
    }
}

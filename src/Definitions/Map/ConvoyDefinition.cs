namespace Kelvarn.Definitions;

/// <summary>The trucks with which players gather on the map.</summary>
public sealed class ConvoyDefinition : ITuningTable
{
    /// <summary>How many a player has, before bonuses.</summary>
    public int DefaultConvoys { get; private set; }

    // What a truck carries.
    public int CrateCapacity { get; private set; }
    public int SoftCurrencyCapacity { get; private set; }
    public int HardCurrencyCapacity { get; private set; }

    /// <summary>How it looks.</summary>
    public string ConvoyPrefab { get; private set; } = "";

    public void Load(TuningReader tuning, Tables tables)
    {
        var row = tuning.Read("convoys");
        DefaultConvoys = row.Int("default_convoys");
        CrateCapacity = row.Int("crate_capacity");
        SoftCurrencyCapacity = row.Int("soft_currency_capacity");
        HardCurrencyCapacity = row.Int("hard_currency_capacity");
        ConvoyPrefab = row.Art("asset_name", AssetKinds.Convoys);
    }
}

namespace Kelvarn.Definitions;

/// <summary>What the game sells for money, as the package has it; the store makes its offers from it.</summary>
public sealed class BankTable : ITuningTable
{
    public MsgPackMap Products { get; private set; } = new();

    public void Load(TuningReader tuning, Tables tables) => Products = tuning.Read("qj_bank").Fields;
}

public sealed partial class Tables
{
    public BankTable Bank { get; } = new();
}

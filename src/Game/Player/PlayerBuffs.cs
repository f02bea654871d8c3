namespace Kelvarn.Player;

using Quorvel.App;

/// <summary>What helps the player for a time, as sums by the kind of help.</summary>
public sealed class PlayerBuffs
{
    public IReadOnlyDictionary<string, int> Buffs { get; private set; } = new Dictionary<string, int>();

    public void UpdatePlayerBuffs() => Buffs = Manager.LocalPlayer.Read<BuffTotals>().Totals;
}

namespace Kelvarn.Player;

using Kelvarn.Store;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>How much the player has spent in the store. Nothing costs money, so it is gold.</summary>
public sealed class PlayerIAPData
{
    /// <summary>At the usual prices.</summary>
    public float TotalSpent { get; private set; }

    /// <summary>When he last bought something, in milliseconds since 1970.</summary>
    public long LastIAP { get; private set; }

    public void UpdateIAPData()
    {
        var spending = Manager.LocalPlayer.Read<Spending>();
        var prices = DefinitionSystem.Instance.Tables.AnalyticsPrices.Prices;
        TotalSpent = MathF.Round((spending.Products ?? new Dictionary<string, int>())
            .Sum(product => prices.GetValueOrDefault(product.Key) * product.Value), 2);
        LastIAP = spending.Last ?? 0;
    }
}

namespace Kelvarn.Store;

using Kelvarn.Definitions;

/// <summary>How often a player has bought something lately, and when last.</summary>
public readonly record struct PastPurchases(int PeriodAmount, long LastPurchase);

/// <summary>What decides which packs a player is offered.</summary>
/// <param name="Bought">What he has bought of a pack.</param>
/// <param name="FirstSeen">Since when a pack is offered to him alone; nothing while it isn't.</param>
public sealed record PackBuyer(
    Tables Tables, long Now, int Level, Func<string, PastPurchases> Bought, Func<string, long?> FirstSeen);

/// <summary>Packs among which the time, the player's level and what he has bought choose.</summary>
public sealed class StoreDeal(IReadOnlyList<StoreMainPack> packs)
{
    public IReadOnlyList<StoreMainPack> AllPacks => packs;

    /// <summary>Those on offer. The packs that have no time of their own stand in when there is no other.</summary>
    public IReadOnlyList<StoreMainPack> CalculateActivePacks(PackBuyer buyer)
    {
        var valid = packs.Where(pack => pack.Type != StoreMainPack.DefaultType && IsPackValid(pack, buyer)).ToList();
        return valid.Count > 0 ? valid : [.. packs.Where(pack => pack.Type == StoreMainPack.DefaultType)];
    }

    /// <summary>Whether a player can buy it now. Those that stand in for others can always be had.</summary>
    public static bool IsForSale(StoreMainPack pack, PackBuyer buyer) =>
        pack.Type == StoreMainPack.DefaultType || IsPackValid(pack, buyer);

    public static bool IsPackValid(StoreMainPack pack, PackBuyer buyer)
    {
        if (buyer.Tables.StorePacks.Find(pack.Name) is not { } definition)
            return false;
        var display = pack.Display;
        return pack.IsTimed
            && display.Includes(buyer.Now)
            && (pack.AmountMax == StoreMainPack.InfityAmount || CountBought(pack.Name) < pack.AmountMax)
            && (!display.IsASpecialOffer || buyer.Now < GetOfferEndTime(pack, buyer.FirstSeen(pack.Name) ?? long.MinValue / 2))
            && buyer.Level >= display.MinLevel
            && (display.MaxLevel == 0 || buyer.Level < display.MaxLevel)
            && (definition.Parent is not { } parent || CountBought(parent.Name) >= parent.UnlockedByAmount);

        // What he bought when it was on offer before doesn't count.
        int CountBought(string name) =>
            buyer.Bought(name) is var bought && display.Includes(bought.LastPurchase) ? bought.PeriodAmount : 0;
    }

    /// <summary>When the offer ends for a player, in milliseconds since 1970.</summary>
    /// <param name="firstSeen">Since when it is offered to him alone.</param>
    public static long GetOfferEndTime(StoreMainPack pack, long? firstSeen) =>
        pack.Display.PopupInfo is { } popup && firstSeen is { } since
            ? since + (long)(popup.DurationHours * 3_600_000)
            : pack.Display.EndTime;
}

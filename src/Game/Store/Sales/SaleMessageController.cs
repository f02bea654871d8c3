namespace Kelvarn.Store;

using Kelvarn.Engine;
using Lingrel;

/// <summary>By how much something costs less than usual, as a ribbon on it; there is nothing where it doesn't.</summary>
public sealed class SaleMessageController : Holder
{
    readonly Ribbon ribbon;

    public SaleMessageController()
    {
        (Size, Active) = (new(72, 32), false);
        AddChildren(ribbon = new Ribbon { Inset = 0 });
    }

    /// <param name="sale">What the table says, such as "30%".</param>
    public void Load(string sale)
    {
        Active = sale.Length > 0;
        ribbon.Text = Active ? Phrase.Key("STORE_SALE_OFF_TEXT", sale) : default;
    }
}

namespace Kelvarn.Wire;

using System.Globalization;
using System.Text;

/// <summary>The text of a record as logs show it: its name and the fields that it has.</summary>
public sealed class RecordText(string name)
{
    readonly StringBuilder text = new(name + "(");
    bool hasFields;

    /// <summary>Adds a field, unless it is absent.</summary>
    public RecordText Add(string field, object? value)
    {
        if (value is null)
            return this;
        if (hasFields)
            text.Append(", ");
        hasFields = true;
        text.Append(CultureInfo.InvariantCulture, $"{field}: {value}");
        return this;
    }

    public override string ToString() => text + ")";
}

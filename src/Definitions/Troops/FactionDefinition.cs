namespace Kelvarn.Definitions;

public sealed class FactionDefinition(Row row)
{
    public string FactionKey { get; } = row.Key;
    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public string Icon { get; } = row.Text("Icon");
    public string DogtagIcon { get; } = row.Text("Dog_Tag_Icon");
    public string Color { get; } = row.Text("Color");
}

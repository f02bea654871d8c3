namespace Kelvarn.Definitions;

/// <summary>
/// Something worth knowing, to be read while the game loads. Objectives say from when on, and until when, it is news.
/// </summary>
public sealed class HintDefinition(Row row)
{
    public string HintKey { get; } = row.Key;
    public string Asset { get; } = row.Art("Asset", AssetKinds.Hints);
    public string TitleLocalizationKey { get; } = row.Text("Hint_Title_Localization_Key");
    public string BodyLocalizationKey { get; } = row.Text("Hint_Body_Localization_Key");
    public string ActivateOnObjective { get; } = row.Link("Activate_On_Objective", "objectives");
    public string DeactivateOnObjective { get; } = row.Link("Deactivate_On_Objective", "objectives");
}

namespace Kelvarn.UI;

/// <summary>Popups of a later kind lie above those of an earlier one.</summary>
public enum PopupType
{
    /// <summary>Any kind, where one is to be closed.</summary>
    Unknown,
    Generic,
    Tutorial,
    System,
}

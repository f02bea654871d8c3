namespace Kelvarn.UI;

using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>What a window says that asks for a confirmation.</summary>
public sealed record ConfirmWindowData(
    ConfirmWindowType ConfirmType,
    string HeaderText,
    string MainText,
    string SecondaryText,
    string CancelText,
    string ConfirmText,
    string OptionalTime,
    string ResourcesAmount,
    string ResourcesLabel,
    string ResourcesIcon,
    bool RequireDontShow,
    Action? ConfirmAction,
    Action? CancelAction);

/// <summary>What a window says that asks for a confirmation about a member of the alliance.</summary>
public sealed record AllianceConfirmWindowData(
    string HeaderText,
    string MainText,
    string MemberName,
    Sprite? MemberSprite,
    string MemberRole,
    string MemberCoords,
    string CancelText,
    string ConfirmText,
    Action? ConfirmAction,
    Action? CancelAction);

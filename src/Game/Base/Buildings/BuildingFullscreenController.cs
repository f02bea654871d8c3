namespace Kelvarn.Base;

/// <summary>The screen on which a building is put on an empty plot. It is opened with the id of the plot.</summary>
public sealed class BuildingFullscreenController : BuildingFullscreenGenericController<string>;

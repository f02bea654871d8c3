namespace Kelvarn.Base;

using Kelvarn.UI;

/// <summary>What the screens on which a building is built and raised have in common.</summary>
public abstract class BuildingFullscreenGenericController<T> : Fullscreen<T>;

namespace Kelvarn.Base;

using Kelvarn.Definitions;
using Kelvarn.UI;

/// <summary>Tells what a building is for, and what each of its levels brings.</summary>
public sealed class BuildingInfoFullscreenController : Fullscreen<TuningBuildingLevel>;

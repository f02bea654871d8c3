namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>
/// A sign over a single building whose goods wait there. The base collects them by kind; this one is for a lesson, whose arrow can
/// point at it.
/// </summary>
public sealed class ResourceCollectionController : Component
{
    /// <summary>The sign beside the size that it has when goods fly.</summary>
    const float GizmoScale = 0.5f;

    Action? resourceClickedAction;
    AssetId gizmo;

    public string PlotId { get; private set; } = "";

    /// <param name="resourceType">The key of the sign, such as "Oil".</param>
    /// <param name="clicked">Collects what is there.</param>
    public void LoadResourceGizmoPrefab(string plotId, string resourceType, Action clicked)
    {
        (PlotId, resourceClickedAction) = (plotId, clicked);
        gizmo = GizmoAsset.GetGizmoFX(resourceType, (isLoaded, template) =>
        {
            if (!IsAlive)
                return;
            if (!isLoaded || template is null)
            {
                Log.Warning($"Can't find fx asset - {resourceType}");
                return;
            }
            var sign = template.Make();
            AddChildren(sign);
            sign.Object.LocalScale = new(GizmoScale);
        });
    }

    public void OnClick() => resourceClickedAction?.Invoke();

    protected override void Destroyed() => AssetSystem.Existing?.UnLoadAsset(gizmo);
}

namespace Kelvarn.Controllers;

using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>Loads parts of the interface that not every player needs.</summary>
public static class InflatableUIAssetController
{
    const string s_uiPath = "UI";

    /// <summary>Answers with nothing when there is no such part.</summary>
    public static void LoadTemplateAsset(string assetPath, Action<Template?> completeAction)
    {
        var path = assetPath.Length == 0 ? s_uiPath : $"{s_uiPath}/{assetPath}";
        // Paths come from tables. They name something below the folder of the interface, never beside it.
        if (assetPath.StartsWith('/') || assetPath.Split('/', '\\').Contains("..") || Path.IsPathRooted(assetPath))
            Stage.Current.Post(() => Answer(null));
        else
            AssetSystem.Instance.LoadAsset<Template>(path, "UI_Prefab_0", Answer);

        void Answer(Template? template)
        {
            if (template is null)
                Log.Error($"Cannot load inflatable UI prefab at path: {assetPath}");
            completeAction(template);
        }
    }
}

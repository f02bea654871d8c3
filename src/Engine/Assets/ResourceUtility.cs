namespace Miravoll.Utility;

using Kelvarn.Engine;

/// <summary>The icons that are built into the program, at once.</summary>
public static class ResourceUtility
{
    /// <summary>What stands for missing pictures when there is no such icon.</summary>
    public static Sprite GetIcon(string name) =>
        Assets.Current.Find<Sprite>($"Images/UITextures/{name}") ?? Assets.Current.MissingPicture;

    public static Sprite GetTreeSprite(string tankTree) => GetIcon($"UI_Flag_{tankTree}");

    public static Sprite GetIconSprite(string name) => GetIcon($"UI_Icon_{name}");

    public static Sprite GetTankClassIcon(string tankClass) => GetIcon($"UI_Icon_Class_{tankClass}");

    public static Sprite GetRankIcon(int number) => GetIcon($"UI_Icon_Rank_{number}");
}

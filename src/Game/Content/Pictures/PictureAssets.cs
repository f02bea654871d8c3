namespace Miravoll.Utility;

using Kelvarn.Engine;

// Who shows a picture asks for it by the key of the thing and by the object that shows it. None of these has pictures yet: the
// answer is nothing, in a later frame.

public static class HeroAsset
{
    public static void GetCommanderHeroSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        Stage.Current.Post(() => completeAction(null));

    public static void GetHeroVehicleSprite(string key, int uniqueId, Action<Sprite?> completeAction, bool destroyed) =>
        Stage.Current.Post(() => completeAction(null));
}

public static class BuildingAsset
{
    public static void GetBuildingSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        Stage.Current.Post(() => completeAction(null));
}

public static class InventoryAsset
{
    public static void GetInventoryItemSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        Stage.Current.Post(() => completeAction(null));
}

public static class SystemMessageBannerAsset
{
    public static void GetBannerAsset(string key, int uniqueId, Action<Sprite?> completeAction) =>
        Stage.Current.Post(() => completeAction(null));
}

namespace Kelvarn.Content;

using Kelvarn.ExtensionMethods;

/// <summary>The sounds that screens make in each of the scenes, in the order in which they are loaded.</summary>
public static class InterfaceSounds
{
    [Flags]
    enum Scenes
    {
        Home = 1,
        Map = 2,
        HomeAndMap = Home | Map,
        Battle = 4,
        All = HomeAndMap | Battle,
    }

    static readonly (string Name, Scenes Scenes)[] all =
    [
        ("UI_Hero_LevelUp", Scenes.All),
        ("UI_Hero_Unlocked", Scenes.All),
        ("UI_Hero_Unlocked_Stinger", Scenes.All),
        ("UI_Hero_Promotion", Scenes.HomeAndMap),
        ("UI_Hero_Promotion_Stinger", Scenes.HomeAndMap),
        ("UI_Hero_Collection_Upgraded", Scenes.HomeAndMap),
        ("UI_Hero_Part_Crafted", Scenes.HomeAndMap),
        ("UI_Hero_Part_Equipped", Scenes.HomeAndMap),
        ("UI_Player_LevelUp", Scenes.All),
        ("UI_Player_LevelUp_Fireworks", Scenes.All),
        ("UI_Dialogue_Box_Open", Scenes.All),
        ("UI_Dialogue_Box_Close", Scenes.All),
        ("UI_HeroCollection_Equip", Scenes.All),
        ("UI_Mailbox_Clear", Scenes.HomeAndMap),
        ("UI_Mailbox_Open", Scenes.HomeAndMap),
        ("UI_Notification_Ostrenn_Returned", Scenes.HomeAndMap),
        ("UI_Purchasing", Scenes.HomeAndMap),
        ("UI_Rewards_Dogtag", Scenes.All),
        ("UI_Rewards_Oil", Scenes.All),
        ("UI_Rewards_Part", Scenes.All),
        ("UI_Rewards_Silver", Scenes.All),
        ("UI_Rewards_Steel", Scenes.All),
        ("UI_Spend_Currency", Scenes.All),
        ("UI_Tutorial_ClickHere", Scenes.All),
        ("UI_Research_Complete", Scenes.HomeAndMap),
        ("UI_Select_LOD3_Location", Scenes.HomeAndMap),
        ("LOD2_Shield_Active", Scenes.HomeAndMap),
        ("LOD2_Shield_Deactive", Scenes.HomeAndMap),
        ("Home_Small_Building_Upgrade_Start", Scenes.HomeAndMap),
        ("Home_Medium_Building_Upgrade_Start", Scenes.HomeAndMap),
        ("Home_Large_Building_Upgrade_Start", Scenes.HomeAndMap),
        ("Home_Resource_Collection_Oil", Scenes.HomeAndMap),
        ("Home_Resource_Collection_Silver", Scenes.HomeAndMap),
        ("Home_Resource_Collection_Steel", Scenes.HomeAndMap),
        ("Home_Building_Upgrade_Complete", Scenes.Home),
        ("Home_ConstructionQueue_Full", Scenes.HomeAndMap),
        ("Home_Alarm", Scenes.HomeAndMap),
        ("MetalClang_V4", Scenes.Home),
    ];

    public static IReadOnlyList<string> OfHome { get; } = In(Scenes.Home);

    public static IReadOnlyList<string> OfMap { get; } = In(Scenes.Map);

    public static IReadOnlyList<string> OfBattle { get; } = In(Scenes.Battle);

    static string[] In(Scenes scene) => [.. all.Where(sound => sound.Scenes.IsSet(scene)).Select(sound => sound.Name)];
}

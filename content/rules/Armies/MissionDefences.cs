namespace Kelvarn.Content.Rules;

/// <summary>Who waits in each mission of the campaigns. Each line-up asks for an answer of its own.</summary>
/// <param name="Level">Of all fighters.</param>
/// <param name="Heroes">On the left and on the right; empty for a free place.</param>
/// <param name="Front">On the left and on the right.</param>
sealed record MissionDefence(int Level, (string Left, string Right) Heroes, (string Left, string Right) Front, string Support = "")
{
    static readonly (string, string) nobody = ("", "");

    public int Tier { get; init; } = 1;

    /// <summary>The faction that the player fights.</summary>
    public string Enemies => Troop.All.First(troop => troop.Name == (Front.Left.Length > 0 ? Front.Left : Front.Right)).Faction;

    /// <summary>By the slots of an arena.</summary>
    public IEnumerable<(string Slot, string Type)> Fighters =>
        from place in new[] { Hero(Heroes.Left), Hero(Heroes.Right), Front.Left, Front.Right, Support }.Index()
        where place.Item.Length > 0
        select ($"slot_{place.Index}", place.Item);

    public static IReadOnlyList<MissionDefence> All { get; } =
    [
        new(4, nobody, ("Raider", "Raider")),
        new(5, nobody, ("Raider", "Raider")),
        new(6, nobody, ("Firebrand", "Firebrand")),
        new(6, nobody, ("Warwagon", "Warwagon")),
        new(7, nobody, ("Warwagon", ""), "Rockettruck"),
        new(4, ("", "Magpie"), ("Raider", "Firebrand")),
        new(4, ("Scorpion", ""), ("Warwagon", "Raider")),
        new(5, ("Badger", ""), ("Warwagon", ""), "Rockettruck"),
        new(5, ("", "Viper"), ("Firebrand", "Raider")),
        new(4, ("Jackal", "Coyote"), ("Raider", "Warwagon")),

        new(8, nobody, ("Ironguard", "Ironguard"), "Irondrone"),
        new(8, nobody, ("Irontank", "Ironguard"), "Irondrone"),
        new(8, ("IronOrderSoldier", ""), ("Ironguard", ""), "Irondrone"),
        new(9, ("IronOrderSoldier", ""), ("Ironguard", "Irontank")),
        new(9, ("", "IronOrderSoldier"), ("Irontank", ""), "Sentry"),
        new(8, ("IronOrderSoldier", ""), ("Irontank", "Ironguard"), "Irondrone"),
        new(8, ("Dune", ""), ("Ironguard", "Irontank"), "Irondrone"),
        new(7, ("Snare", "Mudlark"), ("Warwagon", "Firebrand")),
        new(8, ("", "Eclipse"), ("Irontank", "Ironguard"), "Irondrone"),
        new(8, ("Crow", "IronOrderSoldier"), ("Irontank", "Ironguard")),

        new(10, ("Keystone", ""), ("Guardian", "Lancer"), "Thunderer") { Tier = 2 },
        new(7, ("", "Mirror"), ("Lancer", "Guardian"), "Thunderer") { Tier = 2 },
        new(10, ("Vesper", ""), ("Guardian", "Grenadier"), "Gunship") { Tier = 2 },
        new(10, ("Crescendo", "ArdentLegionSoldier"), ("Guardian", "Lancer")) { Tier = 2 },
        new(10, ("Verdict", "ArdentLegionSoldier"), ("Lancer", "Grenadier")) { Tier = 2 },
        new(12, ("Oath", ""), ("Grenadier", "Grenadier"), "Thunderer") { Tier = 2 },
        new(9, ("Halberd", "ArdentLegionSoldier"), ("Guardian", "Lancer"), "Thunderer") { Tier = 2 },
        new(8, ("IronOrderSoldier", ""), ("Irontank", "Irontank"), "Irondrone") { Tier = 3 },
        new(7, ("Simoom", "Eclipse"), ("Ironguard", "Irontank"), "Irondrone") { Tier = 2 },
        new(9, ("Crow", "IronOrderSoldier"), ("Irontank", "Ironguard"), "Sentry") { Tier = 2 },
    ];

    static string Hero(string name) => name.Length > 0 ? $"Hero-{name}" : "";
}

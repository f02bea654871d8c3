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
        new(5, nobody, ("Raider", "Raider")),
        new(6, nobody, ("Raider", "Raider")),
        new(6, nobody, ("Firebrand", "Firebrand")),
        new(6, nobody, ("Warwagon", "Warwagon")),
        new(29, nobody, ("Warwagon", ""), "Rockettruck"),
        new(20, ("", "Magpie"), ("Raider", "Firebrand")),
        new(23, ("Scorpion", ""), ("Warwagon", "Raider")),
        new(19, ("Badger", ""), ("Warwagon", ""), "Rockettruck") { Tier = 2 },
        new(23, ("", "Viper"), ("Firebrand", "Raider")) { Tier = 2 },
        new(15, ("Jackal", "Coyote"), ("Raider", "Warwagon")) { Tier = 2 },

        new(19, nobody, ("Ironguard", "Ironguard"), "Irondrone") { Tier = 3 },
        new(21, nobody, ("Ironguard", "Irontank"), "Irondrone") { Tier = 3 },
        new(19, ("IronOrderSoldier", ""), ("Ironguard", "Ironguard"), "Irondrone") { Tier = 3 },
        new(27, ("IronOrderSoldier", ""), ("Ironguard", "Irontank")) { Tier = 3 },
        new(32, ("", "IronOrderSoldier"), ("Irontank", ""), "Sentry") { Tier = 3 },
        new(20, ("IronOrderSoldier", ""), ("Irontank", "Irontank"), "Irondrone") { Tier = 3 },
        new(21, ("Dune", ""), ("Ironguard", "Irontank"), "Irondrone") { Tier = 3 },
        new(19, ("Snare", "Mudlark"), ("Raider", "Raider")) { Tier = 3 },
        new(20, ("", "Eclipse"), ("Irontank", "Ironguard"), "Irondrone") { Tier = 3 },
        new(20, ("Crow", "IronOrderSoldier"), ("Irontank", "Ironguard")) { Tier = 3 },

        new(25, ("Keystone", ""), ("Guardian", "Lancer"), "Thunderer") { Tier = 3 },
        new(19, ("", "Mirror"), ("Lancer", "Guardian"), "Thunderer") { Tier = 3 },
        new(26, ("Vesper", ""), ("Guardian", "Grenadier"), "Gunship") { Tier = 3 },
        new(24, ("Crescendo", "ArdentLegionSoldier"), ("Guardian", "Lancer")) { Tier = 3 },
        new(25, ("Verdict", "ArdentLegionSoldier"), ("Lancer", "Grenadier")) { Tier = 3 },
        new(28, ("Oath", ""), ("Grenadier", "Grenadier"), "Thunderer") { Tier = 3 },
        new(20, ("Halberd", "ArdentLegionSoldier"), ("Lancer", "Guardian"), "Thunderer") { Tier = 3 },
        new(33, ("IronOrderSoldier", ""), ("Irontank", "Irontank"), "Irondrone") { Tier = 3 },
        new(25, ("Simoom", "Eclipse"), ("Ironguard", "Irontank"), "Irondrone") { Tier = 3 },
        new(32, ("Crow", "IronOrderSoldier"), ("Irontank", "Ironguard"), "Sentry") { Tier = 3 },
    ];

    static string Hero(string name) => name.Length > 0 ? $"Hero-{name}" : "";
}

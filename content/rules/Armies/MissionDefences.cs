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
        new(4, nobody, ("Raider", "Warwagon")),
        new(14, nobody, ("Raider", "Raider")),
        new(22, nobody, ("Firebrand", "Firebrand")),
        new(15, nobody, ("Warwagon", "Warwagon")),
        new(17, nobody, ("Warwagon", "Raider"), "Rockettruck"),
        new(21, ("", "Magpie"), ("Raider", "Firebrand")),
        new(25, ("Scorpion", ""), ("Raider", "Raider")),
        new(20, ("Badger", ""), ("Warwagon", ""), "Rockettruck") { Tier = 2 },
        new(27, ("", "Viper"), ("Firebrand", "Raider")) { Tier = 2 },
        new(17, ("Jackal", "Coyote"), ("Raider", "Warwagon")) { Tier = 2 },

        new(23, nobody, ("Ironguard", "Ironguard"), "Irondrone") { Tier = 3 },
        new(25, nobody, ("Ironguard", "Irontank"), "Irondrone") { Tier = 3 },
        new(19, ("IronOrderSoldier", ""), ("Ironguard", "Ironguard"), "Irondrone") { Tier = 3 },
        new(28, ("IronOrderSoldier", ""), ("Ironguard", "Irontank")) { Tier = 3 },
        new(30, ("", "IronOrderSoldier"), ("Irontank", ""), "Sentry") { Tier = 3 },
        new(20, ("IronOrderSoldier", ""), ("Irontank", "Irontank"), "Irondrone") { Tier = 3 },
        new(22, ("Dune", ""), ("Ironguard", "Irontank"), "Irondrone") { Tier = 3 },
        new(20, ("Snare", "Mudlark"), ("Raider", "Raider")) { Tier = 3 },
        new(20, ("", "Eclipse"), ("Irontank", "Ironguard"), "Irondrone") { Tier = 3 },
        new(18, ("Crow", "IronOrderSoldier"), ("Irontank", "Ironguard")) { Tier = 3 },

        new(25, ("Keystone", ""), ("Guardian", "Lancer"), "Thunderer") { Tier = 3 },
        new(17, ("", "Mirror"), ("Lancer", "Guardian"), "Thunderer") { Tier = 3 },
        new(26, ("Vesper", ""), ("Guardian", "Grenadier"), "Gunship") { Tier = 3 },
        new(22, ("Crescendo", "ArdentLegionSoldier"), ("Lancer", "Lancer")) { Tier = 3 },
        new(24, ("Verdict", "ArdentLegionSoldier"), ("Lancer", "Grenadier")) { Tier = 3 },
        new(26, ("Oath", ""), ("Grenadier", "Grenadier"), "Thunderer") { Tier = 3 },
        new(19, ("Halberd", "ArdentLegionSoldier"), ("Lancer", "Guardian"), "Thunderer") { Tier = 3 },
        new(32, ("IronOrderSoldier", ""), ("Irontank", "Irontank"), "Irondrone") { Tier = 3 },
        new(25, ("Simoom", "Eclipse"), ("Ironguard", "Irontank"), "Irondrone") { Tier = 3 },
        new(30, ("Crow", "IronOrderSoldier"), ("Irontank", "Ironguard"), "Sentry") { Tier = 3 },
    ];

    static string Hero(string name) => name.Length > 0 ? $"Hero-{name}" : "";
}

namespace Kelvarn.Content.Rules;

/// <summary>Infantry that the home base trains, ten levels of each.</summary>
static class Units
{
    const int LastLevel = 10;

    static readonly (
        string Type, string Slot, string Look, string Missile, string Aim, float Range, float Rate, float Health, float Damage)[] all =
    [
        ("Scout", "front", "soldier", "Assault", "front", 7, 1.2f, 110, 9),
        ("Gambler", "front", "soldier_gunner", "GatlingCycle", "weakest", 7, 2.5f, 100, 4.6f),
        ("Scorcher", "front", "soldier_rocket", "FlameWagon", "front", 5, 2, 130, 5),
        ("Deadeye", "support", "soldier_sniper", "Cruiser", "heroes", 13, 0.4f, 60, 26),
        ("Tankbuster", "support", "soldier_rocket", "RocketJeep", "fortifications", 10, 0.5f, 75, 21),
    ];

    public static object Table() => BaseTables.Table(
        from unit in all from level in Enumerable.Range(1, LastLevel) select (Unit: unit, Level: level),
        each => $"{each.Unit.Type}_{each.Level}",
        each =>
        {
            var ((type, slot, look, missile, aim, range, rate, health, damage), level) = each;
            var strength = MathF.Pow(1.2f, level - 1);
            return new Rows()
                .With("Id", Array.FindIndex(all, unit => unit.Type == type) * 100 + level)
                .With("Localization_Key", $"UNIT_{type.ToUpperInvariant()}")
                .With("Description_Localization_Key", $"UNIT_{type.ToUpperInvariant()}_DESCRIPTION")
                .With("Type", type)
                .With("Level", level)
                .With("Asset_Name", look)
                .With("Asset_Name_Muzzle", missile)
                .With("Asset_Name_Missile", missile)
                .With("Thumbnail_Sprite", look)
                .With("Bunker_Icon", look)
                .With("Speed", 2.4f)
                .With("Turn_Speed", 360)
                .With("Attack_Range", range)
                .With("Missile_Speed", 30)
                .With("Damage", MathF.Round(damage * strength, 1))
                .With("Damage_Spread", 0.15f)
                .With("Base_Attacks_Per_Second", rate)
                .With("Hit_Points", MathF.Round(health * strength))
                .With("Critical_Chance", 0.05f)
                .With("Critical_Damage", 0.5f)
                .With("Splash_Radius", type == "Scorcher" ? 1 : 0)
                .With("Probability_Of_Miss", 0.05f)
                .With("Miss_Radius", 1)
                .With("Training_Cost", Recipe(type, level))
                .With("Training_Minutes", 0.5f * level)
                .With("Baracks_Required", 1 + (level - 1) * 3)
                .With("Building_Required", $"Barracks_{1 + (level - 1) * 3}")
                .With("Drop_Cost", 1)
                .With("Platoon_Size", 10)
                .With("Attack_Type", "All")
                .With("Troop_Type", slot)
                .With("Targeting_Type", aim);
        });

    public static IEnumerable<(string Key, IEnumerable<(string, long)> Cost)> Costs =>
        from unit in all
        from level in Enumerable.Range(1, LastLevel)
        let worth = (unit.Health + unit.Damage * unit.Rate * 10) / 4 * Math.Pow(1.5, level - 1)
        select (
            Recipe(unit.Type, level),
            (IEnumerable<(string, long)>)[("oil", Building.Round(worth)), ("silver", Building.Round(worth * 0.5))]);

    static string Recipe(string type, int level) => $"unit_{type}_{level}";
}

namespace Kelvarn.Content.Rules;

/// <summary>What troops and heroes have in common.</summary>
static class Fighter
{
    /// <summary>
    /// Writes down who fights with what. A good gun and a good chassis are paid for in equal parts with health and damage, so
    /// that all of them are worth the same.
    /// </summary>
    /// <param name="damage">What it deals in a second.</param>
    public static void Write(Rows row, Body body, Weapon weapon, float health, float damage)
    {
        var price = MathF.Sqrt(body.Worth * weapon.Worth);
        row.Add("Hit_Points", Building.Round(health / price));
        body.Write(row);
        weapon.Write(row, damage / price);
    }
}

namespace Kelvarn.Service.Alliances;

using Kelvarn.Alliance;
using Kelvarn.Service.Scripts;

static class Reputations
{
    /// <summary>
    /// Allies think better of the player, whom his alliance's research then helps more. From time to time a good name brings a bonus, too.
    /// </summary>
    public static void EarnReputation(this Turn turn, int more)
    {
        var (player, tables, now) = turn;
        var name = player.Get<GuildReputation>().Reputation;
        name = name with { Current = name.Current + more };
        if (more > 0 && tables.FindReputationBonus(name.Current, name.Permanent, name.LastBonus) is var (bonus, due) && due <= now)
            name = name with { Permanent = name.Permanent + bonus, LastBonus = now, BonusCount = name.BonusCount + 1 };
        player.Set(new GuildReputation(name));
    }
}

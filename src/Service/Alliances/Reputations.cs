namespace Kelvarn.Service.Alliances;

using Kelvarn.Alliance;
using Kelvarn.Service.Players;

static class Reputations
{
    /// <summary>Allies think better of the player, whom his alliance's research then helps more.</summary>
    public static void EarnReputation(this Player player, int more)
    {
        var name = player.Get<GuildReputation>().Reputation;
        player.Set(new GuildReputation(name with { Current = name.Current + more }));
    }
}

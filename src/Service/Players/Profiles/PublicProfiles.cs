namespace Kelvarn.Service.Players.Profiles;

using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service.Battles;

sealed class PublicCard : IProfile
{
    public string Type => "public";

    public IDocument Describe(Player player) => new PublicProfile(player.Key, player.Info.Name);
}

sealed class Whereabouts : IProfile
{
    public string Type => "player_info";

    public IDocument Describe(Player player) =>
        new PlayerWhereabouts(player.Get<Places>().Locations.Values.FirstOrDefault() is { } home
            ? new Tile(home.X, home.Y)
            : new Tile(0, 0));
}

sealed class AttackCard(TimeProvider time) : IProfile
{
    public string Type => "battle_status";

    public IDocument Describe(Player player)
    {
        var isProtected = player.IsShielded(time.Now);
        return new BattleStatus(isProtected, !isProtected && !Raids.IsUnderAttack(player, time.Now));
    }
}

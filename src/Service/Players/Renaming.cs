namespace Kelvarn.Service.Players;

using Kelvarn.Missions;
using Kelvarn.Service.Scripts;

/// <summary>Lets players call themselves otherwise, for a price.</summary>
sealed class Renaming(Naming naming, Roster players) : IScripts
{
    /// <summary>What a new name costs.</summary>
    public const string Token = "rename_item";

    public Answer<string> Rename(Turn turn, SetPlayerName order)
    {
        var player = turn.Player;
        if (naming.Accept(order.PlayerName) is not { } name || name == player.Info.Name)
            return new Refused("unfit_player_name");
        if (!players.IsNameFree(name, player))
            return new Refused("player_name_taken");
        if (turn.Take(new Dictionary<string, int> { [Token] = 1 }, order.Buy) is { } refused)
            return refused;
        player.Rename(name);
        return "ok";
    }
}

namespace Kelvarn.Service.Alliances;

using Kelvarn.Alliance;
using Kelvarn.Service.Scripts;

/// <summary>Allies help each other with time and gifts. Troops and blueprints stay with whom they belong to.</summary>
sealed class Donations : IScripts
{
    public Answer<string> Give(Turn turn, DonateTroops order) => Refuse(turn);

    public Answer<string> Ask(Turn turn, RequestBlueprints order) => Refuse(turn);

    public Answer<string> Give(Turn turn, DonateBlueprints order) => Refuse(turn);

    static Refused Refuse(Turn turn) => new(turn.Player.Alliance is null ? "not_in_an_alliance" : "no_donations");
}

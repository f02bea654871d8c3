namespace Kelvarn.Service.Players.Profiles;

using Kelvarn.Base;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;

/// <summary>Tells those of players who ask by script.</summary>
sealed class PlayerLookUps(Roster players, IEnumerable<IProfile> profiles) : IScripts
{
    static Refused Nobody => new("no_such_player");

    public Answer<MsgPackValue> Look(Turn turn, LookAtBase question) => Describe("battle_pvp_generic", question.PlayerKey);

    public Answer<MsgPackValue> Look(Turn turn, LookAtPlayer question) => Describe("player_profile", question.PlayerKey);

    public Answer<Belongings> Look(Turn turn, LookAtBelongings question) => players.Find(question.PlayerKey) is { } player
        ? new Belongings(new Dictionary<string, IReadOnlyList<string>>
        {
            ["heroes"] = [.. player.Get<HeroCamp>().Heroes.Values.Select(hero => hero.Type)],
            ["buildings"] = [.. player.Get<HomeBase>().Buildings.Values.Select(building => $"{building.Type}_{building.Level}")],
        })
        : Nobody;

    Answer<MsgPackValue> Describe(string profile, long key) => players.Find(key) is { } player
        ? new MsgPackValue(Document.ReadValue(Document.ToBytes(profiles.First(each => each.Type == profile).Describe(player))))
        : Nobody;
}

namespace Kelvarn.Service.Mail;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;

/// <summary>Whoever has grown enough to look around may move his base once for nothing: a letter brings him what it takes.</summary>
sealed class MovingLetter(Post post, Rules rules) : IConsequence
{
    const string Written = "moving_letter";

    public void Draw(Player player)
    {
        var config = rules.Tables.GameConfig;
        var count = config.Get(GameConfigKey.starting_base_relocator_new, absent: 0);
        // Only those who play have land without fog.
        if (count == 0 || player.Get<UncoveredLand>().Areas is null || player.GetCount(Written) > 0
            || player.Get<HomeBase>().CommandCenterLevel() < config.Get(GameConfigKey.new_relocate_cc, absent: 0))
            return;
        player.Count(Written);
        post.Give(player.Key, Written, count);
    }
}

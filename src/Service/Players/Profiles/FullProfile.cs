namespace Kelvarn.Service.Players.Profiles;

using Kelvarn.Base;
using Kelvarn.Documents;
using Kelvarn.Player;

/// <summary>What the profile screen shows.</summary>
sealed class FullProfile : IProfile
{
    public string Type => "player_profile";

    public IDocument Describe(Player player)
    {
        var progress = player.Get<Progress>();
        var commandCenter = player.Get<HomeBase>().Buildings.Values.Where(building => building.Type == "CommandCenter");
        return new PlayerProfile(
            new BasicInformation(
                player.Key,
                player.Info.Name,
                player.Get<Command>().Commander.CommanderId,
                progress.Level,
                progress.Experience,
                commandCenter.Select(building => building.Level).DefaultIfEmpty().Max(),
                player.Inventory.Count("vip")),
            player.LastActive);
    }
}

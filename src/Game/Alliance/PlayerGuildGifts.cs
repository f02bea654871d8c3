namespace Kelvarn.Player;

using Kelvarn.Alliance;
using Kelvarn.Documents;
using Quorvel.App;

/// <summary>Gifts that lie in properties of their own, which another property lists.</summary>
public sealed class PlayerGuildGifts
{
    /// <summary>By the names of their properties.</summary>
    public IReadOnlyDictionary<string, PlayerGuildGift> PlayerGuildGift { get; private set; } =
        new Dictionary<string, PlayerGuildGift>();

    public void UpdatePlayerGuildGift()
    {
        var gifts = new Dictionary<string, PlayerGuildGift>();
        foreach (var key in Manager.LocalPlayer.Read<GuildGiftList>().Keys)
        {
            if (Manager.LocalPlayer?.Property(key) is Dictionary<string, object> gift)
                gifts[key] = Document.ReadWhatFits<PlayerGuildGift>(gift);
        }
        PlayerGuildGift = gifts;
    }
}

namespace Kelvarn.Profile;

using Kelvarn.Player;
using Quorvel;
using Quorvel.App;

/// <summary>A player as his profile shows him to everybody. Sections that the service doesn't tell are missing.</summary>
public sealed class PlayerProfileData(PlayerProfile profile)
{
    public const string lookupType = "player_profile";

    public BasicInformation ProfileBasicInformation => profile.Basics;

    public GuildInformation? ProfileGuildInformation => profile.Guild;

    public BattleStats? ProfileBattleStats => profile.Battles;

    public ArmyStats? ProfileArmyStats => profile.Army;

    public BaseStats? ProfileBaseStats => profile.Base is { } all ? new BaseStats(all) : null;

    /// <summary>The same by the names that the service gives them, with all that his research adds up to.</summary>
    public IReadOnlyDictionary<string, float>? BaseStatsDictionary => profile.Base;

    /// <summary>When he was last there, in milliseconds since 1970.</summary>
    public long ProfileLastActive => profile.LastActive;

    /// <param name="callback">Told nothing when there is no such player.</param>
    public static void GetPlayerProfile(long playerKey, Action<PlayerProfileData?> callback) =>
        Manager.LocalPlayer!.Lookup<MsgPackMap>(playerKey, lookupType, (reply, error) =>
            callback(error == Error.NONE && reply is not null ? new PlayerProfileData(PlayerProfile.Read(reply)) : null));
}

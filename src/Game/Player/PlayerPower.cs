namespace Kelvarn.Power;

using Kelvarn.Player;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>How strong a player is and what made him so, and how far he has come.</summary>
public sealed class PlayerPower
{
    public PlayerPower()
    {
    }

    /// <summary>Another player's strength, by the same names.</summary>
    public PlayerPower(MsgPackMap playerPower) => Read(source => playerPower.GetInt(source, 0));

    public int BattlePointsPower { get; private set; }
    public int RaidPower { get; private set; }
    public int TroopDonationPower { get; private set; }
    public int AchievementPower { get; private set; }
    public int BuildingPower { get; private set; }
    public int ResearchPower { get; private set; }
    public int EventPower { get; private set; }
    public int TankPower { get; private set; }
    public int BlueprintDonationPower { get; private set; }
    public int EquipmentPower { get; private set; }

    public int PlayerXP { get; private set; }

    public int PlayerLevel { get; private set; } = 1;

    /// <summary>How many times milestones and ranks bring what they say.</summary>
    public int RewardScaling => DefinitionSystem.Instance.Tables.ExperienceLevels.GetRewardScaling(PlayerLevel);

    public void UpdatePlayerPower()
    {
        var player = Manager.LocalPlayer;
        var progress = player.Read<Progress>();
        (PlayerXP, PlayerLevel) = (progress.Experience, progress.Level);
        var power = player.Read<Strength>().Power;
        Read(source => power.GetValueOrDefault(source));
    }

    public int GetAllPower() => GetAllBattlePower() + GetAllExpertisePower() + GetAllSpecializationPower();

    public int GetAllBattlePower() => BattlePointsPower + RaidPower + TroopDonationPower;

    public int GetAllExpertisePower() => AchievementPower + BuildingPower + ResearchPower + EventPower;

    public int GetAllSpecializationPower() => TankPower + BlueprintDonationPower + EquipmentPower;

    /// <summary>A lesson gives experience and levels, or sets them.</summary>
    public void ApplyTutorialPlayerExperience(int experience, int level, bool additive) =>
        (PlayerXP, PlayerLevel) = additive ? (PlayerXP + experience, PlayerLevel + level) : (experience, level);

    void Read(Func<string, int> power)
    {
        BattlePointsPower = power("battle");
        RaidPower = power("raid");
        TroopDonationPower = power("troop_donation");
        AchievementPower = power("achievement");
        BuildingPower = power("building");
        ResearchPower = power("research");
        EventPower = power("event");
        TankPower = power("tank");
        BlueprintDonationPower = power("blueprint_donation");
        EquipmentPower = power("equipment");
    }
}

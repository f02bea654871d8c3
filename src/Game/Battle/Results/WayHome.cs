namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>Tells how long the army needs to come home from a battle, and what it costs to be there at once.</summary>
sealed class WayHome : ReadingLine, IUpdated
{
    const long LessonTime = 10_000;

    readonly Label text = new("", TextKind.Caption) { Grow = new(1, 0) };
    readonly ReadingLine purse;
    readonly Label gold = new("", TextKind.Value) { Name = "Gold", Colour = Palette.Amber };
    string battle = "";
    CampaignsMissionDefinition? mission;
    long secondShown = -1;

    public WayHome()
    {
        (Name, Height, Spacing) = ("WayHome", 26, 10);
        AddChildren(
            new Sign("convoy", 24) { Colour = Palette.Quiet },
            text,
            // Whoever may pay sees what he has.
            purse = new ReadingLine { Spacing = 6, Children = [new Sign("gold", 22) { Colour = Palette.Amber }, gold] });
    }

    /// <summary>The army on its way; none when nobody travels.</summary>
    public Convoy? Convoy { get; private set; }

    /// <summary>In milliseconds.</summary>
    public long Remaining { get; private set; }

    /// <summary>In gold.</summary>
    public long Price { get; private set; }

    public bool CanBeShortened { get; private set; }

    /// <summary>Called when another second has passed.</summary>
    public Action? Changed { get; set; }

    public void Follow(BattleData? fought)
    {
        (battle, secondShown) = (fought?.BattleId ?? "", -1);
        mission = fought?.BattleType == BattleType.PVECampaign
            ? DefinitionSystem.Instance.Tables.CampaignMissions.Find(fought.BattleTuningName)
            : null;
        Update();
    }

    public void Update()
    {
        var now = Manager.ServerNowUtc;
        if (now / 1000 == secondShown)
            return;
        secondShown = now / 1000;
        // The player's journeys are read anew at each change, and this one may come later than the screen.
        Convoy = PlayerSystem.Instance.PlayerConvoys.Convoys.Values.LastOrDefault(convoy =>
            convoy is { Type: Journey.BattleReturn, ConvoyPayload: BattleConvoyPayload squad } && squad.BattleId == battle);
        var isLesson = TutorialSystem.Existing?.IsActive == true;
        Remaining = isLesson ? LessonTime : Math.Max(0, (Convoy?.GetLastState()?.FinalTime ?? 0) - now);
        Price = isLesson ? 1 : PlayerInventory.ComputeTimeCost(TimeSpan.FromMilliseconds(Remaining), InventoryItemDefinition.All);
        var owned = PlayerSystem.Instance.PlayerInventory.GetPremiumCurrency();
        CanBeShortened = !isLesson && Remaining > 0 && Price <= owned;
        gold.Value = owned.ToString("N0");
        purse.Active = Remaining > 0;
        // Some missions have to be won several times before they pay.
        var isPaid = mission is not null && MissionRewardRequest.IsWaiting(mission);
        text.Phrase = Remaining > 0
            ? Phrase.Key(isPaid ? "BATTLE_REWARD_WAY_HOME" : "BATTLE_WAY_HOME", TimeUtility.TimeToDisplayFullFormatStringConverter(Remaining))
            : Phrase.Key("BATTLE_ARMY_IS_HOME");
        Changed?.Invoke();
    }
}

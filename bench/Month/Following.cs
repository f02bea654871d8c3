namespace Kelvarn.Bench;

using Kelvarn.Definitions;
using Kelvarn.Player;

/// <summary>Does what the game calls the next step, and nothing else.</summary>
sealed class Following(
    Visitor me,
    Stocktaking stock,
    Collecting collecting,
    Constructing constructing,
    Studying studying,
    Commanding commanding,
    Travelling travelling,
    Fighting fighting)
{
    public void Do()
    {
        collecting.Do();
        constructing.Finish();
        commanding.Call();
        // A gap that stays is closed with the gold that the game keeps giving him.
        me.Wanted = constructing.FindWish()?.Good;
        if (me.IsSaving)
            stock.BuyGoods();
        while (me.SecondsLeft > 20 && collecting.Steps(areDone: false).Any(Take))
        {
            me.Seat.Wait(10);
            constructing.Finish();
            collecting.Do();
        }
    }

    /// <summary>
    /// Without troops and with hurt heroes the game sends him to have them trained and repaired first. A lesson has shown him how his
    /// heroes learn.
    /// </summary>
    bool Prepare()
    {
        commanding.Teach();
        commanding.Repair();
        if (me.Seat.Get<HiredTroops>().Troops.Values.Sum() < 6)
            commanding.Train();
        return true;
    }

    /// <returns>Whether he could do something about it.</returns>
    bool Take(ObjectiveDefinition step)
    {
        if (me.SecondsLeft < 20)
            return false;
        var isLong = me.SecondsLeft > Fighting.BattleSeconds;
        switch (step.TrackingKey)
        {
            case var _ when step.Action is "Build" or "Upgrade":
                // Where a good lacks, the game leads him to a camp that is full of it.
                return constructing.Raise(step) || (constructing.LacksGoodsFor(step) && isLong && Prepare() && fighting.FightCamp());
            case "pve_generic_win":
                return isLong && Prepare() && fighting.FightCamp();
            case "pve_campaign_win":
                return isLong && Prepare() && fighting.FightMission();
            case "troops_trained":
                commanding.Train();
                return false;
            case "researches":
                studying.Do();
                return false;
            case "regions_scouted":
                travelling.Scout();
                return false;
            case "heroes_repaired":
                commanding.Repair();
                return false;
            case "trucks_unloaded":
                travelling.SendTrucks();
                return false;
            default:
                return false;
        }
    }
}

/*
 * Plays a repair through the player's data and watches the lift in the base follow it. Repair
 * hands over a new set of bays, Arrive waits until another model hangs on the lift, and SparksFly
 * tells whether work is going on. The one test leads from an empty lift to a first hero, to no
 * repair at all, and on to a second hero.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Documents;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Quorvel.App;

/// <summary>Whoever comes home sees whose vehicle is being repaired.</summary>
public sealed class MechanicBayTests : HeroGame
{
    const long Minute = 60_000;

    [Fact]
    public void The_vehicle_under_repair_stands_on_the_lift_until_the_next_takes_its_place()
    {
        var home = Stage.Instantiate(() => new LOD1Controller());
        Stage.Instantiate(() => new UISystem());
        Until(() => Lift(home) is not null);
        Wait(1);
        Assert.Empty(Lift(home)!.Children);

        var (first, second) = (Player.PlayerHeroes.DamagedHeroes[0], Player.PlayerHeroes.DamagedHeroes[1]);
        Repair(first.InstanceId);
        Arrive(home);
        var vehicle = Assert.Single(Lift(home)!.Children);
        Assert.True(SparksFly(home));

        // Without heroes the set of bays is empty: the work stops, yet the vehicle stays.
        Repair();
        Wait(1);
        Assert.True(vehicle.IsAlive);
        Assert.False(SparksFly(home));

        Repair(second.InstanceId);
        Arrive(home);
        Assert.False(vehicle.IsAlive);
        Assert.Single(Lift(home)!.Children);
    }

    /// <summary>Pictures and models load in real time.</summary>
    void Arrive(LOD1Controller home)
    {
        // The present vehicle is remembered because the lift may still hold it while the next
        // model loads; one child alone would prove nothing.
        var before = Lift(home)!.Children.FirstOrDefault();
        Until(() =>
        {
            Clock.Advance(0.05);
            return Lift(home)!.Children is [var now] && now != before;
        });
    }

    /// <summary>Whoever mends the vehicle rests now and then, but not for long.</summary>
    bool SparksFly(LOD1Controller home)
    {
        var sparks = Lift(home)!.Parent!.FindBelow<Particles>()!;
        // A single frame could fall into a rest, so only 80 frames without sparks count as no
        // work.
        for (var i = 0; i < 80; i++)
        {
            Frames(1);
            if (sparks.IsEmitting)
                return true;
        }
        return false;
    }

    static SceneObject? Lift(LOD1Controller home) => home.Object.FindAll<MechanicBayController>().SingleOrDefault()
        ?.Object.FindBelow<ModelView>()?.Group("Tank_Scale_Null");

    static void Repair(params IEnumerable<string> heroes)
    {
        var now = Manager.ServerNowUtc;
        // The key is the same for whichever hero is passed, so Repair takes one at most: a second
        // would make ToDictionary throw.
        var bays = heroes.ToDictionary(_ => "Garage_0", hero => new RepairBay(hero, now, now + Minute, Minute));
        Manager.LocalPlayer!.OnPlayerUpdate(null, Document.ToBytes(new RepairBays(bays)), null, null, null);
        Player.ReloadLocalData();
    }
}

/*
 * Checks three separate things about guns: that recoil returns a barrel to its place, that muzzles
 * are found by name, and that homing missiles end at their target or with it. Each test builds its
 * own small scene and moves it on by short frames.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.Engine;

public sealed class WeaponTests : GameFixture
{
    [Fact]
    public void A_barrel_that_fires_again_while_it_is_thrown_back_rests_where_it_rested_before()
    {
        var gun = Stage.Instantiate(() => new Recoil());
        gun.Object.LocalPosition = new(0, 1, 2);
        gun.StartRecoil();
        Frames(2, 0.05);
        // After 0.1 seconds the barrel is pushed back from 2 and still under way. If the second
        // start took this place for the resting place, the barrel would end short of 2.
        Assert.InRange(gun.Object.LocalPosition.Z, 1.7f, 1.9f);
        gun.StartRecoil();
        Frames(20, 0.05);
        Assert.Equal(new Vector3(0, 1, 2), gun.Object.LocalPosition);
    }

    /// <summary>
    /// The name has to begin with the word, whatever its case: Muzzle_L counts, while FrontMuzzle
    /// only contains it and does not.
    /// </summary>
    [Theory]
    [InlineData("muzzle1", 1)]
    [InlineData("Muzzle_L", 1)]
    [InlineData("FrontMuzzle", 0)]
    public void Barrels_end_at_parts_whose_names_say_so_first(string part, int count)
    {
        var model = new SceneObject("gun");
        new SceneObject(part).SetParent(model);
        Assert.Equal(count, Muzzle.AddMuzzlesInChildren(model, "muzzle").Count);
    }

    [Fact]
    public void Missiles_of_an_ability_reach_their_target_and_are_gone_when_there_is_none()
    {
        var target = Stage.Instantiate(() => new Holding()).Object;
        target.LocalPosition = new(12, 0, 0);
        // The frames below add up to about 20 seconds, far less than a life of 99, so particles
        // that are gone have not died of age.
        var particles = Stage.Instantiate(() => new Particles { Rate = 0, Burst = 5, Life = (99, 99), Speed = (9, 9) });
        var swarm = particles.Object.Add(new ProjectileHomingMultiTarget { Targets = [target] });
        swarm.Configure();
        Frames(3, 0.02);
        Assert.Equal(5, particles.Live.Length);
        // Some fly past it and turn back.
        Frames(1000, 0.02);
        Assert.Equal(0, particles.Live.Length);
        particles.Emit(5);
        // The new burst has had no frame to fly yet, so it is the loss of the target that ends it.
        target.Destroy();
        Frames(2, 0.02);
        Assert.Equal(0, particles.Live.Length);
    }

    /// <summary>
    /// Does nothing itself; it is there so that the target is an object on the stage.
    /// </summary>
    sealed class Holding : Component;
}

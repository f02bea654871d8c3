/*
 * Follows an air strike on its two sides: the strike, which moves and drops bombs by its own
 * Update, and the SpecialAttackController, which shows it once its models have loaded. The tests
 * build strikes with Call, hand them to the view through Load and wait for the callback before
 * they look at anything. From then on the strike advances only when a test updates it, while
 * Frames moves the view.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.SpecialAttacks;
using Kelvarn.AI.Targets;
using Kelvarn.Controllers;
using Kelvarn.Engine;

public sealed class AirStrikeTests : GameFixture
{
    readonly Battlefield field = new(50, 50, 0);

    [Theory]
    [InlineData(BattleRole.Defender, "Defender_AirStrike_Ring_1")]
    [InlineData(BattleRole.Attacker, "AirStrike_Ring_1")]
    public void Its_target_is_marked_until_the_last_bomb_has_left_and_the_plane_flies_on(BattleRole role, string ring)
    {
        var strike = Call(role);
        var view = Stage.Instantiate(() => new SpecialAttackController());
        var isSeen = false;
        view.Load(strike, role, () => isSeen = true);
        Until(() => isSeen);
        // The mark is checked before each step, so it has to be there as long as a bomb is left.
        // Strike and view both advance by 0.05 seconds and stay in step.
        while (strike.BombsLeft > 0)
        {
            Assert.NotNull(FindMark());
            strike.Update(0.05f);
            Frames(1, 0.05);
        }
        // The strike isn't updated any more; the view alone gets half a second to take the mark
        // away, and the plane must still stand at the strike's position.
        Frames(10, 0.05);
        Assert.Null(FindMark());
        var plane = Assert.Single(view.Object.FindAll<SpecialAttackPlaneController>());
        Assert.Equal(strike.Position, plane.Object.Position);
        Assert.True(strike.Position.Y > 0);

        // The slash matters: without it "AirStrike_Ring_1" would also match a name that ends in
        // "Defender_AirStrike_Ring_1", and the attacker's case could pass with the wrong ring.
        SceneObject? FindMark() => view.Object.FindChild("Target_0")?.Children.FirstOrDefault(part => part.Name.EndsWith($"/{ring}", StringComparison.Ordinal));
    }

    [Fact]
    public void Another_strike_takes_the_place_of_the_first()
    {
        var view = Stage.Instantiate(() => new SpecialAttackController());
        SingleTargetSA[] strikes = [Call(BattleRole.Defender), Call(BattleRole.Defender)];
        // Both strikes are loaded before a frame has passed. Only one callback may come, and the
        // ten frames after it leave time for a late second one or a second plane.
        var seen = 0;
        foreach (var strike in strikes)
            view.Load(strike, BattleRole.Defender, () => seen++);
        Until(() => seen > 0);
        Frames(10, 0.05);
        Assert.Equal(1, seen);
        Assert.Single(view.Object.FindAll<SpecialAttackPlaneController>());
    }

    /// <summary>
    /// Strikes of one test share the field and take their ids from it, while locator and missiles
    /// are made anew for each call. The place (25, 0, 25) is the middle of the 50 by 50 field.
    /// </summary>
    SingleTargetSA Call(BattleRole role)
    {
        var locator = new TargetLocator(field, new Targeting(new Dictionary<string, TargetWeight>()), () => []);
        var missiles = new MissileCollection(
            field,
            locator,
            new AreaBuffCollection(field, locator),
            new DamageRPSModifiers(new Dictionary<string, IReadOnlyDictionary<string, float>>(), 1));
        return new(
            field.NextId(), new Ammo(100), new(30, 3, 0.2f, 20, "", new(0, 15, -10), "All"), field, missiles, new(25, 0, 25), role);
    }
}

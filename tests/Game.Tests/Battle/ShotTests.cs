/*
 * Lets the battle's own missile and the one shown by the pool fly side by side, for known and
 * unknown kinds of ammunition, and checks that the shown one reports one landing, at its own
 * target and not too early.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.Battle;

public sealed class ShotTests : GameFixture
{
    [Theory]
    [InlineData("Assault")]
    [InlineData("RocketJeep")]
    [InlineData("FlameWagon")]
    [InlineData("never heard of")]
    public void A_shot_is_seen_to_land_once_and_when_the_battle_says_so(string kind)
    {
        List<Vector3> landed = [];
        var blasts = Stage.Instantiate(() => new Blasts());
        var pool = Stage.Instantiate(() => new MissilePool
        {
            Blasts = blasts,
            Shots = Stage.Instantiate(() => new Shots { Blasts = blasts }),
            Speed = () => 1,
            Landed = (_, place) => landed.Add(place),
        });
        var missile = new Missile(AIGuid.Default, Vector3.Zero, new(20, 0, 0), 20)
        {
            OwnerId = AIGuid.Default,
            Ammo = new Ammo(1) { MissilePrefab = kind },
            TargetRole = BattleRole.Defender,
        };
        pool.CreateMissile(missile, Vector3.UnitY, new(20, 1, 0));
        for (var hasLanded = false; !hasLanded;)
        {
            // Looked at before the update, so the first report may come in the very frame that
            // follows the battle's hit, but in none before it.
            Assert.Empty(landed);
            hasLanded = missile.Update(0.1f);
            Frames(1, 0.1);
        }
        // The extra frames leave time for a late report and would bring a second one to light,
        // which Assert.Single refuses.
        Frames(5, 0.1);
        Assert.Equal(new Vector3(20, 1, 0), Assert.Single(landed));
    }
}

namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.Definitions;

/// <summary>What a player can do in a battle. Orders are carried out at the start of the next step.</summary>
public sealed partial class Referee
{
    const float ShotSpeed = 100;

    readonly List<BattleOrder> orders = [];

    int stepsFought;
    int ordersDone;

    /// <summary>All orders so far. A battle that begins with those of another takes the same course.</summary>
    public IReadOnlyList<BattleOrder> Orders
    {
        get => orders;
        init => orders = [.. value];
    }

    /// <summary>Whose the player's own shots are.</summary>
    public AIGuid PlayerId { get; private set; } = AIGuid.Default;

    /// <summary>The armies hold and the clock stands. What flies already lands, and abilities go on.</summary>
    public void Pause() => Order(BattleOrderType.Pause);

    public void Resume() => Order(BattleOrderType.Resume);

    /// <summary>The attacker gives up.</summary>
    public void Retreat() => Order(BattleOrderType.Retreat);

    /// <summary>A hero uses its ability, if it is charged.</summary>
    public void UseAbility(AIGuid heroId) => Order(BattleOrderType.UseAbility, heroId.Value);

    /// <summary>The word for an ability that waits for it.</summary>
    public void ActivateAbility(AIGuid heroId) => Order(BattleOrderType.ActivateAbility, heroId.Value);

    /// <summary>Whether a side's heroes use their abilities by themselves. Those that are charged do so at once.</summary>
    public void SwitchAutomatic(BattleRole side, bool isOn) =>
        Order(isOn ? BattleOrderType.UseAll : BattleOrderType.WaitForWord, (int)side);

    /// <summary>The player shoots at a platoon. The shot never misses.</summary>
    public void Shoot(AIGuid platoonId, float damage) => Order(BattleOrderType.Shoot, platoonId.Value, damage);

    void Order(BattleOrderType type, int target = 0, float damage = 0) =>
        orders.Add(new BattleOrder(stepsFought, type, target, damage));

    void CarryOutOrders()
    {
        while (ordersDone < orders.Count && orders[ordersDone].Step <= stepsFought)
        {
            var order = orders[ordersDone++];
            if (Result is null)
                CarryOut(order);
        }
    }

    void CarryOut(BattleOrder order)
    {
        var target = platoons.GetValueOrDefault(new AIGuid(order.Target));
        switch (order.Type)
        {
            case BattleOrderType.Pause:
                battle.BattleSim.Pause();
                break;
            case BattleOrderType.Resume:
                battle.BattleSim.Play();
                break;
            case BattleOrderType.Retreat:
                battle.QueueCommand(new Retreat());
                break;
            case BattleOrderType.UseAbility when target is not null:
                Use(target);
                break;
            case BattleOrderType.ActivateAbility when target is not null:
                battle.QueueCommand(new ActivateSpecialAbility((ITarget)target.Platoon));
                break;
            case BattleOrderType.Shoot when target is not null:
                battle.QueueCommand(ShootAt((ITarget)target.Platoon, order.Damage));
                break;
            case BattleOrderType.UseAll:
                Automatic |= (BattleRole)order.Target;
                foreach (var platoon in platoons.Values)
                    UseWhenReady(platoon);
                break;
            case BattleOrderType.WaitForWord:
                Automatic &= ~(BattleRole)order.Target;
                break;
        }
    }

    // The shot is seen to come from the near side of the field, but flies only a step.
    SpawnMissilePlayer ShootAt(ITarget target, float damage)
    {
        var config = rules.Tables.GameConfig;
        var ammo = new Ammo(damage)
        {
            MissilePrefab = config.Get(GameConfigKey.battle_tap_missile_fx, absent: ""),
            HitSfx = config.Get(GameConfigKey.battle_tap_hit_sfx, absent: ""),
        };
        var distance = target.Position.Length();
        var direction = distance > 0 ? target.Position * (0.5f / distance) : Vector3.Zero;
        return new SpawnMissilePlayer(
            ShotSpeed, ammo, target.Position - direction, direction, target, PlayerId, [], CriticalDamage: 0, CriticalChance: 0);
    }
}

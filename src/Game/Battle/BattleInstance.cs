namespace Kelvarn.AI.Gamehost.Components;

using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>The battle that is being fought. It steps the referee and tells the scene what happens; nothing in the scene decides.</summary>
public sealed class BattleInstance : Component, IFixedUpdated
{
    API.Battle? battle;
    Referee? referee;
    bool hasStarted, isHeld;

    /// <summary>Who is told what happens, in this order.</summary>
    public IReadOnlyList<IAIEventHandler> EventHandlers { get; set; } = [];

    /// <summary>It is being fought: begun, held by nobody, and open.</summary>
    public new bool Active => hasStarted && !isHeld && Result is null;

    /// <summary>How many steps are seen as one.</summary>
    public int SimulationSteps { get; set; } = 1;

    /// <summary>Whose the player's own shots are.</summary>
    public AIGuid PlayerId => referee?.PlayerId ?? AIGuid.Default;

    /// <summary>Seconds that the attacker has left.</summary>
    public float TimeLeft { get; private set; }

    /// <summary>Nothing while the battle is open.</summary>
    public BattleResult? Result => referee?.Result;

    /// <summary>An empty field. Every battle takes its own course, even between the same armies.</summary>
    public void InitializeBattle(int width, int length)
    {
        var rules = OwnArmy.Rules;
        var seconds = DefinitionSystem.Instance.Tables.GameConfig.Get<int>(GameConfigKey.battle_timer_seconds);
        battle = rules.OpenField(width, length, Random.Shared.Next());
        referee = new Referee(battle, rules, seconds) { Watcher = Tell };
        referee.SwitchAutomatic(BattleRole.Attacker, BattleSystem.Instance.AutoBattle);
        TimeLeft = seconds;
    }

    /// <summary>An id for something new on the field.</summary>
    public AIGuid NextId() => battle!.Battlefield.NextId();

    public void SpawnObstacles(Blockers.Anchor[] obstacles) => battle!.QueueCommand(new SpawnObstacles(obstacles));

    /// <summary>Puts both armies and the defender's buildings into their places, where they wait.</summary>
    public void Place(LineUp attacker, LineUp defender, IEnumerable<SpawnBuilding> buildings) =>
        referee!.Place(attacker, defender, buildings);

    public void StartBattleSimulation()
    {
        hasStarted = true;
        foreach (var handler in EventHandlers)
            handler.StartBattle();
        referee!.Begin();
        if (isHeld)
            PauseBattle();
    }

    /// <summary>One that hasn't begun waits from its first moment on.</summary>
    public void PauseBattle()
    {
        isHeld = true;
        if (!hasStarted)
            return;
        referee!.Pause();
        foreach (var handler in EventHandlers)
            handler.PauseBattle();
    }

    /// <summary>Begins no battle, and none anew that is over.</summary>
    public void ResumeBattleSimulation()
    {
        isHeld = false;
        if (!hasStarted || Result is not null)
            return;
        referee!.Resume();
        foreach (var handler in EventHandlers)
            handler.ResumeBattle();
    }

    /// <summary>The attacker gives up.</summary>
    public void Retreat() => referee?.Retreat();

    public void TriggerSpecialAbility(AIGuid hero) => referee!.UseAbility(hero);

    public void ActivateSpecialAbility(AIGuid hero) => referee!.ActivateAbility(hero);

    /// <summary>Whether a side's heroes use their abilities as soon as they can.</summary>
    public void SwitchAutomatic(BattleRole side, bool isOn) => referee!.SwitchAutomatic(side, isOn);

    /// <summary>The player shoots at a platoon himself.</summary>
    public void Shoot(AIGuid platoonId, float damage) => referee!.Shoot(platoonId, damage);

    public void FixedUpdate()
    {
        if (!hasStarted)
            return;
        referee!.Step(GameTime.FixedStep, SimulationSteps);
        TimeLeft = Math.Max(0, referee.TimeLimit - referee.Time);
    }

    protected override void Created() => BattleSystem.Instance.CurrentBattleInstance = this;

    protected override void Destroyed() => BattleSystem.Existing?.CurrentBattleInstance = null;

    void Tell(AIEvent happened)
    {
        if (happened is ErrorEvent error)
        {
            Log.Error($"Battle Error: {error.Error}");
            return;
        }
        foreach (var handler in EventHandlers)
            handler.Handle(happened);
    }
}

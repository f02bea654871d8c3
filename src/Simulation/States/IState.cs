namespace Kelvarn.AI.State;

/// <summary>One way for a platoon to behave.</summary>
public interface IState
{
    void Enter(StateArgs? stateArgs)
    {
    }

    void Update(float deltaTime)
    {
    }

    void Exit()
    {
    }
}

/// <summary>What a state is told when it begins.</summary>
public abstract record StateArgs;

/// <summary>Not on the field yet.</summary>
public sealed class AIStateNoOp : IState;

public sealed class AIStateDying : IState;

public sealed class AIStateDead : IState;

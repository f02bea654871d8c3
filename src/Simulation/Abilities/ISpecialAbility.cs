namespace Kelvarn.AI.Abilities;

/// <summary>A hero's ability at work.</summary>
public interface ISpecialAbility
{
    ITarget Owner { get; }

    /// <summary>It is over and gets no further step.</summary>
    bool Expired { get; }

    void Update(float deltaTime);

    /// <summary>Somebody interrupts it. Some kinds go on.</summary>
    void SetAsExpired();

    /// <summary>Ends it, whatever its kind, and gives back what it holds.</summary>
    void End();
}

/// <summary>An ability that waits for the player's word.</summary>
public interface IActivableAbility
{
    bool Activated { get; }

    void Activate();
}

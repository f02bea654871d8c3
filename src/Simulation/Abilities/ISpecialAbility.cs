namespace Kelvarn.AI.Abilities;

/// <summary>A hero's ability at work.</summary>
public interface ISpecialAbility
{
    ITarget Owner { get; }

    /// <summary>It has done its work and is dropped after this step.</summary>
    bool Expired { get; }

    void Update(float deltaTime);

    /// <summary>Ends it at once and undoes what it holds.</summary>
    void SetAsExpired();
}

/// <summary>An ability that waits for the player's word.</summary>
public interface IActivableAbility
{
    bool Activated { get; }

    void Activate();
}

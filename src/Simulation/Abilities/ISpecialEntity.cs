namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Events;

/// <summary>What an ability left on the field and goes on by itself.</summary>
public interface ISpecialEntity
{
    AIGuid EntityId { get; }

    AIGuid OwnerId { get; }

    bool Expired { get; }

    ISpecialEntityData EntityData { get; }

    void Update(float delta);
}

public interface ISpecialEntityData
{
    SpecialEntityType EntityType { get; }
}

public enum SpecialEntityType
{
    RadialTrap,
}

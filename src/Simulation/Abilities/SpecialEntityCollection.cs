/*
 * Keeps entities by id and their ids by owner, and steps them in the order they were added. Both
 * indexes must change together: an entity joins them in AddSpecialEntity and leaves them in the
 * Update that finds it expired.
 */
namespace Kelvarn.AI.Abilities;

using System.Diagnostics.CodeAnalysis;
using Kelvarn.AI.Events;

/// <summary>What abilities left on the field, in the order it was laid.</summary>
public sealed class SpecialEntityCollection
{
    readonly OrderedDictionary<AIGuid, ISpecialEntity> entities = [];
    readonly Dictionary<AIGuid, List<AIGuid>> entitiesByOwner = [];
    readonly List<AIGuid> expiredEntities = [];

    public void AddSpecialEntity(ISpecialEntity entity)
    {
        entities[entity.EntityId] = entity;
        if (!entitiesByOwner.TryGetValue(entity.OwnerId, out var own))
            entitiesByOwner[entity.OwnerId] = own = [];
        own.Add(entity.EntityId);
    }

    /// <summary>What a hero has on the field; a hero that never had anything has no list.</summary>
    public bool TryGetEntities(AIGuid ownerId, [MaybeNullWhen(false)] out List<AIGuid> ids) =>
        entitiesByOwner.TryGetValue(ownerId, out ids);

    public bool TryGetEntity(AIGuid entityId, [MaybeNullWhen(false)] out ISpecialEntity entity) =>
        entities.TryGetValue(entityId, out entity);

    public void Update(float deltaTime)
    {
        for (var i = 0; i < entities.Count; i++)
        {
            var entity = entities.GetAt(i).Value;
            // One that expired between two updates still gets this last step.
            entity.Update(deltaTime);
            if (!entity.Expired)
                continue;
            // Removal from the ordered entries waits until the loop is over, since it would shift
            // the later ones and the index would skip one.
            expiredEntities.Add(entity.EntityId);
            entitiesByOwner[entity.OwnerId].Remove(entity.EntityId);
        }
        foreach (var id in expiredEntities)
            entities.Remove(id);
        expiredEntities.Clear();
    }
}

/*
 * Keeps the picture of a battle in step with its events. SpawnPlatoon gives a platoon one troop
 * per member and one middle, and files them by id; later events look those ids up to make troops
 * aim, fall or celebrate, so an event about an id that was never filed shows nothing. Deaths take
 * entries out of the lookups of those who stand, while platoonsData keeps its own. Special attacks
 * and traps go their own way and leave the platoon tables alone.
 */
namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.AI.Abilities;
using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.SpecialAttacks;
using Kelvarn.Controllers;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>Shows the platoons of a battle and what befalls them.</summary>
public abstract class UnitControllerBase : Component
{
    /// <summary>Seconds.</summary>
    const float AfterDeath = 5, LongestAttack = 20;

    readonly Crowd crowd = new();
    readonly Dictionary<AIGuid, PlatoonData> platoonsData = [];
    readonly Dictionary<AIGuid, Troop> troopLookup = [];
    readonly Dictionary<AIGuid, BattleEntityController> entities = [];
    readonly Dictionary<AIGuid, SpecialAttackDefinition> specialAttackDefinitions = [];
    readonly Dictionary<AIGuid, IPlatoon> spawnedPlatoons = [];
    readonly Dictionary<AIGuid, PlatoonBehaviour> platoonLookup = [];

    protected UnitControllerBase() => Children = [crowd];

    /// <summary>
    /// Without a tutorial system the assignment is skipped and none is created for it.
    /// </summary>
    protected override void Created() => TutorialSystem.Existing?.UnitControllerInstance = this;

    public required BattleInstance Battle { get; init; }

    public Crowd Crowd => crowd;

    /// <summary>All that still stand.</summary>
    public IReadOnlyDictionary<AIGuid, IPlatoon> SpawnedPlatoons => spawnedPlatoons;

    /// <summary>The figures of their members.</summary>
    public IReadOnlyDictionary<AIGuid, Troop> TroopLookup => troopLookup;

    /// <summary>Their middles, where abilities reach them.</summary>
    public IReadOnlyDictionary<AIGuid, PlatoonBehaviour> PlatoonLookup => platoonLookup;

    protected bool IsFinished { get; private set; }

    /// <summary>Puts the armies on the field.</summary>
    public abstract void SpawnPlatoons();

    /// <param name="aiGuid">Of a platoon or of one of its members, also of one that has fallen.</param>
    public PlatoonData? GetPlatoonData(AIGuid aiGuid) => platoonsData.GetValueOrDefault(aiGuid);

    /// <summary>What aircraft that were seen are in the tables.</summary>
    public SpecialAttackDefinition? GetSpecialAttackDefinition(AIGuid aiGuid) => specialAttackDefinitions.GetValueOrDefault(aiGuid);

    /// <summary>How many of a platoon still stand.</summary>
    public int GetCurrentPlatoonSize(AIGuid platoonId) => spawnedPlatoons.GetValueOrDefault(platoonId)?.CurrentPlatoonSize ?? 0;

    /// <summary>What is seen of a platoon that stands.</summary>
    public Troop? FindTroop(AIGuid platoonId) =>
        spawnedPlatoons.GetValueOrDefault(platoonId)?.Members is [var first, ..] ? troopLookup.GetValueOrDefault(first.Id) : null;

    /// <summary>
    /// An id can be used once only: Add throws on one that is known, and platoonsData still knows a
    /// platoon after its destruction.
    /// </summary>
    public virtual void SpawnPlatoon(PlatoonSpawned spawned)
    {
        var (platoon, data) = (spawned.Platoon, spawned.PlatoonData);
        spawnedPlatoons.Add(platoon.PlatoonId, platoon);
        platoonsData.Add(platoon.PlatoonId, data);
        List<Troop> troops = [];
        foreach (var member in platoon.Members)
        {
            var troop = new Troop(member, data.PlatoonMetaData);
            // Members share the data of their platoon. TryAdd leaves an entry that is already
            // there, where Add would throw, for instance on a member that bears its platoon's id.
            platoonsData.TryAdd(member.Id, data);
            troopLookup.Add(member.Id, troop);
            troops.Add(troop);
            AddChildren(troop);
            crowd.Add(troop);
        }
        // Comes after the loop because it is handed the finished list of troops.
        var middle = new PlatoonBehaviour(platoon, troops);
        platoonLookup.Add(platoon.PlatoonId, middle);
        AddChildren(middle);
    }

    public virtual void OnPlatoonDamaged(PlatoonDamagedEvent damaged) { }

    public virtual void OnPlatoonHealed(PlatoonHealedEvent healed) { }

    public void OnSpecialEntitySpawned(SpecialEntitySpawned spawned)
    {
        // Only radial traps get something to see. Other entities are not filed, so their later use
        // finds nothing and does nothing.
        if (spawned.EntityData is not RadialTrapData trap)
            return;
        var entity = new BattleEntityController(trap);
        entity.Object.LocalPosition = crowd.Show(entity.Object.LocalPosition);
        entities.Add(spawned.EntityId, entity);
        AddChildren(entity);
    }

    public void OnSpecialEntityUsed(AIGuid entityId)
    {
        // Looks up and forgets in one step, so a trap goes off once even if its use is reported
        // twice.
        if (entities.Remove(entityId, out var entity))
            entity.TriggerEntityAction();
    }

    public void OnSpecialAttackSpawned(SpecialAttackSpawned spawned)
    {
        var (attack, target) = (spawned.SpecialAttack, spawned.SpecialAttack.TargetPosition);
        // An attack without a single target counts as sent against the attacker.
        var view = Show(attack, (attack as SingleTargetSA)?.TargetRole ?? BattleRole.Attacker, spawned.NameInternal);
        // Shifts the whole view by the gap between a place in the battle and where the crowd shows
        // it. If a target at x = 10 is shown at x = 12, the view moves by 2, and a child at x = 10
        // inside it appears at 12.
        view.Object.LocalPosition = crowd.Show(target) - target;
    }

    /// <summary>Aircraft attack.</summary>
    /// <param name="role">Whose people they are sent against.</param>
    public Component Show(ISpecialAttack attack, BattleRole role, string name)
    {
        // The first kind with this internal name is taken. If none has it, the attack is still
        // shown, but GetSpecialAttackDefinition returns null for its id.
        if (DefinitionSystem.Instance.Tables.SpecialAttacks.Values.FirstOrDefault(kind => kind.NameInternal == name) is { } definition)
            specialAttackDefinitions.TryAdd(attack.Id, definition);
        var view = new SpecialAttackController { Name = $"SpecialAttack {name}" };
        AddChildren(view);
        view.Load(attack, role, static () => { });
        // The callback given to Load does nothing, so here it is this timer that takes the view
        // away.
        Tweens.After(view, LongestAttack, view.Object.Destroy);
        return view;
    }

    public virtual void OnSpecialAbilityUsed(SpecialAbilityUsed used) { }

    public void OnPlatoonMember(PlatoonMemberEvent happened)
    {
        // One flag serves both events: a target acquired gives true, a target lost gives false.
        // Other events pass, as do members that are no longer in the lookup.
        var isAiming = happened.EventType == PlatoonMemberEventType.OnTargetAcquired;
        if (isAiming || happened.EventType == PlatoonMemberEventType.OnTargetLost)
            troopLookup.GetValueOrDefault(happened.OwnerId)?.SetAnimationAiming(isAiming);
    }

    /// <summary>What is still seen of abilities on a platoon goes a while after it.</summary>
    public virtual void OnPlatoonDestroyed(AIGuid platoonId)
    {
        // Both lookups forget the platoon at once, so its size reads 0 and FindTroop gives null,
        // while the object of its middle stays for AfterDeath seconds.
        spawnedPlatoons.Remove(platoonId);
        if (platoonLookup.Remove(platoonId, out var middle))
            Tweens.After(middle, AfterDeath, middle.Object.Destroy);
    }

    public void OnPlatoonMemberDestroyed(PlatoonMemberDestroyed fallen)
    {
        // Removing the troop first means that a second report of the same death does nothing, and
        // that the fallen neither aim nor celebrate later.
        if (!troopLookup.Remove(fallen.MemberId, out var troop))
            return;
        troop.OnDeath();
        crowd.Fall(troop);
    }

    /// <summary>Nobody lies on the field any more.</summary>
    public void ClearFallen()
    {
        // Bodies are known by the ModelView found in them, not by the tables, which stay as they
        // are. The copy keeps the loop sound while Destroy changes the children.
        foreach (var body in Object.Children.Where(child => child.Find<ModelView>() is not null).ToArray())
            body.Destroy();
    }

    public virtual void FinishBattle()
    {
        IsFinished = true;
        // Any result but a win of the attacker counts as one of the defender.
        var winner = Battle.Result == BattleResult.AttackerWins ? BattleRole.Attacker : BattleRole.Defender;
        foreach (var troop in troopLookup.Values)
            troop.TriggerCelebrationAnimation(hasWon: troop.PlatoonMember.Role == winner);
    }
}

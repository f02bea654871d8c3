/*
 * Turns the events of a battle into effects, sounds and health displays. Handle sorts each event
 * to the helpers made in the constructor, many of which draw through the one shared Blasts. Begin
 * prepares on PlatoonSpawned what later events use: loaded looks, health bars, ability timers and
 * tracks for dust. LateUpdate keeps up what lasts, such as craters, dust, engine noise, smoking
 * wrecks and the winner's signals. Settle swaps all this for the still scene of a battle long
 * over.
 */
namespace Kelvarn.Battle;

using System.Numerics;
using System.Runtime.InteropServices;
using Kelv.Systems;
using Kelvarn.AI;
using Kelvarn.AI.Abilities;
using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>What a battle looks and sounds like: every shot, hit and wreck. It shows and never decides.</summary>
public sealed partial class BattleFire : Component, IAIEventHandler, ILateUpdated
{
    /// <summary>What heroes call who have planes at their command.</summary>
    const string Aircraft = "AirStrike_1";

    /// <summary>Metres behind a target from which on a shot is a miss, and at which it is then seen to strike.</summary>
    const float FarMiss = 30, ShownMiss = 5;

    /// <summary>
    /// Limits the machines that smoke in one breath of Celebrate. Places handed to Settle don't
    /// count towards it.
    /// </summary>
    const int MostSignals = 3;

    /// <summary>Seconds between two breaths of smoke.</summary>
    const float Breath = 0.22f, SignalBreath = 0.16f;

    static readonly Colour ownSignal = Colour.Hex("1F78E8"), enemySignal = Colour.Hex("D8412A");

    readonly Blasts blasts = new();
    readonly MissilePool missiles;
    readonly CameraShake shake = new();
    readonly FireSounds sounds = new();
    readonly HealthBars bars;
    readonly DamageNumbers numbers = new();
    readonly AbilityLooks abilities;
    readonly AbilityEffects effects = new();
    readonly Shots shots;
    readonly StrayFire strays;
    /// <summary>
    /// Ability timers by platoon id. Handle reads Charging from them to tell a new use from the
    /// further shots of one already called.
    /// </summary>
    readonly Dictionary<AIGuid, AbilityTimer> charges = [];
    /// <summary>
    /// Owners whose ability has been announced and isn't over yet. Call puts them in, Use takes
    /// them out.
    /// </summary>
    readonly HashSet<AIGuid> called = [];
    /// <summary>
    /// Holds only members of platoons that neither walk nor fly; Begin sees to that.
    /// </summary>
    readonly List<Track> tracks = [];
    readonly List<Wreck> wrecks = [];
    /// <summary>
    /// Null until Settle is called. Celebrate takes null to mean that the standing troops smoke
    /// instead.
    /// </summary>
    IReadOnlyList<Vector3>? signals;
    double nextSignal;

    public BattleFire()
    {
        shots = new Shots { Blasts = blasts };
        // Battle and Units are set only after the constructor has run, so they are read inside
        // lambdas, when a helper asks. Read here directly they would still be null.
        missiles = new MissilePool { Blasts = blasts, Shots = shots, Speed = () => Battle!.SimulationSteps, Landed = Land };
        bars = new HealthBars { Blasts = blasts, FindTroop = id => Units!.FindTroop(id) };
        abilities = new AbilityLooks { Blasts = blasts };
        strays = new StrayFire { Blasts = blasts, Crowd = () => Units!.Crowd, Struck = Tremble, Enabled = false };
        Children = [blasts, shots, missiles, shake, sounds, bars, numbers, abilities, effects, strays];
    }

    public required BattleInstance Battle { get; init; }

    public required UnitControllerBase Units { get; init; }

    public required BattleBuildingInteractionController Buildings { get; init; }

    public void StartBattle() { }

    /// <summary>
    /// A battle that already has a result stays without stray fire, also after a pause.
    /// </summary>
    public void ResumeBattle() => strays.Enabled = Battle.Result is null;

    /// <summary>Nobody fires on while the others hold their breath.</summary>
    public void PauseBattle()
    {
        strays.Enabled = false;
        for (var i = 0; i < Units.Crowd.Standing.Count; i++)
            Units.Crowd.Standing[i].StopFire();
    }

    /// <summary>
    /// An event whose troop, platoon, place or ability isn't found fails its when clause and is
    /// passed over without a sound. There is no default case, so events of other kinds end here
    /// too.
    /// </summary>
    public void Handle(AIEvent evnt)
    {
        switch (evnt)
        {
            case PlatoonSpawned spawned:
                Begin(spawned);
                break;
            case PlatoonDamagedEvent damaged when Units.FindTroop(damaged.PlatoonId) is { } hurt:
                hurt.TriggerDamageAnimation(isHard: damaged.DamageType == DamageType.CriticalDamage);
                numbers.Show(damaged, HealthOf(hurt), IsOwn(hurt), Over(hurt));
                break;
            case PlatoonHealedEvent healed when Units.FindTroop(healed.PlatoonId) is { } mended:
                numbers.Show(healed, HealthOf(mended), IsOwn(mended), Over(mended));
                break;
            case BattleFinished:
                bars.Clear();
                strays.Enabled = false;
                // What is played for its end may be in another key.
                AudioSystem.Existing?.FadeOutBGM(BattleController.GetBattleBGM());
                break;
            case MissileDestroyed missed:
                missiles.DestroyMissile(missed.MissileId);
                break;
            case PlatoonDestroyed destroyed:
                bars.Remove(destroyed.PlatoonId);
                break;
            case SpecialAbilityFired fired when AbilityOf(fired.Owner) is { } ability:
                // One that charges again was called when the charge was spent: these are its further shots.
                if (charges.GetValueOrDefault(fired.Owner.Id) is not { Charging: true })
                    Call(fired.Owner, ability);
                // Runs for each shot, also when the call above was left out.
                if (Units.FindTroop(fired.Owner.Id) is { } hero)
                    effects.ShowUse(ability, hero, FindPlatoons(fired.Targets));
                break;
            case SpecialAbilityUsed used:
                Use(used);
                break;
            case SpecialAbilityTargetedEvent hit when Units.PlatoonLookup.GetValueOrDefault(hit.TargetId) is { } target
                && DefinitionSystem.Instance.Tables.SpecialAbilities.Find(hit.AbilityKey) is { } ability:
                Reach(target, hit, ability);
                break;
            case BuildingDamaged hit when Buildings.FindPlace(hit.BuildingId) is { } place:
                bars.Show(hit.BuildingId, place, hit.HealthPct);
                break;
            case BuildingDestroyed { BuildingId: var id } when Buildings.FindPlace(id) is { } place:
                bars.Remove(id);
                Collapse(place);
                break;
            case GroundAffected ground:
                // Battle seconds are divided by SimulationSteps to get shown ones: 6 seconds at 2
                // steps cover the ground for 3.
                abilities.Cover(ground.Effect, Units.Crowd.Show(ground.Center), ground.Radius, ground.Seconds / Battle.SimulationSteps);
                break;
            case MissileSpawned { Missile: var missile }:
                Fire(missile);
                break;
            case PlatoonMemberDestroyed fallen when Units.TroopLookup.GetValueOrDefault(fallen.MemberId) is { } troop:
                numbers.ShowRest(fallen.PlatoonId, HealthOf(troop), IsOwn(troop), Over(troop));
                // HealthOf takes missing platoon data for 0, but this line needs the data to be
                // there still after the member has fallen.
                Fall(troop, Units.GetPlatoonData(fallen.MemberId)!.PlatoonMetaData);
                break;
        }
    }

    public void LateUpdate()
    {
        // The craters are placed anew on each call; they are no pieces that live on by themselves.
        blasts.ShowCraters();
        RaiseDust();
        MakeNoise();
        var now = Stage.Current.Time.Now;
        // The span hands out references into the list, so that the changes to NextBreath and
        // Breaths last; a plain loop variable would be a copy. The list must not grow or shrink
        // meanwhile.
        foreach (ref var wreck in CollectionsMarshal.AsSpan(wrecks))
        {
            if (now < wreck.NextBreath)
                continue;
            // Each pause is 0.004 seconds longer than the one before, so the smoke thins out: the
            // first lasts 0.22 seconds, the 51st 0.42.
            wreck.NextBreath = now + Breath + wreck.Breaths++ * 0.004;
            blasts.Smoulder(wreck.Place, wreck.Size);
        }
        if (Battle.Result is not null && now >= nextSignal)
            Celebrate(now);
    }

    /// <summary>A tank burns there since before the fight.</summary>
    public void Kindle(Vector3 place)
    {
        wrecks.Add(new Wreck { Place = place + new Vector3(0, 1.3f, 0), Size = 1 });
        Units.Crowd.OldWreck = place;
    }

    /// <summary>The fight is long over: this still smokes, as if it had for a while, and here the winner burns signals.</summary>
    public void Settle(IReadOnlyList<Vector3> smoking, IReadOnlyList<Vector3> signals)
    {
        this.signals = signals;
        (abilities.Active, effects.Active, missiles.Active, numbers.Active) = (false, false, false, false);
        // Clearing has to come before the smoke below is added, because it throws away the pieces
        // there are, old and new alike.
        blasts.Clear();
        tracks.Clear();
        wrecks.Clear();
        foreach (var place in smoking)
        {
            wrecks.Add(new Wreck { Place = place + new Vector3(0, 1.3f, 0), Size = 1 });
            // Puts in the breaths of the last 3 seconds, at ages 0, 0.22 and so on to 2.86: 14 for
            // each place. Smoke lives at least 3 seconds, so none of it is over yet and the column
            // stands complete from the start.
            for (var age = 0f; age < 3; age += Breath)
                blasts.Smoulder(wrecks[^1].Place, 1, age);
        }
        foreach (var place in signals)
        {
            // The same for signals: 19 breaths for each place, the oldest 2.88 seconds old, within
            // their shortest life of 3.2.
            for (var age = 0f; age < 3; age += SignalBreath)
                blasts.Signal(place, ownSignal, age);
        }
    }

    /// <summary>The winners' machines burn smoke in the colour of their side.</summary>
    void Celebrate(double now)
    {
        // Set before anything else, so that the next breath waits 0.16 seconds even if nobody is
        // found to smoke.
        nextSignal = now + SignalBreath;
        // With null the comparison is false and the loop is skipped. An empty list isn't null:
        // nothing smokes then, and the return below keeps the troops from stepping in.
        for (var i = 0; i < signals?.Count; i++)
            blasts.Signal(signals[i], ownSignal);
        if (signals is not null)
            return;
        var standing = Units.Crowd.Standing;
        // This signals is a count and hides the field. It grows only for machines that do smoke,
        // so those skipped don't use up the limit.
        for (var (i, signals) = (0, 0); i < standing.Count && signals < MostSignals; i++)
        {
            if (!standing[i].HasWon || standing[i].IsOnFoot || standing[i].IsFlying)
                continue;
            signals++;
            // The offset is in the machine's own axes and turns with it: 1.6 up, 1.6 back along
            // its z and 1.1 to one side.
            var back = Vector3.Transform(new(1.1f, 1.6f, -1.6f), standing[i].Object.Rotation);
            blasts.Signal(standing[i].Object.Position + back, IsOwn(standing[i]) ? ownSignal : enemySignal);
        }
    }

    /// <summary>What the player fires himself nobody else may have.</summary>
    protected override void Started()
    {
        var config = DefinitionSystem.Instance.Tables.GameConfig;
        shots.Load(
            config.Get(GameConfigKey.battle_tap_missile_fx, absent: ""), config.Get(GameConfigKey.battle_tap_missile_category, absent: ""));
    }

    void Begin(PlatoonSpawned spawned)
    {
        var look = spawned.PlatoonData.PlatoonMetaData;
        shots.Load(look.MuzzleAsset, look.MovementType);
        // Fall lets heroes go up in the explosion of their MuzzleAsset, so it is loaded as soon as
        // they appear.
        if (look is BattleHeroMetaData)
            shots.LoadExplosion(look.MuzzleAsset);
        bars.Add(spawned);
        // Add throws if the id is already there, so a platoon with a timer may begin only once.
        if (spawned.AbilityTimer is { } charge)
            charges.Add(spawned.Platoon.PlatoonId, charge);
        if (look is BattleHeroMetaData { SpecialAbility: var key }
            && DefinitionSystem.Instance.Tables.SpecialAbilities.Find(key) is { } ability)
        {
            effects.Load(ability);
        }
        // Only platoons that were brought in by a spawner get an arrival effect.
        if (spawned.Platoon.Spawner != AIGuid.Default)
            effects.ShowArrival(spawned.Platoon.Position);
        if (look.Walks || look.Flies)
            return;
        // Last starts at the spawn position, so the first dust comes only after the member has
        // moved away from it.
        foreach (var member in spawned.Platoon.Members)
            tracks.Add(new Track { Member = member, Last = member.Position });
    }

    /// <summary>Engines run while somebody moves, and sprayed fire goes on from one shot to the next.</summary>
    void MakeNoise()
    {
        if (Battle.Result is not null)
            return;
        for (var i = 0; i < Units.Crowd.Standing.Count; i++)
        {
            sounds.Hum(Units.Crowd.Standing[i].EngineSound);
            sounds.Hum(Units.Crowd.Standing[i].FireSound);
        }
    }

    /// <summary>Whatever rolls leaves dust behind.</summary>
    void RaiseDust()
    {
        // References again, because track.Last is changed in place.
        foreach (ref var track in CollectionsMarshal.AsSpan(tracks))
        {
            if (!Units.TroopLookup.TryGetValue(track.Member.Id, out var troop))
                continue;
            var way = troop.Object.Position - track.Last;
            // Compares squares: dust comes after about 1.1 metres. Last stays as it is until then,
            // so slow steps add up over several frames. It also keeps a zero way from Normalize
            // below.
            if (way.LengthSquared() < 1.2f)
                continue;
            // The side is the way turned by a quarter on the ground and as long as the way itself:
            // (0, 0, 1.1) gives (1.1, 0, 0). The two lumps thus land 1.1 to either side, and
            // further apart after a longer step.
            var (back, side) = (track.Last - Vector3.Normalize(way) * 2.2f, new Vector3(way.Z, 0, -way.X));
            track.Last += way;
            for (var i = -1; i <= 1; i += 2)
            {
                var place = back + side * i + new Vector3(0, 0.3f, 0);
                blasts.Lump(place, 0.42f, Colour.Hex("D2BA8E"), Colour.Hex("E2D2B0"), 0.9f, new(0.2f, 0.7f, 0), 1.9f);
            }
        }
    }

    void Tremble(string sound)
    {
        shake.Begin(0.12f);
        sounds.Play(sound);
    }

    void Fire(IMissile missile)
    {
        // Stray fire is built switched off; a missile is what brings it to life.
        strays.Enabled = true;
        var target = missile.Target is { } aimedAt ? Units.FindTroop(aimedAt.Id) : null;
        var (end, reach) = FindEnd(missile);
        // A reach below 1 marks a miss that was cut short, and it strikes at ground height. Others
        // end at the height of the target's body, or at 1.1 when there is no target. Aside is
        // added only for a troop that is shown.
        var to = (target is null ? Units.Crowd.Show(end) : end + target.Aside)
            + new Vector3(0, reach < 1 ? 0 : HeightOf(missile.Target?.Id), 0);
        if (Units.GetPlatoonData(missile.OwnerId) is not { PlatoonMetaData: var look })
        {
            // Buildings fire from behind their walls; the player's own shots come out of the sky, too fast to be followed.
            if (missile.OwnerId == Battle.PlayerId)
                blasts.Spike(to, new(-5, 24, -10), 0.5f, Colour.Hex("FFE9A0"), 0.16f, isLight: true);
            missiles.CreateMissile(missile, missile.Position + new Vector3(0, 2, 0), to, reach);
            return;
        }
        var troop = Units.FindTroop(missile.OwnerId);
        // One missile of the battle may be shown as several. Only the first muzzle of the first
        // volley counts: a squad with two muzzles launches four, one of them with counts set.
        Shoot(isFirst: true);
        // A squad fires together.
        if (troop is { IsSquad: true } && missile.MissileAmmo != "RocketJeep")
            Shoot(isFirst: false);
        sounds.Play(look.FireAudioAsset);

        void Shoot(bool isFirst)
        {
            var muzzles = troop?.TriggerFireAnimation() ?? [];
            // With no troop or no muzzles the shot leaves from the missile's own position, lifted
            // to the shooter's height, so it is still seen.
            if (muzzles.Count == 0)
                Launch(missile.Position + new Vector3(0, HeightOf(missile.OwnerId), 0), isFirst);
            for (var i = 0; i < muzzles.Count; i++)
                Launch(muzzles[i].Object.Position, isFirst && i == 0);
        }

        void Launch(Vector3 from, bool counts)
        {
            var way = to - from;
            // Start and end nearly coincide. A made-up direction stands in, since normalizing a
            // zero vector gives NaN.
            if (way.LengthSquared() < 0.01f)
                way = Vector3.UnitZ;
            if (Shots.Flies(look.MuzzleAsset))
                blasts.Muzzle(
                    from,
                    Vector3.Normalize(way),
                    look.MovementType == "Biped" ? 0.6f : 1.15f,
                    // Bullets hardly smoke.
                    smokes: missile.MissileAmmo is not ("Assault" or "GatlingCycle" or "Cruiser"));
            missiles.CreateMissile(missile, from, to, reach, counts);
        }
    }

    /// <summary>A shot that misses goes on far beyond the field. It is seen to strike the ground behind whom it was meant for.</summary>
    /// <returns>Where its way ends, and the share of its whole way until there.</returns>
    static (Vector3 End, float Reach) FindEnd(IMissile missile)
    {
        var end = missile.TargetPos;
        // Without a target, or with an end less than 30 metres from it, the shot keeps its whole
        // way.
        if (missile.Target is not { } target || Vector3.Distance(end, target.Position) < FarMiss)
            return (end, 1);
        var (from, whole) = (missile.Position, Vector3.Distance(missile.Position, end));
        // With the target 20 metres off, a radius of 1 and an end at 100, the reach is (20 + 1 +
        // 5) / 100 = 0.26, and the shot strikes 26 metres out. If that point lies beyond the end,
        // or the way has no length and the division gives infinity, the end is kept with a reach
        // of 1.
        var reach = (Vector3.Distance(from, target.Position) + target.Radius + ShownMiss) / whole;
        return reach < 1 ? (Vector3.Lerp(from, end, reach), reach) : (end, 1);
    }

    /// <summary>
    /// Called by the missile pool through Landed. A missile without a target passes an empty
    /// category.
    /// </summary>
    void Land(IMissile missile, Vector3 at)
    {
        shots.Hit(missile.MissileAmmo, missile.Target?.TargetCategory ?? "", at);
        if (missile.MissileAmmo == "MortarJeep")
            shake.Begin(0.18f);
        sounds.Play(missile.HitSfx);
    }

    void Fall(Troop troop, PlatoonMetaData look)
    {
        var place = troop.Object.Position;
        // An ability effect still running on the troop is ended before it is shown to fall.
        effects.End(troop);
        sounds.Play(look.DeathAudioAsset);
        if (look.MovementType == "Biped")
        {
            // Whoever is a Biped gets sparks only: no blast, no shake and no wreck.
            blasts.Spark(place + Vector3.UnitY, 1);
            return;
        }
        // Sets the blast, the shake and the later smoke together: a hero's 1.7 gives a shake of
        // 0.51 and a wreck of 1.275, another's 1.3 gives 0.39 and 0.975.
        var size = look is BattleHeroMetaData ? 1.7f : 1.3f;
        if (look is BattleHeroMetaData)
            shots.Explode(look.MuzzleAsset, place);
        else
            blasts.Explode(place, size);
        shake.Begin(0.3f * size);
        // Those that walk but are no Biped still explode, yet leave no smoking wreck. They have no
        // track to remove either, as Begin made none.
        if (look.Walks)
            return;
        tracks.RemoveAll(track => track.Member == troop.PlatoonMember);
        wrecks.Add(new Wreck { Place = place + new Vector3(0, 1.3f, 0), Size = size * 0.75f });
    }

    /// <summary>A building comes down in its own dust.</summary>
    void Collapse(Vector3 place)
    {
        blasts.Explode(place, 2.2f);
        shake.Begin(0.5f);
        wrecks.Add(new Wreck { Place = place + Vector3.UnitY, Size = 1.4f });
    }

    /// <summary>
    /// Prefers where the troop is shown, and takes the target's own position if none is.
    /// </summary>
    Vector3 PlaceOf(ITarget target) => Units.FindTroop(target.Id)?.Object.Position ?? target.Position;

    static bool IsOwn(Troop troop) => troop.PlatoonMember.Role == BattleRole.Attacker;

    float HealthOf(Troop troop) => Units.GetPlatoonData(troop.PlatoonMember.Id)?.InitialHealth ?? 0;

    /// <summary>Above its head.</summary>
    static Vector3 Over(Troop troop) => troop.Object.Position + new Vector3(0, troop.IsFlying ? 7.9f : 5.6f, 0);

    /// <summary>
    /// A null or unknown id counts as standing on the ground, because comparing with true turns a
    /// missing answer into false.
    /// </summary>
    float HeightOf(AIGuid? id) =>
        id is { } known && Units.GetPlatoonData(known)?.PlatoonMetaData.Flies == true ? 3.4f : 1.1f;

    struct Track
    {
        public IPlatoonMember Member;
        /// <summary>
        /// Where dust was last left, not where the member was in the last frame.
        /// </summary>
        public Vector3 Last;
    }

    struct Wreck
    {
        public Vector3 Place;
        public float Size;
        /// <summary>
        /// Starts at 0, so a new wreck smokes at the next LateUpdate.
        /// </summary>
        public double NextBreath;
        public int Breaths;
    }
}

/*
 * Runs a battle's opening as a chain of stages driven by the ends of animation clips. PlayIntro
 * triggers Setup on both armies; the clips then call the OnComplete methods by name, and these
 * count towards CompleteIntroSetup, CompleteIntroReady and CompleteIntro. Each of the three waits
 * until enough clips have ended before it goes on, so neither army runs ahead of the other. While
 * the opening lasts, troops hang on the anchors of their slots; at the end they return to their
 * former parents and the caller's callback runs.
 */
namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;

/// <summary>
/// Plays the opening of a battle: both armies drive in, the eye goes over them, aircraft pass. The armies follow anchors, one for
/// each place of their order of battle, and the camera hangs on one too, which also moves it when a hero's ability asks for that.
/// </summary>
public sealed class BattleSceneSystem : SystemComponent<BattleSceneSystem>
{
    /// <summary>
    /// Clip ends that each stage waits for. Setup and Ready need one from each army; the last needs
    /// four, from both armies' Play, the camera and the dogfight. Reveal raises no event and so
    /// isn't counted.
    /// </summary>
    const int SetupClips = 2, ReadyClips = 2, FinalClips = 4;

    /// <summary>
    /// These triggers are spelled like the clips in IntroClips, so a name has to change in both
    /// places.
    /// </summary>
    const string introAnimationSetupKey = "Setup", introAnimationReadyKey = "Ready", introRevealKey = "Reveal",
        introCameraAnimKey = "Intro", introDogfightAnimKey = "Dogfight", introAnimationPlayKey = "Play";

    /// <summary>
    /// Whom each troop belonged to before the opening, null included, so that CompleteIntro can
    /// give it back.
    /// </summary>
    readonly List<(SceneObject Troop, SceneObject? Parent)> movedTroops = [];
    readonly Animator attacker, defender, camera, reveal, dogfight;
    readonly IReadOnlyList<SlotTransform> attackers, defenders;
    readonly SceneObject eye;
    readonly HeroNames names;
    UnitControllerBase? unitController;
    Action? introCallback;
    IReadOnlyList<IPlatoon>? introPlatoons;
    bool animationActive;
    /// <summary>
    /// The first two count the ended clips of one army, the other three the clips ended in one
    /// stage. All must be zero when an opening begins.
    /// </summary>
    int attackerClips, defenderClips, setupDone, readyDone, finalDone;

    public BattleSceneSystem()
    {
        names = new HeroNames { Active = false };
        var flyby = new Flyby { Name = IntroClips.Aircraft };
        Children = [names, flyby];
        // The anchors bear the names that the tracks of the clips aim at, such as
        // Attackers/slot_0.
        attackers = Anchors(IntroClips.Attackers);
        defenders = Anchors(IntroClips.Defenders);
        eye = new SceneObject(IntroClips.Eye);
        eye.SetParent(Object);
        attacker = Object.Add(new Animator(IntroClips.Army(BattleRole.Attacker)) { First = null });
        defender = Object.Add(new Animator(IntroClips.Army(BattleRole.Defender)) { First = null });
        camera = Object.Add(new Animator(IntroClips.Camera) { First = null });
        dogfight = Object.Add(new Animator(IntroClips.Dogfight) { First = null });
        // The Reveal track has an empty target where others name a child, so its animator sits on
        // the names' own object.
        reveal = names.Object.Add(new Animator(IntroClips.Reveal) { First = null });
    }

    /// <summary>No opening is being played.</summary>
    public bool Available => !animationActive;

    /// <summary>Knows the figures of both armies.</summary>
    public UnitControllerBase UnitController
    {
        // Must be set before the Setup clips end, since placing the troops relies on it.
        set => unitController = value;
    }

    /// <param name="platoons">Who drives in.</param>
    /// <param name="completedCallback">Called once everybody is in his place.</param>
    public void PlayIntro(IReadOnlyList<IPlatoon> platoons, Action completedCallback)
    {
        // A call during an opening is dropped, and its callback with it.
        if (animationActive)
            return;
        (animationActive, introCallback, introPlatoons) = (true, completedCallback, platoons);
        attackerClips = defenderClips = 0;
        attacker.SetTrigger(introAnimationSetupKey);
        defender.SetTrigger(introAnimationSetupKey);
    }

    /// <summary>Moves the camera for an ability.</summary>
    public void PlayCameraAnimation(string animationTrigger)
    {
        // The opening moves the same eye through the same animator, so a trigger that comes
        // meanwhile is dropped, not kept for later.
        if (!animationActive)
            camera.SetTrigger(animationTrigger);
    }

    /// <summary>
    /// The number of clips ended before this one, not the clip's name, tells the stage: Setup
    /// passes 0, Ready 1 and Play 2.
    /// </summary>
    public void OnCompleteIntroAttackerAnimationClip(string clip) =>
        OnClipEnded(BattleRole.Attacker, attackers, attackerClips++);

    public void OnCompleteIntroDefenderAnimationClip(string clip) =>
        OnClipEnded(BattleRole.Defender, defenders, defenderClips++);

    public void OnCompleteIntroCameraAnimationClip(string clip) => CompleteIntro();

    public void OnCompleteIntroDogfightAnimationClip(string clip) => CompleteIntro();

    public void CompleteIntroSetup()
    {
        // The first army makes this 1 and returns; the second makes it 2 and sends both on.
        if (++setupDone != SetupClips)
            return;
        AudioSystem.Existing?.PlaySFX("Battle_TanksArtillery_Rolling");
        attacker.SetTrigger(introAnimationReadyKey);
        defender.SetTrigger(introAnimationReadyKey);
    }

    public void CompleteIntroReady()
    {
        if (++readyDone != ReadyClips)
            return;
        AudioSystem.Existing?.PlaySFX("Battle_Airplane_Flyby_Start");
        // Switches the names on before Reveal is triggered on their object.
        names.Show(introPlatoons!, unitController!);
        reveal.SetTrigger(introRevealKey);
        camera.SetTrigger(introCameraAnimKey);
        dogfight.SetTrigger(introDogfightAnimKey);
        attacker.SetTrigger(introAnimationPlayKey);
        defender.SetTrigger(introAnimationPlayKey);
    }

    public void CompleteIntro()
    {
        if (++finalDone != FinalClips)
            return;
        // Keeping their place, the troops stay where the drive ended; those destroyed meanwhile
        // are passed over.
        foreach (var (troop, parent) in movedTroops)
        {
            if (troop.IsAlive)
                troop.SetParent(parent, keepPlace: true);
        }
        names.Active = false;
        // Taken out before the fields are cleared and called last, so that the callback already
        // finds Available true and may start another opening.
        var completed = introCallback;
        movedTroops.Clear();
        setupDone = readyDone = finalDone = attackerClips = defenderClips = 0;
        (animationActive, introCallback, introPlatoons) = (false, null, null);
        completed?.Invoke();
    }

    /// <summary>The camera follows the opening from now on, and waits where that begins: nobody shall see the armies leap back.</summary>
    protected override void Started()
    {
        // The view is attached before the eye is moved, so it swings out with it to the first
        // look. The Intro clip ends with no offset and no turn, which brings the view back to
        // where it stood.
        Camera.Main?.Object.FindAbove<FieldView>()?.Object.SetParent(eye, keepPlace: true);
        (eye.LocalPosition, eye.LocalRotation) = IntroClips.FirstLook;
    }

    void OnClipEnded(BattleRole side, IReadOnlyList<SlotTransform> anchors, int clip)
    {
        if (clip == 0)
        {
            // Setup has the anchors at zero, so troops are attached where they shall end up. Ready
            // then shifts the attackers' anchors by -26 along Z, the defenders' by 13, and Play
            // brings them back to zero. Placing must come before the count, which may trigger
            // Ready at once.
            PlaceTroops(side, anchors);
            CompleteIntroSetup();
        }
        else if (clip == 1)
        {
            CompleteIntroReady();
        }
        else
        {
            CompleteIntro();
        }
    }

    void PlaceTroops(BattleRole side, IReadOnlyList<SlotTransform> anchors)
    {
        foreach (var platoon in introPlatoons!)
        {
            // A platoon whose slot has no anchor on this side stays where it is.
            if (platoon.Role != side || anchors.FirstOrDefault(anchor => anchor.Slot == platoon.Slot)?.Transform is not { } anchor)
                continue;
            foreach (var member in platoon.Members)
            {
                if (unitController!.TroopLookup.GetValueOrDefault(member.Id)?.Object is not { } troop)
                    continue;
                // The parent must be noted before the next line changes it.
                movedTroops.Add((troop, troop.Parent));
                troop.SetParent(anchor, keepPlace: true);
            }
        }
    }

    List<SlotTransform> Anchors(string side)
    {
        var army = new SceneObject(side);
        army.SetParent(Object);
        return [.. IntroClips.Slots.Select(slot =>
        {
            var anchor = new SceneObject(slot);
            anchor.SetParent(army);
            return new SlotTransform(slot, anchor);
        })];
    }

    /// <summary>What the platoon of a place follows.</summary>
    sealed record SlotTransform(string Slot, SceneObject Transform);
}

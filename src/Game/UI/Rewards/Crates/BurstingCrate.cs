/*
 * Plays the opening of one crate, begun by a single call of Open, which keeps the data, adds the
 * clip and the title and starts Play. Play has a CrateStudio draw the crate into a texture, waits
 * for it to load, lets it shake, bursts it, waits for the rewards to land and finally raises
 * Ended. LetFly is named by an event of the clip, not called by Play; it fills the list of flying
 * rewards that Play later goes through. Hurry only sets a flag, which LookOn checks each frame to
 * end the current wait.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Engine;
using Lingrel;

/// <summary>A crate falls, can't hold still and bursts, and its contents fly out. It fills the window.</summary>
class BurstingCrate : Holder
{
    const float CoverTime = 0.15f;
    const float LongestLoad = 3;
    const float ShakeTime = 1.3f;
    const float Interval = 0.05f;
    const float LookTime = 2.2f;

    /// <summary>Where the mouth of the crate is, as a share of the window's height.</summary>
    const float MouthHeight = 0.21f;

    readonly RenderTexture picture = new(1, 1);
    readonly Holder sparks;
    readonly Holder air;
    readonly Image view;
    readonly Image fan;
    readonly Image halo;
    readonly Image core;
    readonly List<FlyingReward> flying = [];
    readonly RewardsColliders colliders;
    CrateStudio? studio;
    bool isTapped;

    public BurstingCrate()
    {
        (Name, Place) = ("Crate", Place.Fill);
        AddChildren(
            new Image { Inset = 0, Colour = Colour.Hex("141C22"), TakesPointer = false },
            view = new Image(new TextureSprite(picture)) { Inset = 0, TakesPointer = false, Active = false },
            fan = new Image(LightFan.Amber) { Place = Place.Bottom, TakesPointer = false, Active = false },
            halo = new Image(Glow.White) { Place = Place.Bottom, TakesPointer = false, Active = false },
            core = new Image(Glow.White) { Place = Place.Bottom, TakesPointer = false, Active = false },
            // Behind all that one is to read.
            sparks = new Holder { Place = Place.Fill },
            air = new Holder { Place = Place.Fill });
        colliders = Object.Add(new RewardsColliders());
    }

    /// <summary>One has seen all of it.</summary>
    public Event<BurstingCrate> Ended { get; } = new();

    /// <summary>What is heard when it bursts.</summary>
    public string Sound { private get; set; } = "UI_Purchasing";

    /// <summary>
    /// Null until Open sets it; LandTime, Play and LetFly all rely on it.
    /// </summary>
    CrateSceneData Data { get; set; } = null!;

    /// <summary>Has it fall and burst.</summary>
    public void Open(CrateSceneData crate)
    {
        // Must come first, since LandTime and the title below read it.
        Data = crate;
        Object.Add(new RewardsEvent
        {
            EventAnimator = Object.Add(new Animator([new MotionClip("OpenRewards", LandTime)
            {
                Events = [new(0, nameof(LetFly)), new(LandTime, nameof(RewardsColliders.RewardsReady))],
            }]) { First = null }),
        });
        air.AddChildren(new Label(Phrase.Key(Data.Title.Length > 0 ? Data.Title : Data.Crate.LocalizationKey), TextKind.Title)
        {
            Place = Place.FillTop,
            Position = new(0, -34),
            Size = new(-40, 70),
            FontSize = 50,
            Align = Anchor.Center,
            Colour = Palette.Cream,
            HasEdge = true,
            InCapitals = true,
        });
        StartRoutine(Play());
    }

    /// <summary>Leads to the next step at once.</summary>
    public void Hurry() => isTapped = true;

    /// <summary>
    /// The studio is placed on the stage and not under this element, so it has to be destroyed
    /// separately. It is null if Play hasn't made it yet.
    /// </summary>
    protected override void Destroyed() => studio?.Object.Destroy();

    IEnumerator<Wait> Play()
    {
        var size = Stage.Current.Window.Size;
        // The texture is one pixel large until the window's size is known here.
        picture.Resize((int)size.X, (int)size.Y);
        studio = new CrateStudio(picture);
        Stage.Current.Place(studio.Object);
        studio.Load(Data.Crate.CratePrefab);
        view.Active = true;
        Tweens.Value(view, 0, 1, CoverTime, share => view.Colour = Colour.White.Fade(share));
        // Goes on after three seconds even if the crate isn't ready; Burst copes with a missing
        // one. Taps don't shorten this wait.
        for (var waited = 0f; studio.Crate is not { IsReady: true } && waited < LongestLoad; waited += Stage.Current.Time.Delta)
            yield return Wait.Frame;
        AudioSystem.Existing?.PlaySFX("UI_Rewards_Part");
        foreach (var step in LookOn(ShakeTime))
            yield return step;
        Burst();
        foreach (var step in LookOn(LandTime))
            yield return step;
        flying.ForEach(reward => reward.Arrive());
        // The clip has an event of this name at LandTime too; after a tap this call can come
        // before it.
        colliders.RewardsReady();
        foreach (var step in LookOn(LookTime))
            yield return step;
        Ended.Raise(this);
    }

    /// <summary>Seconds until the last of what flies out has its place.</summary>
    float LandTime => Data.Rewards.Stack().Count * Interval + 0.6f;

    Vector2 Mouth => new(0, air.Box.ActualSize.Y * MouthHeight);

    /// <summary>So many seconds, or until the player taps. While he reads what something is, nothing goes on.</summary>
    IEnumerable<Wait> LookOn(float seconds)
    {
        // Cleared at the start of each wait, so one tap skips one step and an earlier tap doesn't
        // count.
        isTapped = false;
        var canvas = Object.FindAbove<Canvas>()!;
        // Time is added only while the canvas takes the pointer; otherwise the wait stands still.
        for (var waited = 0f; waited < seconds && !isTapped; waited += canvas.TakesPointer ? Stage.Current.Time.Delta : 0)
            yield return Wait.Frame;
    }

    void Burst()
    {
        // Without a crate the opening event is triggered directly, so that its listeners still
        // hear of it.
        if (studio!.Crate is { } crate)
            crate.OpenCrate();
        else
            EventManager.TriggerEvent(CrateOpen.OpenEvent);
        studio.Burst();
        AudioSystem.Existing?.PlaySFX(Sound);
        var (size, mouth) = (air.Box.ActualSize, Mouth);
        (fan.Active, halo.Active, core.Active) = (true, true, true);
        (fan.Size, fan.Position) = (new(size.Y * 1.3f, size.Y * 0.72f), mouth);
        // The light stands behind what is still in the crate.
        (halo.Size, halo.Position) = (new(size.Y, size.Y * 0.7f), mouth - new Vector2(0, size.Y * 0.14f));
        (core.Size, core.Position) = (new(size.Y * 0.36f, size.Y * 0.2f), mouth + new Vector2(0, size.Y * 0.035f));
        Tweens.Value(fan, 0, 1, 0.4f, share => (fan.Colour, fan.Scale) = (Colour.White.Fade(share), new(share, share)));
        Tweens.Value(core, 0, 1, 0.25f, share =>
            (halo.Colour, core.Colour) = (Colour.Hex("FF8A20").Fade(share * 0.36f), Colour.Hex("FFE68A").Fade(share)));
        Scatter(mouth, size.Y);
    }

    /// <summary>Called by the clip that the open crate begins.</summary>
    public void LetFly()
    {
        var (size, mouth) = (air.Box.ActualSize, Mouth);
        var rewards = Data.Rewards.Stack();
        // Up to seven stacks get trails; from eight on there are none, and the rewards shrink as
        // well.
        var leaveTrails = rewards.Count <= 7;
        var width = Math.Min(size.X, size.Y * Column.WidestShare);
        foreach (var (i, (place, room)) in CrateSlots.For(rewards.Count, new(width * 0.96f, size.Y * 0.56f)).Index())
        {
            // Where it is crowded, the others make room for them.
            var share = (CrateSlots.IsGreat(rewards[i]) ? 1.25f : 1) * (rewards.Count > 7 ? 0.82f : 1);
            // Slots are placed around a point 0.345 of the height up. A great reward in a crowd
            // gets 1.25 * 0.82 = 1.025 of its room.
            var reward = new FlyingReward(rewards[i], mouth, new(place.X, size.Y * 0.345f + place.Y), room * share);
            if (leaveTrails)
                Trail(mouth, reward.Goal + new Vector2(0, room * 0.35f), i * Interval);
            air.AddChildren(reward);
            reward.Fly(i * Interval);
            flying.Add(reward);
        }
        // Set once the list is complete, in the order of the rewards.
        colliders.Colliders = flying.ConvertAll(static reward => reward.Touch);
    }

    /// <summary>Light along the way of something, which fades while one looks at what it was.</summary>
    void Trail(Vector2 mouth, Vector2 goal, float delay)
    {
        const float edge = 46;
        var way = goal - mouth;
        // A goal less than 46 to either side gets the upright picture. The same 46 widens each
        // trail, so that one straight up still has a width.
        var trail = new Image(MathF.Abs(way.X) < edge ? LightTrail.Up : way.X > 0 ? LightTrail.Right : LightTrail.Left)
        {
            Place = Place.Bottom,
            Position = mouth + new Vector2(way.X / 2, 0),
            Size = new(MathF.Abs(way.X) + edge, way.Y),
            Colour = Colour.White.Fade(0),
            TakesPointer = false,
        };
        sparks.AddChildren(trail);
        // Follows its reward a tenth of a second after that sets out.
        Tweens.Value(trail, 0, 1, 0.3f, share => trail.Colour = Colour.White.Fade(share)).Delay = delay + 0.1f;
    }

    /// <summary>Coins, sparks and splinters fly out of the crate and fall.</summary>
    void Scatter(Vector2 mouth, float height)
    {
        // The fixed seed makes each burst scatter alike; the 66 pieces are 22 of each kind.
        var random = new Random(5);
        for (var i = 0; i < 66; i++)
        {
            var piece = (i % 3) switch
            {
                0 => new Image { Size = new(4, 18 + i % 5 * 6), Colour = Colour.Hex(i % 2 == 0 ? "FFF2C0" : "FFB840") },
                1 => new Image(i % 2 == 0 ? Coin.Gold : Coin.Silver) { Size = new(14 + i % 4 * 3, 20) },
                _ => new Image { Size = new(20 + i % 4 * 5, 8), Colour = Colour.Hex(i % 2 == 0 ? "C98A3C" : "F0B23A") },
            };
            (piece.Place, piece.TakesPointer) = (Place.Bottom, false);
            sparks.AddChildren(piece);
            // By the golden angle, so that they leave no holes.
            var aside = i * 0.618f % 1 - 0.5f;
            // The sideways share lies between -0.5 and 0.5: piece 1 gets 0.118, piece 2 gets
            // -0.264. Upwards it is 0.75 to 1.5 heights.
            var way = new Vector2(aside * 1.1f, 0.75f + random.NextSingle() * 0.75f) * height;
            // Sparks point along their way, the rest tumbles.
            var (lean, turn) = (-aside * 0.9f, i % 3 == 0 ? 0 : random.NextSingle() * 14 - 7);
            var flight = Tweens.Run(piece, 1.3f + random.NextSingle() * 1.1f, share =>
            {
                // The squared part is the fall. A piece with an upward way of 0.75 heights peaks
                // about a third through, 0.13 heights above the mouth, and ends 0.35 below it. The
                // ease is linear because this curve already shapes the speed.
                piece.Position = mouth + way * share - new Vector2(0, height * 1.1f * share * share);
                piece.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, lean + turn * share);
            });
            (flight.Ease, flight.Completed) = (Eases.Linear, piece.Object.Destroy);
        }
    }
}

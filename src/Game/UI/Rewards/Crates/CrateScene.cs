namespace Kelvarn.UI;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Lingrel;

/// <param name="Crate">What is opened.</param>
/// <param name="Rewards">All that flies out, in its order.</param>
/// <param name="Ended">Comes once, however the player leaves the scene.</param>
public sealed record CrateSceneData(RewardBundleDefinition Crate, CrateRewards Rewards, Action Ended);

/// <summary>
/// A crate falls, can't hold still and bursts, and its contents fly out. A tap leads to the next step at once; nothing is lost by
/// it, as all of it is the player's already.
/// </summary>
public sealed class CrateScene : Popup<CrateSceneData>
{
    const float CoverTime = 0.15f;
    const float LongestLoad = 3;
    const float ShakeTime = 1.3f;
    const float Interval = 0.05f;
    const float LookTime = 2.2f;

    /// <summary>Where the mouth of the crate is, as a share of the window's height.</summary>
    const float MouthHeight = 0.21f;

    readonly RenderTexture picture = new(1, 1);
    readonly Holder stage;
    readonly Holder air;
    readonly Image view;
    readonly Image fan;
    readonly Image core;
    readonly List<FlyingReward> flying = [];
    readonly RewardsColliders colliders;
    CrateStudio? studio;
    bool isTapped;
    bool hasEnded;

    public CrateScene()
    {
        AnimationController = null;
        var hurry = new Button { Name = "Hurry", Place = Place.Fill, Clicked = () => isTapped = true };
        hurry.Object.Add(new Image { Colour = Colour.Clear });
        // Over the whole window, not only its middle.
        stage = new Holder { Name = "Crate", Place = Place.Fill };
        stage.AddChildren(
            new Image { Inset = 0, Colour = Colour.Hex("141C22") },
            view = new Image(new TextureSprite(picture)) { Inset = 0, TakesPointer = false, Active = false },
            fan = new Image(LightFan.Amber) { Place = Place.Bottom, TakesPointer = false, Active = false },
            core = new Image(Glow.White) { Place = Place.Bottom, Colour = Colour.Hex("FFD890"), TakesPointer = false, Active = false },
            hurry,
            air = new Holder { Place = Place.Fill });
        stage.Object.SetParent(Object);
        stage.Object.SiblingIndex = 0;
        colliders = Object.Add(new RewardsColliders());
    }

    public override void StartPopup()
    {
        Object.Add(new RewardsEvent
        {
            EventAnimator = Object.Add(new Animator([new MotionClip("OpenRewards", LandTime)
            {
                Events = [new(0, nameof(LetFly)), new(LandTime, nameof(RewardsColliders.RewardsReady))],
            }]) { First = null }),
        });
        air.AddChildren(new Label(Phrase.Key(Data.Crate.LocalizationKey), TextKind.Title)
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
    }

    public override void OnShow() => StartRoutine(Play());

    public override void OnDismiss() => End();

    protected override void Destroyed()
    {
        studio?.Object.Destroy();
        End();
    }

    IEnumerator<Wait> Play()
    {
        var size = Stage.Current.Window.Size;
        picture.Resize((int)size.X, (int)size.Y);
        studio = new CrateStudio(picture);
        Stage.Current.Place(studio.Object);
        studio.Load(Data.Crate.CratePrefab);
        view.Active = true;
        Tweens.Value(view, 0, 1, CoverTime, share => view.Colour = Colour.White.Fade(share));
        for (var waited = 0f; studio.Crate is not { IsReady: true } && waited < LongestLoad; waited += Stage.Current.Time.Delta)
            yield return Wait.Frame;
        AudioSystem.Existing?.PlaySFX("UI_Rewards_Part");
        foreach (var step in LookOn(ShakeTime))
            yield return step;
        Burst();
        foreach (var step in LookOn(LandTime))
            yield return step;
        flying.ForEach(reward => reward.Arrive());
        colliders.RewardsReady();
        foreach (var step in LookOn(LookTime))
            yield return step;
        Complete();
        End();
    }

    /// <summary>Seconds until the last of what flies out has its place.</summary>
    float LandTime => Data.Rewards.Stack().Count * Interval + 0.6f;

    Vector2 Mouth => new(0, air.Box.ActualSize.Y * MouthHeight);

    /// <summary>So many seconds, or until the player taps. While he reads what something is, nothing goes on.</summary>
    IEnumerable<Wait> LookOn(float seconds)
    {
        isTapped = false;
        for (var waited = 0f; waited < seconds && !isTapped; waited += Canvas.TakesPointer ? Stage.Current.Time.Delta : 0)
            yield return Wait.Frame;
    }

    void Burst()
    {
        if (studio!.Crate is { } crate)
            crate.OpenCrate();
        else
            EventManager.TriggerEvent(CrateOpen.OpenEvent);
        studio.Burst();
        AudioSystem.Existing?.PlaySFX("UI_Purchasing");
        var (size, mouth) = (air.Box.ActualSize, Mouth);
        (fan.Active, core.Active) = (true, true);
        (fan.Size, fan.Position) = (new(size.Y * 1.3f, size.Y * 0.72f), mouth);
        (core.Size, core.Position) = (new(size.Y * 0.36f, size.Y * 0.26f), mouth - new Vector2(0, size.Y * 0.1f));
        Tweens.Value(fan, 0, 1, 0.4f, share => (fan.Colour, fan.Scale) = (Colour.White.Fade(share), new(share, share)));
        Tweens.Value(core, 0, 1, 0.25f, share => core.Colour = Colour.Hex("FFE0A0").Fade(share));
        Scatter(mouth, size.Y);
    }

    /// <summary>Called by the clip that the open crate begins.</summary>
    public void LetFly()
    {
        var (size, mouth) = (air.Box.ActualSize, Mouth);
        var rewards = Data.Rewards.Stack();
        var width = Math.Min(size.X, size.Y * Column.WidestShare);
        foreach (var (i, (place, room)) in CrateSlots.For(rewards.Count, new(width * 0.94f, size.Y * 0.5f)).Index())
        {
            // Where it is crowded, the others make room for them.
            var share = (CrateSlots.IsGreat(rewards[i]) ? 1.25f : 1) * (rewards.Count > 7 ? 0.82f : 1);
            var reward = new FlyingReward(rewards[i], mouth, new(place.X, size.Y * 0.37f + place.Y), room * share);
            air.AddChildren(reward);
            reward.Fly(i * Interval);
            flying.Add(reward);
        }
        colliders.Colliders = flying.ConvertAll(static reward => reward.Touch);
    }

    /// <summary>Coins and splinters fly out of the crate and fall.</summary>
    void Scatter(Vector2 mouth, float height)
    {
        var random = new Random(5);
        for (var i = 0; i < 34; i++)
        {
            var piece = new Image
            {
                Place = Place.Bottom,
                Size = i % 3 == 0 ? new(4, 26) : new(13, 9),
                Colour = Colour.Hex((i % 4) switch { 0 => "FFF2C0", 1 => "F0B23A", 2 => "D9DDE0", _ => "FFB840" }),
                TakesPointer = false,
            };
            air.AddChildren(piece);
            var way = new Vector2((random.NextSingle() - 0.5f) * 1.1f, 0.45f + random.NextSingle() * 0.5f) * height;
            var turn = random.NextSingle() * 14 - 7;
            var flight = Tweens.Run(piece, 0.9f + random.NextSingle() * 0.5f, share =>
            {
                piece.Position = mouth + way * share - new Vector2(0, height * 0.62f * share * share);
                piece.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, turn * share);
            });
            (flight.Ease, flight.Completed) = (Eases.Linear, piece.Object.Destroy);
        }
    }

    void End()
    {
        if (hasEnded)
            return;
        hasEnded = true;
        Data.Ended();
    }
}

namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Engine;

/// <summary>Something on its way out of a crate: fast at first, then it hangs in the air and tells how many there are.</summary>
sealed class FlyingReward : Element
{
    const float FlightTime = 0.45f;
    const float PopTime = 0.2f;

    /// <summary>How far things at the edge lean outwards, in radians for each unit from the middle.</summary>
    const float Lean = 0.0011f;

    readonly Photo picture;
    readonly Label count;
    readonly Vector2 mouth;
    readonly Vector2 goal;

    /// <param name="mouth">Where it sets out, from the middle of the lower edge.</param>
    /// <param name="goal">Where it stays.</param>
    public FlyingReward(CrateRewardItem reward, Vector2 mouth, Vector2 goal, float size)
    {
        (this.mouth, this.goal) = (mouth, goal);
        (Name, Place, Position, Size, Active) = (reward.RewardItem, Place.Bottom, mouth, new(size), false);
        AddChildren(
            new Image(Glow.White) { Inset = -size * 0.5f, Colour = Colour.Hex("FF9A30").Fade(0.45f), TakesPointer = false },
            // Things have air around them in their pictures, faces have none.
            picture = new Photo { Inset = size * (CrateSlots.HasFace(reward) ? 0.06f : -0.24f) },
            count = new Label(RewardItemUI.Amount(RewardItemUI.Worth(reward.RewardItem, reward.RewardType), reward.Quantity))
            {
                Place = Place.Bottom,
                Position = new(0, -size * 0.1f),
                Size = new(size * 1.2f, Math.Clamp(size * 0.3f, 22, 46)),
                FontSize = Math.Clamp(size * 0.24f, 18, 36),
                Align = Anchor.Center,
                Colour = Palette.Cream,
                HasEdge = true,
                Active = false,
            });
        picture.ShowReward(reward.RewardItem, reward.RewardType);
        if (!CrateSlots.HasFace(reward))
            picture.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -goal.X * Lean);
        Touch = new Button { Name = "Touch", Place = Place.Fill, Active = false, Clicked = () => RewardItemUI.Inspect(new(reward), Object) };
        Touch.Object.Add(new Image { Colour = Colour.Clear });
        AddChildren(Touch);
    }

    /// <summary>Takes the player's tap, who wants to know what it is.</summary>
    public Button Touch { get; }

    /// <summary>Where it stays, from the middle of the lower edge.</summary>
    public Vector2 Goal => goal;

    public bool HasArrived => count.Active;

    /// <param name="delay">Seconds until it sets out.</param>
    public void Fly(float delay)
    {
        var flight = Tweens.Run(this, FlightTime, Move);
        (flight.Delay, flight.Ease, flight.Completed) = (delay, Eases.OutCubic, Arrive);
    }

    /// <summary>At once.</summary>
    public void Arrive()
    {
        if (HasArrived)
            return;
        Tweens.Cancel(this);
        Move(1);
        count.Active = true;
        Tweens.Value(count, 1.5f, 1, PopTime, scale => count.Scale = new(scale));
    }

    void Move(float share)
    {
        Active = true;
        // Up first, then aside.
        Position = new(mouth.X + (goal.X - mouth.X) * share * share, mouth.Y + (goal.Y - mouth.Y) * share);
        Scale = new(0.25f + 0.75f * share);
    }
}

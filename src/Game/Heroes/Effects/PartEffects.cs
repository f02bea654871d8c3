/*
 * Three effects that play once with pictures of parts: six that join, one that drops into its
 * slot, one that is forged. The photos are made in the constructors, so that pictures can be set
 * before the start; the motion is built in Started, as it depends on the size of the box. Light
 * and flakes are scheduled there too, by delays counted from the start. A last timer destroys the
 * object and has to outlast them all.
 */
namespace Kelvarn.Heroes;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A complete set of six parts flies together from both sides and becomes a better one.</summary>
sealed class JoiningParts : Holder, IShowsParts
{
    const int Count = 6;
    const float FlightTime = 0.5f;
    const float Interval = 0.06f;
    /// <summary>
    /// When the last part arrives: 0.5 + 0.06 * 5 = 0.8 seconds. Light and flakes wait for it.
    /// </summary>
    const float Meeting = FlightTime + Interval * (Count - 1);

    /// <summary>
    /// Names count from 1, as PartEffect expects, but SetPicture counts from 0: Part1 is parts[0].
    /// </summary>
    readonly Photo[] parts =
    [
        .. Enumerable.Range(1, Count).Select(number => new Photo { Name = $"Part{number}", Size = new(84) })
    ];

    public JoiningParts()
    {
        (Place, IsFree) = (Place.Fill, true);
        AddChildren([.. parts]);
    }

    /// <summary>
    /// Takes 0 to 5; another index throws.
    /// </summary>
    public void SetPicture(int part, Sprite? picture) => parts[part].Sprite = picture;

    protected override void Started()
    {
        var size = Box.ActualSize;
        for (var i = 0; i < Count; i++)
        {
            // Rows lie at 98, 0 and -98. In a box 500 wide, part 0 starts at (-195, 98) and part 5
            // at (195, -98).
            var part = parts[i];
            // Three on each side, as the slots are.
            var from = new Vector2((i < 3 ? -1 : 1) * (size.X / 2 - 55), (1 - i % 3) * 98);
            // Set before the flight, since the last part waits 0.3 seconds at its start.
            part.Position = from;
            var flight = Tweens.Run(part, FlightTime, share =>
            {
                // A straight way to zero plus half a sine wave, which adds 40 at mid-flight and
                // nothing at either end.
                part.Position = from * (1 - share) + new Vector2(0, MathF.Sin(share * MathF.PI) * 40);
                part.Scale = new(1 - 0.5f * share);
            });
            (flight.Delay, flight.Ease, flight.Completed) = (i * Interval, Eases.In, () => part.Active = false);
        }
        AddChildren(
            Moments.Flash(size.X * 0.9f, Palette.Amber, Meeting),
            Moments.Ripple(size.X * 0.8f, Colour.White, Meeting),
            Moments.Ripple(size.X, Palette.Amber, Meeting + 0.12f),
            new Flakes
            {
                Size = new(40), Burst = 50, Delay = Meeting, Speed = (200, 700), Pieces = (12, 32), Life = (0.6f, 1.2f),
                Drag = 2.4f,
                Pull = new(0, -300), Colours = [Palette.Amber, Palette.LightSteel, Palette.Gleam, Palette.Grey],
            });
        // At 2.2 seconds; the last flakes are gone at 0.8 + 1.2 = 2.
        Tweens.After(this, Meeting + 1.4f, Object.Destroy);
    }
}

/// <summary>A part falls into its slot and clicks tight.</summary>
sealed class FittedPart : Holder, IShowsParts
{
    const float FallTime = 0.22f;

    readonly Photo part = new() { Name = "Part", Place = Place.Fill };

    public FittedPart()
    {
        (Place, IsFree) = (Place.Fill, true);
        AddChildren(part);
    }

    /// <summary>
    /// There is one photo, so an index other than 0 leaves it as it is.
    /// </summary>
    public void SetPicture(int index, Sprite? picture) => part.Sprite = index == 0 ? picture : part.Sprite;

    protected override void Started()
    {
        var size = MathF.Min(Box.ActualSize.X, Box.ActualSize.Y);
        AddChildren(
            Moments.Flash(size * 2.2f, Colour.White, FallTime),
            Moments.Ripple(size * 2.2f, Palette.Blue, FallTime),
            new Flakes
            {
                Size = new(size * 0.8f), Burst = 18, Delay = FallTime, Speed = (size * 2, size * 6), Pieces = (8, 18),
                Life = (0.3f, 0.7f), Drag = 3,
                Pull = new(0, -400), Colours = [Palette.Gleam, Palette.Amber, Palette.Text],
            });
        // Lasts as long as the delay of the light above, so both meet at the landing.
        Tweens.Run(
            part, FallTime,
            share => (part.Scale, part.Colour) = (new(2.2f - 1.2f * share), Colour.White.Fade(share))).Ease = Eases.In;
        // The last flakes end at 0.22 + 0.7 = 0.92 seconds.
        Tweens.After(this, 1.1f, Object.Destroy);
    }
}

/// <summary>A part under the hammer: it glows, three blows let sparks fly, and it cools down, new.</summary>
sealed class ForgedPart : Holder, IShowsParts
{
    const float BlowInterval = 0.28f;
    const int Blows = 3;

    readonly Photo part = new() { Name = "Part", Place = Place.Fill };

    public ForgedPart()
    {
        (Place, IsFree) = (Place.Fill, true);
        AddChildren(part);
    }

    /// <summary>In which it glows: red under the hammer, blue where it is welded.</summary>
    public Colour Heat { private get; init; } = Colour.Hex("FF8A2E");

    public void SetPicture(int index, Sprite? picture) => part.Sprite = index == 0 ? picture : part.Sprite;

    protected override void Started()
    {
        var size = MathF.Min(Box.ActualSize.X, Box.ActualSize.Y);
        for (var i = 0; i < Blows; i++)
        {
            // Blows fall at 0.1, 0.38 and 0.66 seconds.
            var at = 0.1f + i * BlowInterval;
            // Each blow is stronger: the flash grows from 1 to 1.35 and 1.7 times the size, the
            // sparks from 14 to 20 and 26.
            AddChildren(
                Moments.Flash(size * (1 + i * 0.35f), Heat, at),
                new Flakes
                {
                    Position = new(0, -size * 0.15f), Size = new(size * 0.4f, 6), Burst = 14 + i * 6, Delay = at, Spread = 75,
                    Speed = (size * 1.5f, size * 4),
                    Pieces = (7, 18), Life = (0.35f, 0.8f), Pull = new(0, -900),
                    Colours = [Palette.Gleam, Palette.Amber, Heat],
                });
            // The blow squashes the part to 1.14 by 0.88 in the colour of Heat, then it springs
            // back. Taking 0.8 of the interval, it ends before the next blow sets the same scale
            // and colour.
            var blow = Tweens.Run(part, BlowInterval * 0.8f, share =>
                (part.Scale, part.Colour) = (
                    new(1 + 0.14f * (1 - share), 1 - 0.12f * (1 - share)), Colour.Mix(Heat, Colour.White, share)));
            blow.Delay = at;
        }
        // One interval after the last blow, at 0.94 seconds.
        AddChildren(Moments.Ripple(size * 1.8f, Palette.Amber, 0.1f + Blows * BlowInterval));
        // Later than the ripple, which ends at 1.54 seconds.
        Tweens.After(this, 1.8f, Object.Destroy);
    }
}

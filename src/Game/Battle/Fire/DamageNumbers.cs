namespace Kelvarn.Battle;

using System.Globalization;
using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// What hits cost, in numbers that rise and go. Small hits on a platoon are added up, so that they don't cover the fight; a
/// critical one stands alone, golden and big.
/// </summary>
sealed class DamageNumbers : Component, ILateUpdated
{
    const float Life = 0.9f, Gathering = 0.8f;

    readonly Number[] numbers = [.. Enumerable.Range(0, 12).Select(static _ => new Number())];
    readonly Dictionary<AIGuid, (float Damage, double Since)> gathered = [];
    int next;

    public DamageNumbers() => Children = [.. numbers.Select(static number => number.Canvas)];

    public void Show(AIGuid platoon, float damage, bool isCritical, Vector3 over)
    {
        var now = Stage.Current.Time.Now;
        if (isCritical)
        {
            Begin(damage, isCritical, over);
            return;
        }
        var (before, since) = gathered.GetValueOrDefault(platoon, (0, now));
        if (now - since < Gathering)
        {
            gathered[platoon] = (before + damage, since);
            return;
        }
        gathered[platoon] = (0, now);
        Begin(before + damage, isCritical, over);
    }

    public void LateUpdate()
    {
        if (Camera.Main?.Object is not { } eye)
            return;
        foreach (var number in numbers)
        {
            if (number.Age >= Life)
                continue;
            number.Age += Stage.Current.Time.Delta;
            if (number.Age >= Life)
            {
                number.Canvas.Active = false;
                continue;
            }
            // It leaps up, stays to be read, and shrinks away.
            var share = number.Age / Life;
            var size = MathF.Min(1, share * 9) * MathF.Min(1, (1 - share) * 5) * (share < 0.16f ? 1.25f : 1);
            var place = number.Canvas.Object;
            place.Position = Vector3.Lerp(number.From + new Vector3(0, 1.6f * MathF.Sqrt(share), 0), eye.Position, 0.25f);
            place.Rotation = eye.Rotation;
            place.LocalScale = new(MathF.Max(0.001f, size) * 0.0375f);
        }
    }

    void Begin(float damage, bool isCritical, Vector3 over)
    {
        if (damage < 1)
            return;
        var number = numbers[next++ % numbers.Length];
        (number.Age, number.From) = (0, over);
        var written = MathF.Round(damage).ToString("0", CultureInfo.InvariantCulture);
        number.Text.Value = isCritical ? $"{written}!" : written;
        number.Text.FontSize = isCritical ? 62 : 34;
        number.Text.Colour = isCritical ? Palette.Amber : Palette.Text;
        number.Canvas.Active = true;
    }

    sealed class Number
    {
        public Number()
        {
            Text = new Text { Place = Place.Fill, Align = Anchor.Center, HasEdge = true };
            Canvas = new Canvas { InWorld = true, TakesPointer = false, Size = new(320, 80), Active = false, Children = [Text] };
        }

        public Text Text { get; }

        public Canvas Canvas { get; }

        public Vector3 From { get; set; }

        public float Age { get; set; } = Life;
    }
}

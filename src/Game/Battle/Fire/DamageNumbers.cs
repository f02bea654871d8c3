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
    const float Life = 0.9f, CallLife = 1.6f, Gathering = 0.8f;

    readonly Number[] numbers = [.. Enumerable.Range(0, 12).Select(static _ => new Number())];
    readonly Dictionary<AIGuid, (float Damage, double Since)> gathered = [];
    readonly Dictionary<AIGuid, (float Damage, double Since)> healed = [];
    int next;

    public DamageNumbers() => Children = [.. numbers.Select(static number => number.Canvas)];

    public void Show(AIGuid platoon, float damage, bool isCritical, Vector3 over)
    {
        if (isCritical)
            Begin(damage, "", "!", 62, Palette.Amber, over);
        else if (Gather(gathered, platoon, damage) is { } sum)
            Begin(sum, "", "", 34, Palette.Text, over);
    }

    public void ShowHeal(AIGuid platoon, float health, Vector3 over)
    {
        if (Gather(healed, platoon, health) is { } sum)
            Begin(sum, "+", "", 38, Palette.Green, over);
    }

    /// <summary>A word instead of a number; it stays longer.</summary>
    public void Call(string word, Vector3 over) => Begin(word, 36, Palette.Amber, over, CallLife);

    public void LateUpdate()
    {
        if (Camera.Main?.Object is not { } eye)
            return;
        foreach (var number in numbers)
        {
            if (number.Age >= number.Life)
                continue;
            number.Age += Stage.Current.Time.Delta;
            if (number.Age >= number.Life)
            {
                number.Canvas.Active = false;
                continue;
            }
            // It leaps up, stays to be read, and shrinks away.
            var share = number.Age / number.Life;
            var size = MathF.Min(1, share * 9) * MathF.Min(1, (1 - share) * 5) * (share < 0.16f ? 1.25f : 1);
            var place = number.Canvas.Object;
            place.Position = Vector3.Lerp(number.From + new Vector3(0, 1.6f * MathF.Sqrt(share), 0), eye.Position, 0.25f);
            place.Rotation = eye.Rotation;
            place.LocalScale = new(MathF.Max(0.001f, size) * 0.0375f);
        }
    }

    /// <returns>What came together since the last time; nothing while it is too soon.</returns>
    static float? Gather(Dictionary<AIGuid, (float Sum, double Since)> sums, AIGuid platoon, float amount)
    {
        var now = Stage.Current.Time.Now;
        var (before, since) = sums.GetValueOrDefault(platoon, (0, now));
        if (now - since < Gathering)
        {
            sums[platoon] = (before + amount, since);
            return null;
        }
        sums[platoon] = (0, now);
        return before + amount;
    }

    void Begin(float amount, string before, string after, float size, Colour colour, Vector3 over)
    {
        if (amount >= 1)
            Begin($"{before}{MathF.Round(amount).ToString("0", CultureInfo.InvariantCulture)}{after}", size, colour, over, Life);
    }

    void Begin(string written, float size, Colour colour, Vector3 over, float life)
    {
        var number = numbers[next++ % numbers.Length];
        (number.Age, number.Life, number.From) = (0, life, over);
        (number.Text.Value, number.Text.FontSize, number.Text.Colour) = (written, size, colour);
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

        public float Age { get; set; }

        public float Life { get; set; }
    }
}

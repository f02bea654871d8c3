namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// What hits cost, in numbers that rise and go; how each kind of hit is written stands in a table. Small hits on a platoon are added
/// up, so that they don't cover the fight; what is special stands alone, and what costs much is written larger.
/// </summary>
sealed class DamageNumbers : Component, ILateUpdated
{
    /// <summary>Seconds in which a number rises before it fades, and in which small hits are added up.</summary>
    const float RiseTime = 0.35f, Gathering = 0.8f;

    /// <summary>Metres on the field for a unit of the table, and the size of what is written there.</summary>
    const float Metre = 0.035f, SizeOfTable = 1.5f;

    /// <summary>It goes on rising while it fades.</summary>
    const float FinalSlidingOut = 20;

    const float CallTime = 1.2f;

    const int Fadings = 6;

    /// <summary>What enemies call.</summary>
    static readonly Colour threat = Colour.Hex("FF8A70");

    readonly Number[] numbers = [.. Enumerable.Range(0, 14).Select(static _ => new Number())];
    readonly Dictionary<AIGuid, (float Amount, double Since)> damages = [];
    readonly Dictionary<AIGuid, (float Amount, double Since)> heals = [];
    readonly Dictionary<string, (Colour Start, Colour End)> colours = [];
    readonly Random random = new();
    int next;

    public DamageNumbers() => Children = [.. numbers.Select(static number => number.Canvas)];

    /// <param name="health">What the platoon has when it is whole.</param>
    /// <param name="isOwn">The player's own.</param>
    public void Show(PlatoonDamagedEvent hit, float health, bool isOwn, Vector3 over)
    {
        var isCritical = hit.DamageType == AI.DamageType.CriticalDamage;
        var isAbility = hit.DamageCategory == AI.DamageCategory.SpecialAbility;
        var amount = isCritical || isAbility ? hit.Damage : Gather(damages, hit.PlatoonId, hit.Damage);
        Begin(Find(heal: false, hit.BoostedDamage, isAbility, isCritical), amount, health, isOwn, over);
    }

    public void Show(PlatoonHealedEvent healed, float health, bool isOwn, Vector3 over) => Begin(
        Find(heal: true, boosted: false, ability: true, critical: false),
        Gather(heals, healed.PlatoonId, healed.Heal),
        health,
        isOwn,
        over);

    /// <summary>A platoon is lost: the hits that were still being added up are told at once.</summary>
    public void ShowRest(AIGuid platoon, float health, bool isOwn, Vector3 over)
    {
        if (damages.Remove(platoon, out var rest))
            Begin(Find(heal: false, boosted: false, ability: false, critical: false), rest.Amount, health, isOwn, over);
    }

    /// <summary>A word instead of a number; it stays longer.</summary>
    public void Call(string word, bool isOwn, Vector3 over)
    {
        var number = Next(over);
        (number.Text.Value, number.Text.FontSize, number.Life, number.Rise) = (word, 36, CallTime + RiseTime, 1.2f);
        number.Start = isOwn ? Palette.Amber : threat;
        number.End = number.Start.Fade(0);
    }

    public void LateUpdate()
    {
        if (Camera.Main is not { } camera)
            return;
        foreach (var number in numbers)
        {
            if (!number.Canvas.Active)
                continue;
            number.Age += Stage.Current.Time.Delta;
            if (number.Age >= number.Life)
            {
                number.Canvas.Active = false;
                continue;
            }
            // It leaps up, and stays to be read before it fades.
            var (rise, fade) = (
                MathF.Min(1, number.Age / RiseTime), MathF.Max(0, number.Age - RiseTime) / (number.Life - RiseTime));
            var size = MathF.Min(1, number.Age * 12) * (number.Age < 0.12f ? 1.25f : 1);
            var height = number.Rise * (1 - (1 - rise) * (1 - rise)) + FinalSlidingOut * Metre * fade;
            // A text that changes is made anew, so it doesn't change in every frame.
            var colour = Colour.Mix(number.Start, number.End, MathF.Floor(fade * fade * Fadings) / Fadings);
            if (number.Text.Colour != colour)
                number.Text.Colour = colour;
            var place = number.Canvas.Object;
            place.Position = camera.Keep(
                number.From + new Vector3(0, height, 0),
                number.Text.Value.Length * number.Text.FontSize * MathF.Max(1, size) * 0.017f,
                FieldView.Top);
            place.Rotation = camera.Object.Rotation;
            place.LocalScale = new(MathF.Max(0.001f, size) * 0.0375f);
        }
    }

    static DamageEffectDefinition? Find(bool heal, bool boosted, bool ability, bool critical) =>
        DamageEffectDefinition.GetDamageType(DefinitionSystem.Instance.Tables, heal, boosted, ability, critical);

    /// <returns>What came together since the last time; 0 while it is too soon.</returns>
    static float Gather(Dictionary<AIGuid, (float Amount, double Since)> sums, AIGuid platoon, float amount)
    {
        var now = Stage.Current.Time.Now;
        var (before, since) = sums.GetValueOrDefault(platoon, (0, now));
        if (now - since < Gathering)
        {
            sums[platoon] = (before + amount, since);
            return 0;
        }
        sums[platoon] = (0, now);
        return before + amount;
    }

    void Begin(DamageEffectDefinition? look, float amount, float health, bool isOwn, Vector3 over)
    {
        if (look is null || amount < 1)
            return;
        var aside = Between(look.HorizontalVariation) * Metre;
        var number = Next(over + new Vector3(aside, MathF.Abs(Between(look.VerticalVariation)) * Metre, 0));
        var weight = 0.9f + 0.7f * Math.Clamp(amount / MathF.Max(1, health) * 3, 0, 1);
        number.Text.Value = look.GetDamageString(amount);
        number.Text.FontSize = (isOwn ? look.PlayerSize : look.EnemySize) * SizeOfTable * weight;
        number.Rise = Metre
            * Math.Clamp(look.VerticalDistanceModifier * amount, look.MinVerticalDistance, look.MaxVerticalDistance);
        number.Life = RiseTime + look.Duration;
        if (!colours.TryGetValue(look.DamageType, out var both))
            colours.Add(look.DamageType, both = (Colour.Hex(look.StartColor), Colour.Hex(look.EndColor)));
        (number.Start, number.End) = both;
    }

    Number Next(Vector3 from)
    {
        var number = numbers[next++ % numbers.Length];
        (number.Age, number.From, number.Canvas.Active) = (0, from, true);
        return number;
    }

    float Between(float most) => (random.NextSingle() * 2 - 1) * most;

    sealed class Number
    {
        public Number()
        {
            Text = new LocalizedText { Place = Place.Fill, Align = Anchor.Center, HasEdge = true };
            Canvas = new Canvas { InWorld = true, TakesPointer = false, Size = new(320, 80), Active = false, Children = [Text] };
        }

        public Text Text { get; }

        public Canvas Canvas { get; }

        public Vector3 From { get; set; }

        /// <summary>In metres.</summary>
        public float Rise { get; set; }

        public Colour Start { get; set; }

        public Colour End { get; set; }

        public float Age { get; set; }

        public float Life { get; set; }
    }
}

namespace Kelvarn.Battle;

using System.Globalization;
using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// Bars over those who are hurt, in their side's colour. What was just lost stays white for a moment. Over heroes one also reads what
/// they have left.
/// </summary>
sealed class HealthBars : Component, ILateUpdated
{
    const float Length = 3.4f, Height = 0.42f, Edge = 0.1f;

    /// <summary>How far they come towards the eye, so that nothing near their platoon hides them.</summary>
    const float Ahead = 0.2f;

    static readonly Colour blue = Palette.Blue, red = Palette.Red, edge = Colour.Hex("14181B");

    readonly List<Bar> bars = [];

    public required Blasts Blasts { get; init; }

    public required Func<AIGuid, Troop?> FindTroop { get; init; }

    public void Add(PlatoonSpawned spawned)
    {
        if (spawned.Platoon.Members is not [var first, ..])
            return;
        var isHero = spawned.PlatoonData.PlatoonMetaData is BattleHeroMetaData;
        var number = isHero ? new HealthNumber() : null;
        if (number is not null)
            AddChildren(number.Canvas);
        bars.Add(new Bar
        {
            Id = spawned.Platoon.PlatoonId,
            Number = number,
            Target = first.AsTarget(),
            Colour = spawned.Platoon.Role == BattleRole.Attacker ? blue : red,
            Over = spawned.PlatoonData.PlatoonMetaData.Flies ? 6.2f : 4,
            Size = isHero ? 1.25f : 0.9f,
            Seen = 1,
        });
    }

    /// <summary>A building is hit.</summary>
    /// <param name="health">The share that it has left.</param>
    public void Show(AIGuid building, Vector3 place, float health)
    {
        var bar = bars.Find(each => each.Id == building);
        if (bar is null)
            bars.Add(bar = new Bar { Id = building, Number = null, Target = null, Place = place, Colour = red, Over = 5, Size = 1.1f, Seen = 1 });
        bar.Health = health;
    }

    /// <summary>The fight is over.</summary>
    public void Clear()
    {
        foreach (var bar in bars)
            bar.Number?.Canvas.Object.Destroy();
        bars.Clear();
    }

    /// <param name="id">Of a platoon or of a building.</param>
    public void Remove(AIGuid id)
    {
        foreach (var bar in bars)
        {
            if (bar.Id == id)
                bar.Number?.Canvas.Object.Destroy();
        }
        bars.RemoveAll(bar => bar.Id == id);
    }

    public void LateUpdate()
    {
        if (bars.Count == 0 || Camera.Main is not { Object: var eye } camera)
            return;
        var (time, turn) = (Stage.Current.Time, Matrix4x4.CreateFromQuaternion(eye.Rotation));
        var (right, up) = (new Vector3(turn.M11, turn.M12, turn.M13), new Vector3(turn.M21, turn.M22, turn.M23));
        foreach (var bar in bars)
        {
            var health = Math.Clamp(bar.Target?.HealthPercentage ?? bar.Health, 0, 1);
            if (health > 0.995f)
            {
                bar.Number?.Canvas.Active = false;
                continue;
            }
            bar.Seen = health > bar.Seen ? health : MathF.Max(health, bar.Seen - time.Delta * 0.35f);
            var stand = bar.Target is null ? bar.Place : FindTroop(bar.Id)?.Object.Position ?? bar.Target.Position;
            var place = Vector3.Lerp(stand + new Vector3(0, bar.Over, 0), eye.Position, Ahead);
            var size = bar.Size * (1 - Ahead);
            // Buildings may stand outside.
            if (bar.Target is not null)
                place = camera.Inside(place, bar.Number is null ? Length * size + Edge * 2 : HealthNumber.Width);
            Draw(0, 1, Edge, 0, edge);
            Draw(0, bar.Seen, 0, 0.02f, Colour.White);
            Draw(0, health, 0, 0.04f, bar.Colour);

            bar.Number?.Show(bar.Target!.Health, Vector3.Lerp(place + up * (0.62f * size), eye.Position, 0.06f), eye.Rotation);

            void Draw(float from, float to, float wider, float nearer, Colour colour)
            {
                var world = Matrix4x4.CreateScale(((to - from) * Length + wider * 2) * size, (Height + wider * 2) * size,
                    1) * turn;
                world.Translation = Vector3.Lerp(place + right * (((from + to) / 2 - 0.5f) * Length * size), eye.Position,
                    nearer);
                Blasts.Place(Blasts.Shapes.Board, Blasts.Shapes.Light, world, colour);
            }
        }
    }

    sealed class Bar
    {
        public required AIGuid Id { get; init; }

        public required HealthNumber? Number { get; init; }

        /// <summary>The platoon; none for a building, which tells when it is hit.</summary>
        public required ITarget? Target { get; init; }

        /// <summary>Of a building, as is its health.</summary>
        public Vector3 Place { get; init; }

        public float Health { get; set; } = 1;

        public required Colour Colour { get; init; }

        public required float Over { get; init; }

        public required float Size { get; init; }

        /// <summary>The health that the eye still remembers.</summary>
        public float Seen { get; set; }
    }
}

/// <summary>The health of a hero over his bar, and the badge that tells him from all others.</summary>
sealed class HealthNumber
{
    /// <summary>Metres from the badge to as far on the other side.</summary>
    public const float Width = 5.8f;

    /// <summary>Seconds for which a number stays: what changes in every frame can't be read.</summary>
    const double Pause = 0.25;

    static readonly Plate badge = new() { Top = Palette.Shade(90), Bottom = Palette.Shade(90), Cut = 7, Edge = Palette.Amber };

    readonly Text text = new() { Place = Place.Fill, Align = Anchor.Center, HasEdge = true, FontSize = 22 };
    int shown = -1;
    double until;

    public HealthNumber()
    {
        Canvas = new Canvas
        {
            InWorld = true,
            TakesPointer = false,
            Size = new(160, 30),
            Active = false,
            Children =
            [
                text,
                new Image(badge) { Position = new(-64, -17), Size = new(30), TakesPointer = false },
                new Sign("star", 22) { Position = new(-64, -17), Colour = Palette.Amber },
            ],
        };
        Canvas.Object.LocalScale = new(0.034f);
    }

    public Canvas Canvas { get; }

    public void Show(float health, Vector3 place, Quaternion turn)
    {
        Canvas.Active = true;
        (Canvas.Object.Position, Canvas.Object.Rotation) = (place, turn);
        var now = Stage.Current.Time.Now;
        var whole = (int)MathF.Ceiling(health);
        if (whole == shown || now < until)
            return;
        (shown, until) = (whole, now + Pause);
        text.Value = whole.ToString(CultureInfo.InvariantCulture);
    }
}

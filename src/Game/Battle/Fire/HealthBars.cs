namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;

/// <summary>Bars over those who are hurt, in their side's colour. What was just lost stays white for a moment.</summary>
sealed class HealthBars : Component, ILateUpdated
{
    const float Length = 3.4f, Height = 0.42f, Edge = 0.1f;

    /// <summary>How far they come towards the eye, so that nothing near their platoon hides them.</summary>
    const float Ahead = 0.2f;

    static readonly Colour blue = Colour.Hex("5AA8EA"), red = Colour.Hex("E0523C"), edge = Colour.Hex("14181B");

    readonly List<Bar> bars = [];

    public required Blasts Blasts { get; init; }

    public required Func<AIGuid, Troop?> FindTroop { get; init; }

    public void Add(PlatoonSpawned spawned)
    {
        if (spawned.Platoon.Members is not [var first, ..])
            return;
        bars.Add(new Bar
        {
            Platoon = spawned.Platoon,
            Target = first.AsTarget(),
            Over = spawned.PlatoonData.PlatoonMetaData.MovementType == "Flying" ? 6.2f : 4,
            Size = spawned.PlatoonData.PlatoonMetaData is BattleHeroMetaData ? 1.25f : 0.9f,
            Seen = 1,
        });
    }

    public void Remove(AIGuid platoon) => bars.RemoveAll(bar => bar.Platoon.PlatoonId == platoon);

    public void LateUpdate()
    {
        if (bars.Count == 0 || Camera.Main?.Object is not { } eye)
            return;
        var (time, turn) = (Stage.Current.Time, Matrix4x4.CreateFromQuaternion(eye.Rotation));
        var right = new Vector3(turn.M11, turn.M12, turn.M13);
        foreach (var bar in bars)
        {
            var health = Math.Clamp(bar.Target.HealthPercentage, 0, 1);
            if (health > 0.995f)
                continue;
            bar.Seen = health > bar.Seen ? health : MathF.Max(health, bar.Seen - time.Delta * 0.35f);
            var stand = FindTroop(bar.Platoon.PlatoonId)?.Object.Position ?? bar.Platoon.Position;
            var place = Vector3.Lerp(stand + new Vector3(0, bar.Over, 0), eye.Position, Ahead);
            var size = bar.Size * (1 - Ahead);
            Draw(0, 1, Edge, 0, edge);
            Draw(0, bar.Seen, 0, 0.02f, Colour.White);
            Draw(0, health, 0, 0.04f, bar.Platoon.Role == BattleRole.Attacker ? blue : red);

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
        public required IPlatoon Platoon { get; init; }

        public required ITarget Target { get; init; }

        public required float Over { get; init; }

        public required float Size { get; init; }

        /// <summary>The health that the eye still remembers.</summary>
        public float Seen { get; set; }
    }
}

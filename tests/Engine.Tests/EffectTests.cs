/*
 * Checks particles, thrown pieces and ribbons by turning the clock and reading what they hold or
 * what the stage is given to draw. The last test runs them together with an endless routine and
 * demands that frames allocate nothing.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;

public sealed class EffectTests : GameFixture
{
    [Fact]
    public void Particles_live_their_time_and_can_be_steered_meanwhile()
    {
        var smoke = Stage.Instantiate(() => new Particles
        {
            Rate = 20,
            Duration = 0.5f,
            Life = (1, 1),
            Speed = (1, 1),
            Spread = 0,
        });
        Frames(4);
        Assert.NotEmpty(smoke.Live.ToArray());
        Assert.All(smoke.Live.ToArray(), each => Assert.True(each.Position.Y > 0));
        // The loop goes by reference, so it changes the living particles; ToArray above gives only
        // copies.
        foreach (ref var particle in smoke.Live)
            particle.Velocity = new Vector3(-5, 0, 0);
        Frames(1);
        Assert.Contains(smoke.Live.ToArray(), each => each.Position.X < -0.4f);
        // The last particle is born by 0.5 seconds and lives for 1, so at 2.1 seconds nothing is
        // left.
        Frames(16);
        Assert.False(smoke.IsAlight);
    }

    [Fact]
    public void Thrown_pieces_wait_for_their_moment_and_come_to_rest_on_the_ground()
    {
        var pieces = Stage.Instantiate(() => new Pieces(2));
        var clod = new Piece { Mesh = new Mesh(), Material = Material.Standard, Position = new(0, 1, 0), Lift = -20, Life = 3 };
        pieces.Add(clod);
        // An age of -1.5 makes this piece wait 1.5 seconds before its one second of life.
        pieces.Add(clod with { Age = -1.5f, Life = 1 });
        // There is room for two, so this third piece isn't taken.
        pieces.Add(clod);
        Assert.Equal(2, pieces.Count);
        Frames(10, 0.1);
        // After one second only the first piece is drawn, and it lies exactly on the ground.
        Assert.Equal(0, Assert.Single(Stage.Picture.Meshes).World.Translation.Y);
        Frames(9, 0.1);
        Assert.Equal(2, Stage.Picture.Meshes.Count);
        // At 3.4 seconds both are over: the first ended at 3, the second at 2.5.
        Frames(15, 0.1);
        Assert.Equal(0, pieces.Count);
    }

    [Fact]
    public void A_bent_ribbon_keeps_its_width_and_follows_its_object()
    {
        var line = Stage.Instantiate(() => new Polyline { Width = 2 });
        line.Set(new(0, 0, 0), new(10, 0, 0), new(10, 0, 10));
        line.Object.LocalPosition = new(100, 0, 0);
        Frames(1);
        var mesh = Assert.Single(Stage.Picture.LooseMeshes);
        Assert.Equal(4, mesh.TriangleCount);
        // The edges run 1 to either side of both stretches and meet at 9, 1 and 11, -1, farther
        // than 1 from the bend; that keeps the width there. The object adds 100.
        var corner = new[] { mesh.Vertices[2].Position, mesh.Vertices[3].Position };
        Assert.Contains(corner, each => Vector3.Distance(each, new(109, 0, 1)) < 0.01f);
        Assert.Contains(corner, each => Vector3.Distance(each, new(111, 0, -1)) < 0.01f);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        Stage.Instantiate(() => new Particles { Rate = 50, Life = (0.5f, 0.5f) });
        Stage.Instantiate(() => new Polyline()).Set(new(0, 0, 0), new(1, 0, 0));
        var clod = new Piece { Mesh = new(), Material = Material.Standard, Position = default, Life = 9 };
        Stage.Instantiate(() => new Pieces(1)).Add(clod);
        Sonnvik.SonnRoutine.StartRoutine(Endless());
        // These 1.2 seconds outlast a particle's life, so births and deaths are in full swing
        // before the measuring starts. The piece lives for 9 seconds and is there throughout.
        Frames(40, 0.03);
        Assert.Equal(0, Allocations.Of(() => Frames(100, 0.03)));

        static IEnumerator<Wait> Endless()
        {
            while (true)
                yield return Wait.Frame;
        }
    }
}

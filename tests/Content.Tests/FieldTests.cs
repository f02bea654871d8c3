/*
 * Compares the cover on each pairing of land and field plan with the one set of obstacles that the
 * tuning tables yield.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI.Nav;
using Kelvarn.Battle;
using Kelvarn.Content.Models;

public sealed class FieldTests
{
    /// <summary>Whoever decides a battle that nobody sees knows one ground for all lands.</summary>
    [Fact]
    public void On_every_field_things_stand_only_where_nobody_drives()
    {
        var blocked = Fortifications.GetObstacles(TuningTests.Load()).ToHashSet();
        Assert.All(from land in Land.All from plan in FieldPlan.All select new Battleground(land, plan), field =>
        {
            // Corners go to the nearest whole cell; those on or beyond the edges, 0 and 49 by 46,
            // are passed over.
            var cells = field.FindCover().SelectMany(face => face.Corners)
                .Where(place => place is { X: > 0 and < 49, Z: > 0 and < 46 })
                .Select(place => new Blockers.Anchor((int)MathF.Round(place.X), (int)MathF.Round(place.Z)))
                .ToHashSet();
            // An empty set would pass the next check without proving anything.
            Assert.NotEmpty(cells);
            Assert.Empty(cells.Except(blocked));
        });
    }
}

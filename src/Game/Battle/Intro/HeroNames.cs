/*
 * Hangs a name plate in the world for each hero's platoon when Show is called, and keeps it over
 * the platoon's first member in LateUpdate. The plates turn with the camera and are hidden while
 * their hero is out of the visible field.
 */
namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The names of all heroes of a battle, over their heads while they take the field.</summary>
sealed class HeroNames : Component, ILateUpdated
{
    /// <summary>
    /// Over is the height above the hero in world units. Size scales the canvas into the world: 120
    /// wide becomes 5.04.
    /// </summary>
    const float Over = 4.6f, Size = 0.042f;

    /// <summary>The share of the window's height that the bar below covers.</summary>
    const float Foot = 0.18f;

    readonly List<(Troop Hero, Canvas Name)> names = [];

    public HeroNames() => Name = "Names";

    public void Show(IReadOnlyList<IPlatoon> platoons, UnitControllerBase units)
    {
        Active = true;
        foreach (var platoon in platoons)
        {
            // Only a platoon with hero data, a known definition and a first member who has a
            // figure gets a name; others are skipped without an error.
            if (units.GetPlatoonData(platoon.PlatoonId) is not { PlatoonMetaData: BattleHeroMetaData } data
                || DefinitionSystem.Instance.GetHeroDefinition(data.Name) is not { } hero
                || platoon.Members is not [var first, ..]
                || !units.TroopLookup.TryGetValue(first.Id, out var troop))
            {
                continue;
            }
            var (light, dark) = platoon.Role == BattleRole.Attacker ? (Palette.Blue, Palette.DarkBlue) : (Palette.Red, Palette.DarkRed);
            var label = new Label(Phrase.Key(hero.LocalizationKey), TextKind.Title) { Inset = 4, Align = Anchor.Center };
            // Text and margin, but at least 120: a text of 60 gives 120, one of 150 gives 182.
            var name = new Canvas
            {
                InWorld = true,
                TakesPointer = false,
                Size = new(MathF.Max(120, label.MeasureWidth().Preferred + 32), 44),
                Children =
                [
                    new Image(new Plate { Top = Palette.Shade(80), Bottom = Palette.Shade(80), Cut = 10, Edge = dark }) { Inset = 0 },
                    new Image { Place = Place.FillBottom, Size = new(-20, 4), Colour = light },
                    label,
                ],
            };
            names.Add((troop, name));
            AddChildren(name);
        }
    }

    public void LateUpdate()
    {
        if (Camera.Main is not { } camera)
            return;
        foreach (var (hero, name) in names)
        {
            if (!hero.IsAlive)
                continue;
            // Who hasn't driven in yet has no name yet.
            var place = camera.PointOf(hero.Object.Position);
            // In a window 1000 high, a hero at 180 or lower is hidden, as is one beyond the left
            // or right edge.
            name.Active = place.Y > camera.Size.Y * Foot && place.X > 0 && place.X < camera.Size.X;
            name.Object.Position = camera.Keep(hero.Object.Position + new Vector3(0, Over, 0), name.Size.X * Size);
            name.Object.Rotation = camera.Object.Rotation;
            name.Object.LocalScale = new(Size);
        }
    }
}

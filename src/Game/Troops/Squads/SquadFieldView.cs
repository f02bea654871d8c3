namespace Kelvarn.Troops;

using System.Numerics;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// Both squads face to face, with what matters about each at his feet, and between them who will aim at whom. The player's places can
/// be tapped.
/// </summary>
sealed class SquadFieldView : Holder
{
    readonly SquadScene scene = new() { Inset = 0 };
    readonly AimPrediction prediction = new(OwnArmy.Rules);
    readonly Dictionary<SquadPlace, CardInfoController> notes = [];
    List<FieldSlot> slots = [];

    public SquadFieldView()
    {
        // The battle shows each unit on the same side, whatever the language.
        Box.Side = ReadingSide.Left;
        AddChildren(new Image { Inset = 0, Colour = Colour.Clear }, scene);
        scene.Moved = Arrange;
    }

    /// <returns>The places of the player's squad, for whoever has one chosen.</returns>
    public SquadSelectionSlot[] Load(BattleArenaDefinition arena)
    {
        foreach (var place in SquadPlace.Find(arena, isEnemy: true).Concat(SquadPlace.Find(arena, isEnemy: false)))
        {
            notes.Add(place, new CardInfoController(place.IsEnemy, place.At.X < 0) { Place = new(Vector2.Zero, Vector2.Zero, new(0.5f, 1)) });
            scene.Add(place);
        }
        slots = [.. notes.Keys.Where(place => !place.IsEnemy).Select(place => new FieldSlot(place, this))];
        AddChildren([.. notes.Values, .. slots]);
        Arrange();
        return [.. slots];
    }

    /// <param name="squad">The player's platoons by their places.</param>
    public void Show(IReadOnlyDictionary<string, PlatoonData> squad, IReadOnlyDictionary<string, PlatoonData> enemies)
    {
        List<(SquadPlace, SquadPlace)> aims = [];
        foreach (var (place, note) in notes)
        {
            var (side, others) = place.IsEnemy ? (enemies, squad) : (squad, enemies);
            var platoon = side.GetValueOrDefault(place.Slot);
            var target = platoon is null ? null : prediction.FindTarget(platoon, others.Values);
            note.Load(platoon, target);
            scene.Show(place, platoon?.PlatoonMetaData);
            if (target is not null)
            {
                var slot = others.First(other => other.Value == target).Key;
                aims.Add((place, notes.Keys.First(other => other.IsEnemy != place.IsEnemy && other.Slot == slot)));
            }
        }
        scene.Aim(aims);
    }

    /// <summary>Over what is seen of the field behind them.</summary>
    void Arrange()
    {
        foreach (var (place, note) in notes)
            note.Position = scene.PointOf(place.At - new Vector2(0, place.Half + 0.1f));
        foreach (var slot in slots)
            slot.Position = scene.PointOf(slot.Standing.At);
    }

    void Mark(FieldSlot slot) => scene.Mark(slot.Standing, slot.Selected);

    /// <summary>A place on the field. Whoever stands there is seen himself.</summary>
    sealed class FieldSlot : SquadSelectionSlot
    {
        readonly SquadFieldView view;
        readonly Sign plus;

        public FieldSlot(SquadPlace place, SquadFieldView view) : base(place.Slot)
        {
            (Standing, this.view) = (place, view);
            (Place, Size) = (new(Vector2.Zero, Vector2.Zero, new(0.5f, 0.4f)), new(138, 144));
            AddChildren(
                new Image { Inset = 0, Colour = Colour.Clear },
                plus = new Sign("plus", 84) { Position = new(0, -14), Colour = Colour.Hex("FFE2A0") });
        }

        public SquadPlace Standing { get; }

        public override bool Empty
        {
            get => plus.Active;
            set => plus.Active = value;
        }

        public override bool Selected
        {
            get;
            set
            {
                field = value;
                view.Mark(this);
            }
        }
    }
}

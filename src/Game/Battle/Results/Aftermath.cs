namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// What is seen beside the screen that tells how a battle ended, like a photograph of that day: the winners before the open gate, or
/// the player's own army, beaten and smoking before the closed one.
/// </summary>
public sealed class Aftermath : Component
{
    /// <summary>The middle of the gate.</summary>
    static readonly Vector3 gate = new(25, 0, 51.5f);

    /// <summary>From the gate, and degrees about the upright axis: 180 looks at the player. The best places come first.</summary>
    static readonly (float X, float Z, float Turn)[] winners = 
        [(-3.9f, -9.2f, 160), (5, -8.8f, 202), (0.5f, -4.8f, 182), (-8.6f, -5.6f, 165), (9.6f, -5.4f, 198)];

    static readonly (float X, float Z, float Turn)[] cheering = 
        [(0.9f, -13.8f, 178), (-3.6f, -15.4f, 166), (5.4f, -15, 194), (1.1f, -17.4f, 180), (8.4f, -13, 200)];

    static readonly (float X, float Z, float Turn)[] beaten = 
        [(-3.4f, -12.2f, 128), (4.4f, -11.2f, 236), (0.2f, -7.2f, 75), (-8, -7.4f, 160), (8.6f, -6.8f, 300)];

    static readonly (float X, float Z, float Turn)[] holders = 
        [(-2.6f, -3, 176), (2.8f, -3.2f, 186), (-7.4f, -3, 170), (7.6f, -3, 190), (0, -4, 180)];

    /// <summary>Where the enemy's machines have burnt out, and where signals burn in the winner's colour.</summary>
    static readonly (float X, float Z, float Turn)[] edges = [(-9.8f, -4.2f, 30), (12.6f, -4.4f, 110)];

    static readonly Vector3[] signals = [gate + new Vector3(-6.2f, 0.3f, -2.2f), gate + new Vector3(7, 0.3f, -2.2f)];

    public required UnitControllerBase Units { get; init; }

    public required BattleBuildingInteractionController Buildings { get; init; }

    public required BattleFire Fire { get; init; }

    public required FieldView View { get; init; }

    /// <summary>The defender's flags wave over it.</summary>
    public ModelView? Land
    {
        get;
        set
        {
            field = value;
            value?.Paint = Palette.Red;
        }
    }

    public void Show(bool isVictory)
    {
        // Ruins and graves are no matter for a photograph.
        Buildings.Active = false;
        Units.ClearFallen();
        var (own, others) = (Units.Crowd.Standing.Where(IsOwn).ToList(), Units.Crowd.Standing.Where(troop => !IsOwn(troop)).ToList());
        var (lost, taken) = (Units.Crowd.Wrecks.Where(IsOwn).ToList(), Units.Crowd.Wrecks.Where(troop => !IsOwn(troop)).ToList());
        List<Vector3> smoking = [];
        if (isVictory)
        {
            Land?.Paint = Palette.Blue;
            Land?.Group("door")?.LocalPosition += new Vector3(0, -2.75f, 0);
            Place(own.Where(troop => !troop.IsOnFoot).OrderByDescending(troop => troop.IsHero), winners);
            Place(own.Where(troop => troop.IsOnFoot).OrderByDescending(troop => troop.IsHero), cheering);
            smoking.AddRange(Place(taken, edges));
            Place(others.Concat(lost), []);
            View.StayAt(gate + new Vector3(7.9f, 21.5f, -47.5f), gate + new Vector3(1.2f, 0, -12.8f));
        }
        else
        {
            smoking.AddRange(Place(lost.Concat(own.Where(troop => !troop.IsOnFoot)), beaten));
            Place(own.Where(troop => troop.IsOnFoot), cheering);
            Place(others, holders);
            Place(taken, []);
            View.StayAt(gate + new Vector3(7.9f, 21.5f, -47.5f), gate + new Vector3(1.2f, 0, -16));
        }
        Fire.Settle(smoking, isVictory ? signals : []);
    }

    static bool IsOwn(Troop troop) => troop.PlatoonMember.Role == BattleRole.Attacker;

    /// <summary>Whoever finds no place isn't in the picture.</summary>
    /// <returns>Where those are who are in it.</returns>
    static List<Vector3> Place(IEnumerable<Troop> troops, (float X, float Z, float Turn)[] places)
    {
        List<Vector3> taken = [];
        foreach (var (index, troop) in troops.Index())
        {
            troop.Active = index < places.Length;
            if (!troop.Active)
                continue;
            var (x, z, turn) = places[index];
            taken.Add(gate + new Vector3(x, 0, z));
            troop.Stand(taken[^1], float.DegreesToRadians(turn));
        }
        return taken;
    }
}

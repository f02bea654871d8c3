namespace Kelvarn.Troops;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>A troop on the square before its faction's hall, between banners in the player's colour.</summary>
public sealed class TroopCourt : CourtWindow
{
    const float ArrivalTime = 0.35f;

    /// <summary>Where people stand who come in a group; the first is the one in front.</summary>
    static readonly Vector3[] places = [new(0, 0, -1.6f), new(-1.7f, 0, -0.1f), new(1.7f, 0, 0), new(-0.8f, 0, 1.7f), new(1, 0, 1.8f)];

    Component? troop;
    string shown = "";

    public void Show(TroopDefinition definition)
    {
        ShowCourt(definition.Faction);
        if (shown == definition.TroopName)
            return;
        shown = definition.TroopName;
        UnitAsset.GetSceneObject(definition.TroopAsset, (_, looks) =>
        {
            if (IsAlive && shown == definition.TroopName && looks.Values.OfType<Template>().FirstOrDefault() is { } look)
                Enter(look, definition.VehicleType);
        });
    }

    void Enter(Template look, string moves)
    {
        troop?.Object.Destroy();
        var group = new Group();
        if (moves == "Biped")
        {
            foreach (var place in places)
                group.AddChildren(Make(look, place, 170, 1.55f));
        }
        else
        {
            group.AddChildren(Make(look, new(0, moves == "Flying" ? 1.9f : 0, 0), 146, 1.2f));
        }
        troop = group;
        Set(group);
        Stir(ArrivalTime + 0.1);
        Tweens.Value(group, 1, 0, ArrivalTime, away => group.Object.LocalPosition = new(away * 1.2f, 0, away * 5));
    }

    static Component Make(Template look, Vector3 place, float turned, float size)
    {
        var made = look.Make();
        made.Object.LocalPosition = place;
        made.Object.LocalRotation = Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(turned), 0, 0);
        made.Object.LocalScale = new(size);
        if (made is ModelView view)
            (view.Paint, view.Wash) = (Own, 0.42f);
        return made;
    }

    sealed class Group : Component;
}

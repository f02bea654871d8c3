namespace Kelvarn.Service.Map;

using Kelvarn.Service.Sessions;
using Quorvel;

/// <summary>The tiles of an area that a player looks at.</summary>
public readonly record struct View(string Area, Point4i Tiles)
{
    public bool Shows(Landmark landmark)
    {
        var place = landmark.Place;
        return landmark.Area == Area
            && place.X < (long)Tiles.X + Tiles.W && Tiles.X < (long)place.X + place.W
            && place.Y < (long)Tiles.Y + Tiles.H && Tiles.Y < (long)place.Y + place.H;
    }
}

/// <summary>Who looks where, in each area at one place.</summary>
public sealed class Views : IPart
{
    readonly Dictionary<(Session Session, string Area), View> views = [];

    /// <summary>Things as messages have them: a list for each layer, from layer 0.</summary>
    public static IReadOnlyList<IReadOnlyList<AreaEntity>> ByLayer(IEnumerable<Landmark> landmarks)
    {
        var layers = landmarks.ToLookup(landmark => (int)landmark.Layer, landmark => landmark.Entity);
        var count = layers.Select(layer => layer.Key + 1).DefaultIfEmpty().Max();
        return [.. Enumerable.Range(0, count).Select(layer => (IReadOnlyList<AreaEntity>)[.. layers[layer]])];
    }

    public View? Find(Session session, string area) => views.TryGetValue((session, area), out var view) ? view : null;

    public void Set(Session session, View view)
    {
        if (Find(session, view.Area) is null)
            session.Ended.Subscribe(this, ended => Remove(ended, view.Area));
        views[(session, view.Area)] = view;
    }

    public void Remove(Session session, string area) => views.Remove((session, area));

    /// <summary>Tells whoever sees it that something came, went, moved or looks different.</summary>
    public void Tell(Landmark? before, Landmark? after)
    {
        foreach (var ((session, area), view) in views)
        {
            var (wasSeen, isSeen) = (before is not null && view.Shows(before), after is not null && view.Shows(after));
            if (wasSeen && !isSeen)
            {
                session.Push(new MsgAreaEntityExit(area, before!.Layer, before.Entity));
            }
            else if (isSeen && !wasSeen)
            {
                session.Push(new MsgAreaEntityEnter(area, after!.Layer, after.Entity));
            }
            else if (isSeen)
            {
                if (before!.Place != after!.Place)
                    session.Push(new MsgAreaEntityMove(area, after.Layer, after.Entity, before.Place.Serialize()));
                if (!before.Card.AsSpan().SequenceEqual(after.Card))
                    session.Push(new MsgAreaEntityUpdate(area, after.Layer, after.Entity));
            }
        }
    }
}

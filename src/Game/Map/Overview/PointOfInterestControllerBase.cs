namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;

/// <summary>All pins of one kind on the overview.</summary>
/// <param name="tuningKey">Its row among the points of interest.</param>
public abstract class PointOfInterestControllerBase(string tuningKey) : Component
{
    /// <summary>How far a pin stands above the model.</summary>
    const float placementHeight = 0.02f;

    readonly List<PointOfInterestController> pointOfInterestList = [];

    public string TuningKey => tuningKey;

    public PointOfInterestDefinition? Definition => DefinitionSystem.Instance.GetPointOfInterestDefinition(tuningKey);

    /// <summary>A tap on one of its pins tells more.</summary>
    public bool Interactable { get; set; }

    public IReadOnlyList<PointOfInterestController> Pins => pointOfInterestList;

    public float PointOfInterestSpriteAlpha
    {
        get;
        set
        {
            field = value;
            foreach (var pin in pointOfInterestList)
                pin.PointOfInterestSpriteAlpha = value;
        }
    }

    protected static PlayerSystem Player => PlayerSystem.Instance;

    bool AnswersTaps { get; set; } = true;

    /// <summary>Makes the pins.</summary>
    public abstract void Setup();

    public void EnableInteractability(bool isOn)
    {
        AnswersTaps = isOn;
        foreach (var pin in pointOfInterestList)
            pin.EnableInteractability(isOn);
    }

    public void FadeTo(float alpha, float seconds)
    {
        Tweens.Cancel(this);
        Tweens.Value(this, PointOfInterestSpriteAlpha, alpha, seconds, now => PointOfInterestSpriteAlpha = now);
    }

    public void UpdatePointsPosition()
    {
        foreach (var pin in pointOfInterestList)
            Put(pin);
    }

    /// <param name="onClick">Left out while the kind doesn't answer.</param>
    /// <param name="icon">Another sign than that of the kind.</param>
    protected PointOfInterestController CreatePointOfInterest(Coord location, Func<PointOfInterestInfo> onClick, string icon = "")
    {
        PointOfInterestController? pin = null;
        pin = new PointOfInterestController(
            location,
            tuningKey,
            () =>
            {
                if (Interactable && MayOpen())
                    Introduce(() => PointOfInterestInfoPopupController.Open(onClick(), pin));
            },
            icon) { PointOfInterestSpriteAlpha = PointOfInterestSpriteAlpha };
        pin.EnableInteractability(AnswersTaps);
        Put(pin);
        pin.Attach(this);
        pointOfInterestList.Add(pin);
        return pin;
    }

    /// <summary>Whether the player may hear more of such places. Where he may not, it is told him here.</summary>
    protected virtual bool MayOpen() => true;

    /// <summary>Whoever sees such a place for the first time may hear first what it is.</summary>
    protected virtual void Introduce(Action open) => open();

    protected void RemovePointOfInterest(PointOfInterestController pin)
    {
        pointOfInterestList.Remove(pin);
        pin.Object.Destroy();
    }

    protected bool IsSeen(Coord location) =>
        Definition?.VisibleUnderFog == true || Player.PlayerMapRegion.IsGameCoordUncovered(location);

    static void Put(PointOfInterestController pin)
    {
        if (LOD3Map.Instance is { } map)
            pin.Target = map.GameCoordToWorldPos(pin.Location) with { Y = map.HeightAtGameCoord(pin.Location) + placementHeight };
    }
}

/// <summary>Pins for things that come, go and move while the player looks at them.</summary>
public abstract class ChangingPointsController<TKey>(string tuningKey) : PointOfInterestControllerBase(tuningKey) where TKey : notnull
{
    readonly Dictionary<TKey, PointOfInterestController> points = [];

    public override void Setup()
    {
        Player.PlayerChangedEvent.Subscribe(this, _ => UpdatePoints());
        UpdatePoints();
    }

    public PointOfInterestController? Find(TKey key) => points.GetValueOrDefault(key);

    /// <summary>What there is now, each under a key that it keeps.</summary>
    protected abstract IEnumerable<Thing> FindThings();

    /// <summary>A pin stays with its thing and moves with it.</summary>
    protected void UpdatePoints()
    {
        if (Definition is null)
            return;
        var stale = points.Keys.ToHashSet();
        foreach (var (key, location, tell, icon) in FindThings())
        {
            stale.Remove(key);
            if (!points.TryGetValue(key, out var pin))
                points.Add(key, pin = CreatePointOfInterest(location, tell, icon));
            pin.Location = location;
            pin.Active = IsSeen(location);
        }
        foreach (var gone in stale)
        {
            RemovePointOfInterest(points[gone]);
            points.Remove(gone);
        }
        UpdatePointsPosition();
    }

    protected readonly record struct Thing(TKey Key, Coord Location, Func<PointOfInterestInfo> Tell, string Icon = "");
}

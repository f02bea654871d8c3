namespace Kelvarn.Tutorial;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.AI.Platoons;
using Kelvarn.Base;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>What the arrow of a lesson points at.</summary>
abstract class TutorialTarget
{
    /// <summary>Units of the interface around a point of the world that are lit and can be touched.</summary>
    const float Reach = 75;

    /// <summary>Looks for it; asked again while it isn't there.</summary>
    public abstract bool IsThere();

    /// <summary>Where it is seen, in points of the window from its lower left.</summary>
    public abstract Area Area { get; }

    /// <summary>Does what the player is to do with it.</summary>
    /// <returns>Whether that was it. Otherwise <see cref="IsDone"/> tells.</returns>
    public abstract bool Touch();

    /// <summary>The player has done it, also without the arrow.</summary>
    public virtual bool IsDone => false;

    /// <summary>It went away by itself and won't come again.</summary>
    public virtual bool IsPast => false;

    public virtual void Press(PointerEvent pointer, bool isDown) { }

    public static TutorialTarget? Of(TutorialStepArgs args) => args.TargetType switch
    {
        TutorialTargetType.UI => new PartTarget(args),
        TutorialTargetType.UI3D => new WorkTarget(args.ContentTag ?? ""),
        TutorialTargetType.Building => new PlotTarget(args.PlotId ?? ""),
        TutorialTargetType.Mine => new HarvestTarget(args.PlotId ?? ""),
        TutorialTargetType.Tile => new TileTarget(TutorialSystem.Instance.TutorialTileCoord, args.Offset.Y),
        TutorialTargetType.Fog => new TileTarget(
            PlayerSystem.Instance.PlayerMapRegion.RegionCoordToGameCoord(new Coord(args.XCoord, args.YCoord)), args.Offset.Y),
        TutorialTargetType.CampaignFog => LOD2HudController.Instance?.GetClosestCampaignTargetCoord() is { } place
            && !PlayerSystem.Instance.PlayerMapRegion.IsGameCoordUncovered(place)
            ? new TileTarget(place, args.Offset.Y)
            : null,
        TutorialTargetType.BattleHero => new EnemyTarget(),
        _ => null,
    };

    protected static Area Around(Vector3 place)
    {
        if (Camera.Main?.PointOf(place) is not { Z: > 0 } point)
            return default;
        var half = new Vector2(Reach * Canvas.ScaleIn(Stage.Current.Window.Size));
        return new Area(new Vector2(point.X, point.Y) - half, new Vector2(point.X, point.Y) + half);
    }

    /// <summary>Whether all of it lies between the bars.</summary>
    static bool IsSeen(Area area)
    {
        var window = Stage.Current.Window.Size;
        return !area.IsEmpty && area.Left >= 0 && area.Right <= window.X && area.Bottom >= window.Y * 0.2f && area.Top <= window.Y * 0.9f;
    }

    /// <summary>Parts on the screen have points of the window as their place in the world.</summary>
    static Area AreaOf(Box box)
    {
        return Area.Around(PointOf(box.Area.Min), PointOf(box.Area.Max));

        Vector2 PointOf(Vector2 place)
        {
            var world = Vector3.Transform(new Vector3(place, 0), box.Owner.World);
            if (box.Owner.FindAbove<Canvas>() is not { InWorld: true } || Camera.Main is not { } camera)
                return new(world.X, world.Y);
            var point = camera.PointOf(world);
            return new(point.X, point.Y);
        }
    }

    /// <summary>A part of the interface, mostly a button.</summary>
    sealed class PartTarget(TutorialStepArgs args) : TutorialTarget
    {
        /// <summary>Of a row so many are seen at once.</summary>
        const int SeenInRow = 4;

        SceneObject? part;
        Button? button;
        bool isClicked, hasScrolled;

        public override bool IsDone => isClicked;

        /// <summary>Parts of a screen that still loads are there, but nowhere yet.</summary>
        bool IsShown => button?.Answers != false && part!.FindAbove<Canvas>() is not { Enabled: false };

        public override Area Area => AreaOf(part!.Box!);

        public override bool IsThere()
        {
            if (part is { IsActive: true })
                return IsShown;
            part = args.TargetElements.Select(element => RaisedParts.FindTagged(element.Tag).ElementAtOrDefault(element.Index))
                .FirstOrDefault(found => found is { IsActive: true, Box: not null });
            if (part is null)
                return false;
            button = part.FindBelow<Button>();
            // A part that is shown for some time isn't worked with.
            if (args.AwaitTimeSeconds <= 0)
                button?.WasClicked.Subscribe(this, _ => isClicked = true);
            if (!hasScrolled && args.TargetElements.Any(element => element.Index > SeenInRow))
                ScrollToEnd();
            return IsShown;
        }

        public override bool Touch()
        {
            if (args.AwaitTimeSeconds <= 0)
                button?.Click();
            return false;
        }

        public override void Press(PointerEvent pointer, bool isDown)
        {
            if (isDown)
                button?.PointerPressed(pointer);
            else
                button?.PointerReleased(pointer);
        }

        void ScrollToEnd()
        {
            hasScrolled = true;
            if (RaisedParts.FindTagged("ScrollRect").FirstOrDefault()?.FindBelow<ScrollView>() is not { } view)
                return;
            Tweens.Value(view, view.Share.X, 1, 1, share => view.Share = view.Share with { X = share });
        }
    }

    /// <summary>The bar over work that is nearly done.</summary>
    sealed class WorkTarget(string tag) : TutorialTarget
    {
        BuildingBar? bar;

        public override Area Area => Around(bar!.Room.Middle);

        /// <summary>Whoever took his time finds the work done: there is no bar over it any more.</summary>
        public override bool IsPast => !PlayerSystem.Instance.PlayerHomebase.AreBuildersBusy;

        public override bool IsThere()
        {
            if (bar is not { IsAlive: true })
            {
                bar = RaisedParts.FindTagged(tag)
                    .Select(found => found.FindAbove<BuildingBar>() ?? found.FindBelow<BuildingBar>())
                    .FirstOrDefault(found => found is not null);
            }
            return bar is not null && bar.Object.IsActive;
        }

        public override bool Touch()
        {
            bar!.OnCompleteForFreeClick();
            return true;
        }
    }

    /// <summary>A place in the player's base, with or without a building.</summary>
    sealed class PlotTarget(string plotId) : TutorialTarget
    {
        PlotController? plot;

        /// <summary>A plot has room for the highest building; those of a beginner stand in its lower half.</summary>
        public override Area Area => Around(plot!.Object.Position + plot.TuningPlotType.Height / 4 * Vector3.UnitY);

        public override bool IsThere() => (plot = TutorialSystem.Instance.LOD1ControllerInstance?.GetPlotByPlotId(plotId)) is { IsAlive: true };

        public override bool Touch()
        {
            plot!.OnClick();
            return true;
        }
    }

    /// <summary>What buildings have produced: where one has a sign of its own there, else where all of its kind have theirs.</summary>
    sealed class HarvestTarget(string plotId) : TutorialTarget
    {
        BulkResourceCollectionController? collector;
        ResourceCollectionController? single;

        public override Area Area => single is null ? AreaOf(collector!.Icon.Box) : Around(single.Object.Position);

        public override bool IsThere()
        {
            var home = TutorialSystem.Instance.LOD1ControllerInstance;
            single = home?.GetPlotByPlotId(plotId)?.Object.FindBelow<ResourceCollectionController>();
            if (single is not null)
                return true;
            collector = home?.GetBuildingControllerByPlotId(plotId) is null ? null : home.CollectorOf(plotId.Split('_')[0]);
            return collector is { IsAlive: true, Icon.Active: true };
        }

        public override bool Touch()
        {
            if (single is not null)
                single.OnClick();
            else
                collector!.TryCollectAllResources();
            return true;
        }
    }

    /// <summary>A tile of the map, or the fog over it.</summary>
    sealed class TileTarget(Coord coord, float above) : TutorialTarget
    {
        bool isInView;

        public override Area Area
        {
            get
            {
                var regions = PlayerSystem.Instance.PlayerMapRegion;
                return Around(regions.IsGameCoordUncovered(coord)
                    ? LOD2Map.Instance.PlaceOf(MapSystem.Instance.GetTileAt(coord))
                    : FogManager.GetFogRegionPosition(regions.GameCoordToRegionCoord(coord)) + above * Vector3.UnitY);
            }
        }

        public override bool IsThere()
        {
            if (LOD2Map.Existing is not { } map)
                return false;
            if (!isInView && !IsSeen(Area))
                map.GoToCoord(coord, immediately: true);
            return isInView = true;
        }

        public override bool Touch()
        {
            LOD2Map.Instance.Options?.HideTileSelectionGizmo();
            LOD2Map.Instance.Options?.ShowCurrentTileOptions(coord);
            return true;
        }
    }

    /// <summary>The enemy's hero in a battle.</summary>
    sealed class EnemyTarget : TutorialTarget
    {
        Troop? hero;

        /// <summary>Without a hero there is nothing to do.</summary>
        public override bool IsDone => hero is not { IsAlive: true };

        public override Area Area => Around(hero!.Object.Position);

        public override bool IsThere()
        {
            hero ??= TutorialSystem.Instance.UnitControllerInstance?.TroopLookup.Values.FirstOrDefault(troop =>
                troop.PlatoonMember.Role == BattleRole.Defender && troop.IsHero);
            return true;
        }

        public override bool Touch()
        {
            if (TutorialSystem.Instance.BattleTapInputHandlerInstance is not { } taps)
                return false;
            taps.TutorialBattleTap(hero!);
            return true;
        }
    }
}

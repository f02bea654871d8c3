namespace Kelvarn.Queues;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>
/// Something that is under way or waits: its picture, where it is, how it stands, and the one thing to do about it. A tap anywhere
/// on it does that.
/// </summary>
public abstract class QueueItem : Button
{
    /// <summary>What light on a card is dimmed to where nothing happens, and where something is done.</summary>
    static readonly Colour idleTint = Colour.Hex("4C5054"), readyTint = Colour.Hex("BCE48C");

    /// <summary>A little larger than its frame, so that a face fills it.</summary>
    static readonly Place near = new(new(-0.1f, -0.24f), new(1.1f, 1.14f), new(0.5f));

    /// <summary>Scenes are half as wide again as high. Things that are as wide as high stay as large as they are.</summary>
    static readonly Place wide = new(new(-0.25f, 0), new(1.25f, 1), new(0.5f));

    static readonly Plate idlePlate = new() { Top = Palette.Night, Bottom = Palette.Night, Cut = 12, Edge = Palette.Edge };

    readonly Image ground;
    readonly Holder art;
    readonly Image light;
    readonly Mask thing;
    readonly Image page;
    readonly ReadingLine head;
    readonly Label name;
    readonly Label note;
    readonly VerticalLayout body;
    readonly Label title;
    readonly VerticalLayout facts;
    readonly WaitBar wait;
    readonly ActivityButton haste;
    readonly ActionButton action;
    CategoryQueueManager? category;
    string shown = "";

    protected QueueItem()
    {
        ground = Object.Add(new Image(Plates.Card));
        AddChildren(
            art = new Holder
            {
                Name = "Art",
                Children =
                [
                    light = new Image(Rays.Steel) { Inset = 0, TakesPointer = false },
                    thing = new Mask { Name = "Thing", Inset = 0 },
                    page = new Image { Colour = Palette.Shade(50), Cut = new(0, 9), TakesPointer = false },
                ],
            },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false },
            head = new ReadingLine
            {
                Spacing = 8,
                Children =
                [
                    name = new Label { Grow = new(1, 0), HasEdge = true },
                    note = new Label { Colour = Palette.Amber, HasEdge = true, Align = Anchor.Right },
                ],
            },
            body = new VerticalLayout
            {
                Spacing = 8,
                Children =
                [
                    title = new Label { Grow = new(0, 1), Wraps = true, Align = Anchor.Left },
                    facts = new VerticalLayout { Spacing = 6, Active = false },
                    wait = new WaitBar(),
                    haste = new ActivityButton { IsOneOfMany = true, IconSize = 22 },
                    action = new ActionButton { IconSize = 22, IgnoresRepeats = true },
                ],
            });
        IgnoresRepeats = true;
        Clicked = () => (haste.Active ? haste : action).Click();
        Shape = QueueShape.Wide;
    }

    public QueueShape Shape
    {
        get;
        set
        {
            field = value;
            (name.FontSize, note.FontSize, title.FontSize) = (value.HeadSize, value.HeadSize, value.TextSize);
            foreach (var button in new[] { haste, action })
                (button.Height, button.FontSize) = (value.ButtonHeight, value.ButtonSize);
            // Words beside a thing stand on a darker ground, at which its picture ends.
            (page.Active, page.Inset) = (value.IsBeside, new(value.Art, 0, 0, 0));
            art.Inset = new(3, 3, 3, value.IsBeside ? 3 : value.Words);
            if (value.IsBeside)
            {
                (thing.Place, thing.Size) = (Place.FillLeft, new(value.Art, 0));
                (head.Place, head.Size, head.Position) = (Place.FillTop, new(-value.Art - 32, value.HeadSize + 12), new(value.Art / 2, -12));
                body.Inset = new(value.Art + 16, value.HeadSize + 28, 16, 14);
                light.Cut = new(9);
            }
            else
            {
                var margins = value.HeadSize + 5;
                thing.Inset = 0;
                (head.Place, head.Size, head.Position) = (Place.FillTop, new(-margins, value.HeadSize + 9), new(0, -7));
                (body.Place, body.Size, body.Position) = (Place.FillBottom, new(-margins, value.Words - 8 - margins / 2), new(0, margins / 2));
                light.Cut = new(9, 0);
            }
        }
    }

    /// <summary>Closes the screen around it.</summary>
    public Action? Close { get; set; }

    /// <summary>Tells how an entry stands now.</summary>
    /// <param name="words">What the tables say about things of its kind.</param>
    public void Load(CategoryQueueManager? words, QueueData entry)
    {
        category = words;
        Show(entry);
    }

    protected abstract void Show(QueueData entry);

    protected static PlayerSystem Player => PlayerSystem.Instance;

    protected static PlayerLod1 Home => Player.PlayerHomebase;

    protected static DefinitionSystem Definitions => DefinitionSystem.Instance;

    /// <summary>Stand between what happens and how long that takes.</summary>
    protected IReadOnlyList<Element> Facts
    {
        init
        {
            facts.AddChildren(value);
            facts.Active = true;
        }
    }

    /// <summary>What or whom it is about.</summary>
    protected void Introduce(Phrase about, Phrase remark = default) => (name.Phrase, note.Phrase) = (about, remark);

    /// <summary>It goes on in a building.</summary>
    /// <returns>The name of that.</returns>
    protected Phrase Introduce(PlayerBuilding building)
    {
        var title = Phrase.Key(building.TuningBuilding?.LocalizationKey ?? "");
        Introduce(title, Phrase.Key("TROOPTRAINING_TROOP_LVL_NUM_LABEL", building.Level));
        return title;
    }

    /// <summary>Shows a thing before its light. It is made anew only when it is another.</summary>
    /// <param name="key">By what it is known again.</param>
    protected void ShowPicture(string key, Sprite behind, Func<Element> make)
    {
        // It shines from behind the thing.
        light.Sprite = Shape.IsBeside && behind is Rays rays ? rays.At(0.25f, 0.5f) : behind;
        if (key == shown)
            return;
        shown = key;
        foreach (var old in thing.Object.Children.ToArray())
            old.Destroy();
        var made = make();
        made.Inset = 0;
        thing.AddChildren(made);
    }

    protected void ShowPicture(string key, Sprite behind, Func<int, Action<Sprite?>, AssetId> ask) =>
        ShowPhoto(key, behind, Place.Fill, ask);

    /// <summary>A picture that may have a land of its own: then it fills all that there is for it.</summary>
    protected void ShowScene(string key, Sprite behind, Func<int, Action<Sprite?>, AssetId> ask) =>
        ShowPhoto(key, behind, wide, ask);

    protected void ShowFace(HeroDefinition hero, Sprite behind) =>
        ShowPhoto(hero.Key, behind, near, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));

    /// <summary>A building in which nothing goes on.</summary>
    protected void ShowPicture(PlayerBuilding building) => ShowPicture(building.TuningKey, Rays.Steel, (id, show) =>
        BuildingAsset.GetBuildingSprite(building.TuningBuildingLevel.AssetNameThumbnail, id, show));

    protected void ShowPicture(WarDepotDefinition depot) => ShowPicture(depot.ThumbnailAsset, Rays.Sand, () =>
        new ModelWindow($"Models/{depot.ThumbnailAsset}") { Distance = 0.8f, Turned = 200, Background = Colour.Clear });

    /// <summary>How it stands, in the words that the tables have for that.</summary>
    protected void SetDialog(string state, params object?[] values)
    {
        if (category?.QueueStates.TryGetValue(state, out var found) == true)
            Say(Phrase.Key(found.TitleLocalizationKey, values));
    }

    protected void Say(Phrase text) => title.Phrase = text;

    /// <summary>It takes time besides.</summary>
    protected void ShowTime(ITimer? timer) => (wait.Timer, wait.Active) = (timer, timer is not null);

    /// <summary>It takes time, and something can be done about that.</summary>
    protected void Follow(Activity activity)
    {
        var isOver = activity.Timer.IsExpired();
        Paint(isOver ? Plates.Ready : Plates.Card);
        wait.Timer = activity.Timer;
        haste.Load(activity);
        (wait.Active, haste.Active, action.Active) = (!isOver, true, false);
    }

    /// <summary>Nothing is under way, and this could be.</summary>
    protected void Offer(string icon, Phrase label, Action act, bool isPossible = true)
    {
        Show(icon, label, Tone.Grey, act);
        action.IsInteractable = isPossible;
        Paint(idlePlate);
    }

    /// <summary>Something waits to be taken.</summary>
    protected void OfferReward(string icon, Phrase label, Action act, bool isPossible = true)
    {
        Show(icon, label, Tone.Green, act);
        action.IsInteractable = isPossible;
        Paint(Plates.Ready);
    }

    /// <summary>It is over, and there is nothing left to do about it.</summary>
    protected void ShowDone(Phrase label) => OfferWay("check", label, static () => { }, isPossible: false);

    /// <summary>A building that is being raised does nothing else.</summary>
    protected void WaitForBuilders(PlayerBuilding building)
    {
        if (Player.FindActivity(ActivityKind.Construction, building.InstanceId) is { } work)
            WaitFor(
                work,
                Phrase.Key("TRAINING_WAITS_FOR_UPGRADE"),
                Phrase.Key("QUEUE_BUILDING_RAISED", Phrase.Key(building.TuningBuilding?.LocalizationKey ?? "")));
    }

    /// <summary>What was offered has to wait until something else in the building is over; that can then be taken here.</summary>
    protected void WaitFor(Activity other, Phrase running, Phrase over)
    {
        var isOver = other.Timer.IsExpired();
        Say(isOver ? over : running);
        if (isOver)
            Follow(other);
        else
            ShowTime(other.Timer);
    }

    /// <summary>This leads on.</summary>
    /// <param name="isNextStep">It is what the player should do, as long as nothing waits before it.</param>
    protected void OfferWay(string icon, Phrase label, Action act, bool isNextStep = false, bool isPossible = true)
    {
        Show(icon, label, isNextStep && Shape == QueueShape.First ? Tone.Amber : Tone.Grey, act);
        action.IsInteractable = isPossible;
        Paint(Plates.Card);
    }

    /// <summary>What is done is lit in green, what idles is dark.</summary>
    void Paint(Plate plate) =>
        (ground.Sprite, light.Colour) = (plate, plate == Plates.Ready ? readyTint : plate == idlePlate ? idleTint : Colour.White);

    void ShowPhoto(string key, Sprite behind, Place place, Func<int, Action<Sprite?>, AssetId> ask)
    {
        Photo? made = null;
        ShowPicture(key, behind, () => new Holder { Children = [made = new Photo { Place = place }] });
        made?.Load(AssetLoadMethod.AsyncLoad, ask);
    }

    void Show(string icon, Phrase label, Tone tone, Action act)
    {
        (action.Icon, action.Label, action.Tone, action.Clicked, action.IsInteractable) = (icon, label.InCapitals, tone, act, true);
        (wait.Active, haste.Active, action.Active) = (false, false, true);
    }
}

/// <summary>A card for entries of one kind.</summary>
public abstract class QueueItem<TEntry> : QueueItem where TEntry : QueueData
{
    protected sealed override void Show(QueueData entry) => Show((TEntry)entry);

    protected abstract void Show(TEntry entry);
}

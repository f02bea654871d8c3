namespace Kelvarn.Missions;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

enum TaskStage
{
    Open,

    /// <summary>Done, and not yet paid.</summary>
    Ready,

    Claimed,

    /// <summary>Its time is up.</summary>
    Over,
}

/// <summary>One of a set of tasks: what is to be done, how far it is, and the way there or its reward.</summary>
sealed class TaskRow : Button
{
    readonly Image ground;
    readonly Photo picture;
    readonly Label title;
    readonly Label multiplier;
    readonly ProgressLine progress;
    readonly ActionButton go;
    readonly ActionButton claim;
    readonly Image dimmer;
    readonly Sign mark;

    public TaskRow()
    {
        Height = 118;
        ground = Object.Add(new Image());
        Object.Add(new ButtonSFXController());
        AddChildren(
            new ReadingLine
            {
                Inset = 0,
                Padding = new Edges(3, 3, 12, 3),
                Spacing = 14,
                Children =
                [
                    new Holder
                    {
                        Size = new(140, 112),
                        Children =
                        [
                            new Image(Rays.Steel) { Inset = 0, TakesPointer = false },
                            picture = new Photo { Inset = 0, Covers = new(0.5f) },
                            multiplier = new Label("", TextKind.Button)
                            {
                                Place = Place.TopRight, Position = new(-8, -2), Height = 32, Colour = Palette.Amber, HasEdge = true,
                            },
                        ],
                    },
                    new VerticalLayout
                    {
                        Grow = new(1, 0),
                        Align = Anchor.Left,
                        Spacing = 8,
                        Children = [title = new Label { Height = 30 }, progress = new ProgressLine { Height = 32 }],
                    },
                    go = new ActionButton(Tone.Grey) { Name = "Go", Size = new(116, 60), Label = Phrase.Key("OBJECTIVE_GO"), Clicked = () => Go!() },
                    claim = new ActionButton { Name = "Claim", Size = new(146, 68), Label = Phrase.Key("OBJECTIVE_CLAIM"), Clicked = () => Claim!() },
                ],
            },
            dimmer = new Image { Inset = 0, Cut = new(12), Colour = Palette.Shade(55), TakesPointer = false },
            mark = new Sign("check", 56) { Place = Place.Right, Position = new(-44, 0), Colour = Palette.Green });
        // It gives way under the finger.
        WasClicked.Subscribe(this, _ => Tweens.Value(this, 0.96f, 1, 0.2f, scale => Scale = new(scale)));
    }

    /// <summary>Leads to where it can be done.</summary>
    public required Action Go { get; init; }

    public required Action Claim { get; init; }

    /// <param name="asset">The key of its picture, one of those that objectives have.</param>
    /// <param name="times">By how much what it brings is multiplied.</param>
    public void Load(Phrase text, string asset, int times)
    {
        title.Phrase = text;
        multiplier.Value = times > 1 ? $"x{times}" : "";
        picture.Load(AssetLoadMethod.AsyncLoad, (id, show) => ObjectiveAsset.GetObjectiveSprite(asset, id, show));
    }

    public void Show(TaskStage stage, int done, int required)
    {
        ground.Sprite = stage == TaskStage.Ready ? Plates.Ready : Plates.Card;
        progress.Show(stage == TaskStage.Claimed ? required : done, required);
        progress.Active = stage != TaskStage.Ready;
        go.Active = stage is TaskStage.Open or TaskStage.Over;
        claim.Active = stage == TaskStage.Ready;
        go.IsInteractable = stage != TaskStage.Over;
        dimmer.Active = stage is TaskStage.Claimed or TaskStage.Over;
        mark.Active = stage == TaskStage.Claimed;
        IsInteractable = !dimmer.Active;
        Clicked = stage == TaskStage.Ready ? Claim : Go;
    }
}

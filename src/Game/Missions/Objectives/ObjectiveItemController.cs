/*
 * Draws an objective that is not done yet, as a low row or as a large card, and leads the player
 * to it. The constructor chooses sizes and layout once by isLarge; RecommendedObjectiveController
 * is the large form and adds nothing else. Load fills either form from the definition behind a key
 * and keeps that definition for OnGoClicked, which passes its action and target on together with
 * the way to close the screen.
 */
namespace Kelvarn.Missions;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>An objective that is still to be done: its picture, how far it is, what it brings, and the way there.</summary>
public class ObjectiveItemController : Element
{
    readonly Photo objectiveImage;
    readonly Label objectiveName;
    readonly ProgressLine progress;
    readonly RewardLine rewards;
    /// <summary>
    /// Kept after construction because Load still needs it to choose the kind of picture.
    /// </summary>
    readonly bool isLarge;
    ObjectiveDefinition? objectiveDefinition;
    Action? closeAction;

    public ObjectiveItemController() : this(isLarge: false)
    {
    }

    /// <summary>
    /// Both forms share the same parts and differ in measures and arrangement, so Load can fill
    /// them without knowing the layout.
    /// </summary>
    protected ObjectiveItemController(bool isLarge)
    {
        this.isLarge = isLarge;
        Height = isLarge ? 420 : 148;
        Object.Add(new Image(Plates.Card));
        objectiveImage = new Photo { Name = "Picture", Inset = 0, Cut = new(10, 0), Covers = new(0.5f) };
        objectiveName = new Label("", isLarge ? TextKind.Title : TextKind.Row) { Height = isLarge ? 40 : 28, HasEdge = isLarge };
        progress = new ProgressLine();
        rewards = new RewardLine { TileSize = isLarge ? 88 : 54, Grow = new(1, 0) };
        var go = new ActionButton(isLarge ? Tone.Amber : Tone.Grey)
        {
            Name = "Go", Size = isLarge ? new(200, 76) : new(122, 54), Icon = isLarge ? "forward" : "",
            Label = Phrase.Key("OBJECTIVE_GO"), Clicked = OnGoClicked,
        };
        var foot = new ReadingLine { Height = isLarge ? 88 : 54, Spacing = 10, Children = [rewards, go] };
        if (isLarge)
        {
            // The picture ends 160 above the bottom and the gloom begins there, so these two
            // numbers have to change together. The texts are stacked from below: padding 14, foot
            // 88, two gaps of 10 and a name of 40 make 162 before the progress line is counted, so
            // the name reaches up into the gloom and stays readable over the picture.
            AddChildren(
                new Holder { Inset = new(2, 2, 2, 160), Children = [objectiveImage] },
                new Image(Plates.Gloom) { Place = Place.FillBottom, Position = new(0, 160), Size = new(-4, 90), TakesPointer = false },
                new Image(Plates.Chosen) { Inset = 0, TakesPointer = false },
                new VerticalLayout
                {
                    Place = Place.FillBottom, Padding = new Edges(16, 0, 16, 14), Spacing = 10, Children = [objectiveName, progress, foot],
                });
        }
        else
        {
            // The padding of 3 above and below leaves 142 of the row's 148, which is the height of
            // the picture's holder.
            Object.Add(new ReadingLine { Padding = new Edges(3, 3, 12, 3), Spacing = 14 });
            AddChildren(
                new Holder
                {
                    Size = new(170, 142),
                    Children = [new Image(Rays.Steel) { Inset = 0, Cut = new(10, 0), TakesPointer = false }, objectiveImage],
                },
                new VerticalLayout { Grow = new(1, 0), Align = Anchor.Left, Spacing = 6, Children = [objectiveName, progress, foot] });
        }
    }

    /// <param name="close">Closes the screen when the way leads out of it.</param>
    public void Load(string objectiveKey, Action? close)
    {
        closeAction = close;
        // An unknown key ends here with only closeAction changed. On an element that was not
        // filled before, objectiveDefinition is still null and the button does nothing.
        if (DefinitionSystem.Instance.GetObjectiveDefinition(objectiveKey) is not { } objective)
            return;
        objectiveDefinition = objective;
        objectiveName.Phrase = objective.GetTitle();
        progress.Show(objective.GetProgress(), objective.RequiredQuantity);
        // The reward in the definition is for a scale of one; the tiles are told the factor that
        // holds for this objective.
        rewards.Load(objective.Reward, times: objective.GetRewardScaling());
        // The large form asks for the scene, the row for the plain picture. The function holds the
        // local objective, not the field, so a later Load does not change what this one asks for.
        objectiveImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => isLarge
            ? ObjectiveAsset.GetObjectiveSceneSprite(objective.AssetName, id, show)
            : ObjectiveAsset.GetObjectiveSprite(objective.AssetName, id, show));
    }

    public void OnGoClicked()
    {
        if (objectiveDefinition is { } objective)
            ActionsSystem.Instance?.Action(objective.Action, objective.Target, closeAction);
    }
}

/// <summary>The objective that the player does best next, large.</summary>
public sealed class RecommendedObjectiveController() : ObjectiveItemController(isLarge: true);

/*
 * Shows a chat line with map coordinates and takes the player there when it is tapped. Load puts
 * the message into the text, which reports a tapped coordinate to GoToTargetClicked. That switches
 * to the map scene if needed, and GoToCoord then moves the map and closes the chat.
 */
namespace Kelvarn.Alliance;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.UI;

/// <summary>A line that names a place of the map, to which a tap on it leads.</summary>
public sealed class ChatLinkMessageController : SpokenLine
{
    readonly TextWithEvents messageText;
    readonly ChatFullscreenController screen;

    public ChatLinkMessageController(ChatFullscreenController screen, CommanderFaces? faces = null)
        : this(screen, faces, new TextWithEvents()) { }

    /// <summary>
    /// The text is made before the base call because the base layout and the field must share it.
    /// Without faces the picture of the map is left out too.
    /// </summary>
    ChatLinkMessageController(ChatFullscreenController screen, CommanderFaces? faces, TextWithEvents text)
        : base(faces, new VerticalLayout { Children = [text] }, faces is null ? null : new MapPiece())
    {
        (this.screen, messageText) = (screen, text);
        messageText.AddChildren(new TextButton(messageText));
        messageText.Load(GoToTargetClicked, () => { });
    }

    public override void Load(ChatMessage message)
    {
        base.Load(message);
        messageText.SetMessage(message.PlainMessage);
    }

    /// <summary>From the base, the map has to come first.</summary>
    public void GoToTargetClicked(Vector2 coordinate)
    {
        // The casts cut off fractions, so 12.9 becomes 12. The callback below holds these locals
        // and not the row.
        var (target, from) = (new Coord((int)coordinate.X, (int)coordinate.Y), screen);
        if (StateSystem.Instance.CurrentSceneState == SceneState.LOD2)
            GoToCoord(target, from);
        else
            StateSystem.Instance.LoadScene(SceneState.LOD2, () => GoToCoord(target, from));
    }

    static void GoToCoord(Coord target, ChatFullscreenController screen)
    {
        LOD2Map.Existing?.GoToCoord(target, immediately: true);
        // Loading the scene takes time, in which the chat may already have gone.
        if (screen.IsAlive)
            screen.Close();
    }

    /// <summary>Shows from afar that a line leads somewhere.</summary>
    sealed class MapPiece : Holder
    {
        public MapPiece()
        {
            Size = new(104, 62);
            var picture = new Photo { Place = Place.Center, Size = new(118, 96), Position = new(4, 8) };
            AddChildren(picture);
            Assets.Current.Load<Sprite>("Pictures/map_piece", sprite => picture.Sprite = sprite);
        }
    }
}

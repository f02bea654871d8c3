namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Engine;
using Lingrel;

/// <summary>The picture of an emoji in a text.</summary>
public sealed class Emoji : Image
{
    public Emoji() => (TakesPointer, IsFree) = (false, true);

    public void SetSprite(Sprite? sprite) => Sprite = sprite;
}

/// <summary>
/// Keeps the emoji of a label over their gaps, wherever its lines break, and uses the pictures again for its next text.
/// </summary>
sealed class EmojiPlaces(Text label) : Component
{
    readonly List<Emoji> pictures = [];
    int count;

    public void Show(IReadOnlyList<EmojiSystem.EmojiPositionData> emoji, EmojiData data)
    {
        count = emoji.Count;
        while (pictures.Count < count)
        {
            pictures.Add(new Emoji());
            pictures[^1].Object.SetParent(Object);
        }
        for (var i = 0; i < pictures.Count; i++)
        {
            pictures[i].Active = i < count;
            if (i < count)
                pictures[i].SetSprite(data.GetSpriteFromUTF16(emoji[i].strEmoji));
        }
        Arrange();
    }

    protected override void SizeChanged() => Arrange();

    void Arrange()
    {
        if (count == 0 || label.Box.ActualSize.X <= 0)
            return;
        var drawn = (label as LocalizedText)?.Drawn ?? label.Value;
        var gap = -1;
        for (var i = 0; i < count; i++)
        {
            gap = drawn.IndexOf(EmojiSystem.emQuad, gap + 1);
            var place = gap < 0 ? default : label.PlaceOf(gap);
            // One whose gap was cut off with the end of the text is cut off too.
            pictures[i].Active = place.Width > 0;
            pictures[i].Size = new(label.FontSize);
            pictures[i].Position = place.Center - label.Box.Area.Center;
        }
        if (Localization.ReadsFromTheRight)
            TurnLines();
    }

    /// <summary>In a line that is read from the right, the first emoji stands over the last gap.</summary>
    void TurnLines()
    {
        for (int first = 0, next; first < count; first = next)
        {
            for (next = first + 1; next < count && pictures[next].Position.Y == pictures[first].Position.Y; next++) { }
            for (int left = first, right = next - 1; left < right; left++, right--)
                (pictures[left].Position, pictures[right].Position) = (pictures[right].Position, pictures[left].Position);
        }
    }
}

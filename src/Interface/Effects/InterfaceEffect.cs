namespace Kelvarn.UI;

using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>Plays an effect of the interface by its name, over the part on which it stands.</summary>
public sealed class InterfaceEffect(string key) : LoadedEffect
{
    /// <summary>What flies, lands or glows in it, where it shows the player's own things: one for each of its parts.</summary>
    public IReadOnlyList<Sprite?> Pictures { get; init; } = [];

    /// <summary>Plays it once on a part of a screen.</summary>
    public static void Play(Element on, string key, params IReadOnlyList<Sprite?> pictures) =>
        on.Object.Add(new InterfaceEffect(key) { Pictures = pictures });

    protected override void Load(Action<bool, Template?> completed) => UIFXAsset.GetUIFXObjectDefault(key, completed);

    protected override void Made(Component effect)
    {
        for (var i = 0; i < Pictures.Count; i++)
            (effect as IShowsParts)?.SetPicture(i, Pictures[i]);
    }
}

/// <summary>An effect in which things are seen that only the player knows.</summary>
public interface IShowsParts
{
    void SetPicture(int part, Sprite? picture);
}

namespace Kelvarn.Alliance;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>
/// The faces of those who speak in a room. Each hero's is loaded once, so that lines that come into sight have theirs at once.
/// </summary>
public sealed class CommanderFaces : Holder
{
    readonly Dictionary<string, Image> faces = [];

    /// <summary>A face has come that lines were shown without.</summary>
    public Action? Arrived { get; init; }

    /// <summary>The speaker's own face, unless he wears that of a hero.</summary>
    public Sprite? Find(ChatMessage message) => DefinitionSystem.Instance.Tables.Heroes.Find(message.CommanderKey) is { } hero
        ? (faces.TryGetValue(hero.Key, out var known) ? known : faces[hero.Key] = Load(hero)).Sprite
        : new Portrait(message.UserText);

    Image Load(HeroDefinition hero)
    {
        var face = new Image { Active = false };
        AddChildren(face);
        face.Load(AssetLoadMethod.Default, (id, show) => HeroAsset.GetCommanderHeroAvatarSprite(hero.Thumbnail, id, sprite =>
        {
            show(sprite);
            Arrived?.Invoke();
        }));
        return face;
    }
}

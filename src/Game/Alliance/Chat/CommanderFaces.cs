namespace Kelvarn.Alliance;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Utility;

/// <summary>
/// The faces of the commanders who speak in a room. Each is loaded once, so that lines that come into sight have theirs at once.
/// </summary>
public sealed class CommanderFaces : Holder
{
    readonly Dictionary<string, Image> faces = [];

    /// <summary>A face has come that lines were shown without.</summary>
    public Action? Arrived { get; init; }

    /// <param name="commander">The key of a hero; for one that nobody knows, whoever stands for new players.</param>
    public Sprite? Find(string commander) =>
        (faces.TryGetValue(commander, out var known) ? known : faces[commander] = Load(commander)).Sprite;

    Image Load(string commander)
    {
        var face = new Image { Active = false };
        AddChildren(face);
        var heroes = DefinitionSystem.Instance.Tables.Heroes;
        var hero = heroes.Find(commander) ?? heroes.Find(PlayerSystem.Instance.PlayerHeroes.DefaultCommanderHero);
        if (hero is not null)
        {
            face.Load(AssetLoadMethod.Default, (id, show) => HeroAsset.GetCommanderHeroAvatarSprite(hero.Thumbnail, id, sprite =>
            {
                show(sprite);
                Arrived?.Invoke();
            }));
        }
        return face;
    }
}

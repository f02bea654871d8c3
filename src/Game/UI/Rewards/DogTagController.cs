namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Utility;

/// <summary>A hero's face on a metal tag. The metal tells how good the set of parts is that he wears, or begins with.</summary>
public sealed class DogTagController : Element
{
    public const string Bronze = "Bronze", Silver = "Silver", Gold = "Gold";

    const string UIFXKeyDogTag = "DogTag";

    /// <summary>Width to height of the picture of a tag.</summary>
    const float Shape = 320 / 360f;

    /// <summary>Where the face is on it, in shares from the lower left, and how much its corners are cut.</summary>
    static readonly (Vector2 Low, Vector2 High, float Cut) field = (new(0.22f, 0.105f), new(0.78f, 0.66f), 0.1f);

    /// <summary>As it hangs on its chain.</summary>
    static readonly MotionClip shake = new("Shake", 0.6f)
    {
        Tracks =
        [
            new("", TrackValue.Rotation, [0, 0.08f, 0.2f, 0.32f, 0.44f, 0.6f], [.. new[] { 0, 11, -9, 6, -3, 0 }.Select(static degrees =>
                Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(degrees)).AsVector4())]),
        ],
    };

    readonly Photo frontFrameImage = new() { Inset = 0 };
    readonly Photo frontHeroImage = new() { Covers = new(0.5f, 0.7f) };
    readonly UIGlint glint = new() { RepeatCount = 1, DelayBetweenLoops = 1 };

    readonly Holder card;
    readonly TagSparks sparks = new() { Active = false };

    public DogTagController()
    {
        AddChildren(card = new Holder { Inset = 0, Children = [frontFrameImage, frontHeroImage, glint] }, sparks);
        Object.Add(new CardAmbient());
    }

    /// <param name="grade">Its metal; none for that of the player's hero.</param>
    public void Load(InventoryItemDefinition item, string? grade = null)
    {
        Name = item.ItemKey;
        frontHeroImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => InventoryAsset.GetInventoryItemSprite(item.IconId, id, show));
        frontFrameImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroDogTagSprite(grade ?? GradeOf(item), id, show));
    }

    /// <summary>Lets it shine once.</summary>
    public void LoadUIFX()
    {
        InterfaceEffect.Play(this, UIFXKeyDogTag);
        glint.StartGlint();
    }

    /// <summary>What it stands on takes the taps for it.</summary>
    protected override void Started() =>
        Object.FindAbove<Button>()?.Object.Add(new CardShake { CardAnimator = card.Object.Add(new Animator([shake]) { First = null }), ParticleNode = sparks });

    /// <summary>As large as fits into its place.</summary>
    protected override void SizeChanged()
    {
        var size = Box.ActualSize;
        var width = MathF.Min(size.X, size.Y * Shape);
        var edge = new Vector2(size.X - width, size.Y - width / Shape) / 2;
        var tag = new Vector2(width, width / Shape);
        var (low, high) = (edge + tag * field.Low, edge + tag * field.High);
        (frontHeroImage.Place, frontHeroImage.Position, frontHeroImage.Size) = (Place.BottomLeft, low, high - low);
        frontHeroImage.Cut = new(width * field.Cut);
    }

    static string GradeOf(InventoryItemDefinition item)
    {
        var tables = DefinitionSystem.Instance.Tables;
        if (!tables.Heroes.ByBlueprint.All.TryGetValue(item.ItemKey, out var hero))
            return Bronze;
        var level = PlayerSystem.Instance.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(hero.Key)?.Collection.Level ?? 1;
        return tables.HeroCollections.Find($"{hero.CollectionType}_{level}")?.CollectionRarity switch
        {
            HeroCollectionsDefinition.Rarity.Gold => Gold,
            HeroCollectionsDefinition.Rarity.Silver => Silver,
            _ => Bronze,
        };
    }
}

/// <summary>A few sparks, each time it is switched on.</summary>
sealed class TagSparks : Holder
{
    const float BurnTime = 0.9f;

    Flakes? flying;

    public TagSparks() => Place = Place.Center;

    protected override void Activated()
    {
        flying?.Object.Destroy();
        AddChildren(flying = new Flakes
        {
            Size = new(40), Burst = 12, Speed = (120, 320), Pieces = (6, 13), Life = (0.4f, BurnTime), Drag = 2.5f, Pull = new(0, -300),
            Colours = [Palette.Gleam, Palette.Amber, Palette.Text],
        });
        Tweens.After(this, BurnTime, () => Active = false);
    }
}

/// <summary>What a reward looks like: heroes' blueprints are dog tags, all else has a picture.</summary>
public sealed class InventoryItemImageController : Element
{
    readonly Photo genericImageItem = new() { Inset = 0 };
    DogTagController? dogTag;

    public InventoryItemImageController() => AddChildren(genericImageItem);

    public void Load(string id, string type)
    {
        var tag = type == RecipeComponent.Key_type_item && DefinitionSystem.Instance.Tables.InventoryItems.Find(id) is { } item
            && item.IsBlueprint() ? item : null;
        genericImageItem.Active = tag is null;
        if (tag is null)
        {
            genericImageItem.ShowReward(id, type);
        }
        else
        {
            if (dogTag is null)
                AddChildren(dogTag = new DogTagController { Inset = 0 });
            dogTag.Load(tag);
        }
        dogTag?.Active = tag is not null;
    }

    public void ShowDogtagFX()
    {
        if (dogTag is { Active: true } shown)
            shown.LoadUIFX();
    }
}

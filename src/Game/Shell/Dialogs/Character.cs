namespace Kelvarn.Shell;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>One who speaks in a dialogue. Whoever listens steps back into the shade.</summary>
public sealed class Character : Element
{
    const float ChangeTime = 0.2f;

    /// <summary>Of the size in which one speaks.</summary>
    const float ListenerScale = 0.67f;

    static readonly Colour highlightColor = Colour.White;
    static readonly Colour inactiveColor = Colour.Hex("6E7479");

    readonly AssetIdUtility loadedAssets = new();
    readonly Image characterImage;
    string currentHero = "";

    public Character()
    {
        Size = new(760, 712);
        AddChildren(characterImage = new Image { Place = Place.Fill, TakesPointer = false });
        Hide();
    }

    /// <summary>Whether somebody stands here.</summary>
    public bool LoadedHero { get; private set; }

    public void Show(string characterKey)
    {
        if (currentHero == characterKey)
        {
            Appear();
            return;
        }
        if (DefinitionSystem.Instance.GetHeroDefinition(characterKey) is not { } hero)
            return;
        loadedAssets.Add(HeroAsset.GetHeroProfileSprite(hero.Thumbnail, characterImage.Object.Id, picture =>
        {
            if (!IsAlive)
                return;
            characterImage.Colour = inactiveColor.Fade(0);
            characterImage.Sprite = picture ?? new Portrait(characterKey);
            currentHero = characterKey;
            Appear();
        }));
    }

    public void HighLight(bool highlight)
    {
        if (!LoadedHero)
            return;
        characterImage.Active = true;
        var (from, to) = (characterImage.Colour, highlight ? highlightColor : inactiveColor);
        Tweens.Cancel(this);
        Tweens.Run(this, ChangeTime, share => characterImage.Colour = Colour.Mix(from, to, share));
        Tweens.Cancel(Object);
        Tweens.Scale(Object, new Vector3(highlight ? 1 : ListenerScale), ChangeTime);
        Object.SiblingIndex = highlight ? 2 : 0;
    }

    /// <summary>Whoever stood here is remembered, and comes back at once.</summary>
    public void Hide()
    {
        Tweens.Cancel(this);
        characterImage.Colour = inactiveColor.Fade(0);
        characterImage.Active = LoadedHero = false;
    }

    protected override void Destroyed()
    {
        loadedAssets.UnLoadAssets();
        base.Destroyed();
    }

    void Appear()
    {
        LoadedHero = true;
        HighLight(true);
    }
}

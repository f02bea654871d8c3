namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>An icon over a building in which something is done and waits for the player.</summary>
public abstract class ReadyIcon : WorldMarker
{
    readonly Sign picture;
    Action? action;

    protected ReadyIcon(string icon)
    {
        Size = new(64);
        var button = new Button { Name = GetType().Name, Place = Place.Fill, Clicked = OnClick };
        button.Object.Add(new Image(Plates.Button(Tone.Green)));
        button.AddChildren(picture = new Sign(icon, 48) { Colour = Tone.Green.Ink() });
        AddChildren(button);
    }

    protected AssetIdUtility LoadedAssets { get; } = new();

    protected int PictureId => picture.Object.Id;

    public void OnClick() => action?.Invoke();

    protected void Load(Vector3 worldPosition, Action onClick) => (Target, action) = (worldPosition, onClick);

    protected void ShowPicture(Sprite? sprite)
    {
        if (sprite is not null && picture.IsAlive)
            (picture.Sprite, picture.Colour) = (sprite, Colour.White);
    }

    protected override void Destroyed() => LoadedAssets.UnLoadAssets();
}

/// <summary>A research that has ended.</summary>
public sealed class ResearchReadyToCompleteController() : ReadyIcon("research")
{
    public void Load(string researchAssetKey, Vector3 worldPosition, Action onClick)
    {
        Load(worldPosition, onClick);
        LoadedAssets.Add(ResearchAsset.GetResearchSprite(researchAssetKey, PictureId, ShowPicture));
    }
}

/// <summary>A hero whose repair has ended.</summary>
public sealed class HeroReadyToCompleteController() : ReadyIcon("hero")
{
    public void Load(string heroKey, Vector3 worldPosition, Action onClick)
    {
        Load(worldPosition, onClick);
        if (DefinitionSystem.Instance.GetHeroDefinition(heroKey) is { } hero)
            LoadedAssets.Add(HeroAsset.GetCommanderHeroAvatarSprite(hero.Thumbnail, PictureId, ShowPicture));
    }
}

namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>An icon over a building in which something is done and waits for the player. A tap takes it.</summary>
public abstract class ReadyIcon : WorldMarker, IReadyMark
{
    readonly AssetIdUtility loadedAssets = new();
    readonly Sign picture;
    Activity? activity;

    protected ReadyIcon(string icon)
    {
        Size = new(64);
        var button = new Button { Name = GetType().Name, Place = Place.Fill, Clicked = OnClick };
        button.Object.Add(new Image(Plates.Button(Tone.Green)));
        button.AddChildren(picture = new Sign(icon, 48) { Colour = Tone.Green.Ink() });
        AddChildren(button);
    }

    public void Load(Activity done, BuildingController building)
    {
        (activity, Target) = (done, building.Object.Position);
        if (done.Picture is { } load)
            loadedAssets.Add(load(picture.Object.Id, ShowPicture));
        Attach(building);
        building.Object.FindAbove<SignRoom>()?.Add(this);
    }

    public void OnClick() => activity?.Complete?.Invoke();

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void ShowPicture(Sprite? sprite)
    {
        if (sprite is not null && picture.IsAlive)
            (picture.Sprite, picture.Colour) = (sprite, Colour.White);
    }
}

/// <summary>A research that has ended.</summary>
public sealed class ResearchReadyToCompleteController() : ReadyIcon("research");

/// <summary>A hero whose repair has ended.</summary>
public sealed class HeroReadyToCompleteController() : ReadyIcon("hero");

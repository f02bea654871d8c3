namespace Kelvarn.UI;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Utility;

/// <summary>An effect that is loaded when the part that it stands on first shows.</summary>
public abstract class LoadedEffect : Component
{
    /// <summary>Where it goes; here, without one.</summary>
    public SceneObject? Holder { get; init; }

    protected override void Started() => Load((_, effect) =>
    {
        if (!IsAlive || (effect ?? AssetSystem.Instance.LoadFallbackAsset())?.Make() is not { } made)
            return;
        Made(made);
        made.Object.SetParent(Holder ?? Object);
    });

    /// <summary>It is there, and nobody has seen it yet.</summary>
    protected virtual void Made(Component effect) { }

    protected abstract void Load(Action<bool, Template?> completed);
}

/// <summary>An arrow over something that can be raised.</summary>
public sealed class UpgradeIndicator : LoadedEffect
{
    protected override void Load(Action<bool, Template?> completed) =>
        UIFXAsset.GetUIFXObjectDefault("UpgradeIndicator", completed);
}

/// <summary>People who go about their work in the background of a screen.</summary>
public sealed class AmbientCharactersController : LoadedEffect
{
    protected override void Load(Action<bool, Template?> completed) =>
        AmbientAnimationsLOD1.GetActorObjectDefault("Actors", completed);
}

namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>Celebrates a purchase over the whole window until the player taps or it has come to its end.</summary>
public sealed class FXPurchasingFullscreen : LoadedEffect
{
    const string sfxPurchasing = "UI_Purchasing";

    readonly Button button;
    readonly AnimationController animationController;
    Action? animationComplete;

    public FXPurchasingFullscreen()
    {
        Object.Add(new Group());
        animationController = Object.Add(new AnimationController
        {
            AnimateOutType = AnimationController.AnimationType.fade,
            DefaultFadeOutDuration = 0.3f,
        });
        animationController.AnimateOutCompleted.Subscribe(this, _ => Object.Destroy());
        AddChildren(button = new Button { Place = Place.Fill, Clicked = OnClick });
        button.Object.Add(new Image { Colour = Colour.Clear });
    }

    /// <summary>Called when the celebration is over.</summary>
    public void Load(Action callback) => animationComplete = callback;

    public void OnClick()
    {
        if (!button.IsInteractable)
            return;
        button.IsInteractable = false;
        animationController.AnimateOut();
        animationComplete?.Invoke();
    }

    protected override void Load(Action<bool, Template?> completed) => UIFXAsset.GetUIFXObjectDefault(
        "PurchaseFullscreen", (found, effect) =>
    {
        completed(found, effect);
        if (!IsAlive)
            return;
        Object.FindBelow<PurchaseAnimationController>()?.Load(OnClick);
        AudioSystem.Existing?.PlaySFX(sfxPurchasing);
    });
}

/// <summary>Stands on the effect of a purchase; its clip tells when it is over.</summary>
public sealed class PurchaseAnimationController : Component
{
    Action? completeAction;

    public void Load(Action callback) => completeAction = callback;

    /// <summary>Called by the clip.</summary>
    public void AnimationComplete() => completeAction?.Invoke();
}

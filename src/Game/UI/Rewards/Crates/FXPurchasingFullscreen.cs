namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Utility;

/// <summary>
/// Celebrates a purchase over the whole window until the player taps or it has come to its end. All that he bought is his already.
/// </summary>
public sealed class FXPurchasingFullscreen : Popup<CrateSceneData>
{
    const string UIFXKeyPurchaseFullscreen = "PurchaseFullscreen";
    const string sfxPurchasing = "UI_Purchasing";

    readonly AssetIdUtility loadedAssets = new();
    readonly Holder holderUIFXPurchaseFullscreen = new() { Place = Place.Fill };
    readonly Button button;
    PurchaseFXController? purchaseFXController;
    Action? animationComplete;

    public FXPurchasingFullscreen()
    {
        // Over the whole window, not only its middle.
        var window = new Holder { Place = Place.Fill };
        window.Object.Add(new Group());
        AnimationController = window.Object.Add(new AnimationController
        {
            AnimateOutType = AnimationController.AnimationType.fade,
            DefaultFadeOutDuration = 0.3f,
        });
        button = new Button { Name = "GoOn", Place = Place.Fill, Clicked = OnClick };
        button.Object.Add(new Image { Colour = Colour.Clear });
        window.AddChildren(button, holderUIFXPurchaseFullscreen);
        window.Object.SetParent(Object);
        window.Object.SiblingIndex = 0;
    }

    /// <param name="callback">Called once, however the player leaves the celebration.</param>
    public void Load(Action callback) => animationComplete = callback;

    public void OnClick()
    {
        if (!button.IsInteractable)
            return;
        button.IsInteractable = false;
        purchaseFXController?.FXAnimator?.Enabled = false;
        Complete();
        End();
    }

    public override void StartPopup() => Load(Data.Ended);

    /// <summary>The crate comes by itself.</summary>
    public override void StartAnimateIn() => CompleteAnimateIn();

    public override void OnShow() => loadedAssets.Add(UIFXAsset.GetUIFXObjectDefault(UIFXKeyPurchaseFullscreen, (_, effect) =>
    {
        if (!IsAlive || (effect ?? AssetSystem.Instance.LoadFallbackAsset())?.Make() is not { } made)
            return;
        holderUIFXPurchaseFullscreen.AddChildren(made);
        purchaseFXController = made.Object.Find<PurchaseFXController>();
        purchaseFXController?.AnimationController.Load(OnClick);
        AudioSystem.Existing?.PlaySFX(sfxPurchasing);
        (made as BoughtCrate)?.Open(Data);
    }));

    public override void OnDismiss() => End();

    protected override void Destroyed()
    {
        loadedAssets.UnLoadAssets();
        End();
    }

    void End()
    {
        var ended = animationComplete;
        animationComplete = null;
        ended?.Invoke();
    }
}

/// <summary>Stands on the effect of a purchase.</summary>
public sealed class PurchaseFXController : Component
{
    public required PurchaseAnimationController AnimationController { get; init; }

    /// <summary>Moves what is bought, as soon as it is known.</summary>
    public Animator? FXAnimator => Object.Find<Animator>();
}

/// <summary>Tells when the effect of a purchase has come to its end.</summary>
public sealed class PurchaseAnimationController : Component
{
    Action? completeAction;

    public void Load(Action callback) => completeAction = callback;

    /// <summary>Called by the effect.</summary>
    public void AnimationComplete() => completeAction?.Invoke();
}

/// <summary>The effect of a purchase: what was bought bursts out of its crate.</summary>
sealed class BoughtCrate : BurstingCrate
{
    public BoughtCrate()
    {
        // The purchase has been heard already.
        Sound = "UI_Rewards_Silver";
        var end = Object.Add(new PurchaseAnimationController());
        Object.Add(new PurchaseFXController { AnimationController = end });
        Ended.Subscribe(this, _ => end.AnimationComplete());
    }

    public static void Register() =>
        Assets.Current.Register("FX/UI/PurchaseFullscreen/FX_Prefab_0", () => new BoughtCrate());
}

/*
 * Plays a fullscreen light and then runs the action that came as the popup's Data. Register puts
 * PurchaseLight under an asset key; StartPopup loads the effect and gives it the callback that
 * ends the popup. PurchaseLight shows a crate in a golden glow and after its time calls
 * AnimationComplete on its controller.
 */
namespace Kelvarn.Store;

using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>Light over the whole window for a purchase that brought many things. It is about what comes afterwards.</summary>
public sealed class PurchaseCelebration : Popup<Action>
{
    static readonly Vector2 room = new(580, 900);

    readonly Holder window = new() { Size = room };

    public PurchaseCelebration() => Children = [window];

    public static void Register() =>
        Assets.Current.Register("FX/UI/PurchaseFullscreen/FX_Prefab_0", () => new PurchaseLight());

    public override void StartPopup()
    {
        var effect = new FXPurchasingFullscreen();
        effect.Load(() =>
        {
            // The popup is completed before the action runs, so what follows starts from a
            // finished celebration.
            Complete();
            Data();
        });
        window.AddChildren(effect);
    }

    /// <summary>
    /// Whoever dismisses the light still gets what comes afterwards.
    /// </summary>
    public override void OnDismiss() => Data();

    sealed class PurchaseLight : Holder
    {
        const float Seconds = 1.6f;

        static readonly Colour[] gold = [Palette.Amber, Palette.DarkAmber, Palette.Gleam];

        readonly PurchaseAnimationController clip;
        readonly Photo crate;

        public PurchaseLight()
        {
            Size = room;
            clip = Object.Add(new PurchaseAnimationController());
            AddChildren(new Glory { Light = Palette.Amber, Burst = gold, Rising = gold, IsCut = false }, crate = new Photo { Size = new(380, 310) });
        }

        protected override void Started()
        {
            crate.Load(AssetLoadMethod.AsyncLoad, (id, show) => CrateAsset.GetCrateSprite("crate_supply", id, show));
            // The crate grows from half to full size in 0.4 of the 1.6 seconds, which leaves about
            // 1.2 seconds at rest before the end.
            Tweens.Value(crate, 0.5f, 1, 0.4f, scale => crate.Scale = new(scale)).Ease = Eases.OutBack;
            StartRoutine(End());
        }

        IEnumerator<Wait> End()
        {
            yield return Wait.For(Seconds);
            clip.AnimationComplete();
        }
    }
}

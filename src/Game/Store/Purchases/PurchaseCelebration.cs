namespace Kelvarn.Store;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.UI;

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
            Complete();
            Data();
        });
        window.AddChildren(effect);
    }

    public override void OnDismiss() => Data();

    sealed class PurchaseLight : Holder
    {
        const float Seconds = 1.6f;

        static readonly Colour[] gold = [Palette.Amber, Palette.DarkAmber, Colour.Hex("FFE9A8")];

        readonly PurchaseAnimationController clip;

        public PurchaseLight()
        {
            Size = room;
            clip = Object.Add(new PurchaseAnimationController());
            AddChildren(new Glory { Light = Palette.Amber, Burst = gold, Rising = gold }, new Sign("offers", 190) { Colour = Palette.Amber });
        }

        protected override void Started() => StartRoutine(End());

        IEnumerator<Wait> End()
        {
            yield return Wait.For(Seconds);
            clip.AnimationComplete();
        }
    }
}

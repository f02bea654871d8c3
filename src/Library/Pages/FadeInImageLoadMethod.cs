namespace XKCore;

using Kelvarn.Engine;

/// <summary>Shows a picture in its place, where it fades in when it comes late.</summary>
public class FadeInImageLoadMethod(Image? loadImage, Action? onApply, float loadFadeInTime = FadeInImageLoadMethod.FADE_IN_TIME)
    : LoadMethod<Sprite>
{
    public const float FADE_IN_TIME = 0.35f;

    public FadeInImageLoadMethod(Image? loadImage, float loadFadeInTime = FADE_IN_TIME) : this(loadImage, null, loadFadeInTime)
    {
    }

    public override Action<Sprite?> GetPreloadMethod()
    {
        var place = Waiting.In(loadImage, this);
        return sprite =>
        {
            if (Apply(place, sprite, nameof(GetPreloadMethod)))
                place!.ShowAtOnce();
        };
    }

    public override Action<Sprite?> GetAsyncLoadMethod()
    {
        var place = Waiting.In(loadImage, this);
        place?.Hide();
        return sprite =>
        {
            if (Apply(place, sprite, nameof(GetAsyncLoadMethod)))
                place!.FadeIn(loadFadeInTime);
        };
    }

    bool Apply(Waiting? place, Sprite? sprite, string method)
    {
        // Its place shows something else by now.
        if (place is { IsAlive: true } && place.Newest != this)
            return false;
        if (place is not { IsAlive: true } || sprite is null)
        {
            XKDebug.LogErrorFormat(GenericPreloader.GenericPreloaderTag, $"{method} Failed");
            return false;
        }
        loadImage!.Sprite = sprite;
        loadImage.Enabled = true;
        onApply?.Invoke();
        return true;
    }

    /// <summary>Stands on an image that is asked to show something: one row of a list shows many things in turn.</summary>
    sealed class Waiting : Component
    {
        required public Image Image { get; init; }

        public FadeInImageLoadMethod? Newest { get; private set; }

        byte? Opacity { get; set; }

        public static Waiting? In(Image? image, FadeInImageLoadMethod method)
        {
            if (image is not { IsAlive: true })
                return null;
            var waiting = image.Object.Find<Waiting>() ?? image.Object.Add(new Waiting { Image = image });
            waiting.Newest = method;
            return waiting;
        }

        /// <summary>While it is hidden already, it remembers how it looked before.</summary>
        public void Hide()
        {
            Tweens.Cancel(this);
            Opacity ??= Image.Colour.A;
            Show(0);
        }

        public void FadeIn(float seconds) =>
            Tweens.Value(this, 0, Opacity ?? byte.MaxValue, seconds, Show).Completed = () => Opacity = null;

        /// <summary>It may still be hidden for a picture that nobody waits for any more.</summary>
        public void ShowAtOnce()
        {
            Tweens.Cancel(this);
            if (Opacity is { } usual)
                Show(usual);
            Opacity = null;
        }

        void Show(float opacity) => Image.Colour = Image.Colour with { A = (byte)MathF.Round(opacity) };
    }
}

/// <summary>The same with something that turns there meanwhile.</summary>
public sealed class FadeInImageWithSpinnerLoadMethod(
    Image? loadImage,
    SceneObject loadSpinnerParent,
    Func<Component> loadSpinnerPrefab,
    float loadFadeInTime = FadeInImageLoadMethod.FADE_IN_TIME) : FadeInImageLoadMethod(loadImage, loadFadeInTime)
{
    public override Action<Sprite?> GetAsyncLoadMethod()
    {
        var apply = base.GetAsyncLoadMethod();
        var spinner = Stage.Current.Instantiate(loadSpinnerPrefab, loadSpinnerParent);
        return sprite =>
        {
            spinner.Object.Destroy();
            apply(sprite);
        };
    }
}

namespace Kelvarn.Mail;

using Kelvarn.Engine;
using Kelvarn.UI;
using Manager = Quorvel.App.Manager;

/// <summary>Where notes slide in, the newest above, and go by themselves or with a tap.</summary>
public sealed class ToastShelf : VerticalLayout, IUpdated
{
    const float NotificationLifeTime = 8, SlideOutTime = 0.4f, RestTime = 0.4f, FadeTime = 0.5f;

    /// <summary>Nobody has read a note that was covered sooner. It comes once more.</summary>
    const float ReadingTime = 2.5f;

    /// <summary>How fast those that are there make room, in units a second.</summary>
    const float SlideDownSpeed = 200;

    /// <summary>Of a note with the gap below it.</summary>
    const float Room = 62, Gap = 6;

    readonly List<Toast> toasts = [];
    float rest;

    public ToastShelf() => Align = Anchor.TopRight;

    static NotificationsSystem Notifications => NotificationsSystem.Instance;

    public void Update()
    {
        toasts.RemoveAll(toast => !toast.IsAlive);
        MakeRoomForLand();
        if (Notifications.PauseRequestCount > 0)
            toasts.ForEach(toast => toast.Cover());
        rest -= Stage.Current.Time.Delta;
        if (rest > 0 || Notifications.TakeNext(Manager.ServerNowUtc) is not { } next)
            return;
        rest = Room / SlideDownSpeed + SlideOutTime + RestTime;
        if (toasts.Count >= NotificationsSystem.MaxNotifications)
            toasts[0].Retire();
        var toast = new Toast(next);
        toasts.Add(toast);
        AddChildren(toast);
        toast.Object.SiblingIndex = 0;
        HudRoom.Current.Add(toast);
    }

    void MakeRoomForLand()
    {
        var wanted = -(LOD2HudController.Instance?.IsNamingLand == true ? TopRows.NotesBelowLand : TopRows.Notes);
        var step = toasts.Count > 0 ? SlideDownSpeed * Stage.Current.Time.Delta : float.MaxValue;
        Position = Position with { Y = Position.Y + Math.Clamp(wanted - Position.Y, -step, step) };
    }

    sealed class Toast : Holder
    {
        static readonly Plate plate = new() { Top = Palette.Steel, Bottom = Palette.DarkSteel, Cut = 10, Edge = Palette.Edge, Rim = Palette.Rim };

        readonly Notification notification;
        readonly double came = Stage.Current.Time.Now;
        readonly Group look;
        readonly Button face;
        bool disposing;

        public Toast(Notification notification)
        {
            Name = "Toast";
            this.notification = notification;
            look = Object.Add(new Group());
            AddChildren(face = new Button
            {
                Clicked = () => Answer(notification.Action),
                Children =
                [
                    new Image(plate) { Inset = 0 },
                    new ReadingLine
                    {
                        Inset = new(14, 0),
                        Spacing = 12,
                        Children =
                        [
                            new Sign(notification.Asset, 28) { Colour = Palette.Amber },
                            new Label(notification.GameMessage) { Grow = new(1, 0) },
                        ],
                    },
                ],
            });
        }

        void Answer(string action)
        {
            if (disposing)
                return;
            Retire();
            NotificationsSystem.TriggerNotificationAction(action);
        }

        public void Cover()
        {
            if (!disposing && Stage.Current.Time.Now - came < ReadingTime)
                Notifications.TellAgain(notification);
            Retire();
        }

        public void Retire()
        {
            if (disposing)
                return;
            disposing = true;
            Tweens.Value(this, 1, 0, FadeTime, opacity => look.Opacity = opacity).Completed = Object.Destroy;
        }

        protected override void Created()
        {
            (Height, face.Active, look.IsOnItsWay) = (0, false, true);
            Tweens.Value(this, 0, Room, Room / SlideDownSpeed, height => Height = height).Completed = () =>
            {
                face.Active = true;
                Tweens.Value(face, 460, 0, SlideOutTime, x => face.Inset = new(x, 0, -x, Gap));
                Tweens.After(this, SlideOutTime + Unasked.ReadingTime, () => look.IsOnItsWay = false);
            };
            Tweens.After(this, NotificationLifeTime, Retire);
        }
    }
}

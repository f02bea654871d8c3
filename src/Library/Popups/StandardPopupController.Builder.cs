/*
 * Gathers the type, texts, buttons and dismiss actions of a standard popup through chained calls,
 * then builds and opens it in one go. PopupSystem.StandardPopup hands out a builder and calls
 * Reset on it first; the setters only store values, and Show checks them, picks a template by the
 * number of buttons, fills the popup and starts it. Show also gives the builder back to the
 * system, which keeps it for the next request. Fill ties each button of the popup to its action
 * and to closing.
 */
namespace XKCore;

public sealed partial class StandardPopupController
{
    /// <summary>Says step by step what a standard popup tells and does. It can be used once after each time it was handed out.</summary>
    public sealed class Builder
    {
        public const int MAX_BUTTONS = 2;

        /// <summary>
        /// Indexed by ButtonPosition, as is the popup's own array of buttons, so a further position
        /// needs room in both.
        /// </summary>
        readonly (string? Caption, Action? Action)[] positionButtons = new (string?, Action?)[MAX_BUTTONS];
        readonly List<Action> onDismissed = [];
        PopupType type = PopupType.Generic;
        string title = "";
        string body = "";
        bool hasDefaultDismiss;

        internal Builder()
        {
        }

        public enum ButtonPosition : byte
        {
            Positive,
            Negative,
        }

        /// <summary>
        /// True from the start, so that even a new builder can't show anything until Reset has run.
        /// </summary>
        internal bool IsReturnedToCache { get; set; } = true;

        public Builder SetTitle(string textKey) => SetTitleRaw(TextOf(textKey));

        public Builder SetTitleRaw(string text)
        {
            title = text;
            return this;
        }

        public Builder SetBody(string textKey) => SetBodyRaw(TextOf(textKey));

        public Builder SetBodyRaw(string text)
        {
            body = text;
            return this;
        }

        public Builder SetPositiveButton(string textKey, Action? action = null, SPButtonOptions options = SPButtonOptions.NONE) =>
            SetPositiveButtonRaw(TextOf(textKey), action, options);

        public Builder SetPositiveButtonRaw(string caption, Action? action = null, SPButtonOptions options = SPButtonOptions.NONE) =>
            SetButton(ButtonPosition.Positive, caption, action, options);

        public Builder SetNegativeButton(string textKey, Action? action = null, SPButtonOptions options = SPButtonOptions.NONE) =>
            SetNegativeButtonRaw(TextOf(textKey), action, options);

        public Builder SetNegativeButtonRaw(string caption, Action? action = null, SPButtonOptions options = SPButtonOptions.NONE) =>
            SetButton(ButtonPosition.Negative, caption, action, options);

        /// <summary>
        /// With CALL_ON_DISMISS the action is also kept for dismissal; a null action isn't, as
        /// there would be nothing to run.
        /// </summary>
        public Builder SetButton(ButtonPosition position, string? caption, Action? action, SPButtonOptions options)
        {
            positionButtons[(int)position] = (caption, action);
            if (action is not null && options.HasFlag(SPButtonOptions.CALL_ON_DISMISS))
                onDismissed.Add(action);
            return this;
        }

        public Builder AddOnDismissedAction(Action action)
        {
            onDismissed.Add(action);
            return this;
        }

        /// <summary>Dismissing it doesn't count as its last button.</summary>
        public Builder SetNoDefaultDismiss()
        {
            hasDefaultDismiss = false;
            return this;
        }

        public StandardPopupController Show()
        {
            if (IsReturnedToCache)
            {
                throw new ObjectDisposedException(
                    $"Builder is disposed. Use {typeof(PopupSystem)}.{nameof(PopupSystem.StandardPopup)}()");
            }
            var system = PopupSystem.Instance;
            var count = positionButtons.Count(IsSet);
            // Positions must be filled from Positive on. With only Negative set, count is 1 and
            // missing is 0, so this throws; with only Positive set, missing is 1 and passes. With
            // none set both are 0, which passes here but finds no template below.
            var missing = Array.FindIndex(positionButtons, button => !IsSet(button));
            if (missing >= 0 && missing < count)
                throw new InvalidOperationException($"Popup with {count} buttons requires {(ButtonPosition)missing} button");
            var template = system.StandardPopupPrefabs.FindByNumButtons(count) ?? throw new InvalidOperationException(
                $"Popup with {count} not specified. Please look at {typeof(PopupSystem)}.standardPopupPrefabs");
            if (hasDefaultDismiss)
            {
                // Negative when there are two buttons, Positive when there is one. A button
                // without an action adds an empty one, because CanDismiss wants at least one
                // entry.
                var last = positionButtons[count - 1].Action ?? (() => { });
                // It is there already if it was set with CALL_ON_DISMISS, and a second entry would
                // run it twice.
                if (!onDismissed.Contains(last))
                    onDismissed.Add(last);
            }
            var popup = template();
            // StartPopup stacks the popup above others of its type, so the type has to be known
            // before.
            popup.SetType(type);
            for (var i = 0; i < count; i++)
                popup.Fill((ButtonPosition)i, positionButtons[i].Caption ?? "", positionButtons[i].Action);
            (popup.panel.Title, popup.bodyText.Phrase, popup.onDismissed) = (title, body, [.. onDismissed]);
            // From here on StandardPopup may hand out and reset this same builder, even to a
            // handler that runs during StartPopup. The popup doesn't feel it, as it has its own
            // copy of the dismiss actions.
            system.FreeStandardPopupBuilder(this);
            system.StartPopup(popup);
            return popup;
        }

        internal Builder Reset(PopupType popupType)
        {
            (IsReturnedToCache, hasDefaultDismiss, type) = (false, true, popupType);
            (title, body) = ("", "");
            onDismissed.Clear();
            Array.Clear(positionButtons);
            return this;
        }

        /// <summary>
        /// A button with an empty caption and no action still counts as set; only null for both
        /// doesn't.
        /// </summary>
        static bool IsSet((string? Caption, Action? Action) button) => button != default;

        static string TextOf(string key) => PopupSystem.Instance.GetLocalization(key);
    }

    void Fill(Builder.ButtonPosition position, string caption, Action? action)
    {
        var button = buttons[(int)position];
        (button.Name, button.Label) = ($"{position}Button", caption);
        // Complete closes with COMPLETE, not DISMISSED, so a click doesn't run the dismiss actions
        // as well.
        button.Clicked = () =>
        {
            if (action is not null)
                Tell(action);
            Complete();
        };
    }
}

/*
 * Takes a name and a password in two ways. The first is a pair of fields, filled in Started from
 * what the machine has stored and read through properties; submitting the name moves the focus to
 * the password. The second is a popup that judges its entries at each change and again on the
 * button, then hands both to the callback in Data and completes.
 */
namespace Kelvarn.Debug;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>The account that was used last on this machine, to be typed over.</summary>
public sealed class AccountUI : VerticalLayout
{
    readonly TextField inputUsername = new("User name") { Name = "Username" };
    readonly TextField inputPassword = new("Password") { Name = "Password", IsSecret = true };

    public AccountUI()
    {
        Spacing = 8;
        AddChildren(inputUsername, inputPassword);
        Object.Add(new InputNavigator());
        inputUsername.Submitted = _ => JumpToInputField(inputPassword);
    }

    public string UserName => inputUsername.Value;

    public string Password => inputPassword.Value;

    /// <summary>The next that is typed goes there.</summary>
    public static void JumpToInputField(InputField targetInputField) => Focus.Set(targetInputField);

    public void Show(string userName, string password) => (inputUsername.Value, inputPassword.Value) = (userName, password);

    /// <summary>
    /// Values given to Show before this runs are overwritten. A password that isn't stored becomes
    /// an empty string.
    /// </summary>
    protected override void Started() =>
        Show(Preferences.Current.GetString("LastUser", ""), SecureStorage.Current.Get("quorvel_un") ?? "");
}

/// <summary>Asks for a name and a password, and closes only with both.</summary>
public sealed class LoginPopupController : Popup<Action<string, string>>
{
    /// <summary>
    /// Three characters are refused and four are enough, hence the 1 taken off in the message:
    /// "more than 3".
    /// </summary>
    const int ShortestEntry = 4;

    readonly TextField userNameInputField, passwordInputField;
    readonly Label statusText;

    public LoginPopupController() => Children =
    [
        new Panel
        {
            Title = "Log in",
            Children =
            [
                userNameInputField = new TextField("Player name") { Name = "PlayerName", Changed = _ => Validate() },
                passwordInputField = new TextField("Password") { Name = "PlayerPassword", IsSecret = true, Changed = _ => Validate() },
                statusText = new Label("", TextKind.Caption) { Name = "Status", Height = 24, Colour = Palette.Red },
                new ActionButton { Name = "Login", Label = "Log in", Clicked = OnLoginClicked },
            ],
        },
    ];

    public override bool CanDismiss() => false;

    /// <summary>
    /// Shows one fault at a time, the name's before the password's: with both empty, only the name
    /// is complained about. An empty status text is also the sign of success that the return value
    /// is read from.
    /// </summary>
    public bool Validate()
    {
        statusText.Value = FindFault(userNameInputField.Value, "player name", "user name")
            ?? FindFault(passwordInputField.Value, "password", "user password")
            ?? "";
        return statusText.Value.Length == 0;
    }

    public void OnLoginClicked()
    {
        // Judged again because the fields may never have changed: a tap on the untouched popup has
        // to end here, with a message.
        if (!Validate())
            return;
        // The entries are handed over before the popup completes. Without a callback in Data it
        // just completes.
        Data?.Invoke(userNameInputField.Value, passwordInputField.Value);
        Complete();
    }

    /// <summary>
    /// Length is judged before spaces: "a b" is too short, "ab cd" is invalid, and "abcd" gives
    /// null, on which Validate goes on to the next field.
    /// </summary>
    static string? FindFault(string entry, string name, string shortName) =>
        entry.Length < ShortestEntry ? $"Please enter a {name} with more than {ShortestEntry - 1} characters"
        : entry.Contains(' ') ? $"Invalid {shortName}"
        : null;
}

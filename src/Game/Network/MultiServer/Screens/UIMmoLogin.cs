using Error = Vantrel.MMO.ResponseUserLoginMessage.Error;

namespace Vantrel.MMO;

/// <summary>
/// Logs in at the central server. It may remember the name in the preferences and the password in the desktop's keyring,
/// and then logs in by itself, at the server that accepted the password and at no other.
/// </summary>
public class UIMmoLogin : UIBase
{
    public InputFieldWrapper? textUsername;
    public InputFieldWrapper? textPassword;
    public Toggle? toggleRememberUsername;

    /// <summary>Shown only where a keyring runs.</summary>
    public Toggle? toggleAutoLogin;
    public string keyUsername = "_USERNAME_";
    public string keyPassword = "_PASSWORD_";
    public ContentEvent onLoginSuccess = new();
    public ContentEvent onLoginFail = new();

    public string Username
    {
        get => textUsername?.text ?? "";
        set => textUsername?.text = value;
    }

    public string Password
    {
        get => textPassword?.text ?? "";
        set => textPassword?.text = value;
    }

    public bool LoggingIn
    {
        get;
        set
        {
            field = value;
            textUsername?.interactable = !value;
            textPassword?.interactable = !value;
        }
    }

    private bool IsAutoLogin => toggleAutoLogin?.isOn == true;

    /// <summary>Precedes the password in the keyring entry, and ties it to one server.</summary>
    private static string ServerPrefix =>
        $"{MMOClientInstance.SelectedCentralAddress}:{MMOClientInstance.SelectedCentralPort}\n";

    public void OnClickLogin()
    {
        if (LoggingIn)
            return;
        World.Preferences.SetText(keyUsername, "");
        World.Keyring?.Keep(keyPassword, "");
        if (CentralAnswers.ReportEmpty(Username, Password))
            return;
        if (IsAutoLogin || toggleRememberUsername?.isOn == true)
            World.Preferences.SetText(keyUsername, Username);
        string credential = ServerPrefix + Password;
        LoggingIn = MMOClientInstance.Singleton!.RequestUserLogin(
            Username, Password, (code, response) => OnLogin(code, response, credential));
    }

    protected override void OnBegin()
    {
        toggleAutoLogin?.SceneObject.SetActive(false);
        string username = World.Preferences.GetText(keyUsername, "");
        if (username.Length > 0)
        {
            Username = username;
            toggleRememberUsername?.isOn = true;
            textPassword?.ActivateInputField();
        }
        if (World.Keyring is { } keyring)
            World.Start(this, () => LogInWith(keyring, username));
    }

    /// <summary>The panel may open next for another server, or for another player.</summary>
    protected override void OnDeactivated() => Password = "";

    private async Task LogInWith(Keyring keyring, string username)
    {
        if (!await keyring.IsAvailable())
            return;
        toggleAutoLogin?.SceneObject.SetActive(true);
        string credential = username.Length > 0 ? await keyring.Read(keyPassword) : "";
        // Waits for token validation: a second login would be refused and would clear the user id and token.
        while (MMOClientInstance.Singleton!.CentralNetworkManager.Client.WaitingRequests > 0)
            await World.NextFrame();
        // The keyring may have taken long enough for the player to type, or to change servers.
        if (!credential.StartsWith(ServerPrefix, StringComparison.Ordinal) || Username != username || Password.Length > 0)
            return;
        toggleAutoLogin?.isOn = true;
        if (!SceneObject.ActiveInHierarchy)
            return;
        Password = credential[ServerPrefix.Length..];
        OnClickLogin();
    }

    private void OnLogin(AckResponseCode code, ResponseUserLoginMessage? response, string credential)
    {
        LoggingIn = false;
        if (CentralAnswers.ReportFailure(code, response, static error => error switch
            {
                Error.InvalidUsernameOrPassword => UITextKeys.UI_ERROR_INVALID_USERNAME_OR_PASSWORD,
                Error.AlreadyLogin => UITextKeys.UI_ERROR_ALREADY_LOGGED_IN,
                _ => null,
            }))
        {
            onLoginFail.Invoke();
            return;
        }
        if (IsAutoLogin)
            World.Keyring?.Keep(keyPassword, credential);
        onLoginSuccess.Invoke();
    }
}

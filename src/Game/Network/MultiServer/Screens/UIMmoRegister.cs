using Error = Vantrel.MMO.ResponseUserRegisterMessage.Error;

namespace Vantrel.MMO;

/// <summary>Makes an account at the central server.</summary>
public class UIMmoRegister : UIBase
{
    public InputFieldWrapper? textUsername;
    public InputFieldWrapper? textPassword;
    public InputFieldWrapper? textConfirmPassword;
    public ContentEvent onRegisterSuccess = new();
    public ContentEvent onRegisterFail = new();

    public string Username => textUsername?.text ?? "";

    public string Password => textPassword?.text ?? "";

    public string ConfirmPassword => textConfirmPassword?.text ?? "";

    public bool Registering
    {
        get;
        set
        {
            field = value;
            textUsername?.interactable = !value;
            textPassword?.interactable = !value;
            textConfirmPassword?.interactable = !value;
        }
    }

    public bool ValidatePassword() => Password.Length > 0 && (textConfirmPassword == null || Password == ConfirmPassword);

    public void OnClickRegister()
    {
        if (Registering || CentralAnswers.ReportEmpty(Username, Password))
            return;
        if (ValidatePassword())
            Registering = MMOClientInstance.Singleton!.RequestUserRegister(Username, Password, OnRegister);
        else
            UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_INVALID_CONFIRM_PASSWORD);
    }

    protected override void OnDeactivated()
    {
        textPassword?.text = "";
        textConfirmPassword?.text = "";
    }

    private void OnRegister(AckResponseCode code, ResponseUserRegisterMessage? response)
    {
        Registering = false;
        bool hasFailed = CentralAnswers.ReportFailure(code, response, static error => error switch
        {
            Error.TooShortUsername => UITextKeys.UI_ERROR_USERNAME_TOO_SHORT,
            Error.TooLongUsername => UITextKeys.UI_ERROR_USERNAME_TOO_LONG,
            Error.TooShortPassword => UITextKeys.UI_ERROR_PASSWORD_TOO_SHORT,
            Error.UsernameAlreadyExisted => UITextKeys.UI_ERROR_USERNAME_EXISTED,
            _ => null,
        });
        if (hasFailed)
            onRegisterFail.Invoke();
        // The event leads to another panel, which is only right while this one is open.
        else if (IsVisible())
            onRegisterSuccess.Invoke();
    }
}

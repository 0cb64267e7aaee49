using Error = Vantrel.MMO.ResponseCreateCharacterMessage.Error;

namespace Vantrel.MMO;

/// <summary>Has the central server make a character, and leaves all checks to it.</summary>
public class UIMmoCharacterCreate : UICharacterCreate
{
    private bool isCreating;

    public override void OnClickCreate()
    {
        if (isCreating)
            return;
        var character = MakeCharacter(inputCharacterName?.text.Trim() ?? "");
        isCreating = MMOClientInstance.Singleton!.RequestCreateCharacter(character, OnRequestedCreateCharacter);
    }

    protected virtual void OnRequestedCreateCharacter(AckResponseCode code, ResponseCreateCharacterMessage? response)
    {
        isCreating = false;
        bool hasFailed = CentralAnswers.ReportFailure(code, response, static error => error switch
        {
            Error.NotLoggedin => UITextKeys.UI_ERROR_NOT_LOGGED_IN,
            Error.InvalidData => UITextKeys.UI_ERROR_INVALID_DATA,
            Error.TooShortCharacterName => UITextKeys.UI_ERROR_CHARACTER_NAME_TOO_SHORT,
            Error.TooLongCharacterName => UITextKeys.UI_ERROR_CHARACTER_NAME_TOO_LONG,
            Error.CharacterNameAlreadyExisted => UITextKeys.UI_ERROR_CHARACTER_NAME_EXISTED,
            _ => null,
        });
        // The event leads to another panel, which is only right while this one is open.
        if (!hasFailed && IsVisible())
            eventOnCreateCharacter.Invoke();
    }
}

using SelectError = Vantrel.MMO.ResponseSelectCharacterMessage.Error;

namespace Vantrel.MMO;

/// <summary>The characters of the account, as the central server lists them.</summary>
public class UIMmoCharacterList : UICharacterList
{
    /// <summary>Says that there is no room for more; hidden while creation is only off because the list loads.</summary>
    public SceneObject? objectFull;

    private bool isSelecting;

    protected override bool IsJoining => isSelecting || Client.MapNetworkManager.IsClient;

    private static MMOClientInstance Client => MMOClientInstance.Singleton!;

    protected override void LoadCharacters()
    {
        Clear();
        eventOnNotAbleToCreateCharacter.Invoke();
        objectFull?.SetActive(false);
        Client.RequestCharacters(OnRequestedCharacters);
    }

    /// <summary>Does nothing: the central server decides the character's position.</summary>
    protected override void OnSelectCharacter(IPlayerCharacterData playerCharacterData) { }

    /// <summary>Ignores a second click, whose refusal would clear the selected character's id.</summary>
    protected override void StartCharacter(PlayerCharacterData character)
    {
        if (!IsJoining)
            isSelecting = Client.RequestSelectCharacter(character.Id, OnRequestedSelectCharacter);
    }

    /// <summary>Does nothing: the central server has been told who comes.</summary>
    protected override void StopJoining() { }

    protected override void DeleteCharacter(PlayerCharacterData character) =>
        Client.RequestDeleteCharacter(character.Id, OnRequestedDeleteCharacter);

    protected virtual void OnRequestedCharacters(AckResponseCode code, ResponseCharactersMessage? response)
    {
        // Closed meanwhile: the character models would stay in the scene.
        if (!IsVisible())
            return;
        Clear();
        if (!CentralAnswers.ReportFailure(code, response, static error =>
                error == ResponseCharactersMessage.Error.NotLoggedin ? UITextKeys.UI_ERROR_NOT_LOGGED_IN : null))
            ShowCharacters(response.characters);
        else if (code == AckResponseCode.Error)
            ShowCharacters([]);
    }

    protected virtual void OnRequestedSelectCharacter(AckResponseCode code, ResponseSelectCharacterMessage? response)
    {
        isSelecting = false;
        // Logged out meanwhile: this answer may come after the logout's.
        if (MMOClientInstance.UserId.Length == 0)
            return;
        if (CentralAnswers.ReportFailure(code, response, static error => error switch
            {
                SelectError.NotLoggedin => UITextKeys.UI_ERROR_NOT_LOGGED_IN,
                SelectError.AlreadySelectCharacter => UITextKeys.UI_ERROR_ALREADY_SELECT_CHARACTER,
                SelectError.InvalidCharacterData => UITextKeys.UI_ERROR_INVALID_CHARACTER_DATA,
                SelectError.MapNotReady => UITextKeys.UI_ERROR_MAP_SERVER_NOT_READY,
                _ => null,
            }))
        {
            // Deleted by a request whose answer never came.
            if (response?.error == SelectError.InvalidCharacterData)
                LoadCharacters();
            return;
        }
        Client.StartMapClient(response.sceneName, response.networkAddress, response.networkPort);
    }

    protected virtual void OnRequestedDeleteCharacter(AckResponseCode code, ResponseDeleteCharacterMessage? response)
    {
        if (!CentralAnswers.ReportFailure(code, response, static error =>
                error == ResponseDeleteCharacterMessage.Error.NotLoggedin ? UITextKeys.UI_ERROR_NOT_LOGGED_IN : null))
            LoadCharacters();
    }
}

namespace Vantrel.Game.Control;

/// <summary>Selects the first button for gamepad navigation in each panel of the home screen, from its events.</summary>
public sealed class Zerv_ButtonActivator_HomeScene : Component
{
    // The panels themselves, for extensions.
    public SceneObject? menuMain;
    public SceneObject? menuCredits;
    public SceneObject? menuSettings;
    public SceneObject? menuMultiplayer;
    public SceneObject? menuCharSelect;
    public SceneObject? menuCharCreate;

    public SceneObject? firstButton_menuMain;
    public SceneObject? firstButton_menuCredits;
    public SceneObject? firstButton_menuSettings;
    public SceneObject? firstButton_menuMultiplayer;
    public SceneObject? firstButton_menuCharSelect;
    public SceneObject? firstButton_menuCharCreate;

    public void SetFirstButton_menuMain() => World.Ui.SelectFirst(firstButton_menuMain);

    public void SetFirstButton_menuCredits() => World.Ui.SelectFirst(firstButton_menuCredits);

    public void SetFirstButton_menuSettings() => World.Ui.SelectFirst(firstButton_menuSettings);

    public void SetFirstButton_menuMultiplayer() => World.Ui.SelectFirst(firstButton_menuMultiplayer);

    public void SetFirstButton_menuCharSelect() => World.Ui.SelectFirst(firstButton_menuCharSelect);

    public void SetFirstButton_menuCharCreate() => World.Ui.SelectFirst(firstButton_menuCharCreate);
}

namespace Vantrel.Game.Control;

/// <summary>
/// The editor of the on-screen controls below it: saves or resets them together, and sizes and fades the selected one.
/// </summary>
public class MobileInputConfigManager : Component
{
    /// <summary>The panel with the sliders, shown while a control is selected.</summary>
    public SceneObject? uiRoot;
    public Slider? scaleSlider;
    public Slider? alphaSlider;
    public bool turnOnEditModeOnEnable;

    private List<MobileInputConfig> Configs => SceneObject.GetAllInChildren<MobileInputConfig>();

    public void TurnOnEditMode() => Configs.ForEach(static config => config.isEditMode = true);

    public void TurnOffEditMode() => Configs.ForEach(static config => config.isEditMode = false);

    /// <summary>
    /// Reloads all configs in the scene, so that the live controls match their copies in the layout editor.
    /// </summary>
    public void LoadConfig() => World.FindAll<MobileInputConfig>().ForEach(static config => config.Load());

    public void SaveConfig()
    {
        foreach (var config in Configs)
        {
            config.SavePosition();
            config.SaveScale();
            config.SaveAlpha();
        }
        LoadConfig();
    }

    /// <summary>Stores nothing.</summary>
    public void ResetConfig()
    {
        foreach (var config in Configs)
        {
            config.ResetPosition();
            config.ResetScale();
            config.ResetAlpha();
        }
    }

    public void SelectMobileInput(MobileInputConfig? input)
    {
        uiRoot?.SetActive(input != null);
        if (input == null)
            return;
        Bind(scaleSlider, input.minScale, input.maxScale, input.CurrentScale, input.SetScale);
        Bind(alphaSlider, input.minAlpha, input.maxAlpha, input.CurrentAlpha, input.SetAlpha);
    }

    public void DeselectMobileInput() => SelectMobileInput(null);

    protected override void OnActivated()
    {
        DeselectMobileInput();
        if (turnOnEditModeOnEnable)
            TurnOnEditMode();
        else
            TurnOffEditMode();
    }

    private static void Bind(Slider? slider, float min, float max, float value, Action<float> listener)
    {
        if (slider == null)
            return;
        slider.onValueChanged.RemoveAll();
        (slider.min, slider.max) = (min, max);
        slider.SetQuietly(value);
        slider.onValueChanged.Add(listener);
    }
}

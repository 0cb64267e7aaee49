namespace Vantrel.Game.UI;

/// <summary>Several currencies, with details of the selected one.</summary>
public class UICharacterCurrencies : UIBase
{
    public UICharacterCurrency? uiCurrencyDialog;
    public UICharacterCurrency? uiTemplate;
    public Transform? uiContainer;

    public virtual ICharacterData? Character { get; set; }

    public UICharacterCurrencySelectionManager CacheSelectionManager =>
        SceneObject.GetOrAdd<UICharacterCurrencySelectionManager>();

    private DetailList<UICharacterCurrency> List => field ??=
        new DetailList<UICharacterCurrency>(this, CacheSelectionManager, uiTemplate, uiContainer)
        {
            Dialog = uiCurrencyDialog,
            FillDialog = entry => uiCurrencyDialog!.SetupAsDetailsOf(entry),
            Key = static entry => entry.Currency,
            CanSelect = static entry => entry.Currency != null,
            Listeners = (OnSelectCharacterItem, OnDeselectCharacterItem, OnItemDialogHide),
        };

    public virtual void UpdateData(ICharacterData? character, IList<CharacterCurrency>? currencies)
    {
        Character = character;
        List.Fill(character == null ? null : currencies, (index, currency, entry) =>
        {
            entry.Setup(new UICharacterCurrencyData(currency), character, index);
            return true;
        });
    }

    protected virtual void OnSelectCharacterItem(UICharacterCurrency ui) => List.Open(ui);

    protected virtual void OnDeselectCharacterItem(UICharacterCurrency ui) => List.HideDialog();

    protected virtual void OnItemDialogHide() => CacheSelectionManager.DeselectSelectedUI();

    protected override void OnActivated() => List.OnActivated();

    protected override void OnDeactivated() => List.OnDeactivated();

    protected override void OnFrame() => List.OnFrame();
}

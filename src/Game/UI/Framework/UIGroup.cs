namespace Vantrel.Game.UI;

/// <summary>Panels that are shown and hidden together.</summary>
public class UIGroup : UIBase
{
    public List<UIBase> subSet = [];

    public override void Show()
    {
        subSet.ForEach(ui => ui.Show());
        base.Show();
    }

    public override void Hide()
    {
        subSet.ForEach(ui => ui.Hide());
        base.Hide();
    }
}

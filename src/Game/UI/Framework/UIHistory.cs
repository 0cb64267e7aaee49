namespace Vantrel.Game.UI;

/// <summary>A navigation stack of panels.</summary>
public class UIHistory : Component
{
    /// <summary>Shown while no other is open.</summary>
    public UIBase? firstUI;

    protected readonly Stack<UIBase> uiStack = new();

    private UIBase? Top => uiStack.TryPeek(out var top) ? top : firstUI;

    public void Next(UIBase? ui)
    {
        if (!ui.IsAlive())
            return;
        Hide(Top);
        uiStack.Push(ui);
        ui.Show();
    }

    public void Back()
    {
        if (uiStack.TryPop(out var top))
            Hide(top);
        ShowTop();
    }

    public void ClearHistory()
    {
        while (uiStack.TryPop(out var top))
            Hide(top);
        ShowTop();
    }

    protected override void OnCreate() => ShowTop();

    private static void Hide(UIBase? ui)
    {
        if (ui.IsAlive())
            ui.Hide();
    }

    private void ShowTop()
    {
        if (Top is { } top && top.IsAlive())
            top.Show();
    }
}

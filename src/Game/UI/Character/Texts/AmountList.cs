using System.Text;

namespace Vantrel.Game.UI;

/// <summary>
/// Shows a table of amounts: one combined text with a line for each non-zero amount, and separate rows for the keys
/// that the layout names, which show zero for missing keys. Set the display options before the data: they take effect
/// only when the data is set.
/// </summary>
public abstract class AmountList<TKey, TAmount, TRow> : UISelectionEntry<Dictionary<TKey, TAmount>?>
    where TKey : BaseGameData
    where TAmount : struct
    where TRow : AmountRow<TKey>
{
    private Dictionary<TKey, TRow>? rows;

    protected abstract TextWrapper? AllText { get; }

    protected abstract List<TRow> Rows { get; }

    /// <summary>Whether a row with amount 0 hides its root; null leaves the roots alone.</summary>
    protected virtual bool? HidesEmptyRows => null;

    /// <summary>Whether the combined text also has lines for amounts of 0.</summary>
    protected virtual bool ListsZero => false;

    /// <summary>For rows that name no key.</summary>
    protected virtual TKey? DefaultKey => null;

    /// <summary>Requirements are compared with the local player, whichever character the screen shows.</summary>
    /// <param name="player">Null counts as owning nothing.</param>
    protected abstract string GetLine(TKey key, TAmount amount, BasePlayerCharacterEntity? player);

    /// <summary>What a row shows while the table lacks its key.</summary>
    protected virtual string GetZeroLine(TKey key) => GetLine(key, default, null);

    protected override void UpdateData()
    {
        rows ??= FindRows();
        foreach (var (key, row) in rows)
            ShowZero(key, row);
        if (Data is not { Count: > 0 })
        {
            AllText?.SetSceneObjectActive(false);
            return;
        }
        var lines = new StringBuilder();
        foreach (var (key, amount) in Data)
        {
            string line = GetLine(key, amount, BasePlayerCharacterController.OwningCharacter);
            bool isZero = EqualityComparer<TAmount>.Default.Equals(amount, default);
            if (!isZero || ListsZero)
                lines.Append(lines.Length > 0 ? "\n" : "").Append(line);
            if (!rows.TryGetValue(key, out var row))
                continue;
            row.uiText!.text = line;
            if (HidesEmptyRows is { } hides)
                row.root?.SetActive(!hides || !isZero);
        }
        AllText?.SetSceneObjectActive(lines.Length > 0);
        AllText?.text = lines.ToString();
    }

    protected static string GetNumber<T>(T amount, bool isBonus, string format = "N0") where T : INumber<T> =>
        isBonus ? amount.ToBonusString(format) : amount.ToText(format);

    /// <summary>
    /// "Owned of required", in another colour while it isn't enough. Attributes grow by fractions, and 9.5 isn't 10.
    /// </summary>
    protected static string GetRequirement<T>(
        TKey key, T owned, T required, UILocaleKeySetting enough, UILocaleKeySetting notEnough) where T : INumber<T> =>
        (owned >= required ? enough : notEnough).Format(key.Title, owned.ToText("#,0.##"), required.ToText("#,0.##"));

    /// <summary>Of two rows for one key the later one is updated; the other stays at zero.</summary>
    private Dictionary<TKey, TRow> FindRows()
    {
        var found = new Dictionary<TKey, TRow>();
        foreach (var row in Rows)
        {
            if ((row.Key ?? DefaultKey) is not { } key || !row.uiText.IsAlive())
                continue;
            ShowZero(key, row);
            found[key] = row;
        }
        return found;
    }

    private void ShowZero(TKey key, AmountRow<TKey> row)
    {
        row.uiText!.text = GetZeroLine(key);
        row.imageIcon?.sprite = key.icon;
        if (HidesEmptyRows == true)
            row.root?.SetActive(false);
    }
}

/// <summary>Where a layout shows the amount of one key.</summary>
public abstract class AmountRow<TKey> where TKey : BaseGameData
{
    public TextWrapper? uiText;
    public Image? imageIcon;

    /// <summary>Hidden with the row.</summary>
    public SceneObject? root;

    internal abstract TKey? Key { get; }
}
